/*
 * Puts transverse frames into a part, opens the frame bar dialog on a view of a sheet and times
 * cursor moves there. The part, the sheet and the dialog are set up before Measure, so the moves
 * alone are counted.
 */
#include "bench/measure.h"
#include "host/annotation/symbol/frame_bar_object.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

// A frame bar follows the cursor at a cost that doesn't depend on the number of its tics.

namespace Quor::Bench {

namespace {

void MoveAFrameBar(benchmark::State& state)
{
    constexpr double shipLength = 20'000;
    System::ResetAll();
    const Tag part = Headless::CreatePart("ship");
    const Tag modelView = Headless::CreateView();
    const Tag sheet = Drawing::AddSheet(part, "sheet", PART_millimetres, 297, 420);
    const Tag view = Drawing::AddMemberView(sheet, modelView, 0.01, { 50, 150, 0 });
    const auto frames = static_cast<int>(state.range(0));
    // The frames share one ship length, so more of them only stand closer: 10 frames are 2,000
    // apart, from 0 to 18,000, and 1,000 frames are 20 apart.
    for (int i = 0; i < frames; i++)
        Annot::ShipModel::AddElement(part, { std::to_string(i), frameBarTransverseFrames, shipLength * i / frames });

    ScriptedUser user;
    user.Open("Quor::AnnotUI::UICompFrameBar");
    // The toggle is switched only if the view was taken. After SkipWithError the batch loop in
    // Measure runs no batch.
    if (!user.Find<UICOMP_selection>("m_view")->user_pick({ .object = view })
        || !user.Find<UICOMP_toggle>("m_transverseFrames")->user_switch(true))
        state.SkipWithError("There is no bar");
    user.Focus(user.Find("m_origin/m_origin"));
    Measure(state, 100, [&](int i) { user.MoveCursor({ 100.0 + i, 60, 0 }); });
}

COMPARE(MoveAFrameBar, .small = 10, .large = 1'000, .growth = 1.2);

}

}
