/*
 * Follows an annotation from the first cursor move to Okay: the preview goes along with the
 * cursor, a click fixes it, and the dialog's builder and the annotation should then hold the same
 * place. The list of reasons kept by the dialog shows which events the block has sent, and in what
 * order. Further tests let a margin, the origin tool or a set decide the place, work from inside a
 * component, or hand the pick to another selection.
 */
#include "host/blocks/placement/placement.h"

#include "common/model_update.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/automation/journal.h"
#include "host/blocks/placement/origin_tool.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/display/highlighting.h"
#include "host/geometry/smart_points.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "tests/origin/placement_dialog.h"
#include "tests/support/dimensions.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using Math::ExpectNear;
using Math::Point3;

using OriginPlacement = OriginTest;

// Moves a component along x, and turns x into y.
constexpr Math::Matrix4 upright { { 0, -1, 0, 100, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } };

TEST_F(OriginPlacement, FollowsTheCursorUntilAClickPlacesTheAnnotation)
{
    Open();
    std::vector<Point3> reported;
    // Captures nothing and gets its vector through the void pointer, so the address passed on
    // registration has to be that of a vector of Point3 and has to stay valid while the block
    // reports.
    const auto report = [](const Point3& origin, void* places) {
        static_cast<std::vector<Point3>*>(places)->push_back(origin);
    };
    Block().SetNotifyOnOriginChange(report, &reported, true);
    EXPECT_FALSE(DraftingUI::Placement::IsToolbarUseAllowed());

    user.MoveCursor({ 30, 40, 0 }, model);
    ExpectNear(Annotation().GetOrigin(), { 30, 40, 0 });
    ExpectNear(Dialog().Builder().GetOriginPoint(), { 30, 40, 0 });
    ExpectNear(Block().GetLastCursorPosition(), { 30, 40, 0 });
    // One cursor move makes one report.
    ASSERT_EQ(reported.size(), 1u);
    ExpectNear(reported[0], { 30, 40, 0 });

    user.Pick(location, { .point = { 50, 60, 0 } });
    EXPECT_EQ(Dialog().reasons, std::vector { UICompOrigin::OBJECT_PLACED });
    // After the click the cursor no longer carries the annotation, so Okay has to keep (50, 60).
    user.MoveCursor({ 80, 80, 0 }, model);
    ANNOT_annotation& placed = Annotation();
    user.Okay();
    ExpectNear(placed.GetOrigin(), { 50, 60, 0 });

    Open(&placed);
    ExpectNear(Dialog().Builder().GetOriginPoint(), { 50, 60, 0 });
}

TEST_F(OriginPlacement, WaitsWhileTheDialogAllowsNone)
{
    Open();
    Location().SetPlacementAllowed(false);
    // The click is ignored: no reason is sent, the preview goes on, and Okay finds no place to
    // confirm.
    user.Pick(location, { .point = { 50, 60, 0 } });
    EXPECT_TRUE(Dialog().reasons.empty());
    EXPECT_TRUE(Location().IsPreviewActive());
    EXPECT_FALSE(user.Okay());
    user.Cancel();

    // An edited text already has a place, and the ignored click must leave it there.
    ANNOT_annotation* text = Headless::CreateText("TEXT", { 10, 10, 0 });
    Open(text);
    Location().SetPlacementAllowed(false);
    user.Pick(location, { .point = { 50, 60, 0 } });
    user.Okay();
    ExpectNear(text->GetOrigin(), { 10, 10, 0 });
}

TEST_F(OriginPlacement, FollowsTheCursorAgainWhenTheClickIsUndone)
{
    Open();
    user.Pick(location, { .point = { 50, 60, 0 } });
    user.Undo();
    user.Focus(&Location());
    user.MoveCursor({ 30, 40, 0 }, model);
    ExpectNear(Annotation().GetOrigin(), { 30, 40, 0 });
    // The undone click no longer counts, and following the cursor does not replace it.
    EXPECT_FALSE(user.Okay());
}

TEST_F(OriginPlacement, TakesAlignedAnnotationsAlongUnlessTheUpdateIsSuppressed)
{
    ANNOT_annotation *text = Headless::CreateText("TEXT"), *aligned = Headless::CreateText("ALIGNED", { 200, 0, 0 });
    // A horizontal tie takes over the height and leaves x alone, so the click at (50, 60) brings
    // this text from (200, 0) to (200, 60).
    aligned->SetOriginDefinition({ .type = originHorizontal, .associatedObject = text->GetTag() });
    Open(text);
    user.Pick(location, { .point = { 50, 60, 0 } });
    ExpectNear(aligned->GetOrigin(), { 200, 60, 0 });
    Block().SuppressUpdateOnDrag();
    user.Pick(location, { .point = { 50, 90, 0 } });
    // The text itself went to height 90, while the aligned one stays at 60 because its update is
    // suppressed.
    ExpectNear(aligned->GetOrigin(), { 200, 60, 0 });
}

