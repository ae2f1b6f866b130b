#include "host/dialog/framework.h"

#include "host/dialog/command.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/pending_entry.h"
#include "host/selection/preselection.h"
#include "host/system/message_log.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

System::SessionState<UIFW> s_framework;

const System::ResetHook s_endDialogs(
    [] {
        while (UIFW_command* command = s_framework->AskCurrentCommand())
            OM_delete_object(command);
    },
    System::ResetPhase::Dialogs);

bool IsBelow(const UICOMP& component, const UICOMP& root)
{
    const UICOMP* owner = &component;
    while (owner && owner != &root)
        owner = owner->ask_parent();
    return owner;
}

// Whether all is there that the placement of a one-pick dialog needs.
bool LacksOnlyPlacement(UICOMP& owner, const UICOMP& placement)
{
    return std::ranges::all_of(owner.ask_children(), [&](UICOMP* child) {
        if (child == &placement || !child->CountsAsStep())
            return true;
        return IsBelow(placement, *child) ? LacksOnlyPlacement(*child, placement)
                                          : owner.step_status(child) != UIFW_STEP_required;
    });
}

}

UIFW* UIFW_ask_uifw() { return &*s_framework; }

void UIFW::error(UICOMP* component, int code, const char* text, bool flag, UICOMP* returnTo)
{
    MessageLog::Get().Show(
        { .kind = MessageKind::error, .code = std::max(code, 0), .text = text, .flag = flag, .component = component });
    if (returnTo)
        SetFocus(returnTo);
}

void UIFW::warning(const UString& text, bool flag, UICOMP* component)
{
    MessageLog::Get().Show({ .kind = MessageKind::warning, .text = text, .flag = flag, .component = component });
}

void UIFW::information(const UString& text, bool flag)
{
    MessageLog::Get().Show({ .kind = MessageKind::information, .text = text, .flag = flag });
}

void UIFW::alert(const UString& text, bool flag)
{
    MessageLog::Get().Show({ .kind = MessageKind::alert, .text = text, .flag = flag });
}

void UIFW::message(const UString& text, bool flag)
{
    MessageLog::Get().Show({ .kind = MessageKind::message, .text = text, .flag = flag });
}

void UIFW::TakePendingInput() { PendingEntry::Enter(); }

void UIFW::RecordEvent(UICOMP* component, UIFW_EVENT_t event)
{
    if (component && event != UIFW_EVENT_none)
        EventPass::Record(*component, event);
}

std::vector<OM::Object*> UIFW::GetEventObjects() const { return EventPass::GetEventObjects(); }

std::vector<UIFW_observer_owner*> UIFW::AskOwnerChain(OM::Object* object) const
{
    std::vector<UIFW_observer_owner*> chain;
    const auto* changed = OM::Cast<OM::SubObject>(object);
    for (auto* owner = changed ? OM::Cast<UICOMP>(changed->GetOwner()) : nullptr; owner; owner = owner->ask_parent())
        chain.push_back(owner);
    return chain;
}

void UIFW::ValueChanged(UICOMP* dialog)
{
    if (UIFW_command* command = dialog->ask_command())
        command->ShowPreview();
}

void UIFW::QueueCall(std::function<void()> call) { RunAfterAction(std::move(call)); }

void UIFW::PerformApply(UICOMP* dialog)
{
    if (UIFW_command* command = dialog->ask_command())
        PerformAction([=] { return command->ApplyAsItIs(); });
}

void UIFW::RebuildDialog(UICOMP* dialog)
{
    if (UIFW_command* command = dialog->ask_command())
        command->Rebuild();
}

UIFW_command* UIFW::CreatePersistentCommand(
    const char* className, OM::MethodicObject* input, const MT_attributes_s& attributes)
{
    const OM::UndoLog::Unrecorded besideOthers;
    return UIFW_command::Open(
        className, { .object = input, .kind = UIFW_command::Kind::persistent, .attributes = attributes });
}

void UIFW::EndPersistentCommand(UIFW_command* command) { CancelCommand(*command); }

bool UIFW::LightweightSensitivity(UICOMP* dialog) const
{
    const UICOMP* placement = dialog->ask_command() ? dialog->ask_command()->AskPlacementStep() : nullptr;
    return placement ? LacksOnlyPlacement(*dialog, *placement) : dialog->okay();
}

