/*
 * Checks the headless geometry against results that can be worked out by hand: closest points,
 * intersections and lengths of curves, the piercing of faces, bounds and the hybrid mark of
 * bodies. Each test creates its shapes as tags and asks for them through an evaluator or a shape
 * lookup. Tables hold one case in a row, chosen for ends, degenerate shapes and near misses.
 */
#include <gtest/gtest.h>
#include <numbers>

#include "host/display/view_bounds.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/shape_tests.h"
#include "host/geometry/shapes.h"
#include "tests/support/near.h"

namespace Quor::Headless {

using namespace Math;
using Geometry::CurveWrapper;

namespace {

constexpr double pi = std::numbers::pi;

// The rows are the X axis, the Y axis and the normal of an arc's plane. An arc with this matrix
// stands upright, and at pi / 2 it points along Z.
const Matrix3 s_front = FromRows({ 1, 0, 0 }, { 0, 0, 1 }, { 0, -1, 0 });

}

TEST(Curves, FindTheirClosestPoint)
{
    const Tag line = CreateLine({ 0, 0, 0 }, { 10, 0, 0 });
    const Tag quarter = CreateArc({ 0, 0, 0 }, 10, 0, pi / 2);
    const Tag upright = CreateArc({ 0, 0, 0 }, 10, 0, pi, s_front);
    // The end angle is smaller than the start, so the arc runs on through 0 and has that point in
    // its middle.
    const Tag backwards = CreateArc({ 0, 0, 0 }, 10, 3 * pi / 2, pi / 2);
    // The repeated point makes a piece without length. Fractions go by length: of 40 in all, (10,
    // 10) is reached after 20 and (5, 0) after 5, which is 0.125.
    const Tag spline = CreateSpline({ { 0, 0, 0 }, { 10, 0, 0 }, { 10, 0, 0 }, { 10, 30, 0 } });
    const struct {
        Tag curve;
        Point3 point, closest;
        // Points beyond an end get that end, 0 or 1, and a point off the plane of an arc is first
        // brought into it.
        double fraction;
    } rows[] = {
        { line, { 4, 7, 3 }, { 4, 0, 0 }, 0.4 },
        { line, { 12, 1, 0 }, { 10, 0, 0 }, 1 },
        { quarter, { 3, 3, 5 }, { 10 * std::sqrt(0.5), 10 * std::sqrt(0.5), 0 }, 0.5 },
        { quarter, { 5, -9, 0 }, { 10, 0, 0 }, 0 },
        { upright, { 0, 0, 20 }, { 0, 0, 10 }, 0.5 },
        { backwards, { 11, 0, 0 }, { 10, 0, 0 }, 0.5 },
        { spline, { 12, 10, 0 }, { 10, 10, 0 }, 0.5 },
        { spline, { 5, -1, 0 }, { 5, 0, 0 }, 0.125 },
    };
    for (const auto& row : rows) {
        const EVC_evaluator_s curve = EVC_initialize(row.curve);
        double parameter;
        ASSERT_TRUE(EVC_project_point(curve, row.point, parameter));
        ExpectNear(CurveWrapper(curve).GetPoint(parameter), row.closest);
        // The parameter is the curve's own, so it is normalised before it is compared with a
        // fraction.
        EXPECT_NEAR(EVC_normalize_parameter(curve, parameter), row.fraction, 1e-9);
    }
}

TEST(Curves, OfAnEllipseMeetTheClosestPointAtARightAngle)
{
    const EVC_evaluator_s curve = EVC_initialize(CreateEllipse({ 1, 2, 0 }, 50, 2));
    const CurveWrapper ellipse(curve);
    for (const Point3& point : { Point3 { 60, 3, 0 }, { 48, 2.1, 0 }, { -20, 2.5, 0 }, { 1, 90, 0 }, { 30, -8, 0 } }) {
        const double parameter = ellipse.FindClosest(point);
        EXPECT_NEAR(Dot(ellipse.GetTangent(parameter), point - ellipse.GetPoint(parameter)), 0, 1e-6);
        // The right angle alone would also hold at the farthest point, so the opposite side of the
        // ellipse must not be closer.
        EXPECT_LE(Distance(point, ellipse.GetPoint(parameter)), Distance(point, ellipse.GetPoint(parameter + pi)));
    }
    // A flat ellipse is little longer than its long axis there and back, which is 200 here.
    EXPECT_NEAR(ellipse.GetLength(), 200.657, 0.01);
}

TEST(Curves, AreClosestAsTheViewSeesThem)
{
    const Matrix3 view;
    const CurveWrapper curve(EVC_initialize(CreateLine({ 0, 0, 0 }, { 10, 0, 100 })));
    // Seen along Z only x and y count, so x 3 of 10 gives 0.3. In space the steep line would be
    // closest at about 0.003.
    EXPECT_NEAR(curve.FindClosest({ 3, 5, 0 }, &view), 0.3, 1e-9);
}

TEST(Curves, MeetWhereTheSearchComesFrom)
{
    const Tag line = CreateLine({ -20, 0, 0 }, { 20, 0, 0 });
    const Tag circle = CreateArc({ 0, 0, 0 }, 10);
    const Tag crossing = CreateLine({ 5, -5, 0 }, { 5, 5, 0 });
    const Tag above = CreateLine({ 5, -5, 1 }, { 5, 5, 1 });
    const Tag parallel = CreateLine({ -20, 1, 0 }, { 20, 1, 0 });
    // The near point chooses between two meeting places. Lines that cross only in the view don't
    // meet, nor do curves that would need to be extended: the circle has y 8.66 at x 5, but the
    // crossing line ends at 5.
    const struct {
        Tag first, second;
        Point3 near;
        bool meet;
        Point3 place;
    } rows[] = {
        { line, circle, { 8, 1, 0 }, true, { 10, 0, 0 } },
        { line, circle, { -8, 1, 0 }, true, { -10, 0, 0 } },
        { line, crossing, { 0, 3, 0 }, true, { 5, 0, 0 } },
        { line, above, { 0, 3, 0 }, false, {} },
        { line, parallel, { 0, 3, 0 }, false, {} },
        { crossing, circle, { 5, 3, 0 }, false, {} },
    };
    for (const auto& row : rows) {
        Point3 place;
        const CurveWrapper first(EVC_initialize(row.first)), second(EVC_initialize(row.second));
        ASSERT_EQ(first.FindIntersection(second, row.near, place), row.meet);
        if (row.meet)
            ExpectNear(place, row.place);
    }
}

// A point or no tag gives no curve at all, whereas a line or spline of no length is a curve with
// length 0.
TEST(Curves, WithoutExtentAreNone)
{
    EXPECT_EQ(EVC_initialize(CreatePoint({ 1, 2, 3 })).curve, NULL_TAG);
    EXPECT_EQ(EVC_initialize(NULL_TAG).curve, NULL_TAG);
    EXPECT_EQ(CurveWrapper(EVC_initialize(CreateSpline({ { 1, 1, 1 }, { 1, 1, 1 } }))).GetLength(), 0);
    EXPECT_EQ(CurveWrapper(EVC_initialize(CreateLine({ 1, 1, 1 }, { 1, 1, 1 }))).GetLength(), 0);
}

TEST(Faces, ArePiercedOnTheSideThatTheViewerSees)
{
    const Tag box = CreateBox({ 0, 0, 0 }, { 10, 20, 30 });
    const Tag cylinder = CreateCylinder({ 100, 0, 0 }, { 0, 0, 8 }, 5);
    // Each face is asked by itself, so the box yields its hidden bottom as well. The side of the
    // cylinder is crossed at y -4 and 4 but gives only the one nearer to the eye. At (104, 4) the
    // ray is 5.66 from the axis and misses the radius of 5.
    const struct {
        Tag body;
        Point3 eye;
        Vector3 towardsEye;
        std::vector<Point3> seen;  // By faces, unordered
    } rows[] = {
        { box, { 4, 5, 99 }, { 0, 0, 1 }, { { 4, 5, 0 }, { 4, 5, 30 } } },
        { box, { 4, 25, 99 }, { 0, 0, 1 }, {} },
        { cylinder, { 103, -50, 4 }, { 0, -1, 0 }, { { 103, -4, 4 } } },
        { cylinder, { 103, 0, 50 }, { 0, 0, 1 }, { { 103, 0, 0 }, { 103, 0, 8 } } },
        { cylinder, { 104, 4, 50 }, { 0, 0, 1 }, {} },
    };
    for (const auto& row : rows) {
        std::vector<Point3> seen;
        for (Tag face : FacesOf(row.body))
            if (const auto place = PierceFace(ShapeOf(face), row.eye, row.towardsEye))
                seen.push_back(PointOnFace(ShapeOf(face), *place));
        // The sizes must agree before the loop takes both lists by the same index.
        ASSERT_EQ(seen.size(), row.seen.size());
        std::sort(seen.begin(), seen.end(), [](const Point3& a, const Point3& b) { return a.z < b.z; });
        for (std::size_t i = 0; i < seen.size(); i++)
            ExpectNear(seen[i], row.seen[i]);
    }
}

TEST(Bodies, ReachAsFarAsTheirFacesAndMoveWithThem)
{
    const Tag cylinder = CreateCylinder({ 1, 2, 3 }, { 0, 10, 0 }, 4);
    Move(cylinder, { 100, 0, 0 });

    BOX3_box box;
    DSS_FIT_ask_fast_fit_model_bounds({ cylinder }, 1, 1.0, box);
    // The limits come in pairs, lowest and highest for x, y and z. The moved axis is at x 101 and
    // z 3, with 4 around it, and runs from y 2 to 12.
    const BOX3_box expected { 97, 105, 2, 12, -1, 7 };
    for (int i = 0; i < 6; i++)
        EXPECT_NEAR(box[i], expected[i], 1e-9);
    // The edges must have moved along with the body, not only its bounds.
    for (Tag edge : EdgesOf(cylinder))
        EXPECT_EQ(ShapeOf(edge).centre.x, 101);
}

TEST(Bodies, TellTheirFacesAndEdgesWhetherTheyAreHybrid)
{
    const Tag body = CreateBox({}, { 1, 1, 1 }), line = CreateLine({}, { 1, 0, 0 });
    EXPECT_FALSE(ModlUtils::DoesInputTagBelongToHybridBody(FacesOf(body).front()));
    // Only the body is marked; faces and edges have to find the mark through the body they belong
    // to, and the line has none.
    OM::TagToTypedPointer<GeometricEntity>(body)->hybrid = true;
    for (Tag object : { body, FacesOf(body).front(), EdgesOf(body).front() })
        EXPECT_TRUE(ModlUtils::DoesInputTagBelongToHybridBody(object));
    EXPECT_FALSE(ModlUtils::DoesInputTagBelongToHybridBody(line));
}

}
