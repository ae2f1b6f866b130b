/*
 * Declares the gadget node schema, with the gadget as sole attribute.
 */
#include "host/object_model/schema.h"
#include "pmi/navigator/PMIUI_MBDGadgetNode.h"

namespace Quor::PMIUI {

OM_SCHEMA(MBDGadgetNode, OM::ModelClass,
    OM_ATTRIBUTE(0, m_gadget));

}
