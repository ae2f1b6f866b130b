#include "annotation/text/AnnotUI_UICompReplaceSymbol.h"

#include "common/builder_start.h"
#include "common/symbol_browser.h"
#include "common/view_expansion.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/drawing/member_views.h"
#include "host/interfaces/builder_collections.h"
#include "host/interfaces/symbols.h"
#include "host/pmi/editing_services.h"
#include "host/system/errors.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"
#include "host/system/message_log.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

bool CanBeReplaced(Tag object)
{
    Annot::PMIServices* services = Annot::PMIServices::AskPMIServices();
    const auto* symbol = Annot::FindOwnInstance(object);
    return symbol && (!services || services->IsOperationAllowed(object, Annot::PMIServices::replacing))
        && !symbol->IsOutOfSync() && !symbol->IsInEdit() && !symbol->IsNestedSymbol()
        && !Annot::Mirror::IsMirrored(object) && !Drawing::ViewMember::IsViewDependentObjectInLockedView(object);
}

int AskWhetherToReplaceDifferentSymbols()
{
    return mtWarningDialog(nat110("Replace Custom Symbol"),
        { nat110("Symbol instances of different custom symbols will be replaced by the selected master custom symbol."),
            nat110("Do you wish to continue?") },
        { nat110("&Yes"), nat110("&No") });
}

void TellLockedSymbols(const std::set<UString>& names)
{
    if (names.empty())
        return;
    UString list;
    for (const UString& name : names)
        list = list.empty() ? name : list + ", " + name;
    const UString text =
        UString::format(nat110("Locked instances of %s will not be replaced. To replace them unlock the "
                               "instances and repeat the Replace command."),
            UStringFormatter().Add(list));
    UIFW_ask_uifw()->message(text);
}

void SetMaster(Annot::ReplaceSymbolBuilder* builder, const ToolingUI::MemberViewItem& master)
{
    const auto& symbols = Journalled<JA::ReplaceSymbolBuilder>();
    symbols.SetSourceKind(builder, OM::Cast<ToolingUI::MemberViewPartSymbolItem>(&master) ? 1 : 0);
    symbols.SetPathId(builder, master.GetPathId());
    symbols.SetDescriptiveName(builder, master.GetDescriptiveName());
}

}

// Life

void UICompReplaceSymbol::init(OM::MethodicObject* object)
{
    Base::init(object);
    JAX_BASE_BUILDER* builder = StartBuilder(
        &JA::CustomSymbolCollection::CreateReplaceSymbolBuilder, NULL_TAG, "Create ReplaceSymbolBuilder failed");
    SetBuilder(builder);
    create_tree(builder, object != nullptr);
    m_reuseLibraryBrowser->set_sensitivity(false);
}

void UICompReplaceSymbol::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    ForbidExpandingViews(inUse, m_expandDisabled);
}

UICOMP* UICompReplaceSymbol::create_child_component(const OM::AttributeId& key)
{
    return key == m_reuseLibraryBrowserAttId ? CreateSymbolBrowser() : Base::create_child_component(key);
}

void UICompReplaceSymbol::set_default_configuration()
{
    set_title("Replace Custom Symbol");
    m_symbolGroup->set_members({ m_symbol, m_replaceAll });
    m_symbolGroup->set_title("Symbol Instance");

    SEL_enable_filter_triples(m_symbol->ask_filter(), { { RM_annotation, RM_custom_symbol, 0 } }, true);
    m_symbol->set_scope(SEL_scope_drafting);
    m_symbol->set_many(true);
    m_symbol->set_cue("Select custom symbol instance to replace master custom symbol");
    m_symbol->SetTooltipText("Symbol Instance");
    m_replaceAll->set_title("Replace All Instances of Selected Symbols");
    ConfigureSymbolBrowser(*m_reuseLibraryBrowser, true);
    m_reuseLibraryBrowser->ask_dialog_layout()->set_top_attachment(m_symbolGroup);
}

void UICompReplaceSymbol::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetLogicalProperty(m_symbol, "CreateInterpartLink", false);
}

// Reactions

void UICompReplaceSymbol::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (!CanBeReplaced(object))
        *accept = false;
    Base::filter(client, object, accept);
}

OM::UpdateResult UICompReplaceSymbol::update()
{
    if (m_reuseLibraryBrowser->HasChanged())
        TakeMaster();
    else if (m_symbol->HasChanged())
        UpdateSelection();
    return OM::UpdateResult::handled;
}

void UICompReplaceSymbol::TakeMaster()
{
    auto* item = OM::Cast<ToolingUI::MemberViewCustomSymbolItem>(m_reuseLibraryBrowser->GetSelectedItem());
    if (item && !RefuseSymbolInEdit(*this, *item))
        m_selNode = item;
}

void UICompReplaceSymbol::UpdateSelection()
{
    bool hasLocked = false, hasInvalid = false;
    for (const Tag object : m_symbol->flatten()) {
        const auto* symbol = Annot::FindOwnInstance(object);
        if (symbol && !symbol->isLocked)
            continue;
        (symbol ? hasLocked : hasInvalid) = true;
        m_symbol->remove(object);
    }
    m_reuseLibraryBrowser->set_sensitivity(!m_symbol->flatten().empty());
    if (hasLocked)
        ask_framework()->alert(nat110("Locked symbol instances cannot be replaced. Select an unlocked instance."));
    if (hasInvalid)
        ask_framework()->alert(nat110("Invalid object selected."));
}

UIFW_STEP_t UICompReplaceSymbol::step_status(UICOMP* child)
{
    return m_selNode ? Base::step_status(child) : UIFW_STEP_required;
}

// End

int UICompReplaceSymbol::on_apply()
{
    constexpr int builderIsMissing = Error::Code<1175005, "The replace-symbol builder is missing.">;
    auto* builder = OM::Cast<Annot::ReplaceSymbolBuilder>(ask_builder());
    if (!builder)
        ERROR_raise(builderIsMissing, "ReplaceSymbolBuilder is NULL, cannot do operation");
    if (builder->AskState() == Annot::ReplaceSymbolBuilder::differentSymbols)
        if (const int answer = AskWhetherToReplaceDifferentSymbols(); answer != UIFW_RESULT_okay)
            return answer;
    TellLockedSymbols(builder->GetAllLockedCustomSymbolInstancesNames());
    SetMaster(builder, *m_selNode);
    m_selNode = nullptr;

    const std::vector<Tag> invalid = PMIUI::VisualEffect::AskInvalidCustomSymbols(m_symbol->flatten());
    const int code = Base::on_apply();
    if (code == 0)
        PMIUI::VisualEffect::CheckForCorrectedInvalidCustomSymbols(invalid);
    return code;
}

KZUI_CB_RESPONSE UICompReplaceSymbol::on_cancel(bool flag)
{
    m_selNode = nullptr;
    return Base::on_cancel(flag);
}

}
