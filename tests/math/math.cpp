/*
 * Checks the geometry helpers on small cases that can be worked out by hand, with stress on their
 * edge cases: axes and normals that aren't unit vectors, zero lengths, lines that miss a plane and
 * the tolerances of planes. The tests share no state and can run in any order.
 */
#include <gtest/gtest.h>
#include <numbers>

#include "host/math/boxes_and_planes.h"
#include "tests/support/near.h"

namespace Quor::Math {

TEST(Matrices, RotateRightHanded)
{
    // The axis need not have unit length, and one without length leaves the vector as it is.
    const struct {
        Vector3 axis, before, after;
    } quarterTurns[] = {
        { { 0, 0, 2 }, { 1, 0, 0 }, { 0, 1, 0 } },
        { { 1, 0, 0 }, { 0, 1, 0 }, { 0, 0, 1 } },
        { { 0, 3, 0 }, { 0, 0, 1 }, { 1, 0, 0 } },
        { { 0, 0, 0 }, { 1, 2, 3 }, { 1, 2, 3 } },
    };
    for (const auto& row : quarterTurns) {
        Matrix3 rotation;
        MTX3_rot_about_axis(row.axis, std::numbers::pi / 2, rotation);
        ExpectNear(rotation * row.before, row.after);
        // The transpose of a rotation is its inverse, so it must lead back.
        ExpectNear(Transposed(rotation) * row.after, row.before);
    }

    Matrix4 aboutLine;
    // The angle is in degrees here, in radians above. Relative to the axis the point is (2, 0, 2),
    // which turns to (0, 2, 2).
    MTX4_rotation({ 10, 0, 5 }, { 0, 0, 1 }, 90, aboutLine);
    ExpectNear(Transform(aboutLine, { 12, 0, 7 }), { 10, 2, 7 });
}

TEST(Matrices, StandUprightOnAPlane)
{
    // In each row x cross y gives the direction of the normal. A normal along x can't have x as
    // its first axis, so y takes that role.
    const struct {
        Vector3 normal, x, y;
    } planes[] = {
        { { 0, 0, 3 }, { 1, 0, 0 }, { 0, 1, 0 } },
        { { 0, 0, -1 }, { 1, 0, 0 }, { 0, -1, 0 } },
        { { 0, -2, 0 }, { 1, 0, 0 }, { 0, 0, 1 } },
        { { 5, 0, 0 }, { 0, 1, 0 }, { 0, 0, 1 } },
    };
    for (const auto& plane : planes) {
        const Matrix3 upright = UprightOrientation(plane.normal);
        ExpectNear(Row(upright, 0), plane.x);
        ExpectNear(Row(upright, 1), plane.y);
    }
}

TEST(Vectors, WithoutLengthStayAsTheyAre)
{
    Vector3 vector { 0, 3, 4 };
    // Returns the length from before the division.
    EXPECT_EQ(VEC3_unitize(vector), 5);
    ExpectNear(vector, { 0, 0.6, 0.8 });

    // Too short to give a direction, so it isn't stretched to length 1.
    Vector3 tiny { 1e-11, 0, 0 };
    VEC3_unitize(tiny);
    EXPECT_EQ(tiny.x, 1e-11);
}

TEST(Lines, GiveFootOfPerpendicular)
{
    // The foot lies beyond the second point, so the line has no ends. Two equal points give that
    // point.
    ExpectNear(h400({ 0, 0, 0 }, { 4, 0, 0 }, { 7, 3, 0 }), { 7, 0, 0 });
    ExpectNear(h400({ 1, 1, 1 }, { 1, 1, 1 }, { 7, 3, 0 }), { 1, 1, 1 });
}

TEST(Lines, MeetPlanes)
{
    Point3 hit;
    // The answer is 2 for a crossing, 1 for a line within the plane and 0 for a parallel one
    // beside it.
    EXPECT_EQ(h635({ 1, 2, 9 }, { 0, 0, -3 }, { 0, 0, 4 }, { 0, 0, 2 }, hit), 2);
    ExpectNear(hit, { 1, 2, 4 });
    EXPECT_EQ(h635({ 1, 2, 4 }, { 1, 1, 0 }, { 0, 0, 4 }, { 0, 0, 2 }, hit), 1);
    EXPECT_EQ(h635({ 1, 2, 9 }, { 1, 1, 0 }, { 0, 0, 4 }, { 0, 0, 2 }, hit), 0);
}

TEST(Planes, CoincideWithEitherNormal)
{
    const PLN3_plane_s plane { { 0, 0, 4 }, { 0, 0, 1 } };
    EXPECT_TRUE(PLN3_is_coincident(plane, { { 8, -3, 4 }, { 0, 0, -2 } }, 1e-10, 1e-10));
    EXPECT_FALSE(PLN3_is_coincident(plane, { { 0, 0, 5 }, { 0, 0, 1 } }, 1e-10, 1e-10));
    // A tilt of 1e-6 is already far above the tolerance of 1e-10.
    EXPECT_FALSE(PLN3_is_coincident(plane, { { 0, 0, 4 }, { 0, 1e-6, 1 } }, 1e-10, 1e-10));
}

TEST(Boxes, HaveEightCorners)
{
    const BOX3_box box { 0, 1, 10, 12, 20, 23 };
    Vector3 sum;
    for (int corner = 0; corner < 8; ++corner) {
        Point3 point;
        BOX3_get_corner_pt3(box, corner, point);
        EXPECT_TRUE(point.x == BOX3_XMIN(&box) || point.x == BOX3_XMAX(&box));
        sum = sum + ToVector(point);
    }
    // Each bound belongs to four corners, so x gives 4 * (0 + 1) and y 4 * (10 + 12). A corner
    // that came twice in place of another would spoil the sum.
    ExpectNear(sum, { 4, 88, 172 });
}

TEST(Boxes, CornersAreOrderedPerAxis)
{
    Point3 a { 5, 1, 9 }, b { 2, 4, 3 };
    // With true z is left out, so a keeps its 9; the next call orders z too.
    GetLowerLeftAndUpperRightPoints(a, b, true);
    EXPECT_EQ(a, (Point3 { 2, 1, 9 }));
    GetLowerLeftAndUpperRightPoints(a, b, false);
    EXPECT_EQ(a, (Point3 { 2, 1, 3 }));
    EXPECT_EQ(b, (Point3 { 5, 4, 9 }));
}

}
