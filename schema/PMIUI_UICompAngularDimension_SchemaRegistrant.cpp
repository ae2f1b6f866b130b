/*
 * Declares the schema of the angular dimension dialog, with separate attributes for associated
 * objects and for sets of them.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "host/object_model/schema.h"
#include "pmi/dimension/PMIUI_UICompAngularDimension.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompAngularDimension, OM::Dialog,
    OM_ATTRIBUTE(0, m_associatedObjects),
    OM_ATTRIBUTE(1, m_associatedObjectsSets));

}