TEST_F(OriginPlacement, MovesAnEditedAnnotationWhenTheUserDragsItOrClicks)
{
    ANNOT_annotation* text = Headless::CreateText("TEXT", { 10, 10, 0 });
    ANNOT_annotation* other = Headless::CreateText("OTHER", { 90, 90, 0 });
    Open(text);
    // An edited annotation does not follow a free cursor. It moves between the start and the end
    // of a drag, or by a click.
    user.MoveCursor({ 30, 40, 0 }, model);
    ExpectNear(text->GetOrigin(), { 10, 10, 0 });
    // A drag has to begin on the annotation being edited.
    EXPECT_FALSE(user.Pick(location, { .object = other->GetTag(), .point = { 90, 90, 0 } }, KZUI_drag_start));

    user.Pick(location, { .object = text->GetTag(), .point = { 10, 10, 0 } }, KZUI_drag_start);
    user.MoveCursor({ 30, 40, 0 }, model);
    ExpectNear(text->GetOrigin(), { 30, 40, 0 });
    user.Pick(location, { .point = { 35, 45, 0 } }, KZUI_drag_end);
    EXPECT_EQ(Dialog().reasons, (std::vector { UICompOrigin::BEGIN_DRAG, UICompOrigin::OBJECT_PLACED }));
    user.MoveCursor({ 70, 70, 0 }, model);
    ExpectNear(text->GetOrigin(), { 35, 45, 0 });
    user.Pick(location, { .point = { 55, 65, 0 } });
    user.Okay();
    ExpectNear(text->GetOrigin(), { 55, 65, 0 });
}

TEST_F(OriginPlacement, StaysWhenThePickedObjectIsGivenUp)
{
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    Open();
    user.Pick(location, { .object = line, .point = { 50, 0, 0 } });
    // A copy, so that the comparison below is with the place held before the object was given up.
    const Point3 placed = Annotation().GetOrigin();
    user.Deselect(location, line);
    ExpectNear(Annotation().GetOrigin(), placed);
    ExpectNear(Dialog().Builder().GetOriginPoint(), placed);
}

TEST_F(OriginPlacement, IsShownAgainWhenTheViewTurnsUnderATextThatFacesTheScreen)
{
    Open();
    const Tag annotation = Block().GetPreviewObject();
    auto& builder = static_cast<Annot::TextBuilder&>(*Dialog().ask_builder());
    for (const bool facesScreen : { false, true }) {
        builder.GetStyle()->GetDisplayStyle()->SetParallelToScreen(facesScreen);
        // Writes the changed style into the preview annotation, as the change of the view acts on
        // that and not on the builder.
        builder.EditObjectProtected(builder.GetGlueBuilderData(), annotation);
        // Redraws are compared with the count just before the view changes, since the edit above
        // may have caused some of its own.
        const int before = Headless::Redraws(annotation);
        Headless::ChangeView(model, {}, 2);
        EXPECT_EQ(Headless::Redraws(annotation) > before, facesScreen);
    }
}

TEST_F(OriginPlacement, PutsADimensionWhereItsPointIsNotTheCursor)
{
    Annot::MeasurementDimension* dimension = Headless::CreateWidth();
    Open();
    dimension->SetOriginMode(1);
    Block().SetPreviewObject(dimension->GetTag());
    user.Pick(location, { .point = { 50, 60, 0 } });
    // Read from the builder, because the dimension's own origin need not be the clicked point.
    ExpectNear(Dialog().Builder().GetOriginPoint(), { 50, 60, 0 });
    Location().InsertPoint(Headless::CreatePoint({ 7, 8, 0 }));
    ExpectNear(Dialog().Builder().GetOriginPoint(), { 7, 8, 0 });
}

TEST_F(OriginPlacement, FollowsTheCursorInsideAnAssembly)
{
    const Tag bolt = Headless::CreatePart("bolt");
    CONTEXT_set_work_occ(Headless::AddComponent(part, bolt, upright));
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    Headless::CreateLine({ 0, 0, 0 }, { 90, 0, 0 }, part);
    Headless::CreatePoint({ 200, 50, 0 }, part);
    Open();
    EXPECT_EQ(Annotation().GetOwningPart(), bolt);
    user.MoveCursor({ 100, 10, 0 }, model);
    // The component maps its (x, y) to (100 - y, x) in the assembly, so the cursor at (100, 10) is
    // (10, 0) for the annotation, which belongs to the component.
    ExpectNear(Annotation().GetOrigin(), { 10, 0, 0 });
    // Passes over the assembly's point to bring up its helpline. The next move at height 51 is
    // pulled to (150, 50), which is (50, -50) in the component.
    user.MoveCursor({ 200, 50, 0 }, model);
    user.MoveCursor({ 150, 51, 0 }, model);
    ExpectNear(Annotation().GetOrigin(), { 50, -50, 0 });
    // Snaps to the line's end at (90, 0), which is (0, 10) in the component.
    user.Pick(location, { .point = { 89, 0, 0 } }, KZUI_snap_pick);
    ExpectNear(Annotation().GetOrigin(), { 0, 10, 0 });
}

