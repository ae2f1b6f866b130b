/*
 * Declares the schema of the plane preview display: its bounds, its look, and whether its plane is
 * active or can alternate.
 */
#include "annotation/plane/AnnotUI_UICompPlanePreviewDisplay.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompPlanePreviewDisplay, OM::Component,
    OM_ATTRIBUTE(0, m_boundingBox),
    OM_ATTRIBUTE(1, m_boundingViewBox),
    OM_ATTRIBUTE(2, m_translucency),
    OM_ATTRIBUTE(3, m_planeMethod),
    OM_ATTRIBUTE(4, m_lineWidth),
    OM_ATTRIBUTE(5, m_isActivePlane),
    OM_ATTRIBUTE(6, m_canAlternate));

}
