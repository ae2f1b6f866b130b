/*
 * Declares the schema of the bolt circle centerline dialog, which adds two attributes to the four
 * that the center mark schema also lists.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/plane/AnnotUI_UICompPMIPlane.h"
#include "host/object_model/schema.h"
#include "pmi/centerline/PMIUI_UICompBoltCircleCenterline.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompBoltCircleCenterline, OM::Dialog,
    OM_ATTRIBUTE(0, m_planeGroup),
    OM_ATTRIBUTE(1, m_plane),
    OM_ATTRIBUTE(2, m_associatedObjectsGroup),
    OM_ATTRIBUTE(3, m_associatedObjects),
    OM_ATTRIBUTE(4, m_hideStatusOnCenterline),
    OM_ATTRIBUTE(5, m_canEdit));

}
