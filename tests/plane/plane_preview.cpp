/*
 * Checks the rectangles that show on which planes an annotation could lie: which are drawn, how
 * large and in what style, and how a click or the alternate key changes the plane through them.
 * The fixture's box gives them a known size. The tests open the dialog, act on it and read the
 * rectangles back from the temporary display, keyed by plane method. Settings, parts and views
 * must be prepared before the dialog opens.
 */
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/glue_builder.h"
#include "host/dialog/event_pass.h"
#include "host/display/temporary_display.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/system/settings.h"
#include "tests/plane/plane_test.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using Math::ExpectNear;
using System::SettingKind;
using System::Settings;

namespace {

// The base class is constructed before the box, and its part is the one the box goes into.
class PlanePreview : public PlaneTest {
protected:
    PlanePreview() : PlaneTest("Quor::Tests::PmiTextDialog") {}

    // The corner from which the rectangle of the XC-YC plane starts, and the one across.
    static void ExpectFloor(const Math::Point3& low, const Math::Point3& high)
    {
        const std::vector<Math::Point3> corners = AskRectangles()[UICompPlane::xcYcPlane].points;
        // A closed outline: four corners and the first one again, so that 0 and 2 lie across from
        // each other. The ASSERT also guards the indexes below.
        ASSERT_EQ(corners.size(), 5u);
        ExpectNear(corners[0], low);
        ExpectNear(corners[2], high);
        ExpectNear(corners[4], low);
    }

    // As large as a rectangle is for it.
    const Tag box = Headless::CreateBox({ 0, 0, 0 }, { 100, 60, 40 });
};

TEST_F(PlanePreview, ShowsWhereTheAnnotationCouldLie)
{
    // Neither annotations nor hidden points count towards the size; either of these would stretch
    // the rectangle far beyond the box.
    Headless::CreateText("FAR AWAY", { 900, 900, 0 });
    OM::TagToTypedPointer<RM_entity>(Headless::CreatePoint({ 500, 0, 0 }))->hidden = true;
    Open();
    ASSERT_EQ(AskShown(), everyPlane);
    // The box measures 100 by 60, and 5 percent is added on every side: 5 in x and 3 in y.
    ExpectFloor({ -5, -3, 0 }, { 105, 63, 0 });

    for (const auto& [method, drawn] : AskRectangles()) {
        // The model view is the plane the dialog starts with, so its rectangle is the more opaque
        // one.
        const bool isOwn = method == UICompPlane::modelView;
        EXPECT_EQ(drawn.translucency, isOwn ? 70 : 95);
        EXPECT_EQ(drawn.lineFont, isOwn ? 1 : 6);
        EXPECT_EQ(drawn.lineWidth, 0);
        EXPECT_EQ(drawn.color, 134);
    }
    user.Cancel();
    EXPECT_TRUE(AskShown().empty());
}

TEST_F(PlanePreview, AClickOnARectangleChangesThePlane)
{
    Open();
    EXPECT_FALSE(Click(UICompPlane::modelView)) << "the annotation lies on it";
    Click(UICompPlane::ycZcPlane);
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::ycZcPlane);
    ExpectNear(Row(Annotation().GetOrientation(), 2), { 1, 0, 0 });
    // The style follows the choice: the clicked rectangle becomes the opaque one, and undo swaps
    // them back.
    EXPECT_EQ(AskRectangles()[UICompPlane::ycZcPlane].translucency, 70);

    user.Undo();
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::modelView);
    EXPECT_EQ(AskRectangles()[UICompPlane::ycZcPlane].translucency, 95);
    EXPECT_EQ(AskRectangles()[UICompPlane::modelView].translucency, 70);

    // A refused click must give one message and leave the plane where it was.
    Refuse(Annot::PlaneBuilder::planeXZ);
    Click(UICompPlane::xcZcPlane);
    EXPECT_EQ(TakeMessages().size(), 1u);
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::modelView);
}

TEST_F(PlanePreview, AClickBesideTheRectanglesChangesNothing)
{
    Open();
    Click(UICompPlane::ycZcPlane);
    // Moves on from YC-ZC to the model view. The bare activation that follows hits no rectangle
    // and must not change the plane again.
    user.Press(alternate);
    PerformAction([this] {
        user.Control("m_origin/m_plane/m_planePreview").OnMouseActivate();
        return true;
    });
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::modelView);
}

