// Which symbol of the library the dialog places: the user's pick, or the one with which the dialog starts.

#include "annotation/custom_symbol/AnnotUI_UICompBaseCustomSymbol.h"
#include "common/symbol_browser.h"
#include "host/dialog/framework.h"
#include "host/dialog/last_choice.h"
#include "host/interfaces/symbols.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/system/files.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace ToolingUI;
using DraftingAddOn::SymbolDialogData;

namespace {

// Outlives the single dialog. RememberPick, InitFromInputData and reset write it; the restoring
// functions and HasValidLastSelectedItem read it.
LastChoice<SymbolDialogData> s_lastPickedSymbol;

using TemporaryItem = std::unique_ptr<MemberViewItem, decltype([](MemberViewItem* item) { OM_delete_object(item); })>;

// Breaks the item down into the values from which RestoreLastPickedItem and
// RestoreLastPickedFolder build new ones. With neither flag set, the pick is a native symbol,
// whose path names a file.
void RememberPick(const UICOMP& dialog, const MemberViewItem& item)
{
    // The new value is complete before Set runs, so an item without a parent can still take over
    // the folder of the pick before it.
    s_lastPickedSymbol.Set(dialog,
        { .pathId = item.GetPathId(),
            .descriptiveName = item.GetDescriptiveName(),
            .archivonUid = item.GetUniqueId(),
            .folderArchivonUid =
                item.GetParent() ? item.GetParent()->GetUniqueId() : s_lastPickedSymbol->folderArchivonUid,
            .isPartSymbol = OM::Cast<MemberViewPartSymbolItem>(&item) != nullptr,
            .isArchivonSymbol = OM::Cast<MemberViewArchivonSymbolItem>(&item) != nullptr });
}

// The kind of item follows from the flags. The new item gets no parent; its folder is restored
// separately.
TemporaryItem RestoreLastPickedItem()
{
    const SymbolDialogData& pick = *s_lastPickedSymbol;
    TemporaryItem item(pick.isPartSymbol ? MemberViewPartSymbolItemFactory::Create()
            : pick.isArchivonSymbol      ? MemberViewArchivonSymbolItemFactory::Create()
                                         : MemberViewNativeSymbolItemFactory::Create());
    item->SetPathId(pick.pathId);
    item->SetUniqueId(pick.archivonUid);
    item->SetDescriptiveName(pick.descriptiveName);
    return item;
}

// Each kind finds its folder in another way: the part's path is itself the folder of its symbols,
// an Archivon symbol needs the remembered folder id, and a native one lies in the directory of its
// file.
TemporaryItem RestoreLastPickedFolder()
{
    const SymbolDialogData& pick = *s_lastPickedSymbol;
    TemporaryItem folder;
    if (pick.isPartSymbol) {
        folder.reset(MemberViewPartFolderItemFactory::Create());
        folder->SetPathId(pick.pathId);
    } else if (pick.isArchivonSymbol) {
        folder.reset(MemberViewArchivonFolderItemFactory::Create());
        folder->SetUniqueId(pick.folderArchivonUid);
    } else {
        constexpr int withExtension = -1;
        std::string directory, file;
        CFI_split_filespec(pick.pathId.utf8_str(), withExtension, directory, file);
        folder.reset(MemberViewNativeFolderItemFactory::Create());
        folder->SetPathId(directory);
    }
    return folder;
}

// Only the symbols of a part share their path.
UString AskNameWithinPath(const MemberViewItem& item)
{
    return OM::Cast<MemberViewPartSymbolItem>(&item) ? item.GetDescriptiveName() : UString();
}

// Two symbols of one part have the same path, so their names must be compared too. For the other
// kinds the name is empty and the path decides alone.
bool HasMaster(const Annot::BaseCustomSymbolBuilder& builder, const MemberViewItem& item)
{
    const UString name = AskNameWithinPath(item);
    return builder.GetMasterSymbolPath() == item.GetPathId() && (name.empty() || builder.GetMasterSymbolName() == name);
}

}

// At the start

// The fresh dialog after an apply goes on with the last pick.
void UICompBaseCustomSymbol::ReadStartingSymbol()
{
    if (!ask_framework()->BeforeInitialTransaction(this))
        return;
    // A preset item goes before the dialog data. If it is no symbol, a folder for instance, the
    // last pick stays.
    if (!m_selNode)
        InitFromInputData();
    else if (OM::Cast<MemberViewCustomSymbolItem>(m_selNode.Get()))
        RememberPick(*this, *m_selNode);
}

