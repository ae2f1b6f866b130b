/*
 * Edits a search criterion for datum feature symbols through a single row, a toggle with the label
 * to look for. The base page does the work: init starts the builder, and the layout draws on
 * AskTables.
 */
#include "pmi/search/PMIUI_UICompSearchCriteriaDatumFeatureSymbol.h"

namespace Quor::PMIUI {

void UICompSearchCriteriaDatumFeatureSymbol::init(OM::MethodicObject* criterion)
{
    Base::init(criterion);
    StartPage(criterion, &JA::SearchModelViewCollection::CreateDatumFeatureSymbolCriteriaBuilder,
        "Create search_criteria_datum_feature_symbol Feature Builder Failed");
}

void UICompSearchCriteriaDatumFeatureSymbol::set_default_configuration()
{
    LayOutPage("Datum Feature Symbol Details", "Specify datum feature search criteria");
    LayOutGroup(m_characteristicsGroup, "Characteristics", { m_characteristicsTable });
}

std::vector<CriteriaTable> UICompSearchCriteriaDatumFeatureSymbol::AskTables() const
{
    // No choice goes with the label, hence the nullptr before the text.
    return { { m_characteristicsTable, 2,
        { { { 500, "byDfsLabel" }, "Datum Identifier", m_byDatumFeatureSymbolLabel, nullptr,
            m_datumFeatureSymbolLabel } } } };
}

}
