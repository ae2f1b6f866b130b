/*
 * Declares the page for note criteria, the smallest of the pages, with one group and one table.
 */
#pragma once

#include "pmi/search/PMIUI_UICompSearchCriteriaDetail.h"

namespace Quor::PMIUI {

// The page of a criterion for notes.
class UICompSearchCriteriaPMINotes : public UICompSearchCriteriaDetail {
    OM_CLASS(UICompSearchCriteriaPMINotes, UICompSearchCriteriaDetail)
public:
    void init(OM::MethodicObject* criterion) override;
    void set_default_configuration() override;

private:
    // Joins the toggle, menu and text below into the page's only row.
    std::vector<CriteriaTable> AskTables() const override;

    OM_CHILD(UICOMP_group, m_characteristicsGroup);
    OM_CHILD(UI::Comp::TableLayout, m_textTable);
    OM_CHILD(UICOMP_toggle, m_byText);
    OM_CHILD(UICOMP_enum, m_textType);
    OM_CHILD(UICOMP_string, m_text);
};

}
