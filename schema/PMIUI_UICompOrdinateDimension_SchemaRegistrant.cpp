/*
 * Declares the schema of the PMIUI ordinate dimension dialog, with associated objects as sole
 * attribute.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "host/object_model/schema.h"
#include "pmi/dimension/PMIUI_UICompOrdinateDimension.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompOrdinateDimension, OM::Dialog,
    OM_ATTRIBUTE(0, m_associatedObjects));

}
