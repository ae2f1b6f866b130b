/*
 * Takes a dialog from its launch to its end, with undo in between. Open makes the command and its
 * first tree; the tree at the back of m_trees is the one the user works with. Apply, Okay, Cancel
 * and their like note an Ending, and End carries it out after the running action, because it may
 * delete the components that are still at work. Applying and rebuilding put the present tree aside
 * and start another, so that an undo can bring the former one back. Undo marks tie trees and
 * actions together and are compared as rising numbers.
 */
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
#include "host/part/parts.h"
#include "host/system/errors.h"
#include "host/system/message_log.h"
#include "host/system/scoped_value.h"

namespace Quor {

namespace {

// The argument is the number of messages shown at an earlier moment, and so the index of the first
// one after it. With 3 shown then and 4 now, just the entry at index 3 is looked at. Questions,
// status lines and notes don't count as telling.
bool WasUserToldSince(std::size_t message)
{
    const std::vector<ShownMessage>& shown = MessageLog::Get().AskShown();
    return std::any_of(shown.begin() + static_cast<std::ptrdiff_t>(message), shown.end(), [](const ShownMessage& one) {
        return one.kind != MessageKind::question && one.kind != MessageKind::status && one.kind != MessageKind::note;
    });
}

}

// The step is kept as a tag in the present tree, so it goes out of sight with that tree when
// another takes its place.
void UIFW_command::SetPlacementStep(const UICOMP* step) { Tree().placementStep = OM_ask_object_tag(step); }

UICOMP* UIFW_command::AskPlacementStep() const { return OM::TagToTypedPointer<UICOMP>(Tree().placementStep); }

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
    // The class is checked before the command exists, so a wrong name leaves nothing to clear up.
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
    command->m_parts.push_back(PART_ask_part_of_object(OM_ask_object_tag(launch.object)));
    command->m_attributes = launch.attributes;
    command->m_result = UIFW_RESULT_cancel;
    // A tree must stand before the framework hears of the command, since Tree() takes the back of
    // m_trees without a check.
    command->StartTree();
    UIFW_ask_uifw()->EnterCommand(*command);
    try {
        // The mark comes before the tree, so that what init writes to the model lies behind it and
        // Close(false) can take it back.
        command->SetOpeningMark();
        command->OpenTree(launch.object, false);
    } catch (...) {
        // Close deletes the command; nothing may use it after this call.
        command->Close(false);
        throw;
    }
    // The caller's data need not live longer, unless it waits for the dialog.
    if (!command->IsModal())
        command->m_initializationData = nullptr;
    return command;
}

bool UIFW_command::WorksIn(Tag part) const { return std::ranges::count(m_parts, part) > 0; }

void UIFW_command::StartTree()
{
    auto* tree = OM::NewObject<UIFW_dialog_tree>();
    OM::SetOwner(tree, this);
    // Tells GoBackBefore which trees to drop. With actions 5 and 8, a tree started during action 8
    // notes 8 and goes when 8 is taken back; one that notes 5 stays.
    tree->formerAction = AskLastAction();
    m_trees.push_back(tree);
}

void UIFW_command::SetOpeningMark()
{
    if (IsPersistentCommand())
        return;
    // The number of journal entries is noted at the same moment as the mark, so that
    // RevertToOpening can bring model and journal back to the same point.
    Tree().openingMark = OM::UndoLog::SetMark("", IsModal() ? UNDO_internal : UNDO_visible);
    Tree().formerEntries = JAM::GetJournal().size();
}

// An undo that doesn't come from the dialog, and goes back behind this, leaves it.
void UIFW_command::OpenTree(OM::MethodicObject* object, bool isFresh)
{
    UIFW_dialog_tree& tree = Tree();
    // The handler holds a tag, not a pointer, because the tree may be deleted before an undo gets
    // here. Our own ways back delete the trees first, so that it finds none and doesn't close the
    // command a second time.
    OM::UndoLog::AddHandler([tag = tree.GetTag(), entries = JAM::GetJournal().size()] {
        JAM::TakeBackEntries(entries);
        auto* open = OM::TagToTypedPointer<UIFW_dialog_tree>(tag);
        if (open && open->stage != UIFW_dialog_tree::Stage::building)
            open->ask_command()->LeaveByUndo();
    });
    tree.openedOn = object;
    tree.editObject = object;
    MakeDialog(object, isFresh);
    // From here on IsJoinable is true, while IsSetUp stays false until the framework has entered
    // the dialog.
    tree.stage = UIFW_dialog_tree::Stage::joining;
    Join(*tree.dialog);
    UIFW_ask_uifw()->EnterDialog(*tree.dialog);
    tree.stage = UIFW_dialog_tree::Stage::open;
}