TEST_F(PlanePreview, KeepsThePlaneWhenNoRectangleIsLeftToAlternateTo)
{
    Open();
    // Without a plane the preview is emptied, and alternating then has no candidate to go to.
    Block().UpdatePlanePreview(NULL_TAG);
    EXPECT_TRUE(AskShown().empty());
    user.Press(alternate);
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::modelView);
}

TEST_F(PlanePreview, KeepsItsSizeForTheNextAnnotation)
{
    Open();
    // Created after the size was taken. Were the next dialog to measure again, its rectangles
    // would reach beyond 500.
    Headless::CreatePoint({ 500, 0, 0 });
    const UICOMP* first = user.AskDialog();
    user.Pick(location, { .point = { 40, 30, 20 } });
    // Placing the text opens a new dialog for the next one; the old pointer is only compared, not
    // followed.
    ASSERT_NE(user.AskDialog(), first);
    user.Enter("m_text", "NEXT");
    ExpectFloor({ -5, -3, 0 }, { 105, 63, 0 });
}

TEST_F(PlanePreview, AlternatesBetweenThePossiblePlanes)
{
    Open();
    // The user's own slope becomes the current plane and joins the round, so the first step leads
    // from it to XC-YC.
    ASSERT_TRUE(OwnPlane().user_pick(CreateSlope()));
    Refuse(Annot::PlaneBuilder::planeXZ);
    // XC-ZC is left out because the annotation refuses it, and after the user's plane the round
    // begins again.
    for (const auto next : { UICompPlane::xcYcPlane, UICompPlane::ycZcPlane, UICompPlane::modelView,
             UICompPlane::userDefined, UICompPlane::xcYcPlane }) {
        user.PressKey("A", alt);
        EXPECT_EQ(Block().GetPlaneMethod(), next);
    }
}

TEST_F(PlanePreview, OffersInAnEditTheOwnPlaneAndThatWhichFacesTheUser)
{
    Open();
    ANNOT_annotation& placed = Place();
    // The new view looks from another direction, so the plane the annotation has and the one that
    // faces the user are different.
    const Math::Vector3 own = Row(placed.GetOrientation(), 2), facing = Math::Unit({ -1, 2, 3 });
    UI_VIEW_change_to_work_view(Headless::CreateView("Behind", Math::UprightOrientation(facing)));
    Open(&placed);
    // In an edit the model view entry stands for two planes in turn. After each round of four
    // steps it has switched from the annotation's own normal to the facing one, or back.
    for (const Math::Vector3& normal : { own, facing, own }) {
        ExpectNear(Row(Annotation().GetOrientation(), 2), normal);
        for (const auto next :
            { UICompPlane::xcYcPlane, UICompPlane::xcZcPlane, UICompPlane::ycZcPlane, UICompPlane::modelView }) {
            user.PressKey("A", alt);
            EXPECT_EQ(Block().GetPlaneMethod(), next);
        }
    }
}

TEST_F(PlanePreview, IsAsLargeAsWhatIsShown)
{
    const struct {
        PART_units units;
        // For a part without geometry. 44 is 40 with the usual 5 percent on either side, and the
        // factor 1.1 in the row for inches is the same margin. With other units no rectangle is
        // drawn.
        std::optional<double> width;
    } rows[] = { { PART_millimetres, 44 }, { PART_inches, 1.1 * 1.57 * 1.5 }, { PART_other_units, {} } };
    for (const auto& row : rows) {
        PART_set_displayed_part(Headless::CreatePart("empty", row.units));
        Headless::CreateView();
        Open();
        const std::vector<Math::Point3> corners = AskRectangles()[UICompPlane::modelView].points;
        // Width and outline must be missing together, as the row for other units expects.
        ASSERT_EQ(corners.empty(), !row.width);
        if (!corners.empty()) {
            EXPECT_NEAR(corners[1].x - corners[0].x, *row.width, 1e-9);
        }
        user.Cancel();
    }
}

