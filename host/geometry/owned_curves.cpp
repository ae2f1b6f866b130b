/*
 * Brings the number of owned curves in line with the shapes, then goes through them by index: an
 * empty slot gets a new object, and curve i takes shape i.
 */
#include "host/geometry/owned_curves.h"

#include "host/display/view_dependency.h"
#include "host/geometry/face_areas.h"

namespace Quor::Headless {

void SetOwnedCurves(OM::OwnedArrayField<GeometricEntity>& curves, const std::vector<Shape>& shapes, Tag part, Tag view)
{
    curves.SetCount(static_cast<int>(shapes.size()));
    for (int i = 0; i < curves.GetCount(); i++) {
        if (!curves.GetNth(i)) {
            auto* added = OM::NewObject<GeometricEntity>();
            added->SetOwningPart(part);
            curves.SetNth(i, added);
            if (view)
                ES_VDG_make_dependent_in_view(added->GetTag(), view);
        }
        GeometricEntity& curve = *curves.GetNth(i);
        // An unchanged curve is skipped, so neither its type nor its shape is set again.
        if (curve.GetShape().kind == shapes[i].kind && SampleCurve(curve.GetShape()) == SampleCurve(shapes[i]))
            continue;
        curve.SetEntityType(EntityTypeOf(shapes[i]), 0);
        curve.SetShape(shapes[i]);
    }
}

}
