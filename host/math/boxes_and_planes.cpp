/*
 * Does arithmetic on boxes, planes and pairs of points. A box counts as empty by its x pair alone.
 * GrowingBox starts with its pairs inverted, so the first point added sets both sides of each
 * axis, provided coordinates stay within 1e10.
 */
#include "host/math/boxes_and_planes.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Quor {

using namespace Math;

double BOX3_XMIN(const BOX3_box* box) { return (*box)[0]; }
double BOX3_XMAX(const BOX3_box* box) { return (*box)[1]; }
double BOX3_YMIN(const BOX3_box* box) { return (*box)[2]; }
double BOX3_YMAX(const BOX3_box* box) { return (*box)[3]; }
double BOX3_ZMIN(const BOX3_box* box) { return (*box)[4]; }
double BOX3_ZMAX(const BOX3_box* box) { return (*box)[5]; }

bool BOX3_is_empty(const BOX3_box& box) { return box[0] > box[1]; }

Point3 BOX3_centre(const BOX3_box& box)
{
    if (BOX3_is_empty(box))
        return {};
    return { (box[0] + box[1]) / 2, (box[2] + box[3]) / 2, (box[4] + box[5]) / 2 };
}

void BOX3_get_corner_pt3(const BOX3_box& box, int corner, Point3& point)
{
    // Bits 0, 1 and 2 of the corner choose the maximum of x, y and z: corner 5, binary 101, takes
    // box[1], box[2] and box[5].
    point = { box[corner & 1], box[2 + (corner >> 1 & 1)], box[4 + (corner >> 2 & 1)] };
}

bool PLN3_is_coincident(const PLN3_plane_s& a, const PLN3_plane_s& b, double angleTolerance, double distanceTolerance)
{
    Vector3 normalA = a.normal;
    Vector3 normalB = b.normal;
    VEC3_unitize(normalA);
    VEC3_unitize(normalB);
    const double sine = Length(Cross(normalA, normalB));
    // Rounding can lift the sine just above 1, where asin gives NaN and the comparison would fail.
    return std::asin(std::min(sine, 1.0)) <= angleTolerance
        && std::abs(Dot(b.point - a.point, normalA)) <= distanceTolerance;
}

void GetLowerLeftAndUpperRightPoints(Point3& a, Point3& b, bool flat)
{
    const auto order = [&](double Point3::*axis) {
        // Coordinates are swapped one by one: (5, 1) and (2, 3) become (2, 1) and (5, 3), which
        // neither point was.
        if (a.*axis > b.*axis)
            std::swap(a.*axis, b.*axis);
    };
    order(&Point3::x);
    order(&Point3::y);
    if (!flat)
        order(&Point3::z);
}

}

namespace Quor::Math {

void GrowingBox::Add(const Point3& point)
{
    const std::array<double, 3> values { point.x, point.y, point.z };
    for (int axis = 0; axis < 3; axis++) {
        m_box[2 * axis] = std::min(m_box[2 * axis], values[axis]);
        m_box[2 * axis + 1] = std::max(m_box[2 * axis + 1], values[axis]);
    }
}

void GrowingBox::Add(const BOX3_box& box)
{
    // The inverted sides of an empty box, added as points, would stretch this one out to them.
    if (BOX3_is_empty(box))
        return;
    Add(Point3 { box[0], box[2], box[4] });
    Add(Point3 { box[1], box[3], box[5] });
}

}
