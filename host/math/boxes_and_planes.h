#pragma once

#include <array>

#include "host/math/points_and_matrices.h"

namespace Quor {

// Per axis minimum, then maximum; empty while a minimum exceeds its maximum: begin a search with 1e10, -1e10.
using BOX3_box = std::array<double, 6>;

// The sides of a box.
double BOX3_XMIN(const BOX3_box* box);
double BOX3_XMAX(const BOX3_box* box);
double BOX3_YMIN(const BOX3_box* box);
double BOX3_YMAX(const BOX3_box* box);
double BOX3_ZMIN(const BOX3_box* box);
double BOX3_ZMAX(const BOX3_box* box);

bool BOX3_is_empty(const BOX3_box& box);

// The origin for an empty box.
Math::Point3 BOX3_centre(const BOX3_box& box);

// Corner 0 to 7.
void BOX3_get_corner_pt3(const BOX3_box& box, int corner, Math::Point3& point);

struct PLN3_plane_s {
    Math::Point3 point;
    Math::Vector3 normal;
};

// Same plane, normals parallel or opposite.
bool PLN3_is_coincident(const PLN3_plane_s& a, const PLN3_plane_s& b, double angleTolerance, double distanceTolerance);

// Orders two points axis by axis; z too unless flat.
void GetLowerLeftAndUpperRightPoints(Math::Point3& a, Math::Point3& b, bool flat);

}

namespace Quor::Math {

// Grows around what is added to it; empty at first.
class GrowingBox {
public:
    void Add(const Point3& point);
    void Add(const BOX3_box& box);

    const BOX3_box& Get() const { return m_box; }

private:
    BOX3_box m_box { 1e10, -1e10, 1e10, -1e10, 1e10, -1e10 };
};

}
