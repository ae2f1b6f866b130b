/*
 * Builds the page on which a note criterion is edited: a single row that compares the note's text.
 */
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
    LayOutPage("Note Details", "Specify note search criteria");
    LayOutGroup(m_characteristicsGroup, "Characteristics", { m_textTable });
    UI::FW::SetLogicalProperty(m_textType, "Group", false);
    // Ties the menu to the toggle on its left and the text on its right, after LayOutGroup has
    // been given the table that holds all three.
    m_textType->ask_dialog_layout()->set_left_attachment(m_byText);
    m_textType->ask_dialog_layout()->set_right_attachment(m_text);
}

std::vector<CriteriaTable> UICompSearchCriteriaPMINotes::AskTables() const
{
    return { { m_textTable, 3, { { { 500, "byNoteText" }, "Text", m_byText, m_textType, m_text } } } };
}

}
