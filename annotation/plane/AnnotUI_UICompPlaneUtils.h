#pragma once

#include "annotation/plane/AnnotUI_UICompPlane.h"

// The planes of the plane list have other numbers in the plane builder, in the part's defaults and on the screen.

namespace Quor::AnnotUI::UICompPlaneUtils {

// Method of Annot::PlaneBuilder, in which all user-defined planes are one.
int PlaneMethodToBuilderMethodType(UICompPlane::OrientationMethod method);

// The default plane of the work part, numbered as the builder's methods are; and the way back for both.
int GetDefaultPlaneTypeFromAnnotationRoot();
UICompPlane::OrientationMethod DefaultPlaneTypeToPlaneMethod(int planeType);

// With which new annotations of the work part start: its default plane, if that exists.
UICompPlane::OrientationMethod GetDefaultPlaneMethod();

// Plane of the on-screen selector; raises for any other number.
UICompPlane::OrientationMethod PlanoraPlaneToPlaneMethod(int plane);

// The xform on which a coordinate system stands, none for 0.
Tag GetPlaneFromCSYS(Tag csys);

}
