#pragma once

#include "host/object_model/objects.h"

namespace Quor::Math {
struct Point3;
}

namespace Quor::Annot {

// Lines around the model as a view shows it, at which annotations are placed by themselves.
class VirtualMargin {
public:
    // False without a view.
    static bool GetNearestVMLocation(Tag annotation, Math::Point3* location);

    // 1: beside a vertical margin, where it keeps its second coordinate; 2: at a horizontal one, where it keeps the
    // first.
    static int DetermineAnnotationOrientation(Tag annotation, const Math::Point3& location);
};

}
