#include "bench/measure.h"
#include "host/controls/multiline_text_field.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

// A key at the end of a long text: parse, check, carry the text to the builder and show its formatting on the controls.
// The time is that for 10,000 characters with 500 tokens; the large text is ten times as long.

namespace Quor::Bench {

// Lines of 20 characters with one token each; half of the tokens are formatting.
TEXT_lines_s MakeText(int characters)
{
    constexpr const char* lines[] = { "CHAMFER <#C> 0.5 MAX", "DEBURR <D2>ALL EDGES", "EXCEPT<D> THE MARKED",
        "DRILL <O>6.5 THROUGH" };
    TEXT_lines_s text;
    for (int i = 0; i < characters / 20; i++)
        text.emplace_back(lines[i % std::size(lines)]);
    return text;
}

void TypeAKey(benchmark::State& state, const char* dialog, const char* place)
{
    System::ResetAll();
    Headless::CreatePart("part");
    Headless::CreateView();
    ScriptedUser user;
    user.Open(dialog);
    auto* field = user.Find<UICOMP_multiline_string>(place);
    const TEXT_lines_s text = MakeText(static_cast<int>(state.range(0)));
    field->SetValue(text);
    field->SetCursorPosition(TEXT_join_lines(text).length());
    Measure(state, 2, [&](int step) { field->user_type(step == 0 ? "X" : "\b"); });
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

COMPARE(TypeAKeyAlone, .small = 10'000, .large = 100'000, .growth = 12, .microseconds = 1000);
COMPARE(TypeAKeyOfANote, .small = 10'000, .large = 100'000, .growth = 12, .microseconds = 1000);

}