void UIFW_command::MakeDialog(OM::MethodicObject* object, bool isFresh)
{
    Construction opening(false);
    // Options must exist before init runs, since SetEditing writes to them without a check.
    Tree().options = OM::NewObject<UIFW_options>();
    auto* dialog = static_cast<UICOMP*>(OM::ObjectFactory::CreateObject(m_dialogClass, 1, nullptr));
    Tree().dialog = dialog;
    // The launch data wins. After the opening of a dialog that isn't modal it is null, and later
    // trees get what KeepInitializationData stored.
    dialog->SetInitializationData(m_initializationData ? m_initializationData : m_keptInitializationData.get());
    dialog->init(object);
    // Remembered values come after init, which would otherwise overwrite them with its defaults.
    DialogMemory::GiveBack(*dialog, isFresh);
    if (IsEditing())
        dialog->refresh_dialog();
}

// Applying

bool UIFW_command::Apply()
{
    // The order matters: a value still being typed is entered first, so that IsComplete judges the
    // dialog with it. A refused entry stops here, before a hook has run.
    return !AskOptions()->Is(UIFW_options::hidesApply) && PendingEntry::Enter() != Entry::refused && IsComplete()
        && ApplyAsItIs();
}

bool UIFW_command::ApplyAsItIs()
{
    // A persistent dialog goes on with the same tree, as no undo has to find its former state.
    return Commit(&UICOMP::on_apply, IsPersistentCommand() ? Ending::none : Ending::freshTree);
}

bool UIFW_command::Okay()
{
    return PendingEntry::Enter() != Entry::refused && IsComplete() && Commit(&UICOMP::on_okay, Ending::kept);
}

// Groups open to show the steps for which the dialog waits.
bool UIFW_command::IsComplete()
{
    if (AskDialog()->okay())
        return true;
    // Both chains are climbed to their ends: the owners of a missing step, and for each owner the
    // groups around it. A closed group at a higher level would still hide the step.
    for (UICOMP* step : AskMissingSteps(*AskDialog()))
        for (UICOMP* owner = step; owner; owner = owner->ask_parent())
            for (UICOMP* group = owner; group; group = group->GetParentGroup())
                group->set_group_expanded_state(true);
    return false;
}

bool UIFW_command::Commit(int (UICOMP::*hook)(), Ending ending)
{
    // A second OK or Apply within the same action is refused here, as the first has already
    // settled the ending.
    if (m_ending != Ending::none)
        return false;
    // The preview goes before the hook works on the model, and is drawn again if the hook fails.
    AskDialog()->delete_preview();
    if (!RunHook(hook)) {
        AskDialog()->preview();
        return false;
    }
    DialogMemory::Remember(*AskDialog());
    UIFW_ask_uifw()->NoteTransaction(AskDialog()->ask_memory_token());
    KeepChanges();
    // Holds for Apply too. If the user then cancels the fresh tree, Cancel sets the result back to
    // cancel.
    m_result = UIFW_RESULT_okay;
    EndLater(ending);
    return true;
}

// An exception or an error code leaves everything as it was.
bool UIFW_command::RunHook(int (UICOMP::*hook)())
{
    const int mark = OM::UndoLog::SetMark("", UNDO_internal);
    try {
        // Counted before the hook, because UICOMP::on_apply reports a failed commit itself and the
        // same error should not be shown twice.
        const std::size_t messages = MessageLog::Get().AskShown().size();
        // The journal catches up before the hook, so that the settings stand ahead of the commit
        // that uses them. Being inside the try, a failure here is undone like one of the hook.
        AskDialog()->journal_ja();
        const int answer = (AskDialog()->*hook)();
        if (answer > 0) {
            OM::UndoLog::UndoToMark(mark);
            if (!WasUserToldSince(messages))
                UIFW_ask_uifw()->error(AskDialog(), answer, ERROR_decode(answer));
        }
        OM::UndoLog::DeleteMark(mark);
        // Just 0 is success; an error code has been undone above.
        return answer == 0;
    } catch (...) {
        OM::UndoLog::UndoToMark(mark);
        OM::UndoLog::DeleteMark(mark);
        ShowCaughtException(AskDialog());
        return false;
    }
}

