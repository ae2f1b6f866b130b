#pragma once

#include <vector>

#include "host/geometry/planar_index.h"

namespace Quor::Planar {

// Once around, with its region to the left. A step without a curve bridges a gap.
using Loop = std::vector<Step>;

// The smallest region around the point that the strokes enclose: its outer loop, then those of its islands. Loose ends
// are no part of them. Empty when the point isn't enclosed.
std::vector<Loop> FindRegion(std::vector<Stroke> strokes, Point point, double tolerance);

// Tells what lies inside closed outlines that are given by their strokes, in any order and direction.
class Outline {
public:
    explicit Outline(std::vector<Stroke> strokes);

    bool Encloses(Point point) const;

private:
    std::vector<Stroke> m_strokes;
    BoxIndex m_index;
};

// Whether two of the strokes cross, farther than the tolerance from the ends of their curves.
bool AnyCross(const std::vector<Stroke>& strokes, double tolerance);

}
