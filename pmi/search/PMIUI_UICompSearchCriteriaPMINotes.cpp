#include "pmi/search/PMIUI_UICompSearchCriteriaPMINotes.h"

#include "host/dialog/named_properties.h"

namespace Quor::PMIUI {

void UICompSearchCriteriaPMINotes::init(OM::MethodicObject* criterion)
{
    Base::init(criterion);
    StartPage(criterion, &JA::SearchModelViewCollection::CreateNoteCriteriaBuilder,
        "Create search_criteria_pminotes Feature Builder Failed");
}

void UICompSearchCriteriaPMINotes::set_default_configuration()
{
    ConfigurePage("Note Details", "Specify note search criteria");
    ConfigureGroup(m_characteristicsGroup, "Characteristics", { m_textTable });
    ConfigureTable(m_textTable, 3, { m_byText, m_textType, m_text });
    UI::FW::SetLogicalProperty(m_textType, "Group", false);
    m_textType->ask_dialog_layout()->set_left_attachment(m_byText);
    m_textType->ask_dialog_layout()->set_right_attachment(m_text);
}

auto UICompSearchCriteriaPMINotes::AskRows() const -> std::vector<Row>
{
    return { { "Text", m_byText, m_textType, m_text } };
}

}
