#pragma once

#include "host/geometry/curve_sections.h"
#include "host/geometry/planar_curves.h"

namespace Quor::Planar {

// The strokes of a loop, with a bridge over each of its gaps.
std::vector<Stroke> FlattenLoop(const SC_loop& loop, const Frame& frame);

}
