#pragma once

#include <vector>

#include "host/geometry/planar_curves.h"

namespace Quor::Planar {

// Adds the strokes of the curves and edges that a view shows, those of components too, as far as their boxes may meet a
// window in the view's plane. A sheet shows what its member views show, where they stand. The cost doesn't depend on
// what lies elsewhere.
void AddShownStrokes(Tag view, const Box& window, std::vector<Stroke>& strokes);

// Around all that the view shows.
Box FindShownBounds(Tag view);

}
