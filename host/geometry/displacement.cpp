#include "host/geometry/displacement.h"

#include "host/geometry/shapes.h"

namespace Quor::Headless {

using namespace Math;

Displacement Displacement::To(const Point3& origin, const Matrix3& axes)
{
    const Vector3 x = Row(axes, 0), y = Row(axes, 1), z = Row(axes, 2);
    return Displacement(
        Matrix4 { { x.x, y.x, z.x, origin.x, x.y, y.y, z.y, origin.y, x.z, y.z, z.z, origin.z, 0, 0, 0, 1 } });
}

Vector3 Displacement::operator()(const Vector3& vector) const
{
    return m_map ? Transform(*m_map, ToPoint(vector)) - Transform(*m_map, {}) : vector;
}

Matrix3 Displacement::operator()(const Matrix3& axes) const
{
    return m_map ? FromRows((*this)(Row(axes, 0)), (*this)(Row(axes, 1)), (*this)(Row(axes, 2))) : axes;
}

Shape Displacement::operator()(Shape shape) const
{
    for (Point3* point : { &shape.start, &shape.end, &shape.centre })
        *point = (*this)(*point);
    for (Point3& point : shape.points)
        point = (*this)(point);
    shape.matrix = (*this)(shape.matrix);
    return shape;
}

Displacement Displacement::GetInverse() const
{
    if (!m_map)
        return {};
    const Matrix3 axes = (*this)(Matrix3());
    return To(ToPoint(axes * (Point3() - (*this)(Point3()))), Transposed(axes));
}

Displacement Displacement::Then(const Displacement& next) const
{
    return To(next((*this)(Point3())), next((*this)(Matrix3())));
}

}
