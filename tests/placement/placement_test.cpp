/*
 * Drives the controls of a placement dialog as a scripted user would and checks what they accept,
 * place and report. The fixture opens the panel, and the tests then reach its controls through the
 * panel's members or through the user's picks. The leader and origin tool tests work on the
 * rubberband of the location control, to which an annotation is given before anything can be
 * placed. The selection and plane tests change the settings of a control between picks, so the
 * order of their steps matters.
 */
#include "host/annotation/core/annotation_object.h"
#include "host/blocks/placement/origin_tool.h"
#include "host/blocks/placement/placement.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/scripted_user.h"
#include "host/display/device_maps.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"
#include "tests/placement/placement_panel.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using Math::ExpectNear;
using Math::Point3;

namespace {

// Members are initialised in the order of declaration and before the constructor's body runs, so
// the part, view and text exist when the dialog opens. The two pointers are borrowed from the
// dialog and are set only after it is open.
class PlacementBlocks : public ::testing::Test {
protected:
    PlacementBlocks()
    {
        user.Open("Quor::Tests::PlacementPanel");
        panel = static_cast<PlacementPanel*>(user.AskDialog());
        location = panel->m_location;
    }

    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    ANNOT_annotation* const text = Headless::CreateText("BURRS");
    ScriptedUser user;
    PlacementPanel* panel;
    Location* location;
};

// Press-drag

std::vector<Annot::LeaderDefinition> s_leaders;

// Stands in for the application's callback. It keeps a copy of the definition for the checks and
// returns a new annotation, which the rubberband then carries instead of the first.
Tag AddLeader(UICOMP*, const Annot::LeaderDefinition& leader)
{
    s_leaders.push_back(leader);
    return Headless::CreateText("WITH LEADER")->GetTag();
}

TEST_F(PlacementBlocks, MakeALeaderWhereThePressMetAnObject)
{
    s_leaders.clear();
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    KZUI_selection_s* context = location->ask_git()->ask_context();
    RUBBERBAND_rubberband_data_s* rubberband = location->rubberband;
    DraftingUI::Rubberband::SetOriginComponent(rubberband, location, AddLeader, nullptr);
    RUBBERBAND_change_annotation(rubberband, text->GetTag());
    // The candidate stays in the context for the whole test; what changes between the calls is
    // only how the rubberband is set up.
    context->candidate = { .object = line, .view = view, .point = { 30, 0, 0 } };
    EXPECT_EQ(PLACEMENT_selection_cb(rubberband, context), PLACEMENT_go_on) << "no leaders on this selection";

    PLACEMENT_setup_selection_for_component(rubberband, context);
    EXPECT_EQ(PLACEMENT_selection_cb(rubberband, context), PLACEMENT_go_on) << "no kind of leader";
    EXPECT_FALSE(DraftingUI::Placement::DragFilterForComponent(rubberband, &context->candidate, context, nullptr));

    // Option 8 leads to leaderDatum in the definition. The numbers that
    // ReconfigureSelectionFromType takes further down are a different set, in which datum is 4.
    constexpr int datum = 8;
    PLACEMENT_set_leader_option(rubberband, datum);
    EXPECT_TRUE(DraftingUI::Placement::DragFilterForComponent(rubberband, &context->candidate, context, nullptr));
    // The press makes the leader and waits; the second call is the drop and adds none, which is
    // why one definition is expected below.
    EXPECT_EQ(PLACEMENT_selection_cb(rubberband, context), PLACEMENT_wait_for_drop);
    EXPECT_NE(RUBBERBAND_ask_annotation(rubberband), text->GetTag()) << "the one with the leader goes on";
    EXPECT_EQ(PLACEMENT_selection_cb(rubberband, context), PLACEMENT_go_on) << "the drop";

    ASSERT_EQ(s_leaders.size(), 1u);
    EXPECT_EQ(s_leaders[0].GetLeaderType(), leaderDatum);
    EXPECT_EQ(s_leaders[0].GetTerminatorObject(), line);
    ExpectNear(s_leaders[0].GetTerminatorPoint(), { 30, 0, 0 });

    // The candidate still holds the tag of the deleted line, and the callback must answer with a
    // stop instead of using it.
    OM_delete_object(TAG_ask_pointer_of_tag(line));
    EXPECT_EQ(PLACEMENT_selection_cb(rubberband, context), PLACEMENT_stop);
}

TEST_F(PlacementBlocks, FindTheEndOfALineNearestToThePick)
{
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    const int sequence = DSS_VIEW_ask_vseq_of_tag(view);
    Point3 end;
    // The pick is passed in the device coordinates of the view. At x = 60 it is 40 from the right
    // end and 60 from the left one, so the right end wins; the 5 units beside the line make no
    // difference.
    UI_LEADER_init_leader_point_for_extension(line, sequence, MAP_abs_to_vdc(sequence, { 60, 5, 0 }), end);
    ExpectNear(end, { 100, 0, 0 });
}

// Origin tool

TEST_F(PlacementBlocks, TakeThePlaceFromTheOriginTool)
{
    constexpr int pointConstructor = 6, horizontal = 3;
    RUBBERBAND_rubberband_data_s* rubberband = location->rubberband;
    RUBBERBAND_change_annotation(rubberband, text->GetTag());
    RUBBERBAND_start(rubberband);
    // Both input and output: the tool starts with this method and writes back the one the user
    // ended with.
    int used = pointConstructor;
    EXPECT_EQ(AnnotUI::Origin::LaunchFromBlock(rubberband, used, &used), 0) << "cancelled";
    EXPECT_TRUE(RUBBERBAND_in_rubberbanding(rubberband));

    // The answer must be queued before the launch that consumes it. With none waiting, as above,
    // the launch counts as cancelled and the annotation stays on the cursor.
    MessageLog::Get().Queue(AnnotUI::OriginToolAnswer { horizontal, { 30, 40, 0 } });
    EXPECT_EQ(AnnotUI::Origin::LaunchFromBlock(rubberband, used, &used), 1);
    EXPECT_EQ(used, horizontal);
    ExpectNear(text->GetOrigin(), { 30, 40, 0 });
    EXPECT_FALSE(RUBBERBAND_in_rubberbanding(rubberband));
}

// Selections

TEST_F(PlacementBlocks, EndLeadersOnWhatTheirTypeAllows)
{
    enum LeaderType { plain = 0, datum = 4 };

    LeaderEnd* end = panel->m_leaderEnd;
    ANNOT_annotation* other = Headless::CreateText("A");
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    // Names the annotation that is to carry the leader, so that a pick of it can be refused while
    // other annotations pass.
    end->preview = text->GetTag();
    const auto accepts = [&](Tag object) -> bool { return user.Pick("m_leaderEnd", object); };

    end->ReconfigureSelectionFromType(plain, true);
    EXPECT_TRUE(accepts(other->GetTag()));
    EXPECT_FALSE(accepts(text->GetTag())) << "the annotation itself";
    EXPECT_FALSE(accepts(NULL_TAG)) << "a place on the screen";
    // NULL_TAG stands for a pick that met no object; this flag alone turns it from refused to
    // accepted.
    end->endsAnywhere = true;
    EXPECT_TRUE(accepts(NULL_TAG));

    end->ReconfigureSelectionFromType(datum, false);
    EXPECT_TRUE(accepts(line));
    EXPECT_FALSE(accepts(other->GetTag())) << "a note is no datum feature";

    // Overrides the type: the line that was just accepted is now refused.
    end->SetLeaderAllowed(false);
    EXPECT_FALSE(accepts(line));
}

TEST_F(PlacementBlocks, OfferOnlyTheCandidateViews)
{
    const Tag other = Headless::CreateView("Front");
    DrawingUI::UICompSelectDraftingView* views = panel->m_annotationView;
    user.Pick("m_annotationView", view);
    EXPECT_FALSE(user.Pick("m_annotationView", text->GetTag()));

    // From here on the list holds only the other view, so a pick of the first one is refused.
    views->SetCandidateViews({ other });
    EXPECT_FALSE(user.Pick("m_annotationView", view));
    user.Pick("m_annotationView", other);

    UI::FW::SetLogicalProperty(views, "ShowAllViews", true);
    user.Pick("m_annotationView", view);
}

// Principal planes

TEST_F(PlacementBlocks, ReportThePickedPlane)
{
    UI::Comp::Planora* planes = panel->m_planes;
    // -1 means that no plane is picked, both at the start and after Reset.
    EXPECT_EQ(planes->GetPlane(), -1);
    EXPECT_FALSE(planes->UserPickPlane(1)) << "planes can't be picked yet";

    planes->SetPlanePicking(true);
    EXPECT_TRUE(planes->UserPickPlane(1));
    EXPECT_EQ(planes->GetPlane(), 1);
    // One update for two attempts: the refused pick before did not reach the panel.
    EXPECT_EQ(panel->updates, 1);

    // Marks are set apart from picks, so Reset has to clear both.
    planes->MarkPlane(1, true);
    planes->Reset();
    EXPECT_EQ(planes->GetPlane(), -1);
    EXPECT_FALSE(planes->IsMarked(1));

    planes->set_visibility(false);
    EXPECT_FALSE(planes->UserPickPlane(2));
}

}

}
