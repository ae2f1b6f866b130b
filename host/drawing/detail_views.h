#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

// A detail view shows, at a scale of its own, what lies inside a circle on another member view.

namespace Quor::Drawing::ViewDetail {

// Host side: the circle, given in the model, is drawn on the sheet.
Tag Add(Tag parentView, const Math::Point3& centre, double radius, double scale, const Math::Point3& place);

// The circle of a detail view, and the detail view of a circle; 0 none.
Tag GetBoundaryOnParent(Tag detailView);
Tag GetFromBoundaryOnParent(Tag boundary);

}

namespace Quor {

// Of a detail view, 0 for others.
Tag VIEW_ask_parent(Tag view);

}
