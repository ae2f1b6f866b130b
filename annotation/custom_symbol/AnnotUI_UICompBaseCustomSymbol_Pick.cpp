// Which symbol of the library the dialog places: the user's pick, or the one with which the dialog starts.

#include "annotation/custom_symbol/AnnotUI_UICompBaseCustomSymbol.h"
#include "host/dialog/framework.h"
#include "host/interfaces/symbols.h"
#include "host/part/model_update.h"
#include "host/system/files.h"
#include "host/system/localisation.h"
#include "host/system/reset.h"

namespace Quor::AnnotUI {

using DraftingAddOn::SymbolDialogData;
using Tooling::SymbolLibrary;

namespace {

// Outlives the command, so that the next one starts with it.
System::SessionState<SymbolDialogData> s_lastPickedSymbol;

SymbolDialogData Describe(const ToolingUI::MemberViewItem& item)
{
    return { .pathId = item.path,
        .descriptiveName = item.name,
        .archivonUid = item.uid,
        .folderArchivonUid = item.folderUid,
        .isPartSymbol = OM::Cast<ToolingUI::MemberViewPartSymbolItem>(&item) != nullptr,
        .isArchivonSymbol = OM::Cast<ToolingUI::MemberViewArchivonSymbolItem>(&item) != nullptr };
}

// Only the symbols of a part share their path.
UString AskNameWithinPath(const SymbolDialogData& symbol)
{
    return symbol.isPartSymbol ? symbol.descriptiveName : UString();
}

std::shared_ptr<const Tooling::LibraryMember> FindInLibrary(const SymbolDialogData& symbol)
{
    if (symbol.pathId.empty())
        return nullptr;
    return symbol.isArchivonSymbol && !symbol.isPartSymbol
        ? SymbolLibrary::FindByUid(symbol.archivonUid)
        : SymbolLibrary::Find(symbol.pathId, AskNameWithinPath(symbol));
}

UString AskFolder(const SymbolDialogData& symbol)
{
    if (symbol.isPartSymbol)
        return symbol.pathId;
    if (symbol.isArchivonSymbol)
        return symbol.folderArchivonUid;
    constexpr int withExtension = -1;
    std::string directory, name;
    CFI_split_filespec(symbol.pathId.utf8_str(), withExtension, directory, name);
    return directory;
}

bool HasMaster(const Annot::BaseCustomSymbolBuilder& builder, const SymbolDialogData& symbol)
{
    return builder.GetMasterSymbolPath() == symbol.pathId
        && (!symbol.isPartSymbol || builder.GetMasterSymbolName() == symbol.descriptiveName);
}

}

// At the start

// The fresh dialog after an apply goes on with the last pick.
void UICompBaseCustomSymbol::ReadStartingSymbol()
{
    if (!ask_framework()->BeforeInitialTransaction(this))
        return;
    if (!m_selNode)
        InitFromInputData();
    else if (OM::Cast<ToolingUI::MemberViewCustomSymbolItem>(m_selNode.Get()))
        *s_lastPickedSymbol = Describe(*m_selNode);
}

void UICompBaseCustomSymbol::InitFromInputData()
{
    if (const SymbolDialogData* data = m_dialogData)
        *s_lastPickedSymbol = *data;
}

bool UICompBaseCustomSymbol::HasValidLastSelectedItem() { return FindInLibrary(*s_lastPickedSymbol) != nullptr; }

void UICompBaseCustomSymbol::SetReuseBrowserConfiguration()
{
    const auto member = FindInLibrary(*s_lastPickedSymbol);
    if (!member)
        return;
    m_reuseLibraryBrowser->ShowFolder(AskFolder(*s_lastPickedSymbol));
    if (member->isInEdit)
        return;
    SetMasterSymbol(*s_lastPickedSymbol);
    ShowOutOfDateWarning();
}

// The user's pick

void UICompBaseCustomSymbol::ReuseBrowserUpdate()
{
    const auto* item = OM::Cast<ToolingUI::MemberViewCustomSymbolItem>(m_reuseLibraryBrowser->GetSelectedItem());
    if (!item)
        return;
    if (item->IsInEdit()) {
        ask_framework()->error(
            this, Annot::symbolInItself, "Custom Symbols may not contain instances of themselves.", true);
        return;
    }
    *s_lastPickedSymbol = Describe(*item);
    if (m_isSymbolDisplay && HasMaster(*GetSymbolBuilder(), *s_lastPickedSymbol))
        return;

    m_origin->StopPreview();
    SetMasterSymbol(*s_lastPickedSymbol);
    ShowOutOfDateWarning();
    ShowInstance(m_isSymbolDisplay ? GetSymbolBuilder()->GetSymbolTag() : NULL_TAG);
    m_origin->RestartPreview();
    PopulateTreeList();
    SetLeaderBlockConfiguration();
}

// The user is told when the symbol can't be opened, and then none is shown.
void UICompBaseCustomSymbol::SetMasterSymbol(const SymbolDialogData& symbol)
{
    try {
        Journalled<JA::BaseCustomSymbolBuilder>().SetMasterSymbol(
            GetSymbolBuilder(), AskNameWithinPath(symbol), symbol.pathId);
        m_isSymbolDisplay = true;
    } catch (const std::exception&) {
        const Error::Severe error = Error::Severe::Convert();
        m_isSymbolDisplay = false;
        const std::string text = STR_format("%s %s\n\n%s", nat110("Could not open file:"), symbol.pathId.utf8_str(),
            nat110("Part file is from a newer version of Orvo than this one"));
        ask_framework()->error(this, error.askCode(), text.c_str(), true);
    }
    SetSymbolGroupsSensitivity(m_isSymbolDisplay);
}

void UICompBaseCustomSymbol::ShowInstance(Tag instance)
{
    if (!IsInEditMode() && GetAnnotationObject() != instance)
        DeleteAnnotationObject();
    SetAnnotationObject(instance);
    GetSymbolBuilder()->SetPreviewObjectTag(instance);
    PostCreatePreviewObject(GetAnnotation());
}

void UICompBaseCustomSymbol::ShowOutOfDateWarning()
{
    const Annot::BaseUserSymbol* symbol = GetSymbolBuilder()->GetSymbol();
    if (!IsInEditMode() && m_isSymbolDisplay && symbol && !symbol->isLocked && symbol->HasOutOfDateNestedSymbol())
        ask_framework()->message("The symbol containing nested custom symbol is out of date");
}

// The preview

bool UICompBaseCustomSymbol::CanCreatePreviewObject() { return m_isSymbolDisplay; }

Tag UICompBaseCustomSymbol::CreatePreviewObject(const Annot::GlueBuilderData& data)
{
    Annot::BaseUserSymbol* instance = GetSymbolBuilder()->GetSymbol();
    if (!instance)
        return Base::CreatePreviewObject(data);
    GetSymbolBuilder()->EditObjectProtected(data, instance->GetTag());
    PostCreatePreviewObject(instance);
    UPDATE_do_update_no_message();
    return instance->GetTag();
}

}
