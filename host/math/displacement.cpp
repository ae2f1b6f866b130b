/*
 * Keeps a displacement as a matrix whose columns are the images of the x, y and z unit vectors and
 * of the origin. GetInverse and Then work out those four images and hand them to To. Without a
 * matrix the operators give back their argument.
 */
#include "host/math/displacement.h"

namespace Quor::Math {

namespace {

constexpr Vector3 x { 1, 0, 0 }, y { 0, 1, 0 }, z { 0, 0, 1 };

}

// From where the origin goes, and the unit vectors.
Displacement Displacement::To(const Point3& origin, const Matrix3& axes)
{
    const Vector3 alongX = Row(axes, 0), alongY = Row(axes, 1), alongZ = Row(axes, 2);
    return Displacement(Matrix4 { { alongX.x, alongY.x, alongZ.x, origin.x, alongX.y, alongY.y, alongZ.y, origin.y,
        alongX.z, alongY.z, alongZ.z, origin.z, 0, 0, 0, 1 } });
}

Vector3 Displacement::operator()(const Vector3& vector) const
{
    // Subtracting the image of the origin takes out the translation, which must not affect a
    // direction.
    return m_map ? Transform(*m_map, ToPoint(vector)) - Transform(*m_map, {}) : vector;
}

// They stay one long, also between parts with different units.
Matrix3 Displacement::operator()(const Matrix3& axes) const
{
    const auto turned = [&](int row) { return Unit((*this)(Row(axes, row))); };
    return m_map ? FromRows(turned(0), turned(1), turned(2)) : axes;
}

double Displacement::GetScale() const { return Length((*this)(x)); }

Displacement Displacement::GetInverse() const
{
    if (!m_map)
        return {};
    const Matrix3 axes = FromRows((*this)(x), (*this)(y), (*this)(z));
    const double square = Dot(Row(axes, 0), Row(axes, 0));
    // Needs axes that are perpendicular and equally long; dot products over the squared length
    // then undo them. At scale 2, x becomes (2, 0, 0), square is 4, and back(x) gives (0.5, 0, 0).
    const auto back = [&](const Vector3& vector) { return axes * vector * (1 / square); };
    return To(ToPoint(back(Point3() - (*this)(Point3()))), FromRows(back(x), back(y), back(z)));
}

Displacement Displacement::Then(const Displacement& next) const
{
    return To(next((*this)(Point3())), FromRows(next((*this)(x)), next((*this)(y)), next((*this)(z))));
}

}