// What the user did in the dialog becomes one step of the session's undo list.
void UIFW_command::KeepChanges()
{
    UnfinishedInput::Drop(*AskDialog());
    // The opening mark is the step that the user sees in the undo list, so it gets its name when
    // it is certain that the changes stay.
    if (OM::UndoMark* mark = OM::UndoLog::FindMark(Tree().openingMark))
        mark->name = AskDialog()->ask_undo_name();
}

// Ending

void UIFW_command::Cancel()
{
    // Cancel after an Apply in the same action: what was applied stays, but no fresh tree opens.
    // End is already waiting, so the changed value is enough.
    if (m_ending == Ending::freshTree)
        m_ending = Ending::kept;
    // A waiting rebuild gives way to the cancel; the other endings stand.
    if (m_ending != Ending::none && m_ending != Ending::rebuilt)
        return;
    m_result = UIFW_RESULT_cancel;
    // A dialog that acts at once keeps its work, provided that something has changed since the
    // first action still on record.
    const bool keepsChanges = AskOptions()->Is(UIFW_options::actsAtOnce) && !m_actions.empty()
        && OM::UndoLog::HasChangesSince(m_actions.front().mark);
    if (keepsChanges)
        KeepChanges();
    // Settled before the hooks run, so that the dialog closes even if one of them throws.
    EndLater(keepsChanges ? Ending::kept : Ending::takenBack);
    try {
        AskDialog()->delete_preview();
        AskDialog()->on_cancel(false);
    } catch (...) {
        ShowCaughtException(AskDialog());
    }
}

void UIFW_command::EndWith(int result)
{
    // With an ending pending, Commit or Cancel has already dealt with the changes.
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
    // Replaces whatever ending was waiting, even that of an apply.
    EndLater(Ending::takenBack);
    AskDialog()->on_panic();
}

void UIFW_command::EndLater(Ending ending)
{
    m_ending = ending;
    RunAfterAction(*this, &UIFW_command::End);
}

void UIFW_command::End()
{
    // Cleared before acting: Close deletes this object, and a newly opened tree must be free to
    // ask for an ending of its own. A second call for the same action finds none and does nothing.
    switch (std::exchange(m_ending, Ending::none)) {
    case Ending::none: break;
    case Ending::freshTree: ReplaceTree(); break;
    case Ending::rebuilt: OpenAgain(); break;
    case Ending::kept: Close(true); break;
    case Ending::takenBack: Close(false); break;
    }
}

void UIFW_command::ReplaceTree()
{
    // Shows the handler below how far the replacement got. If the applied tree had mark 10 and the
    // fresh one has 14, a failure takes back to 14 and the apply stays. If the mark is still 10,
    // Close(true) keeps what was applied.
    const int appliedMark = Tree().openingMark;
    try {
        UIFW_dialog_store store;
        for (UICOMP* component : AskTree(*AskDialog()))
            component->OnDialogTransferPre(store);
        // Asked while the applied tree is still the present one, because the answer comes from its
        // options, builder and edit object.
        OM::MethodicObject* object = AskNextObject();
        PutTreeAside();
        SetOpeningMark();
        OpenTree(object, true);
        for (UICOMP* component : AskTree(*AskDialog()))
            component->OnDialogTransferPost(store);
    } catch (...) {
        Close(Tree().openingMark == appliedMark);
        throw;
    }
}

void UIFW_command::OpenAgain()
{
    // An exception then passes on with the command still open, and TakeBackAction can return to
    // the tree that was put aside.
    const bool isStep = UIFW_ask_uifw()->AskUndoableCommand() == this;
    std::optional<OM::UndoLog::Unrecorded> besideOthers;
    if (IsPersistentCommand())
        besideOthers.emplace();
    AskDialog()->delete_preview();
    const UIFW_dialog_tree& former = Tree();
    PutTreeAside();
    // The new tree takes over the opening of the former one, so that a later cancel goes back to
    // the same point. Two trees may therefore share a mark. RevertToOpening reads both values from
    // the new tree.
    Tree().openingMark = former.openingMark;
    Tree().formerEntries = former.formerEntries;
    if (!IsPersistentCommand())
        RevertToOpening();
    try {
        OpenTree(former.openedOn, false);
    } catch (...) {
        if (!isStep)
            Close(false);
        throw;
    }
    if (IsPersistentCommand())
        ForgetTreesBut(1);
}

