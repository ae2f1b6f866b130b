#pragma once

#include "host/geometry/shapes.h"

// A lightweight member view shows the model by curves of its own: polylines along the edges of facets.

namespace Quor::Drawing::DraftingCurveUtilities {

bool IsLightweightDraftingVDCurve(Tag curve);

// One of those that stands for a circle or an arc.
bool IsCircularPolylineVDCurve(Tag curve);

// How far its points may lie from that circle.
double GetLightweightConcentricCircleTolerance();

}

namespace Quor::Drawing {

// The arc of a circular polyline; the shown shape of any other object.
Headless::Shape FindShapeMeant(Tag object);

}
