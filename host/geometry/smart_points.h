#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "host/geometry/shapes.h"

namespace Quor::Headless {

// The objects from which a smart object was made, and how it finds its place. It is placed again at each model update
// that touches one of them, and keeps its place once one of them is gone.
class Dependence {
public:
    explicit Dependence(RM_entity* smartObject) : m_parents(smartObject), m_place(smartObject) {}

    // Places the object for the first time.
    void Set(const std::vector<RM_entity*>& parents, std::function<void()> place);
    void Recompute();

    // None in the place of one that died.
    std::vector<RM_entity*> GetParents() const { return m_parents.GetRange(); }

private:
    OM::ReferenceArrayField<RM_entity> m_parents;
    OM::Field<std::function<void()>> m_place;
};

}

namespace Quor {

// A point that follows the objects it was made from.
bool POINT_is_smart(Tag point);

// Where on an annotation a smart point lies.
struct POINT_annotation_parms_s {
    Tag annotation = NULL_TAG;
    int positionKind = 0, blockKind = 0;
    double parameter = 0;
};

// Whether a smart point lies on an annotation, and where.
bool POINT_on_annotation_parms(Tag smartPoint, POINT_annotation_parms_s* parms = nullptr);

}

namespace Quor::Headless {

// A point that follows the objects it was made from.
class SmartPoint : public GeometricEntity {
    OM_CLASS(SmartPoint, GeometricEntity)
public:
    void Recompute() override { dependence.Recompute(); }

    Dependence dependence { this };
    OM::Field<std::optional<POINT_annotation_parms_s>> onAnnotation { this };
};

// Stands where the function says, now and after each update of its parents. None when one of them is dead.
SmartPoint* CreateSmartPoint(Tag part, const std::vector<Tag>& parents, std::function<Math::Point3()> findPlace);

// Each answers 0 when there is no such point. A fraction is 0 at the start and 1 at the end.
Tag CreatePointOnCurve(Tag part, Tag curve, double fraction);
Tag CreatePointOnFace(Tag part, Tag face, double u, double v);
Tag CreateArcCentrePoint(Tag part, Tag arc);
Tag CreateQuadrantPoint(Tag part, Tag arc, int quadrant);
Tag CreateIntersectionPoint(Tag part, Tag first, Tag second, const Math::Point3& near);

// The place of a point, the middle of any other object's box; the origin for what the screen doesn't show.
Math::Point3 MiddleOf(Tag object);

// On the place of a point; on the middle of anything else.
Tag CreatePointFromObject(Tag part, Tag object);

// On the curve, face or point, where it is closest to the position.
Tag CreatePointNearObject(Tag part, const Math::Point3& position, Tag object);

}
