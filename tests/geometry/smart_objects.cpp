/*
 * Exercises geometry that is defined by other geometry: points made from curves, faces and other
 * points, and transforms made from a curve or from vectors. The tests change a parent with Move or
 * SetShape and then run the model update, which carries the change to what hangs on it. Others
 * delete a parent and undo that, or give parents that don't fit and expect NULL_TAG.
 */
#include <gtest/gtest.h>
#include <numbers>

#include "host/geometry/coordinate_systems.h"
#include "host/geometry/smart_points.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "tests/support/near.h"

namespace Quor::Headless {

using namespace Math;

namespace {

Point3 PlaceOf(Tag point)
{
    Point3 place;
    ES_ask_coordinates_of_point(point, place);
    return place;
}

}

TEST(SmartPoints, FollowWhatTheyWereMadeFromAtTheModelUpdate)
{
    const Tag line = CreateLine({ 0, 0, 0 }, { 100, 0, 0 }), crossing = CreateLine({ 30, -50, 0 }, { 30, 50, 0 });
    const Tag circle = CreateArc({ 0, 0, 0 }, 10), face = FacesOf(CreateBox({ 0, 0, 0 }, { 10, 20, 30 })).back();
    const Tag centre = CreateArcCentrePoint(NULL_TAG, circle);
    // All points exist before the first row runs, and several share a parent. The values 0.5 and
    // 0.25 on the 10 by 20 face give (5, 5, 30). The copy of the centre hangs on the circle
    // through two links, which one update has to follow.
    const struct {
        Tag point;
        std::vector<Tag> moved;
        Point3 before, after;
    } rows[] = {
        { CreatePointOnCurve(NULL_TAG, line, 0.25), { line }, { 25, 0, 0 }, { 25, 10, 0 } },
        { CreateIntersectionPoint(NULL_TAG, line, crossing, {}), { line }, { 30, 0, 0 }, { 30, 10, 0 } },
        { centre, { circle }, { 0, 0, 0 }, { 0, 10, 0 } },
        { CreatePointFromObject(NULL_TAG, centre), { circle }, { 0, 0, 0 }, { 0, 10, 0 } },
        { CreateQuadrantPoint(NULL_TAG, circle, 1), { circle }, { 0, 10, 0 }, { 0, 20, 0 } },
        { CreatePointOnFace(NULL_TAG, face, 0.5, 0.25), { face }, { 5, 5, 30 }, { 5, 15, 30 } },
        { CreatePointNearObject(NULL_TAG, { 40, 3, 9 }, line), { line }, { 40, 0, 0 }, { 40, 10, 0 } },
    };
    for (const auto& row : rows) {
        // Settles the move back at the end of the row before, so that a shared line or circle
        // starts from its first place again.
        UPDATE_do_update_no_message();
        ExpectNear(PlaceOf(row.point), row.before);
        for (Tag object : row.moved)
            Move(object, { 0, 10, 0 });
        // The move alone must not shift the point.
        ExpectNear(PlaceOf(row.point), row.before);
        UPDATE_do_update_no_message();
        ExpectNear(PlaceOf(row.point), row.after);
        for (Tag object : row.moved)
            Move(object, { 0, -10, 0 });
    }
}

TEST(SmartPoints, StayBehindWhenAParentIsDeletedAndFollowAgainAfterUndo)
{
    const Tag line = CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    const Tag point = CreatePointOnCurve(NULL_TAG, line, 1);
    // Read again after the deletion and after the undo, so the point has to remain the same object
    // through both.
    const auto* smart = OM::TagToTypedPointer<SmartPoint>(point);

    const int mark = OM::UndoLog::SetMark("Delete", UNDO_visible);
    UPDATE_log_entity_to_delete(line);
    UPDATE_do_update_no_message();
    EXPECT_TRUE(smart->gotDumb);
    ExpectNear(PlaceOf(point), { 100, 0, 0 });

    OM::UndoLog::UndoToMark(mark);
    EXPECT_FALSE(smart->gotDumb);
    Move(line, { 0, 5, 0 });
    UPDATE_do_update_no_message();
    ExpectNear(PlaceOf(point), { 100, 5, 0 });
}

TEST(SmartPoints, NeedWhatTheyStandOn)
{
    const Tag point = CreatePoint({ 1, 2, 3 }), line = CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    // Parallel to the first line, so the two have no intersection.
    const Tag far = CreateLine({ 0, 50, 0 }, { 100, 50, 0 });
    EXPECT_EQ(CreatePointOnCurve(NULL_TAG, point, 0.5), NULL_TAG);
    EXPECT_EQ(CreatePointOnFace(NULL_TAG, line, 0.5, 0.5), NULL_TAG);
    EXPECT_EQ(CreateArcCentrePoint(NULL_TAG, line), NULL_TAG);
    EXPECT_EQ(CreateQuadrantPoint(NULL_TAG, line, 1), NULL_TAG);
    EXPECT_EQ(CreateIntersectionPoint(NULL_TAG, line, far, {}), NULL_TAG);
    EXPECT_EQ(CreatePointFromObject(NULL_TAG, NULL_TAG), NULL_TAG);
}

TEST(Orientations, TurnWithTheirCurve)
{
    const Tag line = CreateLine({ 0, 0, 0 }, { 10, 0, 0 });
    const Tag xform = CreateXformOnCurve(line, 0.5);
    auto* entity = OM::TagToTypedPointer<GeometricEntity>(line);
    Shape shape = entity->GetShape();
    // The line now runs from the origin to (0, 0, 10), which puts its middle at (0, 0, 5) and its
    // direction along z.
    shape.end = { 0, 0, 10 };
    entity->SetShape(shape);
    UPDATE_do_update_no_message();

    Point3 point;
    XFORM_ask_point(xform, point);
    ExpectNear(point, { 0, 0, 5 });
    Matrix3 axes;
    XFORM_ask_xform(xform, axes);
    ExpectNear(Row(axes, 0), { 0, 0, 1 });
    ExpectNear(Cross(Row(axes, 0), Row(axes, 1)), Row(axes, 2));
}

TEST(Orientations, CarryCoordinateSystems)
{
    // The vector (0, 2, 0) is scaled to the x axis (0, 1, 0), and (-1, 1, 0) loses its part along
    // x, which leaves (-1, 0, 0) for y. The matrix holds the axes as rows, with the origin in the
    // fourth column.
    const Tag xform = CreateXform({ 1, 2, 3 }, { 0, 2, 0 }, { -1, 1, 0 });
    const auto* parms = OM::Cast<CSYSTEM_xform_parms>(SO_ask_parms(CreateCoordinateSystem(xform)));
    ASSERT_NE(parms, nullptr);
    EXPECT_EQ(parms->xform, xform);

    Matrix4 matrix;
    ASSERT_TRUE(GetXformMatrix(parms->xform, matrix));
    const double expected[] { 0, 1, 0, 1, -1, 0, 0, 2, 0, 0, 1, 3 };
    for (int i = 0; i < 12; i++)
        EXPECT_NEAR(matrix.m[i], expected[i], 1e-12);

    // Parallel vectors span no plane, so no axes can be derived.
    EXPECT_EQ(CreateXform({}, { 1, 0, 0 }, { 2, 0, 0 }), NULL_TAG);
    EXPECT_EQ(SO_ask_parms(xform), nullptr);
}

}