// In the model and in the journal; an undo brings back what has been since.
void UIFW_command::RevertToOpening()
{
    OM::UndoLog::RevertToMark(Tree().openingMark);
    // With 7 entries now and 4 at the opening, all 7 are copied, the journal is cut to 4, and the
    // first 4 leave the copy. The handler writes the other 3 again when the rebuild is undone.
    std::vector<JAM::JournalEntry> entries = JAM::GetJournal();
    JAM::TakeBackEntries(Tree().formerEntries);
    entries.erase(entries.begin(), entries.begin() + std::ssize(JAM::GetJournal()));
    OM::UndoLog::AddHandler([=] { std::ranges::for_each(entries, JAM::WriteEntry); });
}

void UIFW_command::PutTreeAside()
{
    constexpr std::size_t keptTrees = 20;
    // Trimming starts at 40 trees and goes down to 20, so it comes once in a while and not with
    // each new tree.
    if (m_trees.size() == 2 * keptTrees)
        ForgetTreesBut(keptTrees);
    Tree().SetInUse(false);
    StartTree();
}

// An undo no longer reaches the actions with the older ones; it takes back what they have applied.
void UIFW_command::ForgetTreesBut(std::size_t lastOnes)
{
    if (m_trees.size() <= lastOnes)
        return;
    const auto kept = m_trees.end() - static_cast<std::ptrdiff_t>(lastOnes);
    // Actions up to the one in which the first kept tree began would need a tree that is about to
    // go.
    ForgetActions((*kept)->formerAction);
    // Trees with the mark of the first kept one belong to the same step and are passed over. With
    // marks 3, 3 and 9, the last one kept, the step before becomes 3.
    for (auto tree = m_trees.begin(); tree != kept; ++tree)
        if ((*tree)->openingMark != (*kept)->openingMark)
            m_stepBeforeTrees = (*tree)->openingMark;
    const int opening = m_trees.front()->openingMark;
    {
        // Unrecorded, so that no undo brings the deleted trees back.
        const OM::UndoLog::Unrecorded forGood;
        std::for_each(m_trees.begin(), kept, OM_delete_object);
    }
    OM::UndoLog::TidySince(opening);
    for (auto tree = m_trees.begin(); IsModal() && tree != kept; ++tree)
        if ((*tree)->openingMark != (*kept)->openingMark)
            OM::UndoLog::DeleteMark((*tree)->openingMark);
    m_trees.erase(m_trees.begin(), kept);
}

// The edited object, or the one that an edit put in its place; while creating, what the dialog was started on.
OM::MethodicObject* UIFW_command::AskNextObject() const
{
    if (!IsEditing())
        return m_inputObject;
    const JAX_BASE_BUILDER* builder = AskDialog()->ask_builder();
    return builder && (Tree().isEditObjectReplaced || !AskEditObject()) ? builder->AskObject() : AskEditObject();
}

void UIFW_command::Close(bool keepsChanges)
{
    // When the user undoes with no action left, the last apply goes too, if its mark still exists.
    // This is read before ForgetTreesBut, which may move m_stepBeforeTrees.
    const bool takesBackStep = m_isLeftByUndo && OM::UndoLog::FindMark(m_stepBeforeTrees);
    // Mark and kind are copied to locals because the command is deleted before the undo. In the
    // other order the undo would meet a living tree, whose handler leaves the dialog by itself.
    const int mark = takesBackStep ? m_stepBeforeTrees : Tree().openingMark;
    ForgetTreesBut(1);
    ForgetActions(AskLastAction());
    const bool isModal = IsModal();
    if (m_isLeftByUndo)
        LeaveByUndo();
    else
        OM_delete_object(this);
    if (keepsChanges)
        OM::UndoLog::Tidy();
    else
        OM::UndoLog::UndoToMark(mark);
    // A kept dialog that isn't modal leaves its mark as a step for the user. The changes of a
    // modal one join those of its launcher.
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
    // The framework lets go first, while AskDialog still gives a living component.
    UIFW_ask_uifw()->LeaveCommand(*this);
    std::ranges::for_each(m_trees, OM_delete_object);
    Base::cascade_destroy();
}

// Undo

int UIFW_command::StartAction()
{
    // Mark, focus and journal size are taken before the action does anything; together they are
    // what GoBackBefore restores. The mark also serves as the name of the action.
    const Tag focus = OM_ask_object_tag(UIFW_ask_uifw()->FindInFocus(nullptr));
    m_actions.push_back({ OM::UndoLog::SetMark("", UNDO_internal), focus, JAM::GetJournal().size() });
    return m_actions.back().mark;
}

