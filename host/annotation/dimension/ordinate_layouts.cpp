/*
 * Lays out the lines of an ordinate dimension in its plane. The two entry points differ by a flag
 * that picks the measuring direction: the baseline, or the one to its left. The shared routine
 * sets the terminators, direction and value first, since the helpers for the extension line and
 * the dimension line read them from the layout. Without a baseline or a figure to measure there is
 * no layout.
 */
#include <algorithm>

#include "host/annotation/dimension/dimension_layout.h"
#include "host/math/angles.h"

namespace Quor::Annot {

using namespace Math;

namespace {

constexpr double flattestJog = 5, steepestJog = 90;  // Degrees
constexpr double arrowsInClippedLine = 3;

// The extension line leaves its point at a right angle, and bends over to a text that stands aside.
void AddExtensionLine(Layout& layout, const Placement& placement)
{
    // The vector from point to text is split into a part along the measuring direction, aside, and
    // the rest, out. With no aside the line stays straight.
    const Point3& point = layout.terminators[1];
    const Vector3 aside = layout.along * Dot(placement.origin - point, layout.along);
    const Vector3 out = placement.origin - point - aside;
    layout.extensionLines[1] = Layout::Segment { point, point + out };
    if (Length(aside) <= EQ_ask_length_tolerance())
        return;
    // The lower limit keeps the tangent away from zero, by which the next step but one divides.
    const double angle = ToRadians(std::clamp(placement.ordinate.jogAngle, flattestJog, steepestJog));
    const double end = std::max(0.0, Length(out) - placement.arrowLength);
    // With out 50, aside 10, arrow length 5 and 45 degrees, the bend runs from 35 to 45, and the
    // last 5 are straight again. When out is too short the start stays at 0, and the bend is
    // steeper than asked.
    const double start = std::max(0.0, end - Length(aside) / std::tan(angle));
    layout.extensionLines[1]->end = point + UnitOr(out) * start;
    layout.jog = { layout.extensionLines[1]->end, point + aside + UnitOr(out) * end, placement.origin };
}

// Along the margin, from the level of the ordinate origin.
void AddDimensionLine(Layout& layout, const Placement& placement)
{
    const double distance = Dot(placement.origin - layout.terminators[0], layout.along);
    // Points from the text back to the level of the origin, whichever side the text is on.
    const Vector3 back = distance < 0 ? layout.along : -layout.along;
    double length = placement.ordinate.hasArrow ? std::abs(distance) : 0;
    if (placement.ordinate.isClipped)
        length = std::min(length, arrowsInClippedLine * placement.arrowLength);
    layout.dimensionLine = { .kind = Headless::ShapeKind::Polyline,
        .points = { placement.origin + back * length, placement.origin } };
    if (placement.ordinate.hasArrow)
        layout.arrows.push_back({ placement.origin, back });
}

std::optional<Layout> LayOutOrdinate(const Subject& subject, const Placement& placement, bool horizontal)
{
    if (!subject.baseline || subject.First().kind == Figure::none)
        return std::nullopt;
    const Point3 &from = subject.Second().place, &to = subject.First().place;
    Layout layout { .terminators = { from, to }, .along = horizontal ? *subject.baseline : Left(*subject.baseline) };

    const double distance = Dot(to - from, layout.along) / subject.scale;
    const OrdinateDirection positive = placement.ordinate.positiveDirection;
    const bool isReversed = positive == lowerLeft || positive == (horizontal ? upperLeft : lowerRight);
    // For a distance of -30 along the baseline, allPositive and the two left directions give 30,
    // the others -30.
    layout.value = positive == allPositive ? std::abs(distance) : isReversed ? -distance : distance;
    AddExtensionLine(layout, placement);
    AddDimensionLine(layout, placement);
    return layout;
}

}

std::optional<Layout> LayOutHorizontalOrdinate(const Subject& subject, const Placement& placement)
{
    return LayOutOrdinate(subject, placement, true);
}

std::optional<Layout> LayOutVerticalOrdinate(const Subject& subject, const Placement& placement)
{
    return LayOutOrdinate(subject, placement, false);
}

}
