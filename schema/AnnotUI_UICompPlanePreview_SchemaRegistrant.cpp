/*
 * Declares the schema of the plane preview, which lists its display as an attribute.
 */
#include "annotation/plane/AnnotUI_UICompPlanePreview.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompPlanePreview, OM::Component,
    OM_ATTRIBUTE(0, m_boundingBox),
    OM_ATTRIBUTE(1, m_planePreviewDisplay),
    OM_ATTRIBUTE(2, m_activePlaneMethod));

}
