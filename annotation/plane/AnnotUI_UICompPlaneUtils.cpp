/*
 * Translates the methods of the plane list to and from the numbers that the plane builder, the
 * part's defaults and the on-screen selector use. GetDefaultPlaneMethod chains two of these steps:
 * it reads the work part's default in builder numbers, turns it into a method and falls back to
 * the XY plane when no last user-defined plane exists.
 */
#include "annotation/plane/AnnotUI_UICompPlaneUtils.h"

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/plane_builder.h"
#include "host/geometry/coordinate_systems.h"
#include "host/part/part_context.h"
#include "host/pmi/pmi_root.h"
#include "host/system/errors.h"

namespace Quor::AnnotUI::UICompPlaneUtils {

using Annot::PlaneBuilder;
using Method = UICompPlane::OrientationMethod;

int PlaneMethodToBuilderMethodType(Method method)
{
    // Both user-defined methods become one number, so the way back can't tell them apart:
    // DefaultPlaneTypeToPlaneMethod gives lastUserDefined for it.
    switch (method) {
    case UICompPlane::xcZcPlane: return PlaneBuilder::planeXZ;
    case UICompPlane::ycZcPlane: return PlaneBuilder::planeYZ;
    case UICompPlane::modelView: return PlaneBuilder::modelView;
    case UICompPlane::lastUserDefined:
    case UICompPlane::userDefined: return PlaneBuilder::userDefined;
    default: return PlaneBuilder::planeXY;
    }
}

int GetDefaultPlaneTypeFromAnnotationRoot()
{
    const Annot::AnnotationRoot* root = Annot::GetRoot(CONTEXT_ask_work_part());
    // A work part without an annotation root counts as having XY as its default.
    return root ? Annot::MethodOfPlaneType(root->defaultPlane) : PlaneBuilder::planeXY;
}

Method DefaultPlaneTypeToPlaneMethod(int planeType)
{
    switch (planeType) {
    case PlaneBuilder::planeXZ: return UICompPlane::xcZcPlane;
    case PlaneBuilder::planeYZ: return UICompPlane::ycZcPlane;
    case PlaneBuilder::modelView: return UICompPlane::modelView;
    case PlaneBuilder::userDefined: return UICompPlane::lastUserDefined;
    default: return UICompPlane::xcYcPlane;
    }
}

Method GetDefaultPlaneMethod()
{
    const Method method = DefaultPlaneTypeToPlaneMethod(GetDefaultPlaneTypeFromAnnotationRoot());
    const bool isMissing = method == UICompPlane::lastUserDefined
        && !PMI::GetRootOfPart(CONTEXT_ask_work_part())->GetLastUserDefinedPlane();
    return isMissing ? UICompPlane::xcYcPlane : method;
}

Method PlanoraPlaneToPlaneMethod(int plane)
{
    constexpr int unknownPlane = Error::Code<3655004, "Invalid format type specified.">;
    // The number matches the axis that the plane leaves out: 0 is YZ without x, 2 is XY without z.
    // The default case has no return and relies on ERROR_raise not coming back.
    switch (plane) {
    case 0: return UICompPlane::ycZcPlane;
    case 1: return UICompPlane::xcZcPlane;
    case 2: return UICompPlane::xcYcPlane;
    default: ERROR_raise(unknownPlane, "Invalid format type specified.");
    }
}

Tag GetPlaneFromCSYS(Tag csys)
{
    const auto* parameters = OM::Cast<CSYSTEM_xform_parms>(SO_ask_parms(csys));
    return parameters ? parameters->xform.Get() : NULL_TAG;
}

}
