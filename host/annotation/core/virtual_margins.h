#pragma once

#include <optional>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor::Annot {

// Lines around the model as the annotation's view shows it, along the view's axes.
struct Margins {
    // None without a view or a model.
    static std::optional<Margins> Find(Tag annotation);

    Math::Point3 FindNearest(const Math::Point3& from) const;

    Math::Matrix3 axes;
    double left, right, bottom, top;
};

// Places at the margins, where annotations go by themselves.
class VirtualMargin {
public:
    // In the annotation's space; false without a view or a model.
    static bool GetNearestVMLocation(Tag annotation, Math::Point3* location);

    // 1: beside a vertical margin, where it keeps its second coordinate; 2: at a horizontal one, where it keeps the
    // first; 0 without margins.
    static int DetermineAnnotationOrientation(Tag annotation, const Math::Point3& location);
};

}
