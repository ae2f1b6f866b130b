/*
 * Describes UICompSearchModelView to the object model as a dialog with 14 attributes, numbered
 * from 0 to 13 without a gap. The list of highlighted PMI and the edit mode flag have the last two
 * numbers.
 */
#include "host/object_model/schema.h"
#include "pmi/search/PMIUI_UICompSearchModelView.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompSearchModelView, OM::Dialog,
    OM_ATTRIBUTE(0, m_searchCriteria),
    OM_ATTRIBUTE(1, m_pmiType),
    OM_ATTRIBUTE(2, m_searchCriteriaDetailButton),
    OM_ATTRIBUTE(3, m_criteriaList),
    OM_ATTRIBUTE(4, m_searchControl),
    OM_ATTRIBUTE(5, m_executeSearch),
    OM_ATTRIBUTE(6, m_saveAsModelView),
    OM_ATTRIBUTE(7, m_searchScope),
    OM_ATTRIBUTE(8, m_searchResults),
    OM_ATTRIBUTE(9, m_matchingPMI),
    OM_ATTRIBUTE(10, m_settings),
    OM_ATTRIBUTE(11, m_modelViewName),
    OM_ATTRIBUTE(12, m_highLightPmiList),
    OM_ATTRIBUTE(13, m_isInEditMode));

}