// Automatic placement

TEST_F(OriginPlacement, PutsAnAnnotationOnTheNearestMarginByItself)
{
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 100, 0 });
    Open();
    user.MoveCursor({ 90, 40, 0 }, model);
    // Gives the annotation a tie beforehand, so that the check below can show that automatic
    // placement removes it.
    Annotation().SetOriginDefinition({ .type = originRelativeToGeometry, .associatedObject = line });
    UI::FW::SetLogicalProperty(&Block(), "CanDoAutoPlacement", true);
    user.Switch("m_origin/m_autoPlacement", true);
    // The margin lies 15 outside the box around the line, which reaches from 0 to 100. From (90,
    // 40) the right one at x = 115 is 25 away, the lower one at y = -15 is 55 away, and the height
    // is kept.
    ExpectNear(Annotation().GetOrigin(), { 115, 40, 0 });
    ExpectNear(Dialog().Builder().GetOriginPoint(), { 115, 40, 0 });
    EXPECT_EQ(Block().GetUpdateReason(), UICompOrigin::OBJECT_PLACED);
    EXPECT_EQ(Dialog().reasons, std::vector { UICompOrigin::AUTO_PLACEMENT_CHANGED }) << "the placement sends no event";
    EXPECT_FALSE(Annotation().HasAssociativeOrigin());
    // While the toggle is on, the cursor does not carry the annotation off its margin.
    user.MoveCursor({ 20, 20, 0 }, model);
    ExpectNear(Annotation().GetOrigin(), { 115, 40, 0 });

    user.Switch("m_origin/m_autoPlacement", false);
    user.MoveCursor({ 20, 20, 0 }, model);
    ExpectNear(Annotation().GetOrigin(), { 20, 20, 0 });
}

TEST_F(OriginPlacement, FindsTheMarginsAroundAComponentAlsoFromInside)
{
    const Tag bolt = Headless::CreatePart("bolt"), component = Headless::AddComponent(part, bolt, upright);
    Headless::CreateLine({ 0, 0, 0 }, { 100, 60, 0 }, bolt);
    // Turned into the assembly, the line fills x from 40 to 100 and y from 0 to 100. The cursor at
    // (70, 90) is nearest to the upper margin at y = 115, which gives (70, 115), or (115, 30) in
    // the coordinates of the component.
    for (const auto& [workOccurrence, place] :
        { std::pair { NULL_TAG, Point3 { 70, 115, 0 } }, { component, { 115, 30, 0 } } }) {
        user.Cancel();
        CONTEXT_set_work_occ(workOccurrence);
        // The tag serves as the flag: NULL_TAG switches design in context off, the component's tag
        // switches it on.
        PMI::IPMIDesignInContextManager::SetDesignInContext(workOccurrence);
        Open();
        user.MoveCursor({ 70, 90, 0 }, model);
        UI::FW::SetLogicalProperty(&Block(), "CanDoAutoPlacement", true);
        user.Switch("m_origin/m_autoPlacement", true);
        ExpectNear(Annotation().GetOrigin(), place);
    }
}

TEST_F(OriginPlacement, IsAutomaticWhenAllowedWithoutAToggle)
{
    Open();
    EXPECT_FALSE(Block().GetAutoPlacementOption());
    UI::FW::SetLogicalProperty(&Block(), "CanDoAutoPlacement", true);
    // The permission alone changes nothing while the user can see a toggle that is off. Once the
    // toggle is hidden, the permission decides.
    EXPECT_FALSE(Block().GetAutoPlacementOption());
    user.Control<UICOMP_toggle>("m_origin/m_autoPlacement").set_visibility(false);
    EXPECT_TRUE(Block().GetAutoPlacementOption());
    Block().ConfigureToShowSelectionOnly(true);
    EXPECT_FALSE(Block().GetAutoPlacementOption());
}

