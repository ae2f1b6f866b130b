#pragma once

#include "host/annotation/core/associativity_record.h"
#include "host/geometry/shapes.h"

namespace Quor::Annot {

// Mixed into objects without a shape of their own to which dimensions can measure: centerlines, target areas, other
// dimensions.
class IMeasurable {
public:
    virtual ~IMeasurable() = default;

    // The points and curves that picks can mean, and the position of the one that a pick at this place means, when it
    // means a line of this type; all in the space of the object's own view.
    virtual std::vector<Headless::Shape> GetMeasuredShapes() const = 0;
    virtual std::size_t FindMeasuredShape(const Math::Point3& picked, ANNOT_assoc_line_type_e lineType) const = 0;
};

// In absolute coordinates, also of an occurrence; empty for what can't be measured.
Headless::Shape FindMeasuredShape(Tag object, const Math::Point3& picked);
Headless::Shape FindMeasuredShape(const ANNOT_associativity_s& reference);

// Up to which a length is none, in the units of the part that holds the object.
double AskShortestLength(const ANNOT_associativity_s& reference);

// From now on the reference means the circle, or a straight line, of an object that has both.
void MeanLine(ANNOT_associativity_s& reference, ANNOT_assoc_line_type_e lineType);

// One of its objects is gone.
bool IsLost(const ANNOT_associativity_s& reference);

// Keeps the point of a reference at its place on an object that changes: an end stays the end, a centre the centre.
class Anchor {
public:
    Anchor() = default;
    explicit Anchor(const ANNOT_associativity_s& reference);

    // Where the reference's point is now; where it was when there is no such place any more.
    Math::Point3 FindPoint(const ANNOT_associativity_s& reference) const;

private:
    Headless::Shape FindShape(const ANNOT_associativity_s& reference) const;

    // Which of the object's shapes, while it has as many.
    std::size_t m_shapeIndex = 0, m_shapeCount = 0;
    double m_u = 0, m_v = 0;
};

// The same for the pick of a builder, whose object may change while the dialog is open.
class FollowedPick {
public:
    // The point moves only when its object has changed since this record was first asked about.
    ANNOT_associativity_s BringUpToDate(const ANNOT_associativity_s& picked);

private:
    ANNOT_associativity_s m_picked;
    Anchor m_anchor;
    Math::Point3 m_anchoredAt {};
};

}
