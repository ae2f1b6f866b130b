/*
 * Drives the dialogs for regions and datum targets through a scripted user, then checks the
 * regions, messages and texts that come out. The first fixture supplies helpers that find a face
 * by its centre, list the regions of the part and reduce the newest outline to a box written as
 * text, so most expectations are one string. A second fixture builds on it and puts the same
 * block, turned and shifted, into an assembly, to work on the part in that context. Regions show
 * up in the part as soon as the dialog can preview them, so many checks come before Okay, and
 * counts and indexes depend on whether a preview is there. Messages pile up until they are taken,
 * and answers or nested dialog scripts must be queued before the step that needs them.
 */
#include "host/geometry/face_areas.h"
#include "host/geometry/features.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/part_state.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/tolerance/datum_target.h"
#include "host/system/failing_calls.h"
#include "pmi/region/PMIUI_UICompRegion.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

using namespace Headless;
using Math::Point3;
using enum PMI::RegionBuilder::Type;
using Texts = std::vector<UString>;

constexpr const char* dialog = "Quor::PMIUI::UICompRegion";
constexpr const char* targetDialog = "Quor::PMIUI::UICompPmiDatumTarget";
constexpr const char* areas = "m_arbitraryAreaList";

// The block spans 0 to 60, 0 to 40 and 0 to 20 along x, y and z, and the coordinates expected in
// the tests follow from that.
class Regions : public AnnotationTest {
protected:
    // Of the block, or of another box.
    Tag FaceAt(const Point3& centre) const
    {
        // Centres are compared exactly, without a tolerance, so callers have to give the very
        // coordinates, as with { 60, 20, 10 } for the side at x = 60. Faces that aren't planar are
        // skipped.
        for (const GeometricEntity* entity : OM::AskObjectsOfPart<GeometricEntity>(part))
            if (entity->GetShape().kind == ShapeKind::Plane && entity->GetShape().centre == centre)
                return entity->GetTag();
        throw std::runtime_error("No such face");
    }

    // A preview counts as a region here. While a saved region is edited with a preview there are
    // two, and index 0 is taken to be the saved one.
    std::vector<PMI::Region*> All() const { return OM::AskObjectsOfPart<PMI::Region>(part); }

    // The box around the boundary of the newest region, which may be the preview.
    std::string Reach() const
    {
        // The limits start inside out, so the first sampled point replaces them all. With no
        // region at all, size() - 1 wraps around and at() throws instead of reading out of bounds.
        Point3 low { 1e9, 1e9, 1e9 }, high { -1e9, -1e9, -1e9 };
        for (const Shape& curve : All().at(All().size() - 1)->GetOutline())
            for (const Point3& p : SampleCurve(curve)) {
                low = { std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z) };
                high = { std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z) };
            }
        // Two decimals hide the noise of sampled curves. Adding 0.0 turns a negative zero into a
        // plain one, which would otherwise be printed as "-0" and break the comparison of strings.
        const auto round = [](double value) { return std::round(value * 100) / 100 + 0.0; };
        return STR_format("%g %g %g to %g %g %g", round(low.x), round(low.y), round(low.z), round(high.x),
            round(high.y), round(high.z));
    }

    // For row 0 and "m_selectFace" this gives "m_arbitraryAreaList/m_rows[0]/m_selectFace". Rows
    // count from 0, while the names shown in the list count from Set1.
    static std::string Row(int row, const char* step) { return STR_format("%s/m_rows[%d]/%s", areas, row, step); }

    Texts AskRowNames() const
    {
        const auto& list = user.Control<UICOMP_list>(areas);
        Texts names;
        // The list can hand out null entries, which have no text to ask for.
        for (const UICOMP* row : list.ask_comps())
            if (row)
                names.push_back(list.GetItemText(row).at(0));
        return names;
    }

    // The button in the dialog of a datum target that makes a region for it.
    void PressRegionTool() const
    {
        // ASSERT_TRUE leaves just this helper when it fails, so the calling test still runs on. A
        // script for the region dialog has to be queued before the call, because that dialog runs
        // while the button is being pressed.
        ASSERT_TRUE(user.Control<UICOMP_selection>("m_regionSelection").ask_button()->user_press());
    }

    // Initialized after the base class, whose part FaceAt searches. The block must therefore exist
    // by the time the base is constructed.
    const Tag top = FaceAt({ 30, 20, 20 });
};

