/*
 * Declares the schema of the center mark dialog, where plane and associated objects each follow
 * their own group attribute.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/plane/AnnotUI_UICompPMIPlane.h"
#include "host/object_model/schema.h"
#include "pmi/centerline/PMIUI_UICompCenterMark.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompCenterMark, OM::Dialog,
    OM_ATTRIBUTE(0, m_planeGroup),
    OM_ATTRIBUTE(1, m_plane),
    OM_ATTRIBUTE(2, m_associatedObjectsGroup),
    OM_ATTRIBUTE(3, m_associatedObjects));

}