// Without dialog data the earlier pick stays, and the dialog opens with it.
void UICompBaseCustomSymbol::InitFromInputData()
{
    if (const SymbolDialogData* data = m_dialogData)
        s_lastPickedSymbol.Set(*this, *data);
}

// An empty path means that there is no pick, whatever its kind. Symbols of a part are looked up in
// the current work part, so the answer can change with that part.
bool UICompBaseCustomSymbol::HasValidLastSelectedItem()
{
    const SymbolDialogData& pick = *s_lastPickedSymbol;
    if (pick.pathId.empty())
        return false;
    if (pick.isPartSymbol)
        return Annot::PartSymbolManager::GetPartSymbolManager(CONTEXT_ask_work_part())
                   .FindSymbol(pick.pathId, pick.descriptiveName)
            != nullptr;
    if (pick.isArchivonSymbol)
        return Tooling::SymbolLibrary::FindByUid(pick.archivonUid) != nullptr;
    // The call answers 0 when the file exists.
    return CFI_ask_file_exist(pick.pathId.utf8_str()) == 0;
}

void UICompBaseCustomSymbol::SetReuseBrowserConfiguration()
{
    if (!HasValidLastSelectedItem())
        return;
    m_reuseLibraryBrowser->GetFolderNavigator()->Show(RestoreLastPickedFolder().get());
    const TemporaryItem item = RestoreLastPickedItem();
    // The folder is already shown by now, but a symbol that is being edited itself doesn't become
    // the master.
    if (VODIROCustomSymbolUtils::VODIROCustomSymbolIsInEdit(*item))
        return;
    SetMasterSymbol(*item);
    ShowOutOfDateWarning();
}

bool UICompBaseCustomSymbol::reset()
{
    // Done before the base resets, so that from then on HasValidLastSelectedItem finds an empty
    // path and the old symbol isn't set again.
    if (!IsInEditMode())
        s_lastPickedSymbol.Set(*this, {});
    return Base::reset();
}

// The user's pick

void UICompBaseCustomSymbol::ReuseBrowserUpdate()
{
    const auto* item = OM::Cast<MemberViewCustomSymbolItem>(m_reuseLibraryBrowser->GetSelectedItem());
    // The cast gives null when something other than a symbol is selected; the current master then
    // stays.
    if (!item || RefuseSymbolInEdit(*this, *item))
        return;
    RememberPick(*this, *item);
    // Picking the shown master again changes nothing. After a failed opening m_isSymbolDisplay is
    // false, so the same pick gets another try.
    if (m_isSymbolDisplay && HasMaster(*GetSymbolBuilder(), *item))
        return;

    // The preview rests while the master and its instance are exchanged, and restarts only when
    // ShowInstance has set the new instance.
    m_origin->StopPreview();
    SetMasterSymbol(*item);
    ShowOutOfDateWarning();
    // After a failure NULL_TAG takes the old instance off the dialog.
    ShowInstance(m_isSymbolDisplay ? GetSymbolBuilder()->GetSymbolTag() : NULL_TAG);
    m_origin->RestartPreview();
    PopulateTreeList();
    SetLeaderBlockConfiguration();
}

// The user is told when the symbol can't be opened, and then none is shown.
void UICompBaseCustomSymbol::SetMasterSymbol(const MemberViewItem& item)
{
    try {
        Journalled<JA::BaseCustomSymbolBuilder>().SetMasterSymbol(
            GetSymbolBuilder(), AskNameWithinPath(item), item.GetPathId());
        // Reached only if the builder has accepted the master without throwing.
        m_isSymbolDisplay = true;
    } catch (const std::exception&) {
        const Error::Severe error = Error::Severe::Convert();
        m_isSymbolDisplay = false;
        const std::string text = STR_format("%s %s\n\n%s", nat110("Could not open file:"), item.GetPathId().utf8_str(),
            nat110("Part file is from a newer version of Orvo than this one"));
        ask_framework()->error(this, error.askCode(), text.c_str(), true);
    }
    // Runs after success and failure alike, so the groups follow m_isSymbolDisplay.
    SetSymbolGroupsSensitivity(m_isSymbolDisplay);
}

void UICompBaseCustomSymbol::ShowInstance(Tag instance)
{
    // While editing, the object belongs to the drawing and must not be deleted. While creating, it
    // is kept if the builder still has the same instance.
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

// The builder's instance is edited in place and its own tag returned, so no second object arises.
// The base makes a preview only where the builder has no instance yet.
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