TEST_F(Regions, ARectangleHangsOnItsPointByItsAnchor)
{
    const Tag point = CreatePoint({ 10, 10, 0 });
    user.Open(dialog);
    user.Enter("m_width", "40");
    user.Enter("m_height", "20");
    // Sizes alone aren't enough: without an origin there is nothing to accept. The width of 0
    // below is refused too and leaves the 40 in place, as the next box shows.
    EXPECT_FALSE(user.Okay());
    EXPECT_FALSE(user.Enter("m_width", "0"));
    user.Pick("m_origin", point);
    // By default the point is the centre: 10 - 40 / 2 = -10 and 10 + 40 / 2 = 30 along x. With
    // "Top Left" it becomes that corner, so the region runs from 10 to 50 in x and down from 10 to
    // -10 in y.
    EXPECT_EQ(Reach(), "-10 0 0 to 30 20 0");
    user.Choose("m_anchor", "Top Left");
    user.Okay();
    ASSERT_EQ(All().size(), 1);
    EXPECT_EQ(Reach(), "10 -10 0 to 50 10 0");
    EXPECT_EQ(PMI_ask_type(All()[0]->GetTag()), PMI_TYPE_region);

    Move(point, { 2, 0, 5 });
    UPDATE_do_update_no_message();
    EXPECT_EQ(Reach(), "12 -10 5 to 52 10 5");
    EXPECT_EQ(All()[0]->GetOrigin().x, 12);

    // Losing its point leaves the region in the part but marks it as retained. A new point ends
    // that state, and the region comes back with the sizes and the anchor it had.
    UPDATE_log_entity_to_delete(point);
    UPDATE_do_update_no_message();
    EXPECT_TRUE(All()[0]->IsRetained());
    user.Open(dialog, All()[0]);
    // The type is fixed once a region exists; an edit can change its other inputs.
    EXPECT_FALSE(user.Control("m_types").CanTakeInput());
    user.Pick("m_origin", CreatePoint({}));
    user.Okay();
    EXPECT_FALSE(All().at(0)->IsRetained());
    EXPECT_EQ(Reach(), "0 -20 0 to 40 0 0");
}

TEST_F(Regions, ARingKeepsItsInnerDiameterSmaller)
{
    user.Open(dialog);
    user.Choose("m_types", circular);
    user.Enter("m_outerDiameter", "4");
    user.Choose("m_types", annular);
    EXPECT_EQ(user.Control<UICOMP_value>("m_innerDiameter").ask_value(), 2);
    // Equal diameters are refused from either side: the outer can't go down to the inner 2, and
    // the inner can't go up to the outer 4.
    EXPECT_FALSE(user.Enter("m_outerDiameter", "2"));
    EXPECT_FALSE(user.Enter("m_innerDiameter", "4"));
    user.Pick("m_origin", CreatePoint({}));
    EXPECT_EQ(All().at(0)->boundary.GetCount(), 2);
    // Without an inner diameter the limit is gone, so the outer one may now be 2. The boundary
    // drops from two curves to one.
    user.Choose("m_types", circular);
    user.Enter("m_outerDiameter", "2");
    EXPECT_EQ(All().at(0)->boundary.GetCount(), 1);
}

TEST_F(Regions, ThatConformLieOnTheirFacesOrAreRefused)
{
    user.Open(dialog);
    user.Pick("m_origin", CreatePoint({ 30, 20, 50 }));
    // There is no face to conform to yet, so the switch is refused.
    EXPECT_FALSE(user.Switch("m_conformToSurface", true));
    user.Pick("m_selectFace", top);
    user.Switch("m_conformToSurface", true);
    // The origin at height 50 is brought down to the face at 20. The default size of 20 by 10
    // around (30, 20) gives 20 to 40 and 15 to 25.
    EXPECT_EQ(Reach(), "20 15 20 to 40 25 20");

    // A width of 100 doesn't fit on a face that is 60 long. The message comes with the entry, and
    // Okay stays refused until the width fits again.
    user.Enter("m_width", "100");
    EXPECT_EQ(TakeMessages(), Texts { "The region cannot be updated." });
    EXPECT_FALSE(user.Okay());
    user.Enter("m_width", "20");
    // Drops whatever the last steps reported, so that the next check sees the messages of the
    // second face alone.
    TakeMessages();

    const Tag side = FaceAt({ 60, 20, 10 });
    user.Pick("m_selectFace", side);
    EXPECT_EQ(TakeMessages(), Texts { "The faces are not tangent continuous." });
    EXPECT_TRUE(All().empty());
    // The two faces meet at a right angle, which matters just while the region conforms. Switched
    // off, the preview returns; switched on again, the same message is given again.
    user.Switch("m_conformToSurface", false);
    EXPECT_EQ(All().size(), 1);
    user.Switch("m_conformToSurface", true);
    EXPECT_EQ(TakeMessages(), Texts { "The faces are not tangent continuous." });
    user.Deselect("m_selectFace", side);
    user.Okay();

    // The face can carry a second one, but the first one's boundary can't.
    user.Open(dialog);
    user.Pick("m_selectFace", top);
    EXPECT_FALSE(user.Pick("m_origin", All().at(0)->boundary.GetNth(0)->GetTag()));
}

