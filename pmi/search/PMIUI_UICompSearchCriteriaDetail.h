#pragma once

#include "host/interfaces/pmi_search.h"
#include "pmi/search/criteria_tables.h"

namespace Quor::PMIUI {

// A page on which the user edits one criterion of a PMI search. Each row begins with a toggle that frees the rest of
// it, and OK waits for one of them.
class UICompSearchCriteriaDetail : public UICOMP {
    OM_CLASS(UICompSearchCriteriaDetail, UICOMP)
public:
    void set_data_from_customer_default(PART_units) override {}
    UIFW_STEP_t step_status(UICOMP* step) override;
    bool SaveChildMemory(UICOMP*) override { return false; }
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
    // In the order in which they are shown.
    virtual std::vector<CriteriaTable> AskTables() const = 0;

    void StartPage(
        OM::MethodicObject* criterion, JAM::Creator JA::SearchModelViewCollection::*create, const char* failure);

    // All but the groups and the items of choices that stand alone. The widths are the page's own.
    void LayOutPage(const char* title, const char* cue, CriteriaLook look = {});

private:
    // In characters, 0 automatic.
    OM_MEMBER(int, m_textWidth) = 0;
    OM_MEMBER(int, m_doubleWidth) = 0;
    OM_MEMBER(int, m_enumWidth) = 0;
};

}
