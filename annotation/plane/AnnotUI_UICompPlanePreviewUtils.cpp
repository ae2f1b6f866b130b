/*
 * Answers the plane preview's questions about plane numbering, locked planes and the extent of the
 * model. The bounds come either from the objects associated with an annotation, as far as the view
 * displays them, or from the whole view. Both bounds functions can return none, so a caller has to
 * be ready for that.
 */
#include "annotation/plane/AnnotUI_UICompPlanePreviewUtils.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/plane_builder.h"
#include "host/display/device_maps.h"
#include "host/display/view_bounds.h"
#include "host/display/views.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/pmi_root.h"
#include "host/system/errors.h"

namespace Quor::AnnotUI::UICompPlanePreviewUtils {

namespace {

// An object of the work part as the assembly shows it, none when it doesn't.
Tag FindInAssembly(Tag object)
{
    // Outside design in context, and for an object that is already an occurrence, the tag is
    // usable as it is. Otherwise the occurrence is looked up under the work occurrence.
    if (!PMI::IPMIDesignInContextManager::IsDesignInContext() || OCC_is_occurrence(object))
        return object;
    return OCC_ask_occ_of_proto_in_part_occ(object, CONTEXT_ask_work_occ());
}

std::vector<Tag> CollectAnnotationObjectsInView(const ANNOT_annotation& annotation, Tag view)
{
    std::vector<Tag> collected;
    // Associated objects are numbered from 1, so the last index is the count itself.
    for (int n = 1; n <= annotation.GetNumAssociatedObjects(); n++) {
        const Tag object = FindInAssembly(annotation.GetNthAssociatedObject(n));
        // PMI objects are left out, so the box surrounds the annotated geometry and isn't enlarged
        // by other annotations.
        if (PMI_is_pmi(object) || !DSS_IIF_is_displayed_in_a_view(object, view))
            continue;
        for (Tag shown : ES_SHADOW_ask_displayed_entities(object, view))
            if (DSS_IIF_is_displayed_in_a_view(shown, view))
                collected.push_back(shown);
    }
    return collected;
}

bool IsValidBox(const BOX3_box& box)
{
    // The box holds low and high values in pairs: x, y, z. Its diagonal is measured, so a flat or
    // straight box passes: 0, 10, 0, 0, 0, 0 has diagonal 10. A single point fails.
    return !BOX3_is_empty(box)
        && Math::Distance({ box[0], box[2], box[4] }, { box[1], box[3], box[5] }) > Math::roundingError;
}

}

// A method without a case of its own counts as the model view. lastUserDefined is one of them, so
// it comes back as modelView from PreviewPlaneTypeToPlaneMethod.
int PlaneMethodToPreviewPlaneType(UICompPlane::OrientationMethod method)
{
    switch (method) {
    case UICompPlane::xcYcPlane: return Annot::planeTypeXY;
    case UICompPlane::xcZcPlane: return Annot::planeTypeXZ;
    case UICompPlane::ycZcPlane: return Annot::planeTypeYZ;
    case UICompPlane::userDefined: return Annot::planeTypeUserDefined;
    default: return Annot::planeTypeModelView;
    }
}

UICompPlane::OrientationMethod PreviewPlaneTypeToPlaneMethod(int planeType)
{
    switch (planeType) {
    case Annot::planeTypeXY: return UICompPlane::xcYcPlane;
    case Annot::planeTypeXZ: return UICompPlane::xcZcPlane;
    case Annot::planeTypeYZ: return UICompPlane::ycZcPlane;
    case Annot::planeTypeUserDefined: return UICompPlane::userDefined;
    default: return UICompPlane::modelView;
    }
}

PMI::AnnotationPlaneData* GetAnnotationPlaneData(Tag part)
{
    // Callers must test the result: it is null without a part and also for a part that has no PMI
    // root.
    if (!ERROR_check(part != NULL_TAG, "part == nullptr"))
        return nullptr;
    PMI::Root* root = PMI::GetRootOfPart(part);
    return root ? root->GetAnnotationPlaneData() : nullptr;
}

bool IsLockPlaneSpecified(Tag part)
{
    const PMI::AnnotationPlaneData* data = GetAnnotationPlaneData(part);
    return data && data->IsLockPlaneSpecified();
}

std::optional<BOX3_box> GetAnnotationModelBounds(const ANNOT_annotation& annotation, Tag view)
{
    BOX3_box box;
    DSS_FIT_ask_fast_fit_model_bounds(
        CollectAnnotationObjectsInView(annotation, view), DSS_VIEW_ask_vseq_of_tag(view), 1.0, box);
    return IsValidBox(box) ? std::optional(box) : std::nullopt;
}

std::optional<BOX3_box> GetViewModelBounds(Tag view)
{
    BOX3_box model;
    DSS_FIT_ask_view_model_bounds(view, model);
    // Just the x range is tested, so a model that is flat in x takes the longer way below too.
    if (model[0] < model[1])
        return model;

    constexpr double millimetres = 40, inches = 1.57;
    const PART_units units = PART_ask_units(PART_ask_part_of_object(view));
    if (units == PART_other_units)
        return std::nullopt;
    // The box grows to take in the origin and a point on the x axis. In millimetres, a model at x
    // = 5 with y from 0 to 10 becomes x from 0 to 40 and y from 0 to 10. The length in inches is
    // nearly the same, since 1.57 inches are about 39.9 mm.
    Math::GrowingBox box;
    box.Add(model);
    box.Add(Math::Point3());
    box.Add(Math::Point3 { units == PART_millimetres ? millimetres : inches, 0, 0 });
    return box.Get();
}

}