TEST_F(Regions, ABandRunsAroundOneWallBetweenTwoHeights)
{
    // Makes a cylinder 30 high that starts at height z, and relies on its first face being the
    // wall.
    const auto wall = [](double z, double radius) {
        return FacesOf(CreateCylinder({ 0, 0, z }, { 0, 0, 30 }, radius)).at(0);
    };
    user.Open(dialog);
    user.Choose("m_types", cylindrical);
    EXPECT_FALSE(user.Pick("m_selectCylindricalFace", top));
    // Of two walls with different radii picked together, one is kept. After that another wall has
    // to match it: radius 11 is refused, while radius 10 on top extends the wall to height 60.
    ASSERT_TRUE(user.Control<UICOMP_selection>("m_selectCylindricalFace").user_pick_many({ wall(0, 10), wall(0, 20) }));
    EXPECT_EQ(user.Control<UICOMP_selection>("m_selectCylindricalFace").flatten().size(), 1);
    EXPECT_FALSE(user.Pick("m_selectCylindricalFace", wall(30, 11)));
    user.Pick("m_selectCylindricalFace", wall(30, 10));

    // What counts is the height along the axis. Both points lie at 5 although they are a quarter
    // turn apart, so the band would have no height and the end point is cleared again. Heights 5
    // and 25 give the band.
    user.Pick("m_startPoint", CreatePoint({ 10, 0, 5 }));
    user.Pick("m_endPoint", CreatePoint({ 0, 10, 5 }));
    EXPECT_EQ(TakeMessages(), Texts { "The start and end points coincide on the axis." });
    EXPECT_EQ(user.Control<UICOMP_point>("m_endPoint").ask_point_tag(), NULL_TAG);
    user.Pick("m_endPoint", CreatePoint({ 0, 10, 25 }));
    user.Okay();
    EXPECT_EQ(Reach(), "-10 -10 5 to 10 10 25");
}

