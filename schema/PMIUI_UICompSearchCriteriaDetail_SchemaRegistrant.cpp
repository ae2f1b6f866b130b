/*
 * Describes UICompSearchCriteriaDetail to the object model as an abstract component whose three
 * attributes are widths.
 */
#include "host/object_model/schema.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaDetail.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompSearchCriteriaDetail, OM::AbstractComponent,
    OM_ATTRIBUTE(0, m_textWidth),
    OM_ATTRIBUTE(1, m_doubleWidth),
    OM_ATTRIBUTE(2, m_enumWidth));

}
