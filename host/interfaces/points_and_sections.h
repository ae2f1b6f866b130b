#pragma once

#include "host/automation/interface_registry.h"
#include "host/math/points_and_matrices.h"

// Smart objects: they follow what they were made from at the model update. The update option is the selection's, or 1,
// and only stands in the journal.

namespace Quor::JA {

struct Point : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Point";

    void SetCoordinates(Tag point, const Math::Point3& position);
};

// Numbers for the operations that make points; each goes into one point.
struct ScalarCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.ScalarCollection";

    Tag CreateScalar(Tag part, double value, int updateOption);
};

// New points, 0 when there is no such point.
struct PointCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.PointCollection";

    Tag CreatePoint(Tag part, const Math::Point3& position, int updateOption);

    // The scalar is 0 at the start of the curve and 1 at its end.
    Tag CreatePointOnCurve(Tag part, Tag curve, Tag scalar, int updateOption);

    Tag CreatePointOnFace(Tag part, Tag face, Tag scalarU, Tag scalarV, int updateOption);
    Tag CreateArcCenterPoint(Tag part, Tag object, int updateOption);

    // Option is 0, for leader ends 2.
    Tag CreatePointFromObject(Tag part, Tag object, int option, int updateOption);

    Tag CreatePointOnAnnotation(
        Tag part, Tag annotation, int positionKind, int blockKind, Tag scalar, int updateOption);

    // Quadrants count from 0, at the arc's x direction.
    Tag CreateQuadrantPoint(Tag part, Tag curve, int quadrant, int updateOption);

    Tag CreateIntersectionPoint(Tag part, Tag first, Tag second, const Math::Point3& near, int updateOption);

    // A view only in design in context.
    Tag CreatePointNearObject(Tag part, const Math::Point3& position, Tag object, Tag view, int updateOption);
};

// New directions of the work part, 0 when there is none. With the normal of a plane, they are laid into that plane.
struct DirectionCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.DirectionCollection";

    Tag CreateDirection(const Math::Point3& point, const Math::Vector3& vector);
    Tag CreateDirectionOf(Tag object, const Math::Vector3& planeNormal);
    Tag CreateDirectionBetween(Tag from, Tag to, const Math::Vector3& planeNormal);
};

struct XformCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.XformCollection";

    Tag CreateXform(Tag part, const Math::Point3& origin, const Math::Vector3& x, const Math::Vector3& y,
        int updateOption, double scale);
};

struct CoordinateSystemCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.CoordinateSystemCollection";

    // Other than 0 when none was made.
    int CreateCoordinateSystem(Tag part, Tag xform, int updateOption, Tag* csys);
};

}