TEST_F(Regions, AnAreaSaysWhatIsWrongWithIt)
{
    CreateBox({ 60, 0, 0 }, { 20, 40, 20 });
    // Both circles hover above the block around the centre of its top, with radius 5 inside radius
    // 15, and cut the face into a disc, a ring and the rest. The hole is marked as failed by hand
    // to get a feature that can't be used.
    const Tag around = CreateArc({ 30, 20, 50 }, 15), ball = FacesOf(CreateSphere({ 0, 0, -50 }, 7)).at(0);
    const Tag loop = CreateArc({ 30, 20, 50 }, 5), hole = CreateHole({ 200, 0, 0 }, { 0, 0, -10 }, 5);
    OM::TagToTypedPointer<FEAT_feature>(hole)->status = FEAT_feature::failed;
    // A code of 0 stands for a valid area, and a null reach means that no region may exist. With
    // both circles, the point at x = 30 picks the disc, and the one at x = 40, which is 10 from
    // the centre, picks the ring from 15 to 45.
    const struct {
        std::vector<Tag> faces, curves;
        std::optional<Point3> point;
        int code;
        const char* reach;
    } rows[] {
        { { top, FaceAt({ 0, 20, 10 }) }, {}, {}, PMI::facesAreNotSmooth, nullptr },
        { { top, FaceAt({ 70, 20, 20 }) }, {}, {}, 0, "0 0 20 to 80 40 20" },
        { FacesOf(hole), {}, {}, PMI::featureIsUnusable, nullptr },
        { {}, { edge }, {}, PMI::curvesBoundNoArea, nullptr },
        { {}, { loop }, {}, 0, "25 15 50 to 35 25 50" },
        { { top }, { loop }, {}, PMI::seedPointIsMissing, nullptr },
        { { top }, { loop }, Point3 { 30, 20, 20 }, 0, "25 15 20 to 35 25 20" },
        { { top }, { loop }, Point3 { 5, 20, 20 }, 0, "0 0 20 to 60 40 20" },
        { { top }, { loop, around }, Point3 { 30, 20, 20 }, 0, "25 15 20 to 35 25 20" },
        { { top }, { loop, around }, Point3 { 40, 20, 20 }, 0, "15 5 20 to 45 35 20" },
        { { ball }, {}, {}, 0, "-7 -7 -50 to 7 7 -50" },
    };
    for (const auto& row : rows) {
        // Adds the index of the row to a failure, since all rows share the same checks.
        SCOPED_TRACE(&row - rows);
        // No row presses Okay, so opening the dialog anew has to drop the preview of the row
        // before. Rows that expect no region depend on it.
        user.Open(dialog);
        user.Choose("m_types", arbitrary);
        for (const Tag picked : row.faces)
            user.Pick(Row(0, "m_selectFace"), picked);
        for (const Tag picked : row.curves)
            user.Pick(Row(0, "m_specifyCurves"), picked);
        if (row.point)
            user.Pick(Row(0, "m_specifyPoint"), CreatePoint(*row.point));

        int code = 0;
        EXPECT_EQ(user.Control<PMIUI::UICompArbitraryAreaSeed>("m_arbitraryAreaList/m_rows[0]").ContainsValidData(code),
            !row.code);
        EXPECT_EQ(code, row.code);
        // A missing point is reported in the code but not as a message, because the user may
        // simply not have got to that step. Other codes must show their text exactly once.
        EXPECT_EQ(TakeMessages(), code && code != PMI::seedPointIsMissing ? Texts { ERROR_decode(code) } : Texts());
        EXPECT_EQ(All().empty() ? "" : Reach(), row.reach ? row.reach : "");
    }

    user.Cancel();
    // With this name on its feature, the face of the hole can't be picked for a region any more,
    // although the area above took it.
    OM::TagToTypedPointer<FEAT_feature>(hole)->SetUserName("GDT_1");
    user.Open(dialog);
    EXPECT_FALSE(user.Pick("m_selectFace", FacesOf(hole).at(0)));
}

TEST_F(Regions, KeepTheirOutlineUntilALostObjectIsReplaced)
{
    const auto drawCircle = [] { return CreateArc({ 30, 20, 50 }, 8); };
    const Tag rim = drawCircle(), body = OM::TagToTypedPointer<GeometricEntity>(top)->GetBody()->GetTag();
    user.Open(dialog);
    user.Choose("m_types", arbitrary);
    user.Pick(Row(0, "m_selectFace"), top);
    user.Pick(Row(0, "m_specifyCurves"), rim);
    // The point lies outside the circle, so the area is the face without the disc and its box is
    // that of the whole face.
    user.Pick(Row(0, "m_specifyPoint"), CreatePoint({ 5, 20, 20 }));
    user.Okay();
    UPDATE_delete_objects_immediately({ rim });
    user.Open(dialog, All().at(0));
    // The lost curve blocks Okay until another is picked in its place. The same holds below for
    // the face, which goes away with its body; there the edit is cancelled and the old outline has
    // to survive.
    EXPECT_FALSE(user.Okay());
    user.Pick(Row(0, "m_specifyCurves"), drawCircle());
    user.Okay();
    EXPECT_FALSE(All().at(0)->IsRetained());

    UPDATE_delete_objects_immediately({ body });
    user.Open(dialog, All().at(0));
    EXPECT_FALSE(user.Okay());
    user.Cancel();
    EXPECT_EQ(Reach(), "0 0 20 to 60 40 20");
}

