#pragma once

#include "host/annotation/dimension/dimension_figures.h"

// Value and lines of each class of dimension, in the coordinates of its plane.

namespace Quor::Annot {

struct OrdinatePreferences {
    OrdinateDirection positiveDirection = allPositive;
    double jogAngle = 0;  // Degrees from the extension line
    bool hasArrow = true;
    bool isClipped = false;  // Only a piece of the dimension line is drawn, at the arrow
};

// Where the user has put the dimension, and what of its style shapes the lines.
struct Placement {
    Math::Point3 origin {};
    double arrowLength = 0;
    JA_DIM_text_placement arrows = TextPlacementAutomatic;
    bool chamferHasLeader = false;
    OrdinatePreferences ordinate {};
};

struct Layout {
    struct Segment {
        Math::Point3 start, end;
    };
    struct Arrow {
        Math::Point3 tip;
        Math::Vector3 towardsTail;
    };

    double value = 0;  // In the model's units, or in degrees
    double angle = 0;  // In radians: of a chamfer, or of the line of a radius or diameter

    // The places on the references, and the extension lines from there where it has some.
    std::array<Math::Point3, 2> terminators {};
    std::array<std::optional<Segment>, 2> extensionLines {};
    std::vector<Math::Point3> jog {};  // From the end of an ordinate's extension line to a text that stands aside

    // A polyline or an arc. One with a single arrow ends at that arrow.
    Headless::Shape dimensionLine {};

    std::vector<Arrow> arrows {};
    bool areArrowsOut = false;
    Math::Vector3 along {};  // Of a straight dimension line

    std::vector<Math::Point3> narrowLeader {};  // From the dimension line to a text that has no room there
};

// Each answers none for a subject that gives no such dimension, wherever it is placed.

std::optional<Layout> LayOutHorizontal(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutVertical(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutParallel(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutPerpendicular(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutCylinder(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutChamfer(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutThickness(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutHorizontalOrdinate(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutVerticalOrdinate(const Subject& subject, const Placement& placement);

std::optional<Layout> LayOutMinorAngle(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutMajorAngle(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutArcLength(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutRadius(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutRadiusToCenter(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutFoldedRadius(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutDiameter(const Subject& subject, const Placement& placement);
std::optional<Layout> LayOutHole(const Subject& subject, const Placement& placement);

// A dimension line along a unit vector through the origin, between extension lines from two places. Its value is in the
// units of the plane.
Layout LayOutSpan(
    const Math::Point3& from, const Math::Point3& to, const Math::Vector3& along, const Placement& placement);

// A line from the origin with one arrow at its end.
Layout LayOutLeader(const Math::Point3& tip, const Placement& placement);

// Whether the arrows stand outside of a span.
bool AreArrowsOut(double span, const Placement& placement);

// The places between which a linear dimension measures, tangents left aside: those of two references, or the ends of a
// line that is alone.
std::optional<Layout::Segment> FindEnds(const Subject& subject);

// Where two straight references meet, and the unit vectors from there along the sides on which they were picked.
struct Corner {
    Math::Point3 vertex;
    std::array<Math::Vector3, 2> legs;

    // How far along each leg a point lies; both are positive inside the minor angle.
    std::array<double, 2> Locate(const Math::Point3& point) const;
};
std::optional<Corner> FindCorner(const Subject& subject);

}
