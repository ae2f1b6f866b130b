#pragma once

#include <optional>

#include "host/geometry/body_sections.h"

namespace Quor::Display {

// What a section leaves of the model: all behind a plane, between two planes, or inside a box.
class SectionVolume {
public:
    // Leaves everything.
    SectionVolume() = default;

    static SectionVolume Behind(const Headless::HalfSpace& plane);
    static SectionVolume Between(const Headless::HalfSpace& front, double thickness);
    static SectionVolume Inside(const BOX3_box& box);

    const std::vector<Headless::HalfSpace>& GetSides() const { return m_sides; }

    // Whether one of its sides passes through the material of a body.
    bool Cuts(Tag body) const;

    // Where its sides pass through the faces of a body, and the borders of the faces that lie in them.
    std::vector<Headless::Shape> FindCurves(Tag body) const;
    std::vector<Headless::Shape> FindCoplanarBorders(Tag body) const;

private:
    bool CutsWithSide(Tag body, const Headless::HalfSpace& side) const;

    std::vector<Headless::HalfSpace> m_sides;
    std::optional<Math::Point3> m_centreOfBox;
};

// The section of a view.
class DynamicSection : public RM_entity {
    OM_CLASS(DynamicSection, RM_entity)
public:
    // Host side: cuts a view along a plane.
    static DynamicSection* Create(Tag view, const Math::Matrix3& orientation, const Math::Point3& origin);

    // Of its first plane; a box has none.
    OM::Field<Math::Matrix3> orientation { this };
    OM::Field<Math::Point3> origin { this };
    OM::Field<bool> hasPlane { this, true };

    OM::Field<SectionVolume> volume { this };
};

}