TEST_F(PlanePreview, FitsTheObjectsOfTheAnnotation)
{
    Open();
    // The objects are set straight on the builder, and the click then changes the plane so that
    // the rectangles are measured with them.
    OM::Cast<Annot::GlueBuilder>(user.AskDialog()->ask_builder())
        ->GetAssociatedObjects()
        ->GetOrvoobjects()
        ->SetObjects({ Headless::CreateLine({ 0, 0, 20 }, { 40, 20, 20 }), view });
    Click(UICompPlane::ycZcPlane);
    // The line spans 40 by 20, so the margins are 2 and 1 and the box no longer counts. The line's
    // height of 20 does not lift the floor.
    ExpectFloor({ -2, -1, 0 }, { 42, 21, 0 });
}

TEST_F(PlanePreview, FitsTheComponentsOfAnAssembly)
{
    const Tag assembly = Headless::CreatePart("assembly");
    PART_set_displayed_part(assembly);
    Headless::CreateView("Front", Math::UprightOrientation({ 0, -1, 0 }));
    const Tag component =
        Headless::AddComponent(assembly, part, { { 1, 0, 0, 200, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } });
    Open();
    ExpectFloor({ 195, -3, 0 }, { 305, 63, 0 });
    user.Cancel();

    // Now the dialog works inside the component, yet the rectangle has to appear in the same place
    // of the displayed assembly.
    CONTEXT_set_work_occ(component);
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    Open();
    ExpectFloor({ 195, -3, 0 }, { 305, 63, 0 });
}

TEST_F(PlanePreview, FacesTheUserInATurnedComponent)
{
    const Tag assembly = Headless::CreatePart("assembly");
    PART_set_displayed_part(assembly);
    Headless::CreateView("Front", Math::UprightOrientation({ 0, -1, 0 }));
    CONTEXT_set_work_occ(
        Headless::AddComponent(assembly, part, { { 0, -1, 0, 200, 1, 0, 0, 70, 0, 0, 1, 0, 0, 0, 0, 1 } }));
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    Open();
    ExpectNear(Row(Annotation().GetOrientation(), 2), { -1, 0, 0 });
    const std::vector<Math::Point3> corners = AskRectangles().at(UICompPlane::modelView).points;
    for (const Math::Point3& corner : corners)
        EXPECT_NEAR(corner.y, 0, 1e-9);
}

TEST_F(PlanePreview, ShowsNoMoreThanThePreferenceAllows)
{
    const struct {
        int preference;
        Methods shown;
    } rows[] = { { 1, everyPlane }, { 2, { UICompPlane::modelView } }, { 3, {} } };
    // 1 shows the candidates as well, 2 only the annotation's own plane and 3 nothing.
    for (const auto& row : rows) {
        Settings::Set(SettingKind::Preference, "PMI_AnnotationPlaneDisplay", row.preference);
        Open();
        EXPECT_EQ(AskShown(), row.shown);
        user.Cancel();
    }
}

TEST_F(PlanePreview, ShowsOnlyALockedPlaneWithAThickOutline)
{
    Open();
    user.Switch(lock, true);
    // Locking leaves no alternatives to offer, so just the locked plane remains.
    ASSERT_EQ(AskShown(), Methods { UICompPlane::userDefined });
    const Headless::Drawn own = AskRectangles()[UICompPlane::userDefined];
    EXPECT_EQ(own.lineWidth, 1);
    // The thick outline lasts only until the owner's geometry is next updated.
    DISP_OBJ_update_object_geometry({ own.owner });
    EXPECT_EQ(AskRectangles()[UICompPlane::userDefined].lineWidth, 0);
}

TEST_F(PlanePreview, MovesCandidatesToThePlaneUnlessPmiIsProjected)
{
    Open();
    ASSERT_TRUE(OwnPlane().user_pick(CreateSlope(25)));
    // While PMI is projected, the candidates stay at the origin; without projection they move to
    // the height of the user's plane, here from z = 0 to 25.
    EXPECT_DOUBLE_EQ(AskRectangles()[UICompPlane::xcYcPlane].points[0].z, 0);
    user.Switch(projection, false);
    EXPECT_DOUBLE_EQ(AskRectangles()[UICompPlane::xcYcPlane].points[0].z, 25);
}

}

}
