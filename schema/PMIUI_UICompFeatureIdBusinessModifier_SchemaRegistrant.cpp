/*
 * Declares the feature ID modifier dialog schema, using the UICompBusinessModifier header.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompBusinessModifier.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompFeatureIdBusinessModifier, OM::Dialog,
    OM_ATTRIBUTE(0, m_attributeGroup),
    OM_ATTRIBUTE(1, m_title),
    OM_ATTRIBUTE(2, m_featureId));

}
