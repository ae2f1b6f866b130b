#include "bench/allocations.h"
#include "host/controls/multiline_text_field.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

// A key in the text of a note: parse, check, and carry the text to the builder.

namespace Quor::Bench {

// Lines of 20 characters with one token each.
TEXT_lines_s MakeText(int characters) { return TEXT_lines_s(characters / 20, "CHAMFER <#C> 0.5 MAX"); }

void TypeAKey(benchmark::State& state, const char* dialog, const char* place)
{
    System::ResetAll();
    Headless::CreatePart("part");
    Headless::CreateView();
    ScriptedUser user;
    user.Open(dialog);
    auto* field = user.Find<UICOMP_multiline_string>(place);
    field->SetValue(MakeText(static_cast<int>(state.range(0))));
    const AllocationCount count(state);
    const char* key = "X";
    for ([[maybe_unused]] auto step : state) {
        field->user_type(key);
        key = *key == 'X' ? "\b" : "X";
    }
}

void TypeAKeyAlone(benchmark::State& state)
{
    TypeAKey(state, "Quor::AnnotUI::UICompTextWithEditControls", "m_textblock/m_text");
}

// Beside blocks for origin, leaders and style, with the annotation on the screen.
void TypeAKeyOfANote(benchmark::State& state)
{
    TypeAKey(state, "Quor::AnnotUI::UICompDraftingNote", "m_text/m_textblock/m_text");
}

void OfShortAndLongText(benchmark::internal::Benchmark* benchmark)
{
    benchmark->Arg(1000)->Arg(10000)->Repetitions(5)->MinTime(0.05);
}

BENCHMARK(TypeAKeyAlone)->Apply(OfShortAndLongText);
BENCHMARK(TypeAKeyOfANote)->Apply(OfShortAndLongText);

}
