#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor::Annot {

// Lines around the model as the annotation's view shows it, at which annotations are placed by themselves.
class VirtualMargin {
public:
    // In the annotation's space; false without a view or a model.
    static bool GetNearestVMLocation(Tag annotation, Math::Point3* location);

    // 1: beside a vertical margin, where it keeps its second coordinate; 2: at a horizontal one, where it keeps the
    // first; 0 without margins.
    static int DetermineAnnotationOrientation(Tag annotation, const Math::Point3& location);
};

}
