#include "bench/allocations.h"
#include "host/controls/multiline_text_field.h"
#include "host/dialog/scripted_user.h"
#include "host/system/reset.h"

// A key in the text of a note: parse, check, and carry the text to the builder.

namespace Quor::Bench {

// Lines of 20 characters with one token each.
TEXT_lines_s MakeText(int characters) { return TEXT_lines_s(characters / 20, "CHAMFER <#C> 0.5 MAX"); }

void TypeAKey(benchmark::State& state)
{
    System::ResetAll();
    ScriptedUser user;
    user.Open("Quor::AnnotUI::UICompTextWithEditControls");
    auto* field = user.Find<UICOMP_multiline_string>("m_textblock/m_text");
    field->SetValue(MakeText(static_cast<int>(state.range(0))));
    const AllocationCount count(state);
    const char* key = "X";
    for ([[maybe_unused]] auto step : state) {
        field->user_type(key);
        key = *key == 'X' ? "\b" : "X";
    }
}

BENCHMARK(TypeAKey)->Arg(1000)->Arg(10000)->Repetitions(5)->MinTime(0.05);

}