TEST_F(Regions, ThatHaveLostACurveTakeOtherChangesOrGoOnWithoutIt)
{
    const Tag rim = CreateArc({ 30, 20, 50 }, 8);
    user.Open(dialog);
    user.Choose("m_types", arbitrary);
    user.Pick(Row(0, "m_selectFace"), top);
    user.Pick(Row(0, "m_specifyCurves"), rim);
    // Here the point is inside the circle, so the area is the disc, from 22 to 38 in x. Without
    // the curve it would grow to the whole face, which makes the two outcomes easy to tell apart.
    user.Pick(Row(0, "m_specifyPoint"), CreatePoint({ 30, 20, 20 }));
    user.Okay();
    UPDATE_delete_objects_immediately({ rim });
    // The first Okay asks about the loss and, with no answer queued, is refused. After a change of
    // colour Okay goes through, yet the region stays retained with its old outline. The second
    // pass shows that saving it this way doesn't make it forget the loss.
    for (const int color : { 3, 5 }) {
        user.Open(dialog, All().at(0));
        EXPECT_FALSE(user.Okay());
        EXPECT_EQ(TakeMessages().at(0), "Set1: an object was deleted.\nDo you want to go on without it?");
        user.Enter("m_boundaryColorFontWidth/m_color", std::to_string(color));
        user.Okay();
        EXPECT_EQ(Reach(), "22 12 20 to 38 28 20");
        EXPECT_TRUE(All().at(0)->IsRetained());
    }
    user.Open(dialog, All().at(0));
    EXPECT_EQ(user.Control<UICOMP_value>("m_boundaryColorFontWidth/m_color").ask_value(), 5);
    // Answers the question with yes before it is asked. The region then gives up the curve, takes
    // the whole face and is no longer retained.
    MessageLog::Get().Queue(UIFW_RESULT_okay);
    user.Okay();
    EXPECT_EQ(Reach(), "0 0 20 to 60 40 20");
    EXPECT_FALSE(All().at(0)->IsRetained());
}

TEST_F(Regions, ThatHaveLostTheFaceWhichTurnedThemStayInItsPlane)
{
    const Tag body = OM::TagToTypedPointer<GeometricEntity>(top)->GetBody()->GetTag();
    user.Open(dialog);
    user.Choose("m_types", circular);
    user.Pick("m_origin", CreatePoint({ 60, 20, 10 }));
    // The face turns the circle into the plane x = 60, though the region doesn't conform to it.
    user.Pick("m_selectFace", FaceAt({ 60, 20, 10 }));
    user.Okay();
    UPDATE_delete_objects_immediately({ body });
    // With the face gone, a new diameter must still be laid out in that plane: 12 gives 20 - 6 =
    // 14 to 26 in y and 4 to 16 in z, with x fixed at 60. The second round starts from a region
    // already saved without its face.
    for (const auto& [diameter, reach] :
        { std::pair("12", "60 14 4 to 60 26 16"), std::pair("14", "60 13 3 to 60 27 17") }) {
        user.Open(dialog, All().at(0));
        user.Enter("m_outerDiameter", diameter);
        user.Okay();
        EXPECT_EQ(Reach(), reach);
    }
}

TEST_F(Regions, OfferANewAreaAfterOneWasDeleted)
{
    user.Open(dialog);
    user.Choose("m_types", arbitrary);
    for (const int row : { 0, 1 }) {
        user.Pick(Row(row, "m_selectFace"), row ? FaceAt({ 30, 20, 0 }) : top);
        // Nothing is added after the second area, so the list has no empty row at its end.
        // Deleting the first must leave the other renumbered as Set1 and still allow a new row.
        if (row == 0)
            user.Add(areas);
    }
    user.Select(areas, 0);
    user.Delete(areas);
    EXPECT_EQ(AskRowNames(), Texts { "Set1" });
    EXPECT_TRUE(user.Add(areas));
}

TEST_F(Regions, TheBorderOfNeighboursLeavesOutWhatTheyShare)
{
    CreateBox({ 60, 10, 0 }, { 20, 10, 20 });
    user.Open(dialog);
    user.Choose("m_types", arbitrary);
    // Both faces are picked in one go. They touch along an edge of length 10.
    ASSERT_TRUE(user.Control<UICOMP_selection>(Row(0, "m_selectFace")).user_pick_many({ top, FaceAt({ 70, 15, 20 }) }));
    double length = 0;
    for (const Shape& side : All().at(0)->GetOutline())
        length += Distance(side.start, side.end);
    // Separately the borders measure 200 and 60. Leaving out the common edge on both sides gives
    // 260 - 2 * 10 = 240. Adding up distances between end points works because the sides are
    // straight.
    EXPECT_NEAR(length, 2 * (80 + 40), 1e-9);
}

TEST_F(Regions, TellOnceWhyTheyHaveNoPreview)
{
    user.Open(dialog);
    user.Pick("m_selectFace", top);
    user.Switch("m_conformToSurface", true);
    // The point is far off the face. Several inputs are in place by now, but a single message is
    // expected; Okay then gives the actual reason.
    user.Pick("m_origin", CreatePoint({ 200, 0, 0 }));
    EXPECT_EQ(TakeMessages(), Texts { "Unable to create preview due to one or more invalid inputs." });
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(PMI::regionIsInvalid) });

    user.Pick("m_origin", CreatePoint({ 30, 20, 20 }));
    // The good origin has produced a preview, so a failure now concerns an existing one and the
    // message says "update" instead of "create".
    Headless::FailCall(1);
    user.SetPreview(true);
    EXPECT_EQ(TakeMessages(), Texts { "Unable to update preview due to one or more invalid inputs." });
}

