/*
 * Declares the schema of one arbitrary area seed, with face, curve and point attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/region/PMIUI_UICompArbitraryAreaSeed.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompArbitraryAreaSeed, OM::Component,
    OM_ATTRIBUTE(0, m_selectFace),
    OM_ATTRIBUTE(1, m_specifyCurves),
    OM_ATTRIBUTE(2, m_specifyPoint),
    OM_ATTRIBUTE(3, m_isSeed));

}
