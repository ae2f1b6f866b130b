#pragma once

#include <optional>

#include "host/math/boxes_and_planes.h"
#include "host/object_model/objects.h"

namespace Quor {
class ANNOT_annotation;
}

// How large the rectangles of the plane preview are.

namespace Quor::AnnotUI::UICompPlanePreviewUtils {

// Around what the view shows of the objects with which the annotation is associated; none when they have no extent.
std::optional<BOX3_box> GetAnnotationModelBounds(const ANNOT_annotation& annotation, Tag view);

// Around what the view shows of the model. Without a model that has a width, the start of the x axis belongs to it;
// only a part without a length unit then has none.
std::optional<BOX3_box> GetViewModelBounds(Tag view);

}
