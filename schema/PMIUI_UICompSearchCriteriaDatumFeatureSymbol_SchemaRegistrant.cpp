/*
 * Describes UICompSearchCriteriaDatumFeatureSymbol to the object model as a component with four
 * attributes, a group and a table before the rest.
 */
#include "host/object_model/schema.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaDatumFeatureSymbol.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompSearchCriteriaDatumFeatureSymbol, OM::Component,
    OM_ATTRIBUTE(0, m_characteristicsGroup),
    OM_ATTRIBUTE(1, m_characteristicsTable),
    OM_ATTRIBUTE(2, m_byDatumFeatureSymbolLabel),
    OM_ATTRIBUTE(3, m_datumFeatureSymbolLabel));

}
