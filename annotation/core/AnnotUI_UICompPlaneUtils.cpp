/*
 * Translates plane numbers between the plane list, the plane builder, the preview and the
 * on-screen selector. One table indexed by OrientationMethod serves the builder and preview
 * numbers, so its rows must keep the order of that enum. The default plane of a part goes through
 * the same table.
 */
#include "annotation/core/AnnotUI_UICompPlaneUtils.h"

#include <algorithm>

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/plane_builder.h"
#include "host/geometry/coordinate_systems.h"
#include "host/part/part_context.h"
#include "host/pmi/pmi_root.h"
#include "host/system/errors.h"

namespace Quor::AnnotUI::UICompPlaneUtils {

using Method = UICompPlane::OrientationMethod;

namespace {

struct PlaneNumbers {
    Annot::PlaneBuilder::Method builderMethod;
    int previewType;
};

// By method.
constexpr PlaneNumbers s_planes[] {
    { Annot::PlaneBuilder::planeXY, 1 },
    { Annot::PlaneBuilder::planeXZ, 3 },
    { Annot::PlaneBuilder::planeYZ, 4 },
    { Annot::PlaneBuilder::modelView, 2 },
    { Annot::PlaneBuilder::userDefined, 2 },
    { Annot::PlaneBuilder::userDefined, 1000 },
};

constexpr int unknownPlane = 3655004;

}

int PlaneMethodToBuilderMethodType(Method method) { return s_planes[method].builderMethod; }

int PlaneMethodToPreviewPlaneType(Method method) { return s_planes[method].previewType; }

// The first match wins: type 2 stands in rows 3 and 4, so it gives modelView, not lastUserDefined.
// Type 1000 gives userDefined, and an unknown type falls back to modelView.
Method PreviewPlaneTypeToPlaneMethod(int planeType)
{
    const auto* found = std::ranges::find(s_planes, planeType, &PlaneNumbers::previewType);
    return found == std::end(s_planes) ? UICompPlane::modelView : static_cast<Method>(found - s_planes);
}

Method PlanoraPlaneToPlaneMethod(int plane)
{
    switch (plane) {
    case 0: return UICompPlane::ycZcPlane;
    case 1: return UICompPlane::xcZcPlane;
    case 2: return UICompPlane::xcYcPlane;
    default: ERROR_raise("AnnotUI_UICompPlaneUtils", __LINE__, unknownPlane, "Invalid format type specified.");
    }
}

Method GetDefaultPlaneMethod()
{
    const Tag part = CONTEXT_ask_work_part();
    const Annot::AnnotationRoot* annotations = Annot::GetRoot(part);
    if (!annotations)
        return UICompPlane::xcYcPlane;
    const Method method = PreviewPlaneTypeToPlaneMethod(annotations->defaultPlane);
    // A default of userDefined (type 1000) names no plane by itself, so it becomes lastUserDefined
    // if the part remembers one, else xcYcPlane.
    if (method != UICompPlane::userDefined)
        return method;
    return PMI::GetRootOfPart(part)->GetLastUserDefinedPlane() ? UICompPlane::lastUserDefined : UICompPlane::xcYcPlane;
}

Tag GetPlaneFromCSYS(Tag csys)
{
    // The cast gives null for parameters of another type, which then yield NULL_TAG.
    const auto* parameters = OM::Cast<CSYSTEM_xform_parms>(SO_ask_parms(csys));
    return parameters ? parameters->xform.Get() : NULL_TAG;
}

}
