/*
 * Both benchmarks have OpenFrame reset the system, open the dialog and build up its rows, and then
 * time one kind of input. The blocks that take the input are focused or looked up beforehand, so
 * the search for them isn't counted.
 */
#include "bench/measure.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/text_field.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

// What a cursor move and a key cost in the dialog of a feature control frame, by the number of its rows.

namespace Quor::Bench {

namespace {

// Answers the view.
Tag OpenFrame(ScriptedUser& user, std::int64_t rows)
{
    System::ResetAll();
    Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    user.Open("Quor::AnnotUI::UICompDraftingFeatureControlFrame");
    // One row gives style 0, more rows give style 1. The loop starts at 2, so for 20 rows it adds
    // 18 and counts on the style for the first two.
    user.Find<UICOMP_enum>("m_frameStyle")->user_choose(rows > 1);
    for (int row = 2; row < rows; row++)
        user.Find<UICOMP_list>("m_featureControlFrameDataList")->user_add();
    return view;
}

void MoveCursorWithAFrame(benchmark::State& state)
{
    ScriptedUser user;
    const Tag view = OpenFrame(user, state.range(0));
    user.Focus(user.Find("m_origin/m_origin"));
    Measure(state, 200, [&](int step) { user.MoveCursor({ 2.45 * step, 0.125 * step, 0 }, view); });
}

void TypeATolerance(benchmark::State& state)
{
    ScriptedUser user;
    OpenFrame(user, state.range(0));
    auto* tolerance = user.Find<UICOMP_string>("m_featureControlFrameDataList/m_rows[0]/m_toleranceValue");
    // Typing and deleting take turns, and a batch has an even number of steps, so each batch
    // starts from the same text.
    Measure(state, 10, [&](int step) { tolerance->user_type(step % 2 ? "\b" : "5"); });
}

COMPARE(MoveCursorWithAFrame, .small = 1, .large = 20, .growth = 1.2);
COMPARE(TypeATolerance, .small = 2, .large = 20, .growth = 12);

}

}
