/*
 * Describes UICompRadialDimension to the object model as a dialog whose one attribute has no group
 * beside it.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "host/object_model/schema.h"
#include "pmi/dimension/PMIUI_UICompRadialDimension.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompRadialDimension, OM::Dialog,
    OM_ATTRIBUTE(0, m_associatedObjects));

}
