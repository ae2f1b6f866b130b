/*
 * Declares the schema of the PMI plane component, where locking has both a plane and a button
 * attribute.
 */
#include "annotation/plane/AnnotUI_UICompPMIPlane.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompPMIPlane, OM::Component,
    OM_ATTRIBUTE(0, m_sectionPlane),
    OM_ATTRIBUTE(1, m_lockPlane),
    OM_ATTRIBUTE(2, m_alternatePlane),
    OM_ATTRIBUTE(3, m_projectOntoPlane),
    OM_ATTRIBUTE(4, m_planePreview),
    OM_ATTRIBUTE(5, m_lockPlaneButton));

}
