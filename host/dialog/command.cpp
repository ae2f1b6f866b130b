#include "host/dialog/command.h"

#include "host/automation/journal.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/dialog_memory.h"
#include "host/dialog/dialog_states.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/pending_entry.h"
#include "host/dialog/preview_block.h"
#include "host/dialog/reset_block.h"
#include "host/dialog/unfinished_input.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"
#include "host/system/errors.h"
#include "host/system/message_log.h"
#include "host/system/text.h"

namespace Quor {

namespace {

std::string WithoutMnemonic(std::string key)
{
    std::erase(key, '&');
    return key;
}

bool WasUserToldSince(std::size_t message)
{
    const std::vector<ShownMessage>& shown = MessageLog::Get().AskShown();
    return std::any_of(shown.begin() + static_cast<std::ptrdiff_t>(message), shown.end(), [](const ShownMessage& one) {
        return one.kind != MessageKind::question && one.kind != MessageKind::status && one.kind != MessageKind::note;
    });
}

}

void UIFW_command::SetPlacementStep(const UICOMP* step) { m_placementStep = OM_ask_object_tag(step); }

UICOMP* UIFW_command::AskPlacementStep() const { return OM::TagToTypedPointer<UICOMP>(m_placementStep); }

void UIFW_command::SetPreviewBBox(const Math::Point3& corner1, const Math::Point3& corner2)
{
    m_previewBox = { corner1, corner2 };
}

JAX_BASE_BUILDER* UIFW_command::AskParentBuilder() const
{
    return OM::TagToTypedPointer<JAX_BASE_BUILDER>(m_parentBuilder);
}

UIFW_command* UIFW_command::Open(const char* className, const Launch& launch)
{
    const int dialogClass = OM::AskClassId(className);
    if (!OM::IsSubClass(dialogClass, UICOMP::ThisClassId) || OM::AskClass(dialogClass)->IsAbstract())
        ERROR_raise(Error::internal, STR_format("There is no dialog %s", className));

    auto* command = OM::NewObject<UIFW_command>();
    command->m_dialogClass = dialogClass;
    command->m_initializationData = launch.initializationData;
    command->m_inputObject = launch.object;
    command->m_parentBuilder = OM_ask_object_tag(launch.parentBuilder);
    command->m_kind = launch.kind;
    command->m_parts = CONTEXT_ask_parts_of_work();
    command->m_attributes = launch.attributes;
    command->m_result = UIFW_RESULT_cancel;
    UIFW_ask_uifw()->EnterCommand(*command);
    try {
        command->OpenTree(launch.object, false);
    } catch (...) {
        command->Close(false);
        throw;
    }
    // The caller's data need not live longer, unless it waits for the dialog.
    if (!command->IsModal())
        command->m_initializationData = nullptr;
    return command;
}

bool UIFW_command::WorksIn(Tag part) const { return std::ranges::count(m_parts, part) > 0; }

void UIFW_command::OpenTree(OM::MethodicObject* object, bool isFresh, std::optional<UIFW_dialog_store> handedOver)
{
    m_stage = Stage::building;

    // Before the mark, so that who goes back to it knows what to open again.
    m_editObject = object;
    m_handedOver = handedOver;
    if (!IsPersistentCommand()) {
        m_openingMark = OM::UndoLog::SetMark("", IsModal() ? UNDO_internal : UNDO_visible);
        OM::UndoLog::AddHandler([tag = GetTag(), entries = JAM::GetJournal().size()] {
            JAM::TakeBackEntries(entries);
            if (auto* open = OM::TagToTypedPointer<UIFW_command>(tag); open && open->m_stage != Stage::building)
                open->LeaveByUndo();
        });
    }
    const std::function<void()> repeatEdit = std::exchange(m_repeatEdit, nullptr);
    if (repeatEdit)
        repeatEdit();
    MakeDialog(m_editObject, isFresh && !repeatEdit);
    m_stage = Stage::joining;
    Join(*m_dialog);
    UIFW_ask_uifw()->EnterDialog(*m_dialog);
    m_stage = Stage::open;
    if (handedOver)
        for (UICOMP* component : AskTree(*m_dialog))
            component->OnDialogTransferPost(*handedOver);
}

void UIFW_command::MakeDialog(OM::MethodicObject* object, bool isFresh)
{
    Construction opening(false);
    m_options = OM::NewObject<UIFW_options>();
    m_dialog = static_cast<UICOMP*>(OM::ObjectFactory::CreateObject(m_dialogClass, 1, nullptr));
    m_dialog->SetInitializationData(m_initializationData ? m_initializationData : m_keptInitializationData.get());
    m_dialog->init(object);
    DialogMemory::GiveBack(*m_dialog, isFresh);
    if (IsEditing())
        m_dialog->refresh_dialog();
}

void UIFW_command::Join(UICOMP& component)
{
    std::vector<UICOMP*> newcomers = AskTree(component);
    std::erase_if(newcomers, [](UICOMP* member) { return std::exchange(member->m_hasJoinedDialog, true); });
    for (UICOMP* newcomer : newcomers)
        if (!newcomer->IsDestroyed())
            newcomer->dialog_post_constructor(&m_callbackData);
    for (UICOMP* newcomer : newcomers)
        if (!newcomer->IsDestroyed()) {
            newcomer->MakeSceneCopy();
            CollectKeys(*newcomer);
        }
    for (UICOMP* newcomer : newcomers)
        if (!newcomer->IsDestroyed())
            newcomer->PostDuplicate();
}

void UIFW_command::CollectKeys(UICOMP& component)
{
    for (const UICOMP::Accelerator& accelerator : component.ask_accelerators())
        m_keys.push_back({ component.GetTag(), WithoutMnemonic(accelerator.key), accelerator.kind });
    for (const UICOMP::HotKey& hotKey : component.ask_hot_key())
        m_hotKeys.push_back({ component.GetTag(), hotKey.key, hotKey.modifier });
}

// Applying

bool UIFW_command::Apply()
{
    return !m_options->Is(UIFW_options::hidesApply) && PendingEntry::Enter() != Entry::refused && IsComplete()
        && ApplyAsItIs();
}

bool UIFW_command::ApplyAsItIs()
{
    return Commit(&UICOMP::on_apply, IsPersistentCommand() ? Ending::none : Ending::freshTree);
}

bool UIFW_command::Okay()
{
    return PendingEntry::Enter() != Entry::refused && IsComplete() && Commit(&UICOMP::on_okay, Ending::kept);
}

// Groups open to show the steps for which the dialog waits.
bool UIFW_command::IsComplete()
{
    if (m_dialog->okay())
        return true;
    for (UICOMP* step : AskMissingSteps(*m_dialog))
        for (UICOMP* owner = step; owner; owner = owner->ask_parent())
            for (UICOMP* group = owner; group; group = group->GetParentGroup())
                group->set_group_expanded_state(true);
    return false;
}

bool UIFW_command::Commit(int (UICOMP::*hook)(), Ending ending)
{
    if (m_ending != Ending::none)
        return false;
    m_dialog->delete_preview();
    if (!RunHook(hook)) {
        m_dialog->preview();
        return false;
    }
    DialogMemory::Remember(*m_dialog);
    UIFW_ask_uifw()->NoteTransaction(m_dialog->ask_memory_token());
    KeepChanges();
    m_result = UIFW_RESULT_okay;
    EndLater(ending);
    return true;
}

// An exception or an error code leaves everything as it was.
bool UIFW_command::RunHook(int (UICOMP::*hook)())
{
    const int mark = OM::UndoLog::SetMark("", UNDO_internal);
    try {
        const std::size_t messages = MessageLog::Get().AskShown().size();
        m_dialog->journal_ja();
        const int answer = (m_dialog->*hook)();
        if (answer > 0) {
            OM::UndoLog::UndoToMark(mark);
            if (!WasUserToldSince(messages))
                UIFW_ask_uifw()->error(m_dialog, answer, ERROR_decode(answer));
        }
        OM::UndoLog::DeleteMark(mark);
        return answer == 0;
    } catch (...) {
        OM::UndoLog::UndoToMark(mark);
        OM::UndoLog::DeleteMark(mark);
        ShowCaughtException(m_dialog);
        return false;
    }
}

// What the user did in the dialog becomes one step of the session's undo list.
void UIFW_command::KeepChanges()
{
    UnfinishedInput::Drop(*m_dialog);
    ForgetActions();
    if (OM::UndoMark* mark = OM::UndoLog::FindMark(m_openingMark))
        mark->name = m_dialog->ask_undo_name();
}

// Ending

void UIFW_command::Cancel()
{
    if (m_ending == Ending::freshTree)
        m_ending = Ending::kept;
    if (m_ending != Ending::none && m_ending != Ending::rebuilt)
        return;
    m_result = UIFW_RESULT_cancel;
    const bool keepsChanges = m_options->Is(UIFW_options::actsAtOnce) && !m_actions.empty()
        && OM::UndoLog::HasChangesSince(m_actions.front().mark);
    if (keepsChanges)
        KeepChanges();
    EndLater(keepsChanges ? Ending::kept : Ending::takenBack);
    try {
        m_dialog->delete_preview();
        m_dialog->on_cancel(false);
    } catch (...) {
        ShowCaughtException(m_dialog);
    }
}

void UIFW_command::EndWith(int result)
{
    if (m_ending == Ending::none)
        KeepChanges();
    m_result = result;
    EndLater(Ending::kept);
}

void UIFW_command::Rebuild()
{
    if (m_ending == Ending::none)
        EndLater(Ending::rebuilt);
}

void UIFW_command::Panic()
{
    EndLater(Ending::takenBack);
    m_dialog->on_panic();
}

void UIFW_command::EndLater(Ending ending)
{
    m_ending = ending;
    RunAfterAction(*this, &UIFW_command::End);
}

void UIFW_command::End()
{
    switch (std::exchange(m_ending, Ending::none)) {
    case Ending::none: break;
    case Ending::freshTree: ReplaceTree(); break;
    case Ending::rebuilt: RebuildTree(); break;
    case Ending::kept: Close(true); break;
    case Ending::takenBack: Close(false); break;
    }
}

void UIFW_command::ReplaceTree()
{
    const int appliedMark = m_openingMark;
    try {
        UIFW_dialog_store store;
        for (UICOMP* component : AskTree(*m_dialog))
            component->OnDialogTransferPre(store);
        OM::MethodicObject* object = AskNextObject();
        DropTree();
        OM::UndoLog::Tidy();
        m_formerOpenings.push_back(appliedMark);
        OpenTree(object, true, std::move(store));
    } catch (...) {
        Close(m_openingMark == appliedMark);
        throw;
    }
}

// The action that has asked for it goes first, so that an undo gives back the values before that.
void UIFW_command::RebuildTree()
{
    if (!m_actions.empty())
        GoBackBefore(m_actions.size() - 1);
    OpenAgain(false, KeepValues());
}

// For the undo of what follows: the next tree starts with what this one shows now.
std::function<void()> UIFW_command::KeepValues() const
{
    const bool hasApplied = !UIFW_ask_uifw()->BeforeInitialTransaction(m_dialog);
    return [hasApplied, token = std::string(m_dialog->ask_memory_token()), remember = DialogMemory::Keep(*m_dialog)] {
        remember();
        if (hasApplied)
            UIFW_ask_uifw()->NoteTransaction(token);
    };
}

void UIFW_command::OpenAgain(bool isFresh, const std::function<void()>& wayBack)
{
    std::optional<OM::UndoLog::Unrecorded> besideOthers;
    if (IsPersistentCommand())
        besideOthers.emplace();
    try {
        const bool isUndoable = wayBack && !IsPersistentCommand();
        m_dialog->delete_preview();
        if (isUndoable && IsEditing() && m_dialog->okay())
            RunHook(&UICOMP::on_apply);  // The undo takes up the edit from its object
        const Tag edited = IsEditing() ? OM_ask_object_tag(AskNextObject()) : NULL_TAG;
        DropTree();
        m_actions.clear();
        const std::function<void()> repeat = GoBackToOpening();
        if (isUndoable) {
            m_formerOpenings.push_back(OM::UndoLog::SetMark("", UNDO_internal));
            OM::UndoLog::AddHandler([=, tag = GetTag()] {
                auto* command = OM::TagToTypedPointer<UIFW_command>(tag);
                if (!command)
                    return;
                wayBack();
                if (edited)
                    command->m_repeatEdit = [=] {
                        repeat();
                        command->m_editObject = OM::TagToTypedPointer<OM::MethodicObject>(edited);
                    };
            });
        }
        OpenTree(m_editObject, isFresh, isFresh ? m_handedOver.Get() : std::nullopt);
        DialogMemory::EndStart();
    } catch (...) {
        DialogMemory::EndStart();
        Close(false);
        throw;
    }
}

// The answer does the same again, in the model and in the journal.
std::function<void()> UIFW_command::GoBackToOpening()
{
    std::vector<JAM::JournalEntry> entries = JAM::GetJournal();
    const std::function<void()> repeatChanges = OM::UndoLog::UndoForNow(m_openingMark);
    OM::UndoLog::DeleteMark(m_openingMark);
    entries.erase(entries.begin(), entries.begin() + static_cast<std::ptrdiff_t>(JAM::GetJournal().size()));
    return [=] {
        repeatChanges();
        std::ranges::for_each(entries, JAM::WriteEntry);
    };
}

void UIFW_command::DropTree()
{
    m_dialog = nullptr;
    m_stage = Stage::building;
    m_states = nullptr;
    m_resetter = nullptr;
    m_keys.clear();
    m_hotKeys.clear();
}

// The edited object, or the one that an edit put in its place; while creating, what the dialog was started on.
OM::MethodicObject* UIFW_command::AskNextObject() const
{
    if (!IsEditing())
        return m_inputObject;
    const JAX_BASE_BUILDER* builder = m_dialog->ask_builder();
    return builder && (m_isEditObjectReplaced || !m_editObject) ? builder->AskObject() : m_editObject.Get();
}

// Going back to the opening mark needs a closed dialog, since the handler set there ends an open one.
void UIFW_command::Close(bool keepsChanges)
{
    const int mark = m_openingMark;
    const bool isModal = IsModal();
    for (const int opening : m_formerOpenings)
        if (const OM::UndoMark* step = OM::UndoLog::FindMark(opening); step && step->visibility == UNDO_internal)
            OM::UndoLog::DeleteMark(opening);
    if (m_isLeftByUndo)
        LeaveByUndo();
    else
        OM_delete_object(this);
    if (keepsChanges)
        OM::UndoLog::Tidy();
    else
        OM::UndoLog::UndoToMark(mark);
    if (isModal || !keepsChanges)
        OM::UndoLog::DeleteMark(mark);
}

void UIFW_command::LeaveByUndo()
{
    UIFW_ask_uifw()->SetExitingUndo(true);
    OM_delete_object(this);
    UIFW_ask_uifw()->SetExitingUndo(false);
}

void UIFW_command::cascade_destroy()
{
    UIFW_ask_uifw()->LeaveCommand(*this);
    Base::cascade_destroy();
}

// Undo

int UIFW_command::StartAction()
{
    const Tag focus = OM_ask_object_tag(UIFW_ask_uifw()->FindInFocus(nullptr));
    m_actions.push_back({ OM::UndoLog::SetMark("", UNDO_internal), focus, JAM::GetJournal().size() });
    return m_actions.back().mark;
}

void UIFW_command::EndAction(int action, bool joinsFormer)
{
    if (AskLastAction() != action)
        return;
    OM::UndoLog::Tidy();  // Of a sub-dialog that was cancelled nothing is left
    if (!joinsFormer && OM::UndoLog::HasChangesSince(action))
        return;
    OM::UndoLog::DeleteMark(action);
    m_actions.pop_back();
}

bool UIFW_command::TakeBackAction(int action)
{
    ForgetLostActions();
    const auto failed = std::ranges::find(m_actions, action, &Action::mark);
    if (failed == m_actions.end() || m_ending != Ending::none)
        return false;
    m_isInteractionActive = false;
    GoBackBefore(failed - m_actions.begin());
    return true;
}

void UIFW_command::Undo()
{
    if (IsPersistentCommand())
        return;
    ForgetLostActions();
    m_isLeftByUndo = m_actions.empty() && m_formerOpenings.empty();
    if (m_isLeftByUndo) {
        Cancel();
    } else if (m_actions.empty()) {
        m_openingMark = m_formerOpenings.back();
        m_formerOpenings.pop_back();
        OpenAgain(true);
    } else {
        GoBackBefore(m_actions.size() - 1);
    }
}

void UIFW_command::ForgetActions()
{
    for (const Action& action : std::exchange(m_actions, {}))
        OM::UndoLog::DeleteMark(action.mark);
}

// Components may go back to marks of their own.
void UIFW_command::ForgetLostActions()
{
    std::erase_if(m_actions, [](const Action& action) { return !OM::UndoLog::FindMark(action.mark); });
    std::erase_if(m_formerOpenings, [](int mark) { return !OM::UndoLog::FindMark(mark); });
}

void UIFW_command::GoBackBefore(std::size_t action)
{
    const auto [mark, focus, entries] = m_actions[action];
    m_actions.resize(action);
    OM::UndoLog::UndoToMark(mark);
    OM::UndoLog::DeleteMark(mark);
    JAM::TakeBackEntries(entries);
    for (UICOMP* component : AskTree(*m_dialog))
        component->on_undo();
    if (auto* component = OM::TagToTypedPointer<UICOMP>(focus); component || !focus)
        UIFW_ask_uifw()->SetFocus(component);
}

// What belongs to the dialog as a whole

void UIFW_command::PressReset()
{
    if (m_resetter)
        m_resetter->OnReset(nullptr);
    else if (m_dialog->reset())
        UIFW_ask_uifw()->PerformReset(m_dialog);
}

void UIFW_command::Reset()
{
    const std::function<void()> wayBack = KeepValues();
    m_dialog->reset_memory_properties();
    UIFW_ask_uifw()->ForgetTransaction(m_dialog->ask_memory_token());
    m_isInReset = true;
    OpenAgain(false, wayBack);
    m_isInReset = false;
}

bool UIFW_command::IsEditing() const { return m_options && m_options->Is(UIFW_options::editMode); }

void UIFW_command::SetEditing(bool isEditing)
{
    m_options->Set(UIFW_options::editMode, isEditing);
    if (Construction* construction = Construction::Current())
        construction->SetEditing(isEditing);
}

UIFW_preview_block* UIFW_command::AskPreviewBlock()
{
    if (!m_previewBlock)
        m_previewBlock = OM::NewObject<UIFW_preview_block>();
    return m_previewBlock;
}

UIFW_dialog_states& UIFW_command::AskStates()
{
    if (!m_states)
        m_states = OM::NewObject<UIFW_dialog_states>();
    return *m_states;
}

void UIFW_command::SetDefaultAction(UICOMP* component) { m_defaultAction = component; }

void UIFW_command::ShowPreview()
{
    if (!m_previewBlock || !m_previewBlock->IsPreviewOn() || !m_previewBlock->IsDynamicPreviewAllowed())
        return;
    if (m_dialog->okay())
        m_dialog->preview();
    else
        m_dialog->delete_preview();
}

bool UIFW_command::PressKey(const std::string& key, int kind)
{
    for (const Key& known : m_keys) {
        auto* component = OM::TagToTypedPointer<UICOMP>(known.component);
        if (!component || known.key != WithoutMnemonic(key) || known.kind != kind || !component->CanTakeInput())
            continue;
        component->on_accelerator(std::string(known.key).c_str(), kind);
        return true;
    }
    return false;
}

bool UIFW_command::PressHotKey(int key, int modifier)
{
    for (const HotKey& known : m_hotKeys) {
        auto* component = OM::TagToTypedPointer<UICOMP>(known.component);
        if (!component || known.key != key || known.modifier != modifier || !component->CanTakeInput())
            continue;
        component->on_hot_key(key, modifier);
        return true;
    }
    return false;
}

OM_SCHEMA(UIFW_command, OM::ModelClass);
OM_SCHEMA(UIFW_options, OM::ModelClass);

}
