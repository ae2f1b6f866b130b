/*
 * Lists the attributes of the component UICompAssociatedObjectsSets: two sets of objects and
 * m_explicitlySelected.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompAssociatedObjectsSets, OM::Component,
    OM_ATTRIBUTE(0, m_objectsSet1),
    OM_ATTRIBUTE(1, m_objectsSet2),
    OM_ATTRIBUTE(2, m_explicitlySelected));

}
