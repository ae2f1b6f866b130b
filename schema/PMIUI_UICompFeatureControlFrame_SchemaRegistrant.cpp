/*
 * Declares the schema of the PMIUI feature control frame dialog, which lists only associated
 * objects attributes.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "host/object_model/schema.h"
#include "pmi/tolerance/PMIUI_UICompFeatureControlFrame.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompFeatureControlFrame, OM::Dialog,
    OM_ATTRIBUTE(0, m_associatedObjectsGroup),
    OM_ATTRIBUTE(1, m_associatedObjects));

}
