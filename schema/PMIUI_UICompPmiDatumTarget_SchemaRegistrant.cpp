/*
 * Describes UICompPmiDatumTarget to the object model as a dialog with four attributes: two groups,
 * each directly before the member that belongs to it.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "host/object_model/schema.h"
#include "pmi/tolerance/PMIUI_UICompPmiDatumTarget.h"
#include "pmi/tolerance/PMIUI_UICompSelectRegion.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPmiDatumTarget, OM::Dialog,
    OM_ATTRIBUTE(0, m_regionGroup),
    OM_ATTRIBUTE(1, m_regionSelection),
    OM_ATTRIBUTE(2, m_associatedObjectsGroup),
    OM_ATTRIBUTE(3, m_associatedObjects));

}
