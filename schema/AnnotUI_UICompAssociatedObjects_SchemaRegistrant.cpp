/*
 * Lists the three attributes of the component UICompAssociatedObjects for the object model.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// The numbers are written out and needn't follow the order of the lines: here they run 0, 2, 1.
OM_SCHEMA(UICompAssociatedObjects, OM::Component,
    OM_ATTRIBUTE(0, m_orvoobjects),
    OM_ATTRIBUTE(2, m_annotation),
    OM_ATTRIBUTE(1, m_explicitlySelected));

}