bool UIFW::BeforeInitialTransaction(UICOMP* dialog) const
{
    return !m_appliedDialogs.contains(dialog->ask_memory_token());
}

void UIFW::NoteTransaction(const std::string& memoryToken)
{
    if (m_appliedDialogs.insert(memoryToken).second)
        OM::UndoLog::AddHandler([this, memoryToken] { m_appliedDialogs.erase(memoryToken); });
}

void UIFW::ForgetTransaction(const std::string& memoryToken)
{
    if (m_appliedDialogs.erase(memoryToken))
        OM::UndoLog::AddHandler([this, memoryToken] { m_appliedDialogs.insert(memoryToken); });
}

void UIFW::SetEditedObjectReplaced(bool replaced)
{
    if (UIFW_command* command = AskCurrentCommand())
        command->SetEditedObjectReplaced(replaced);
}

UICOMP* UIFW::AskCurrentDialog() const
{
    const UIFW_command* command = AskCurrentCommand();
    return command ? command->AskDialog() : nullptr;
}

std::vector<UICOMP*> UIFW::AskComponentsOfClass(UICOMP* root, int classId) const
{
    std::vector<UICOMP*> components = AskTree(*root);
    std::erase_if(components, [=](const UICOMP* component) { return !component->IsOfClass(classId); });
    return components;
}

void UIFW::SetView(UICOMP* component, Tag view)
{
    if (UIFW_command* command = component->ask_command())
        command->SetView(view);
}

Tag UIFW::AskView(UICOMP* component) const
{
    const UIFW_command* command = component->ask_command();
    return command ? command->AskView() : NULL_TAG;
}

void UIFW::RefreshCommand(UIFW_command* command)
{
    const UICOMP* button = command->AskDefaultAction();
    if (button && !button->IsActive())
        command->SetDefaultAction(nullptr);
}

UIFW_command* UIFW::AskCurrentCommand() const { return m_commands.empty() ? nullptr : m_commands.back(); }

UIFW_command* UIFW::AskUndoableCommand() const
{
    UIFW_command* command = m_isInterfaceUndoEnabled ? AskCurrentCommand() : nullptr;
    return command && command->IsSetUp() && !command->IsPersistentCommand() ? command : nullptr;
}

UIFW_command* UIFW::AskPassingCommand() const
{
    const auto found = std::find_if_not(m_commands.rbegin(), m_commands.rend(),
        [](const UIFW_command* command) { return command->IsPersistentCommand(); });
    return found == m_commands.rend() ? nullptr : *found;
}

void UIFW::EnterCommand(UIFW_command& command)
{
    if (!AskPassingCommand()) {
        m_appliedDialogs.clear();
        SEL_set_global_filter(nullptr);
    }
    LeaveCommand(command);
    m_commands.push_back(&command);
    if (!m_partClosing)
        m_partClosing.reset(CALLBACK_add_function(
            PART_start_close_part_reason, [this](void* part) { CancelCommandsOf(*static_cast<Tag*>(part)); }));
}

void UIFW::LeaveCommand(UIFW_command& command) { std::erase(m_commands, &command); }

void UIFW::CancelCommand(UIFW_command& command)
{
    EnterCommand(command);
    PerformWhileTyping([&] {
        command.Cancel();
        return true;
    });
}

void UIFW::CancelCommandsOf(Tag part)
{
    const auto isOfPart = [=](const UIFW_command* command) { return command->WorksIn(part); };
    for (auto found = m_commands.end(); (found = std::ranges::find_if(m_commands, isOfPart)) != m_commands.end();)
        CancelCommand(**found);
}

UIFW_command* UIFW_base::ask_command() const
{
    OM::Object* owner = GetOwner();
    while (const auto* component = OM::Cast<UIFW_base>(owner))
        owner = component->GetOwner();
    if (owner)
        return OM::Cast<UIFW_command>(owner);
    UIFW_command* opening = UIFW_ask_uifw()->AskCurrentCommand();
    return opening && !opening->IsJoinable() ? opening : nullptr;
}

UIFW* UIFW_base::ask_framework() const { return ask_command() ? UIFW_ask_uifw() : nullptr; }

}
