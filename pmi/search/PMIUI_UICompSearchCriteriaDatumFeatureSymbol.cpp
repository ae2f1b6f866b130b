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
    ConfigurePage("Datum Feature Symbol Details", "Specify datum feature search criteria");
    ConfigureGroup(m_characteristicsGroup, "Characteristics", { m_characteristicsTable });
    ConfigureTable(m_characteristicsTable, 2, { m_byDatumFeatureSymbolLabel, m_datumFeatureSymbolLabel });
}

auto UICompSearchCriteriaDatumFeatureSymbol::AskRows() const -> std::vector<Row>
{
    return { { "Datum Identifier", m_byDatumFeatureSymbolLabel, nullptr, m_datumFeatureSymbolLabel } };
}

}
