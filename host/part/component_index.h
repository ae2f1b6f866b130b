#pragma once

#include "host/part/spatial_index.h"

// The spatial index of an assembly's components. Each stands there with a box somewhat larger than what its part holds,
// which keeps up with that part.

namespace Quor::Headless {

// Once, when the component is made.
void AddToComponentIndex(Tag component);

// After a change of what a part holds: its components keep up when it has outgrown its box or fills little of it.
void FitComponentsOf(Tag part);

// Visits the components, at every depth, that aren't hidden and may show something in the window, each with the window
// as it lies in its part. The cost doesn't depend on the components that lie elsewhere.
using ComponentVisitor = std::function<void(Tag component, const ViewWindow& inside)>;
void VisitComponents(Tag assembly, const ViewWindow& window, const ComponentVisitor& visitor);

// Generously around all that the components show; empty without any.
BOX3_box FindRoomOfComponents(Tag assembly);

}
