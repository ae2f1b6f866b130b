/*
 * Tests how an annotation dialog answers the user's actions on its blocks: leaders made by
 * dragging, a leader that is required, blocks that come and go with the display settings, the
 * popup menu, and the trace written for developers. Each test opens a dialog through the scripted
 * user, acts on its blocks and reads the result from the preview, the visible controls or the log.
 * Settings that a reaction depends on are set before the step that needs them.
 */
#include <algorithm>

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/system/settings.h"
#include "host/system/trace.h"
#include "tests/annotation_base/dialog_test.h"
#include "tests/support/menus.h"

namespace Quor::Tests {

namespace {

using System::SettingKind, System::Settings;

TEST_F(AnnotationDialog, MakesALeaderOfTheChosenTypeByPressDrag)
{
    const Tag line = Headless::CreateLine({ 0, 50, 0 }, { 100, 50, 0 });
    // The position in this array is also the number chosen in the leader type block, so the order
    // must match the order of its choices.
    const ANN_LEADER_type_t types[] = { leaderPlain, leaderAllAround, leaderWithoutStub, leaderFlag, leaderDatum,
        leaderDotTerminated, leaderExtension, leaderAllOver };
    for (int type = 0; type < std::ssize(types); type++) {
        user.Open(textDialog);
        user.Enter("m_text", "FLAT");
        // 255 sets the lowest eight bits, as many as there are types in the array.
        UI::FW::SetBitsProperty(Dialog().GetLeader(), "AvailableLeaderTypes", 255);
        user.Choose(leaderType, type);
        // The start of the drag is enough to make the leader; no end of the drag is sent before
        // the preview is read.
        user.Pick(location, { .object = line, .point = { 50, 50, 0 } }, KZUI_drag_start);
        ASSERT_EQ(Preview()->GetNumLeaders(), 1) << type;
        EXPECT_EQ(Preview()->GetLeaderDefinition(0).GetLeaderType(), types[type]);
    }
}

TEST_F(AnnotationDialog, WaitsForARequiredLeader)
{
    user.Open(textDialog, Headless::CreateText("FLAT", { 60, 60, 0 }));
    EXPECT_TRUE(Dialog().okay());
    // The dialog could be closed with okay a moment ago. Requiring a leader takes that away until
    // one ends on a face.
    Dialog().GetLeader()->SetLeaderRequired(true);
    EXPECT_FALSE(Dialog().okay());
    user.Pick(leaderEnd, faces[0]);
    EXPECT_TRUE(Dialog().okay());
}

TEST_F(AnnotationDialog, OffersLeadersAndOrientationAsFarAsAnAnnotationOnTheScreenHasThem)
{
    // Orientation is offered just where the annotation is not parallel to the screen. Leaders are
    // offered there too; a parallel annotation has them only if it is unlocked and the host
    // preference is on, so the third row has them and the last two do not.
    const struct {
        bool isParallel, isLocked, hostShowsLeaders;
        bool hasLeaders, hasOrientation;
    } rows[] = {
        { false, false, false, true, true },
        { false, true, true, true, true },
        { true, false, true, true, false },
        { true, false, false, false, false },
        { true, true, true, false, false },
    };
    for (const auto& row : rows) {
        // The difference of the pointers is the index of the row, which names it in a failure.
        SCOPED_TRACE(&row - rows);
        Settings::Set(SettingKind::Preference, "Annot_ParallelToScreenLeaders", row.hostShowsLeaders);
        user.Open("Quor::PMIUI::UICompPmiNote");
        ChangeSetting("ParallelToScreen", row.isParallel);
        ChangeSetting("LockPanZoom", row.isLocked);
        EXPECT_EQ(user.IsShown("m_leader"), row.hasLeaders);
        EXPECT_EQ(user.IsShown("m_origin/m_planeGroup"), row.hasOrientation);
    }
}

TEST_F(AnnotationDialog, OffersTheMenuItemsOfItsBlocksInTheirOrder)
{
    using Labels = std::vector<std::string>;
    const auto readMenu = [this](GIT_popup_event_s event) {
        const Labels labels = ReadMenu(user, event);
        // The dialog reports the number of its items separately, so that must agree with the
        // labels actually read.
        EXPECT_EQ(Dialog().ask_num_popup_items(&event), std::ssize(labels));
        return labels;
    };
    Open<PmiTextDialog>();
    user.Enter("m_text", "FLAT");
    Labels all { "Origin Tool...", "Add New Leader...", "Associated Objects", "Settings", "Lock Plane",
        "Alternate Plane" };
    EXPECT_EQ(readMenu({}), all);
    EXPECT_EQ(readMenu({ .object = Dialog().GetAnnotationObject() }), all);
    // The full menu belongs to the background and to the dialog's own annotation; over any other
    // object, such as this face, the dialog adds nothing.
    EXPECT_EQ(readMenu({ .object = faces[0] }), Labels {});

    // The answer has to be queued before the item is chosen, because the settings are asked for
    // during that choice.
    MessageLog::Get().Queue(AnnotUI::SettingsAnswer { { { "LetteringSize", 7.0 } } });
    ChooseFromMenu(user, "Settings");
    EXPECT_EQ(Preview()->GetLettering().size, 7);

    ChooseFromMenu(user, "Associated Objects");
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), &Objects());
    user.Control("m_associatedObjects").set_visibility(false);
    // Hiding a block takes away its item alone; the remaining items keep their order.
    std::erase(all, "Associated Objects");
    EXPECT_EQ(readMenu({}), all);
}

TEST_F(AnnotationDialog, TracesItsReactionsForDevelopers)
{
    // The flags are set before the dialog opens, so that its entry is traced as well.
    Settings::Set(SettingKind::DebugFlag, "", true);
    Settings::Set(SettingKind::DebugFlag, "AnnotUI Glue", true);
    user.Open(textDialog, Headless::CreateText("FLAT", { 60, 60, 0 }));
    user.Pick(leaderEnd, faces[0]);
    Place({ 40, 30, 0 });
    user.Cancel();

    std::vector<std::string> lines = ERROR_ask_log();
    // Lines without a letter, such as blank ones or rules, are dropped before the comparison.
    std::erase_if(lines, [](const std::string& line) { return std::ranges::none_of(line, ::isalpha); });
    // The lines must match in order and indentation. The commit follows the placement, not the
    // leader pick.
    EXPECT_EQ(lines,
        (std::vector<std::string> { "  Dialog Entered", "  UPDATE from Leader (LEADER_ADDED)",
            "  UPDATE from Origin (OBJECT_PLACED)", "    ** COMMIT **", "  Dialog Exited" }));
}

}

}
