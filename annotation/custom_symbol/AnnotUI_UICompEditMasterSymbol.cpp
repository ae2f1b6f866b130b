/*
 * Asks for a symbol in a library browser and writes the answer into the record given to init.
 * There is no builder: the record is the only output, and on_apply fills it after its checks have
 * passed. Step status and apply both rely on GetPickedSymbol, so they agree on what counts as
 * picked.
 */
#include "annotation/custom_symbol/AnnotUI_UICompEditMasterSymbol.h"

#include "common/symbol_browser.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

constexpr int recordIsMissing = Error::Code<1175008, "Edit Custom Symbol Dialog failed">;

void UICompEditMasterSymbol::init(OM::MethodicObject* record)
{
    Base::init(record);
    m_masterSymbolItem = OM::Cast<Annot::MasterSymbolItem>(record);
    if (!m_masterSymbolItem)
        ERROR_raise(recordIsMissing, "Edit Custom Symbol Dialog failed");
    create_tree(nullptr, false);
}

UICOMP* UICompEditMasterSymbol::create_child_component(const OM::AttributeId& key)
{
    // Only the browser needs its own construction; other keys go to the base.
    return key == m_reuseLibraryBrowserAttId ? CreateSymbolBrowser() : Base::create_child_component(key);
}

void UICompEditMasterSymbol::set_default_configuration()
{
    set_title("Edit Custom Symbol");
    ConfigureSymbolBrowser(*m_reuseLibraryBrowser, true);
    ask_ui_options()->Set(UIFW_options::editsMasterSymbol, true);
}

const ToolingUI::MemberViewCustomSymbolItem* UICompEditMasterSymbol::GetPickedSymbol() const
{
    // Null if nothing is selected or the selected item is of another kind.
    return OM::Cast<ToolingUI::MemberViewCustomSymbolItem>(m_reuseLibraryBrowser->GetSelectedItem());
}

UIFW_STEP_t UICompEditMasterSymbol::step_status(UICOMP* child)
{
    // Without a pick, whichever child is asked about counts as required.
    return GetPickedSymbol() ? Base::step_status(child) : UIFW_STEP_required;
}

int UICompEditMasterSymbol::on_apply()
{
    constexpr int refused = 1;
    const ToolingUI::MemberViewCustomSymbolItem* symbol = GetPickedSymbol();
    if (!symbol)
        return refused;
    // Tested before the first write, so a refusal leaves the record as it was.
    if (!symbol->CanBeModified()) {
        ask_framework()->alert(nat110("The selected symbol is read only"));
        return refused;
    }
    if (!m_masterSymbolItem)
        ERROR_raise(recordIsMissing);
    m_masterSymbolItem->SetDescriptiveName(symbol->GetDescriptiveName());
    m_masterSymbolItem->SetPathId(symbol->GetPathId());
    m_masterSymbolItem->SetIsPartSymbol(OM::Cast<ToolingUI::MemberViewPartSymbolItem>(symbol) != nullptr);
    return Base::on_apply();
}

}
