#pragma once

#include "host/geometry/smart_points.h"

namespace Quor {

// A unit vector at a point, which follows the one or two objects that it was taken from.
class DIRR_direction : public RM_entity {
    OM_CLASS(DIRR_direction, RM_entity)
public:
    OM::Field<Math::Point3> point { this };
    OM::Field<Math::Vector3> vector { this };

    void Recompute() override { dependence.Recompute(); }

    // Empty for a direction that stands by itself.
    Headless::Dependence dependence { this };
};

// The zero vector for what is no direction.
Math::Vector3 DIRR_ask_vector(Tag direction);

}

namespace Quor::Headless {

// Each makes a direction of the work part, 0 when there is none. With the normal of a plane, the direction is laid into
// that plane.

Tag CreateDirection(const Math::Point3& point, const Math::Vector3& vector, const Math::Vector3& planeNormal = {});

// Along a line or the axis of a cylinder; the normal of a plane, disc or arc. Also of an occurrence.
Tag CreateDirectionOf(Tag object, const Math::Vector3& planeNormal = {});

// From one point object to another.
Tag CreateDirectionBetween(Tag from, Tag to, const Math::Vector3& planeNormal = {});

}
