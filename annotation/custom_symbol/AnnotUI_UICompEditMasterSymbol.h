#pragma once

#include "host/annotation/symbol/custom_symbol_commands.h"
#include "host/blocks/symbol/symbol_browser.h"

namespace Quor::AnnotUI {

// The dialog "Edit Custom Symbol": asks which symbol of the library the user wants to edit.
class UICompEditMasterSymbol : public UICOMP {
    OM_CLASS(UICompEditMasterSymbol, UICOMP)
public:
    // On the record into which an apply writes the answer.
    void init(OM::MethodicObject* record) override;
    UICOMP* create_child_component(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    UIFW_STEP_t step_status(UICOMP* child) override;
    int on_apply() override;

private:
    const ToolingUI::MemberViewCustomSymbolItem* GetPickedSymbol() const;

    OM_CHILD(ToolingUI::ReuseBrowseViewDialog, m_reuseLibraryBrowser);
    OM_REFERENCE(Annot::MasterSymbolItem, m_masterSymbolItem);
};

}
