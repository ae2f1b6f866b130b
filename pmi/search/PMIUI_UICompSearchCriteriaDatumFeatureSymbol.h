/*
 * Declares a detail page with one group, one table and one row; the base class asks AskTables for
 * that row both when it lays out the page and when it ties the toggle to its field.
 */
#pragma once

#include "pmi/search/PMIUI_UICompSearchCriteriaDetail.h"

namespace Quor::PMIUI {

// The page of a criterion for datum feature symbols.
class UICompSearchCriteriaDatumFeatureSymbol : public UICompSearchCriteriaDetail {
    OM_CLASS(UICompSearchCriteriaDatumFeatureSymbol, UICompSearchCriteriaDetail)
public:
    void init(OM::MethodicObject* criterion) override;
    void set_default_configuration() override;

private:
    std::vector<CriteriaTable> AskTables() const override;

    OM_CHILD(UICOMP_group, m_characteristicsGroup);
    OM_CHILD(UI::Comp::TableLayout, m_characteristicsTable);
    OM_CHILD(UICOMP_toggle, m_byDatumFeatureSymbolLabel);
    OM_CHILD(UICOMP_string, m_datumFeatureSymbolLabel);
};

}
