/*
 * Describes UICompSearchCriteriaPMINotes to the object model as a component with five attributes,
 * of which the first is its one group.
 */
#include "host/object_model/schema.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaPMINotes.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompSearchCriteriaPMINotes, OM::Component,
    OM_ATTRIBUTE(0, m_characteristicsGroup),
    OM_ATTRIBUTE(1, m_textTable),
    OM_ATTRIBUTE(2, m_byText),
    OM_ATTRIBUTE(3, m_textType),
    OM_ATTRIBUTE(4, m_text));

}
