#pragma once

#include "host/blocks/list/table_layout.h"
#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"
#include "host/interfaces/pmi_search.h"

namespace Quor::PMIUI {

// A page on which the user edits one criterion of a PMI search. Each row begins with a toggle that frees the rest of
// it, and OK waits for one of them.
class UICompSearchCriteriaDetail : public UICOMP {
    OM_CLASS(UICompSearchCriteriaDetail, UICOMP)
public:
    void set_data_from_customer_default(PART_units) override {}
    UIFW_STEP_t step_status(UICOMP* step) override;
    OM::UpdateResult update() override { return OM::UpdateResult::tellOwner; }

    int GetTextWidth() const { return m_textWidth; }
    int GetDoubleWidth() const { return m_doubleWidth; }
    int GetEnumWidth() const { return m_enumWidth; }
    void SetTextWidth(int width) { m_textWidth = width; }
    void SetDoubleWidth(int width) { m_doubleWidth = width; }
    void SetEnumWidth(int width) { m_enumWidth = width; }

    // Offers the texts in a text field and shows the one at its current place, else the default, which counts from 1.
    void UpdateDialogEnumAttribute(UICOMP* field, const std::vector<UString>& texts, int defaultIndex) const;

    void UpdateDialogIntegerAttribute(UICOMP* field, int value) const;
    void UpdateDialogDoubleAttribute(UICOMP* field, double value) const;

protected:
    // A choice goes with a text or a number, or stands alone; so may a text.
    struct Row {
        UString title;
        UICOMP_toggle* toggle;
        UICOMP_enum* choice = nullptr;
        UICOMP_string* text = nullptr;
        UICOMP_double* number = nullptr;
    };

    // In the order of their states.
    virtual std::vector<Row> AskRows() const = 0;

    void StartPage(
        OM::MethodicObject* criterion, JAM::Creator JA::SearchModelViewCollection::*create, const char* failure);
    void ConfigurePage(const char* title, const char* cue);
    static void ConfigureGroup(UICOMP_group* group, const char* title, const std::vector<UICOMP*>& tables);
    static void ConfigureTable(UI::Comp::TableLayout* table, int columns, const std::vector<UICOMP*>& members);

private:
    void ConfigureRow(const Row& row) const;
    void LetTogglesFreeTheirRows();

    // In characters, 0 automatic.
    OM_MEMBER(int, m_textWidth) = 0;
    OM_MEMBER(int, m_doubleWidth) = 0;
    OM_MEMBER(int, m_enumWidth) = 0;
};

}
