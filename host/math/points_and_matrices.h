#pragma once

#include <cmath>

namespace Quor::Math {

// Corner of a flat box.
struct Point2 {
    double x = 0, y = 0;
};

// A location.
struct Point3 {
    double x = 0, y = 0, z = 0;

    bool operator==(const Point3&) const = default;
};

// A direction.
struct Vector3 {
    double x = 0, y = 0, z = 0;

    bool operator==(const Vector3&) const = default;
};

constexpr Vector3 ToVector(const Point3& point) { return { point.x, point.y, point.z }; }
constexpr Point3 ToPoint(const Vector3& vector) { return { vector.x, vector.y, vector.z }; }

constexpr Vector3 operator+(const Vector3& a, const Vector3& b) { return { a.x + b.x, a.y + b.y, a.z + b.z }; }
constexpr Vector3 operator-(const Vector3& a, const Vector3& b) { return { a.x - b.x, a.y - b.y, a.z - b.z }; }
constexpr Vector3 operator-(const Vector3& v) { return { -v.x, -v.y, -v.z }; }
constexpr Vector3 operator*(const Vector3& v, double factor) { return { v.x * factor, v.y * factor, v.z * factor }; }
constexpr Vector3 operator*(double factor, const Vector3& v) { return v * factor; }

constexpr Point3 operator*(const Point3& p, double factor) { return { p.x * factor, p.y * factor, p.z * factor }; }
constexpr Point3 operator+(const Point3& p, const Vector3& v) { return { p.x + v.x, p.y + v.y, p.z + v.z }; }
constexpr Point3 operator-(const Point3& p, const Vector3& v) { return p + -v; }
constexpr Vector3 operator-(const Point3& a, const Point3& b) { return ToVector(a) - ToVector(b); }

constexpr double Dot(const Vector3& a, const Vector3& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

constexpr Vector3 Cross(const Vector3& a, const Vector3& b)
{
    return { a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x };
}

// What calculating may leave where there is no length or difference. Which ones are too small for a user,
// EQ_ask_length_tolerance and EQ_ask_number_tolerance tell.
constexpr double roundingError = 1e-10;

inline double Length(const Vector3& v) { return std::sqrt(Dot(v, v)); }
inline double Distance(const Point3& a, const Point3& b) { return Length(a - b); }

// One long; a vector without length stays as it is.
Vector3 Unit(Vector3 vector);

// Within the length tolerance.
bool Coincide(const Point3& a, const Point3& b);

// Orientation; rows are the x, y and z direction.
struct Matrix3 {
    double m[9] = { 1, 0, 0, 0, 1, 0, 0, 0, 1 };

    bool operator==(const Matrix3&) const = default;
};

constexpr Vector3 Row(const Matrix3& matrix, int row)
{
    return { matrix.m[3 * row], matrix.m[3 * row + 1], matrix.m[3 * row + 2] };
}

constexpr Matrix3 FromRows(const Vector3& x, const Vector3& y, const Vector3& z)
{
    return { { x.x, x.y, x.z, y.x, y.y, y.z, z.x, z.y, z.z } };
}

// Leads back from the directions of an orientation.
constexpr Matrix3 Transposed(const Matrix3& matrix)
{
    const auto& m = matrix.m;
    return { { m[0], m[3], m[6], m[1], m[4], m[7], m[2], m[5], m[8] } };
}

// The vector's components along the directions of an orientation; the turned vector for a rotation.
constexpr Vector3 operator*(const Matrix3& matrix, const Vector3& v)
{
    return { Dot(Row(matrix, 0), v), Dot(Row(matrix, 1), v), Dot(Row(matrix, 2), v) };
}

// Orientation of a plane with this normal: its x direction is horizontal, its y direction points up.
Matrix3 UprightOrientation(const Vector3& normal);

// Row by row, translation in elements 3, 7 and 11.
struct Matrix4 {
    double m[16] = { 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 };
};

// Rotation and translation applied to a point.
Point3 Transform(const Matrix4& map, const Point3& point);

}

namespace Quor {

// Lengths, and other numbers, that differ by no more than this count as equal.
constexpr double EQ_ask_length_tolerance() { return 0.01; }
constexpr double EQ_ask_number_tolerance() { return 1e-9; }

// Mode of the mathematics library; stored, no effect.
int cu0007();

// Sets it; the caller restores the old value also after an exception.
void cu0008(int mode);

// Makes a unit vector, unchanged when not longer than the tolerance; answers the old length.
double VEC3_unitize(Math::Vector3& vector, double tolerance = Math::roundingError);

// Right-handed rotation; a zero axis gives the identity.
void MTX3_rot_about_axis(const Math::Vector3& axis, double radians, Math::Matrix3& rotation);

// Right-handed rotation about a line, in degrees.
void MTX4_rotation(const Math::Point3& through, const Math::Vector3& axis, double degrees, Math::Matrix4& rotation);

// Foot of the perpendicular from p on the line a b; a when the two coincide.
Math::Point3 h400(const Math::Point3& a, const Math::Point3& b, const Math::Point3& p);

// Line and plane: 2 one point, 1 the line lies in the plane, 0 no point. Projects a point along a direction as well.
int h635(const Math::Point3& linePoint, const Math::Vector3& lineDirection, const Math::Point3& planePoint,
    const Math::Vector3& planeNormal, Math::Point3& hit);

}
