#pragma once

#include <optional>

#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "host/math/boxes_and_planes.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::PMI {
class AnnotationPlaneData;
}

// What the plane preview needs to know: which planes are meant, whether one is locked, and how large the model is.

namespace Quor::AnnotUI::UICompPlanePreviewUtils {

// Annot::PlaneType, by which the annotation library lists possible planes.
int PlaneMethodToPreviewPlaneType(UICompPlane::OrientationMethod method);
UICompPlane::OrientationMethod PreviewPlaneTypeToPlaneMethod(int planeType);

// None without a part.
PMI::AnnotationPlaneData* GetAnnotationPlaneData(Tag part);

// The part has a locked plane, or takes that of its section.
bool IsLockPlaneSpecified(Tag part);

// Around what the view shows of the objects with which the annotation is associated; none when they have no extent.
std::optional<BOX3_box> GetAnnotationModelBounds(const ANNOT_annotation& annotation, Tag view);

// Around what the view shows of the model. Without a model that has a width, the start of the x axis belongs to it;
// only a part without a length unit then has none.
std::optional<BOX3_box> GetViewModelBounds(Tag view);

}