void UIFW_command::EndAction(int action, bool joinsFormer)
{
    // The action may be gone already, for instance taken back by an undo that ran within it.
    if (AskLastAction() != action)
        return;
    OM::UndoLog::Tidy();  // Of a sub-dialog that was cancelled nothing is left
    if (!joinsFormer && OM::UndoLog::HasChangesSince(action))
        return;
    // Without its mark, what the action changed belongs to the one before. If 8 joins 5, the next
    // undo goes back to 5 and takes both.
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
    m_isLeftByUndo = m_actions.empty();
    if (m_isLeftByUndo)
        Cancel();
    else
        GoBackBefore(m_actions.size() - 1);
}

// Up to the last one named.
void UIFW_command::ForgetActions(int last)
{
    // The search relies on the marks rising. With 3, 5 and 8 and a last one of 5, the first two
    // go; with 0 none does.
    const auto remaining = std::ranges::upper_bound(m_actions, last, {}, &Action::mark);
    std::for_each(m_actions.begin(), remaining, [](const Action& action) { OM::UndoLog::DeleteMark(action.mark); });
    m_actions.erase(m_actions.begin(), remaining);
}

// Components may go back to marks of their own.
void UIFW_command::ForgetLostActions()
{
    std::erase_if(m_actions, [](const Action& action) { return !OM::UndoLog::FindMark(action.mark); });
}

void UIFW_command::GoBackBefore(std::size_t action)
{
    const auto [mark, focus, entries] = m_actions[action];
    m_actions.resize(action);
    const UIFW_dialog_tree* present = &Tree();
    // Trees begun in this action or later are deleted before the undo, so that their handlers find
    // nothing to leave. The first tree stays, since ForgetTreesBut has dropped the actions up to
    // its formerAction.
    for (; Tree().formerAction >= mark; m_trees.pop_back())
        OM_delete_object(&Tree());
    OM::UndoLog::UndoToMark(mark);
    OM::UndoLog::DeleteMark(mark);
    JAM::TakeBackEntries(entries);
    if (&Tree() != present)
        Tree().SetInUse(true);
    for (UICOMP* component : AskTree(*AskDialog()))
        component->on_undo();
    // A former focus of none is restored as well. If the component no longer exists, the focus
    // stays where it is.
    if (auto* component = OM::TagToTypedPointer<UICOMP>(focus); component || !focus)
        UIFW_ask_uifw()->SetFocus(component);
}

// What belongs to the dialog as a whole

void UIFW_command::PressReset()
{
    if (Tree().resetter)
        Tree().resetter->OnReset(nullptr);
    else if (AskDialog()->reset())
        UIFW_ask_uifw()->PerformReset(AskDialog());
}

void UIFW_command::Reset()
{
    // Memory is emptied before the dialog opens again, because MakeDialog would give the old
    // values back.
    AskDialog()->reset_memory_properties();
    UIFW_ask_uifw()->ForgetTransaction(AskDialog()->ask_memory_token());
    const ScopedValue inReset(m_isInReset, true);
    OpenAgain();
}

bool UIFW_command::IsEditing() const { return AskOptions() && AskOptions()->Is(UIFW_options::editMode); }

void UIFW_command::SetEditing(bool isEditing)
{
    // The option answers later questions, while a construction that is under way has to be told
    // separately.
    AskOptions()->Set(UIFW_options::editMode, isEditing);
    if (Construction* construction = Construction::Current())
        construction->SetEditing(isEditing);
}

UIFW_preview_block* UIFW_command::AskPreviewBlock()
{
    // The preview block belongs to the command and outlives a change of tree; the states below
    // belong to one tree and go with it.
    if (!m_previewBlock)
        m_previewBlock = OM::NewObject<UIFW_preview_block>();
    return m_previewBlock;
}

UIFW_dialog_states& UIFW_command::AskStates()
{
    if (!Tree().states)
        Tree().states = OM::NewObject<UIFW_dialog_states>();
    return *Tree().states;
}

void UIFW_command::ShowPreview()
{
    // Looks at the field and not at AskPreviewBlock, which would make a block just to find it
    // switched off.
    if (!m_previewBlock || !m_previewBlock->IsPreviewOn() || !m_previewBlock->IsDynamicPreviewAllowed())
        return;
    if (AskDialog()->okay())
        AskDialog()->preview();
    else
        AskDialog()->delete_preview();
}

OM_SCHEMA(UIFW_command, OM::ModelClass);
OM_SCHEMA(UIFW_options, OM::ModelClass);

}
