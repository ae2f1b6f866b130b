#pragma once

#include "host/automation/picks.h"
#include "host/geometry/shapes.h"

namespace Quor {

// One limit of an extrusion: how far along the direction from the plane of the curves.
class EXTEND_BUILDER : public JAX_BASE_BUILDER {
    OM_CLASS(EXTEND_BUILDER, JAX_BASE_BUILDER)
public:
    VALUE(double, Distance);

    // As the text of an expression; raises for one that is no number.
    void SetValue(const UString& text);
};

class LIMITS_BUILDER : public JAX_BASE_BUILDER {
    OM_CLASS(LIMITS_BUILDER, JAX_BASE_BUILDER)
public:
    PART(EXTEND_BUILDER, StartExtend);
    PART(EXTEND_BUILDER, EndExtend);

    LIMITS_BUILDER();

    struct Values {
        double start, end;
    };
    Values AskValues() const { return { m_StartExtend->GetDistance(), m_EndExtend->GetDistance() }; }
    void SetValues(const Values& values);
};

// Curves swept along a direction between two limits.
class EXTRUDE_BUILDER : public JAX_BASE_BUILDER {
    OM_CLASS(EXTRUDE_BUILDER, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT_LIST, Section);
    VALUE(Tag, Vector);  // A DIRR_direction; without one, the normal of the curves
    VALUE(bool, IsReversed);
    PART(LIMITS_BUILDER, Limits);
    VALUE(bool, AllowsSheet);  // Curves that don't close

    EXTRUDE_BUILDER();

    std::vector<Headless::Shape> AskCurves() const;

    // That very direction, not reversed.
    void SetDirection(Tag direction);

    // Of length 1; the zero vector while neither a vector nor a plane gives one.
    Math::Vector3 AskSweep() const;

    // The plane of the curves and the sweep that leads out of it: all but the limits.
    struct Cutter {
        Math::Point3 origin;
        Math::Vector3 normal, sweep;

        auto GetJournalParts() const { return std::tuple(origin, normal, sweep); }
    };
    std::optional<Cutter> GetCutterObject() const;

    // Its curves at the start and at the end; none while it is no body.
    std::vector<Headless::Shape> AskOutline() const;
};

// What an extrusion of a section starts with: its centre, and a new direction object along its normal, on the side to
// which the nearest axis points. The direction is 0 when the curves have no plane.
void FEATUTILS_find_section_defaults(const SELECT_OBJECT_LIST& section, Tag& direction, Math::Point3& point);

}
