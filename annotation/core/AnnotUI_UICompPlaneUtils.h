#pragma once

#include "annotation/core/AnnotUI_UICompPlane.h"

// The planes of the plane list have other numbers in the plane builder, in the list of possible planes and on the
// screen.

namespace Quor::AnnotUI::UICompPlaneUtils {

// Method of Annot::PlaneBuilder.
int PlaneMethodToBuilderMethodType(UICompPlane::OrientationMethod method);

// Plane type of Annot::PlanePreviewUtils, and of the part's default plane.
int PlaneMethodToPreviewPlaneType(UICompPlane::OrientationMethod method);
UICompPlane::OrientationMethod PreviewPlaneTypeToPlaneMethod(int planeType);

// Plane of the on-screen selector; raises for any other number.
UICompPlane::OrientationMethod PlanoraPlaneToPlaneMethod(int plane);

// With which new annotations of the work part start.
UICompPlane::OrientationMethod GetDefaultPlaneMethod();

// The xform on which a coordinate system stands, none for 0.
Tag GetPlaneFromCSYS(Tag csys);

}
