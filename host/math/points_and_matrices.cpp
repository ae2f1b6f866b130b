/*
 * Normalizes and turns vectors, applies matrices to points and finds where lines meet planes.
 * VEC3_unitize answers the length from before, by which callers detect a vector too short to have
 * a direction and fall back to a fixed result. Matrices are stored row by row and multiply column
 * vectors.
 */
#include "host/math/points_and_matrices.h"

#include "host/math/angles.h"
#include "host/system/reset.h"

namespace Quor::Math {

Vector3 Unit(Vector3 vector)
{
    VEC3_unitize(vector);
    return vector;
}

bool Coincide(const Point3& a, const Point3& b) { return Distance(a, b) <= EQ_ask_length_tolerance(); }

Matrix3 UprightOrientation(const Vector3& normal)
{
    const Vector3 z = Unit(normal);
    Vector3 x = Cross({ 0, 0, 1 }, z);
    constexpr double nearlyVertical = 1e-6;
    // A nearly vertical normal leaves the cross product too short for a reliable direction. With
    // the fixed x, the normal (0, 0, 1) gets (0, 1, 0) as its y direction.
    if (VEC3_unitize(x) < nearlyVertical)
        x = { 1, 0, 0 };
    return FromRows(x, Cross(z, x), z);
}

Point3 Transform(const Matrix4& map, const Point3& point)
{
    const auto& m = map.m;
    const auto row = [&](int i) { return m[i] * point.x + m[i + 1] * point.y + m[i + 2] * point.z + m[i + 3]; };
    return { row(0), row(4), row(8) };
}

}

namespace Quor {

using namespace Math;

namespace {

System::SessionState<int> s_mode;

}

int cu0007() { return *s_mode; }
void cu0008(int mode) { *s_mode = mode; }

double VEC3_unitize(Vector3& vector, double tolerance)
{
    const double length = Length(vector);
    if (length > tolerance)
        vector = vector * (1 / length);
    return length;
}

void MTX3_rot_about_axis(const Vector3& axis, double radians, Matrix3& rotation)
{
    rotation = {};
    Vector3 n = axis;
    if (VEC3_unitize(n) <= roundingError)
        return;

    // A quarter turn about z has c = 0 and s = t = (0, 0, 1); the rows become (0, -1, 0), (1, 0,
    // 0), (0, 0, 1), which takes x to y.
    const double c = std::cos(radians);
    const Vector3 s = n * std::sin(radians);
    const Vector3 t = n * (1 - c);
    rotation = { {
        t.x * n.x + c, t.x * n.y - s.z, t.x * n.z + s.y,  //
        t.x * n.y + s.z, t.y * n.y + c, t.y * n.z - s.x,  //
        t.x * n.z - s.y, t.y * n.z + s.x, t.z * n.z + c,  //
    } };
}

void MTX4_rotation(const Point3& through, const Vector3& axis, double degrees, Matrix4& rotation)
{
    Matrix3 turn;
    MTX3_rot_about_axis(axis, ToRadians(degrees), turn);
    // Keeps the given point in place: (1, 0, 0) turned 180 degrees about z lands on (-1, 0, 0), so
    // the shift is (2, 0, 0).
    const Vector3 shift = ToVector(through) - turn * ToVector(through);
    const auto& m = turn.m;
    rotation = { { m[0], m[1], m[2], shift.x, m[3], m[4], m[5], shift.y, m[6], m[7], m[8], shift.z, 0, 0, 0, 1 } };
}

Point3 h400(const Point3& a, const Point3& b, const Point3& p)
{
    Vector3 direction = b - a;
    // The foot is not limited to the stretch between a and b.
    return VEC3_unitize(direction) > roundingError ? a + direction * Dot(p - a, direction) : a;
}

int h635(const Point3& linePoint, const Vector3& lineDirection, const Point3& planePoint, const Vector3& planeNormal,
    Point3& hit)
{
    const Vector3 direction = Unit(lineDirection), normal = Unit(planeNormal);
    const double distance = Dot(planePoint - linePoint, normal);
    const double approach = Dot(direction, normal);
    if (std::abs(approach) > roundingError) {
        // Each unit along the line comes nearer to the plane by approach: with distance 4 and
        // approach 0.5, the hit is 8 along. A negative quotient puts it behind the line point.
        hit = linePoint + direction * (distance / approach);
        return 2;
    }
    hit = linePoint;
    return std::abs(distance) <= EQ_ask_length_tolerance() ? 1 : 0;
}

}