TEST_F(Regions, HaveAPreviewFromTheStartOfAnEditUnlessTheyHaveLostSomething)
{
    const Tag point = CreatePoint({});
    user.Open(dialog);
    user.Pick("m_origin", point);
    user.Okay();
    user.Open(dialog, All().at(0));
    // The saved region and its preview.
    EXPECT_EQ(All().size(), 2);
    user.Cancel();

    UPDATE_delete_objects_immediately({ point });
    user.Open(dialog, All().at(0));
    user.Pick("m_origin", CreatePoint({}));
    user.SetPreview(true);
    // Even with a new point and the preview switched on, a region that had lost something gets no
    // preview until the change is applied. After Apply there are two again.
    EXPECT_EQ(All().size(), 1);
    user.Apply();
    EXPECT_EQ(All().size(), 2);
}

// Turns x into y, and moves along x.
constexpr Math::Matrix4 turned { { 0, -1, 0, 100, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } };

// The placement maps (x, y, z) to (100 - y, x, z). The face of 10 by 20 at height 5 thus covers 80
// to 100 in x and 0 to 10 in y, and moving its body by 3 along x shows up as 3 along y.
TEST_F(Regions, OfAnAssemblyFollowTheFacesOfItsComponentsAtEveryDepth)
{
    const Tag pin = CreatePart("pin"), group = CreatePart("group");
    const Tag body = CreateBox({}, { 10, 20, 5 }, pin), inner = AddComponent(group, pin);
    const Tag outer = AddComponent(part, group, turned);
    // Goes down one level at a time: first the occurrence of pin below the placed group, then that
    // of the object within it.
    const auto shown = [&](Tag object) {
        return OCC_ask_occ_of_proto_in_part_occ(object, OCC_ask_occ_of_proto_in_part_occ(inner, outer));
    };
    const Tag hole = CreateHole({}, { 0, 0, 5 }, 2, {}, 0, pin);
    OM::TagToTypedPointer<FEAT_feature>(hole)->SetUserName("GDT_1");
    user.Open(dialog);
    // The face of the named hole is refused at first, but accepted once its part is set to
    // partially loaded.
    EXPECT_FALSE(user.Pick("m_selectFace", shown(FacesOf(hole).at(0))));
    SetLoadState(pin, LoadState::partial);
    user.Pick("m_selectFace", shown(FacesOf(hole).at(0)));

    user.Choose("m_types", arbitrary);
    user.Pick(Row(0, "m_selectFace"), shown(FacesOf(body).at(5)));
    user.Okay();
    EXPECT_EQ(Reach(), "80 0 5 to 100 10 5");
    Move(body, { 3, 0, 0 });
    UPDATE_do_update_no_message();
    EXPECT_EQ(Reach(), "80 3 5 to 100 13 5");

    UPDATE_delete_objects_immediately({ body });
    UPDATE_do_update_no_message();
    EXPECT_TRUE(All().at(0)->IsRetained());
    EXPECT_EQ(Reach(), "80 3 5 to 100 13 5");
    user.Open(dialog, All().at(0));
    EXPECT_EQ(user.Control<UICOMP_selection>(Row(0, "m_selectFace")).flatten(), std::vector<Tag> {});
    EXPECT_FALSE(user.Okay());
}

class RegionsInContext : public Regions {
protected:
    // The members declared below are ready when this body runs, so the assembly and its component
    // can be used. Among them the order counts: shownTop needs component, which needs assembly.
    RegionsInContext()
    {
        PART_set_displayed_part(assembly);
        CreateView();
        CONTEXT_set_work_occ(component);
        PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    }

    void LeaveAssembly() const
    {
        PMI::IPMIDesignInContextManager::SetDesignInContext(false);
        PART_set_displayed_part(part);
    }

    const Tag assembly = CreatePart("assembly"), component = AddComponent(assembly, part, turned);
    const Tag shownTop = OCC_ask_occ_of_proto_in_part_occ(top, component);
};

