#pragma once

#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/annotation/text/text_symbols.h"
#include "host/controls/choice_field.h"

namespace Quor::AnnotUI {

// A row in the list of the custom symbols that stand in a text: how the symbol is aligned, and what its menu offers.
class UICompCustomSymbolListItem : public UICOMP {
    OM_CLASS(UICompCustomSymbolListItem, UICOMP)
public:
    enum UpdateReason : std::int16_t { nothingChanged, alignmentChanged };

    // The row keeps the builder.
    void init(OM::MethodicObject* builder) override;

    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    OM::UpdateResult update() override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

    Annot::CustomSymbolListItemBuilder* GetItemBuilder() const;
    UString GetAlignmentTitle() const { return m_alignment->ask_current_item_title(); }
    void SetAlignmentVisibility(bool show);

    // The annotation dialog around the row shows what has become of the symbol.
    void UpdateParentDialog() const;

    // What the user has changed since the block last took it over.
    UpdateReason GetUpdateReason() const { return m_updateReason; }
    void ResetUpdateReason() { m_updateReason = nothingChanged; }

    // Whether its menu offers to lock and unlock the symbol.
    void SetShowSymbolAssociativityMenu(bool show) { m_showSymbolAssociativityMenu = show; }

private:
    Annot::BaseUserSymbol* GetSymbol() const;
    std::vector<DYN_POP_item_s> ListMenuItems();
    void EditText();

    OM_CHILD(UICOMP_enum, m_alignment);
    OM_MEMBER(UpdateReason, m_updateReason);
    OM_MEMBER(bool, m_showSymbolAssociativityMenu);
    OM_MEMBER(bool, m_showAlignment);
};

struct UICompCustomSymbolListItemFactory {
    static UICompCustomSymbolListItem* Create(Annot::CustomSymbolListItemBuilder* builder);
};

}
