#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/tagged_object.h"

namespace Quor::Display {

// The section of a view.
class DynamicSection : public OM::TaggedObject {
    OM_CLASS(DynamicSection, OM::TaggedObject)
public:
    // Host side: cuts a view along a plane.
    static DynamicSection* Create(Tag view, const Math::Matrix3& orientation, const Math::Point3& origin);

    // Of its plane.
    OM::Field<Math::Matrix3> orientation { this };
    OM::Field<Math::Point3> origin { this };
    OM::Field<bool> hasPlane { this, true };
};

}