TEST_F(RegionsInContext, OnTheirOwnPartDontNeedTheAssembly)
{
    user.Open(dialog);
    user.Pick("m_selectFace", shownTop);
    user.Switch("m_conformToSurface", true);
    // Picks are given in the assembly. The point (80, 30, 0) is (30, 20, 0) in the part, and
    // conforming lifts it to height 20.
    user.Pick("m_origin", { .point = { 80, 30, 0 } });
    user.Okay();
    EXPECT_EQ(Reach(), "20 15 20 to 40 25 20");

    user.Open(dialog, All().at(0));
    EXPECT_EQ(user.Control<UICOMP_selection>("m_selectFace").flatten(), std::vector { shownTop });
    // This origin sits on the face itself, at (40, 20, 20) in the part. With the assembly closed,
    // moving the block by 1 must carry it along: 41 - 10 = 31 to 51.
    user.Pick("m_origin", { .object = shownTop, .point = { 80, 40, 20 } });
    user.Okay();
    LeaveAssembly();
    ClosePart(assembly);
    Move(OM::TagToTypedPointer<GeometricEntity>(top)->GetBody()->GetTag(), { 1, 0, 0 });
    UPDATE_do_update_no_message();
    EXPECT_EQ(Reach(), "31 15 20 to 51 25 20");
}

TEST_F(RegionsInContext, TakeTheCurvesOfAnotherComponentIntoTheirOwnPart)
{
    // The full angle is spelled out just to reach the last argument, the part. Seen from the
    // block, the circle is centred at (30, 20).
    const Tag pin = CreatePart("pin"), rim = CreateArc({ 80, 30, 50 }, 5, 0, 2 * std::numbers::pi, {}, pin);
    const Tag shownRim = OCC_ask_occ_of_proto_in_part_occ(rim, AddComponent(assembly, pin));
    user.Open(dialog);
    user.Choose("m_types", arbitrary);
    user.Pick(Row(0, "m_selectFace"), shownTop);
    user.Pick(Row(0, "m_specifyCurves"), shownRim);
    user.Pick(Row(0, "m_specifyPoint"), CreatePoint({ 80, 30, 20 }, assembly));
    user.Okay();
    EXPECT_EQ(Reach(), "25 15 20 to 35 25 20");

    LeaveAssembly();
    // Accepting an edit outside the assembly must not cut the link to the curve in pin. Its later
    // move by 2 along y arrives as 2 along x in the block's part.
    user.Open(dialog, All().at(0));
    user.Okay();
    Move(rim, { 0, 2, 0 });
    UPDATE_do_update_no_message();
    EXPECT_EQ(Reach(), "27 15 20 to 37 25 20");
}

TEST_F(RegionsInContext, GiveADatumTargetOfTheAssemblyTheirSizes)
{
    user.Open(dialog);
    user.Pick("m_origin", CreatePoint({}));
    user.Okay();
    PMI::Region* region = All().at(0);
    // Makes the assembly the work part, so the target belongs to it while the region stays in the
    // component.
    CONTEXT_set_work_occ(NULL_TAG);
    user.Open(targetDialog);
    user.Choose("m_types", Annot::targetCircular);
    user.Pick("m_regionSelection", OCC_ask_occ_of_proto_in_part_occ(region->GetTag(), component));
    const ANNOT_annotation* target = Finish();
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "20 X 10", "A1" }));

    CONTEXT_set_work_occ(component);
    user.Open(dialog, region);
    user.Enter("m_width", "50");
    user.Okay();
    // The target follows the region across parts without an explicit update here, and takes the
    // region's rectangular sizes although it was set to circular.
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "50 X 10", "A1" }));
}

TEST_F(RegionsInContext, AreMadeForADatumTargetOfTheirOwnPart)
{
    user.Open(targetDialog);
    user.Choose("m_types", Annot::targetCircular);
    // Runs inside the region dialog that the button opens. No type is chosen there, as it comes
    // from the target.
    MessageLog::Get().Queue([&](ScriptedUser&) {
        user.Enter("m_outerDiameter", "14");
        user.Pick("m_origin", CreatePoint({}));
        user.Okay();
    });
    PressRegionTool();
    const Tag region = All().at(0)->GetTag();
    user.Deselect("m_regionSelection", OCC_ask_occ_of_proto_in_part_occ(region, component));
    user.Pick("m_regionSelection", OCC_ask_occ_of_proto_in_part_occ(region, component));
    const auto* target = OM::Cast<PMI::Target>(Finish());
    // The occurrence was picked, but within its own part the target refers to the region itself.
    EXPECT_EQ(target->GetRegion(), region);

    UPDATE_delete_objects_immediately({ region });
    UPDATE_do_update_no_message();
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "<O>14", "A1" })) << "it keeps the sizes of a region that is gone";
}