TEST_F(OriginPlacement, LeavesDimensionsOfASetWhereTheSetPutsThem)
{
    Headless::CreateLine({ 0, 0, 0 }, { 100, 100, 0 });
    Open();
    for (const bool isInSet : { false, true }) {
        Annot::MeasurementDimension* dimension = Headless::CreateWidth({ 90, 40, 0 });
        // The set now decides where the dimension goes, so automatic placement must leave its
        // origin alone.
        if (isInSet)
            OM::NewObject<Annot::ChainDimension>()->Add(*dimension);
        UI::FW::SetLogicalProperty(&Block(), "CanDoAutoPlacement", true);
        Block().SetAutoPlacementOption(true);
        Block().SetPreviewObject(dimension->GetTag());
        ASSERT_TRUE(Block().DoAutoPlacement());
        // A free dimension goes to the margin 15 below the line's lowest point, hence -15. One in
        // a set keeps its 40, and both are marked as automatically placed.
        ExpectNear(dimension->GetOrigin(), { 90, isInSet ? 40.0 : -15.0, 0 });
        EXPECT_TRUE(dimension->GetAutomaticPlacement());
    }
}

// Origin tool

TEST_F(OriginPlacement, TakesThePlaceFromTheOriginTool)
{
    Open();
    // No answer is queued yet, so the tool gives no place. The press is reported as another
    // change, and the annotation still follows the cursor.
    ASSERT_TRUE(Location().ask_button()->user_press());
    EXPECT_EQ(Dialog().reasons, std::vector { UICompOrigin::OTHER_CHANGE });
    user.MoveCursor({ 30, 40, 0 }, model);
    ExpectNear(Annotation().GetOrigin(), { 30, 40, 0 });

    // Has to be queued before the menu item is chosen, since the tool takes its answer while it is
    // open.
    MessageLog::Get().Queue(AnnotUI::OriginToolAnswer { originVertical, { 5, 6, 0 } });
    ChooseFromMenu(user, "Origin Tool...");
    EXPECT_EQ(Dialog().reasons.back(), UICompOrigin::OBJECT_PLACED);
    ExpectNear(Dialog().Builder().GetOriginPoint(), { 5, 6, 0 });
    EXPECT_EQ(Block().ask_property("OriginToolType")->GetInteger(), originVertical);
    ANNOT_annotation& placed = Annotation();
    user.Okay();
    ExpectNear(placed.GetOrigin(), { 5, 6, 0 });
}

TEST_F(OriginPlacement, IsFreedFromItsPointByTheOriginTool)
{
    Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    Open();
    // Ties the annotation to the line's end at (100, 0), which the answer of the tool then has to
    // break.
    user.Pick(location, { .point = { 99, 0, 0 } }, KZUI_snap_pick);
    MessageLog::Get().Queue(AnnotUI::OriginToolAnswer { originDragged, { 5, 6, 0 } });
    ASSERT_TRUE(Location().ask_button()->user_press());
    ExpectNear(Annotation().GetOrigin(), { 5, 6, 0 });
    EXPECT_FALSE(Annotation().HasAssociativeOrigin());
}

TEST_F(OriginPlacement, OffersNoOriginToolWhereATableForbidsIt)
{
    Open();
    for (const bool isAllowed : { true, false }) {
        Annot::TableManager::AddMember(Block().GetPreviewObject(), isAllowed);
        // The count is 1 or 0 and is compared directly with the flag.
        EXPECT_EQ(std::ranges::count(ReadMenu(user), "Origin Tool..."), isAllowed);
    }
}

TEST_F(OriginPlacement, OffersNoOriginToolWhereTheDialogHidesIt)
{
    Open();
    Location().HideOriginToolButton();
    // Configuring the block afterwards must not bring the hidden button back.
    Block().ConfigureToShowSelectionOnly(false);
    EXPECT_FALSE(Location().ask_button()->ask_visibility());
}

// Picks for others

TEST_F(OriginPlacement, HandsPicksOfObjectsToAnotherSelection)
{
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    Open();
    UICOMP_selection& reference = *Dialog().m_reference;
    // From here on a picked object goes to the reference selection, which also gets the focus, and
    // the annotation is not placed.
    Location().SetSelectionShiftFocus(&reference);
    user.Pick(location, { .object = line, .point = { 50, 0, 0 } });
    EXPECT_EQ(reference.flatten(), std::vector { line });
    EXPECT_EQ(Dialog().referenceChanges, 1);
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(&Dialog()), &reference);
    EXPECT_TRUE(Location().IsPreviewActive());

    Location().SetSelectionShiftFocus(nullptr);
    user.Pick(location, { .object = line, .point = { 50, 0, 0 } });
    // The list holds a single reason, so the pick that was handed over has sent none.
    EXPECT_EQ(Dialog().reasons, std::vector { UICompOrigin::OBJECT_PLACED });
}

}