TEST_F(Regions, AreasAreNumberedWithoutGapsAndShownAgain)
{
    user.Open(dialog);
    user.Choose("m_types", arbitrary);
    EXPECT_FALSE(user.Add(areas));
    for (const int row : { 0, 1, 2 }) {
        // The circles have radius 5 and lie 20 apart, so they don't touch. The factor is a double
        // because an int here would be a narrowing conversion inside the braces.
        user.Pick(Row(row, "m_specifyCurves"), CreateArc({ 20.0 * row, 0, 0 }, 5));
        user.Add(areas);
    }
    EXPECT_FALSE(user.Delete(areas));
    user.Select(areas, 1);
    user.Delete(areas);
    EXPECT_EQ(AskRowNames(), (Texts { "Set1", "Set2", "##65New" }));
    // Filling the empty last row gives it the next number. An empty row at the end doesn't stop
    // Okay and is offered again when the region is edited.
    user.Pick(Row(2, "m_selectFace"), top);
    EXPECT_EQ(AskRowNames(), (Texts { "Set1", "Set2", "Set3" }));
    user.Add(areas);
    user.Okay();

    user.Open(dialog, All().at(0));
    EXPECT_EQ(AskRowNames(), (Texts { "Set1", "Set2", "Set3", "##65New" }));
    EXPECT_EQ(user.Control<UICOMP_selection>(Row(2, "m_selectFace")).flatten(), std::vector { top });
}

TEST_F(Regions, GiveADatumTargetItsTypeAndSizes)
{
    // True if either control takes input, so a false result proves that both are locked.
    const auto isShapeFree = [&] {
        return user.Control("m_types").CanTakeInput() || user.Control("m_width").CanTakeInput();
    };
    user.Open(targetDialog);
    EXPECT_FALSE(user.IsShown("m_regionSelection"));
    user.Choose("m_types", Annot::targetRectangular);
    user.Enter("m_width", "40");
    // No script is queued, so no region comes of this press. It must leave no helper data in the
    // part and must not lock the shape.
    PressRegionTool();
    EXPECT_TRUE(OM::AskObjectsOfPart<PMI::TargetRegionData>(part).empty());
    EXPECT_TRUE(isShapeFree());

    MessageLog::Get().Queue([&](ScriptedUser&) {
        EXPECT_EQ(user.Control<UICOMP_value>("m_width").ask_value(), 40);
        EXPECT_FALSE(user.Control("m_types").CanTakeInput());
        user.Enter("m_height", "20");
        user.Pick("m_origin", CreatePoint({}));
        user.Okay();
    });
    PressRegionTool();
    EXPECT_EQ(user.Control<UICOMP_value>("m_height").ask_value(), 20);
    EXPECT_FALSE(isShapeFree());
    ANNOT_annotation* target = Place();
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "40 X 20", "A1" }));

    // The next one picks it, and the first follows its change.
    PMI::Region* region = All().at(0);
    // The dialog goes on with another target after the first is placed. Picking the region
    // overrides the type just chosen.
    user.Choose("m_types", Annot::targetCircular);
    user.Pick("m_regionSelection", region->GetTag());
    EXPECT_EQ(user.Control<UICOMP_enum>("m_types").ask_value(), Annot::targetRectangular);
    user.Open(dialog, region);
    user.Enter("m_width", "50");
    user.Okay();
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "50 X 20", "A1" }));

    user.Open(targetDialog, target);
    EXPECT_FALSE(isShapeFree());
    // Letting go of the region unlocks the shape, but Cancel discards that, and the target is
    // still tied to it when opened again.
    user.Deselect("m_regionSelection", region->GetTag());
    EXPECT_TRUE(isShapeFree());
    user.Cancel();
    user.Open(targetDialog, target);
    // The region disappears while the dialog is open. The target keeps the width of 50 it last
    // had, and its height can now be entered freely.
    UPDATE_delete_objects_immediately({ region->GetTag() });
    user.Choose("m_terminatorType", "X");
    user.Enter("m_height", "5");
    user.Okay();
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "50 X 5", "A1" }));

    PMI::PmiObject::Find(target->GetTag())->inherited = true;
    user.Open(targetDialog, target);
    EXPECT_FALSE(user.IsShown("m_regionSelection"));
}

}

}
