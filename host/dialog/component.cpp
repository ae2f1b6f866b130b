/*
 * Gives the components of a dialog their common behaviour. Questions about the dialog go to the
 * command, and answer null where there is none. Two chains lead upwards: the groups that show a
 * component, and the owners that hold it; visibility and sensitivity are judged along them.
 * Completeness, journal, cancel and panic run the other way, from a component down through its
 * children. The many empty hooks let a derived class override just what it needs.
 */
#include "host/dialog/component.h"

#include "host/dialog/command.h"
#include "host/dialog/dialog_states.h"
#include "host/dialog/framework.h"
#include "host/dialog/preview_block.h"
#include "host/interfaces/session.h"
#include "host/object_model/schema.h"
#include "host/system/errors.h"

namespace Quor {

namespace {

// Whether the component and the groups that show it agree.
template <class Test> bool AgreeInGroups(const UICOMP* component, const Test& test)
{
    // Stops at the first one that fails the test, so null at the end means that they agree. A null
    // component agrees too.
    while (component && test(*component))
        component = component->GetParentGroup();
    return !component;
}

// The same with all owners.
template <class Test> bool AgreeUpwards(const UICOMP* component, const Test& test)
{
    // At each owner the groups around it are tested before the walk goes on to the next owner.
    while (component && AgreeInGroups(component, test))
        component = component->ask_parent();
    return !component;
}

}

void UICOMP::SetInitializationData(void*) {}

void UICOMP::init(OM::MethodicObject* object)
{
    m_component = object;
    // The object is stored first, so that set_in_use can already work with it.
    ChangeUse(true);
}

void UICOMP::set_default_configuration() {}
void UICOMP::dialog_post_constructor(DLG_cb_data_s*) {}
void UICOMP::PostDuplicate() {}
void UICOMP::OnDialogTransferPre(UIFW_dialog_store&) {}
void UICOMP::OnDialogTransferPost(UIFW_dialog_store&) {}
void UICOMP::on_undo() {}
void UICOMP::set_in_use(bool) {}

void UICOMP::ChangeUse(bool inUse)
{
    // The new value is stored before the hook runs, so a repeated call with the same value, even
    // from within the hook, does nothing.
    if (std::exchange(m_isInUse, inUse) != inUse)
        set_in_use(inUse);
}

void UICOMP::cascade_destroy()
{
    // The hook gets its last call here, while the component still has its fields and children.
    ChangeUse(false);
    Base::cascade_destroy();
}

OM::MethodicObject* UICOMP::ask_edit_object() const
{
    const UIFW_command* command = ask_command();
    return command ? command->AskEditObject() : nullptr;
}

void UICOMP::set_edit_object(OM::MethodicObject* object)
{
    if (UIFW_command* command = ask_command())
        command->SetEditObject(object);
}

void UICOMP::SetBuilder(JAX_BASE_BUILDER* builder)
{
    m_builder = builder;
    // Ownership is decided at this moment: m_deletesBuilder must be set before the builder is, or
    // the builder is just referred to.
    m_ownBuilder = m_deletesBuilder ? builder : nullptr;
}

JAX_BASE_BUILDER* UICOMP::ask_builder() const
{
    // The nearest builder wins, beginning with the component's own, so a block inside a dialog
    // finds the dialog's builder unless it or an owner between has another.
    for (const UICOMP* component = this; component; component = component->ask_parent())
        if (component->m_builder)
            return component->m_builder;
    return nullptr;
}

const char* UICOMP::AskBlockName() { return nullptr; }

std::string UICOMP::ask_user_class_name() { return OM_ask_class_name(GetClassId()); }

std::string UICOMP::GetSidOfComp() const { return STR_format("%s:%u", OM_ask_class_name(GetClassId()), GetTag()); }

// Null when the owner is no component, as for the top of a dialog, whose owner is not one. The
// walks upwards end on this.
UICOMP* UICOMP::ask_parent() const { return OM::Cast<UICOMP>(GetOwner()); }

DLG_cb_data_s* UICOMP::ask_dialog() const
{
    UIFW_command* command = ask_command();
    return command ? command->AskCallbackData() : nullptr;
}

UIFW_dialog_states* UICOMP::ask_dialog_states() const
{
    UIFW_command* command = ask_command();
    return command ? &command->AskStates() : nullptr;
}

UIFW_options* UICOMP::ask_ui_options() const
{
    const UIFW_command* command = ask_command();
    return command ? command->AskOptions() : nullptr;
}

UIFW_preview_block* UICOMP::ask_preview_block() const
{
    UIFW_command* command = ask_command();
    return command ? command->AskPreviewBlock() : nullptr;
}

UIFW_git* UICOMP::ask_git() const { return nullptr; }

const char* UICOMP::ask_title() { return m_title->utf8_str(); }

void UICOMP::set_cue(const UString& cue) { m_details.Edit().Edit().cue = cue; }
const char* UICOMP::ask_cue() { return m_details->Get().cue.utf8_str(); }

void UICOMP::set_icon(const char* bitmap) { m_details.Edit().Edit().icon = bitmap; }
const char* UICOMP::ask_icon() { return m_details->Get().icon.utf8_str(); }

void UICOMP::set_label_string(const UString& label) { m_details.Edit().Edit().label = label; }
const char* UICOMP::ask_label_string() { return m_details->Get().label.utf8_str(); }

void UICOMP::SetTooltipText(const UString& text) { m_details.Edit().Edit().properties.Set("Tooltip", text); }

void UICOMP::set_with_group(bool framed) { m_details.Edit().Edit().properties.Set("Group", framed); }

bool UICOMP::IsShownItself() const
{
    // Looks at this component alone; a closed or hidden group around it doesn't count here. Either
    // the component's own setting or a state effect is enough to hide it.
    return ask_visibility() && !UIFW_dialog_states::IsUnderEffect(*this, UIFW_state_effect_s::hides);
}

bool UICOMP::IsSensitiveItself() const
{
    return ask_sensitivity() && !UIFW_dialog_states::IsUnderEffect(*this, UIFW_state_effect_s::makesInsensitive);
}

bool UICOMP::IsShownByOwner() const
{
    return AgreeInGroups(this, [](const UICOMP& component) { return component.IsShownItself(); });
}

bool UICOMP::CountsAsStep() const
{
    // Indispensable is asked of the step itself, not of the groups, and waives sensitivity for the
    // whole chain. A greyed indispensable step thus still holds up OK, while a hidden one doesn't.
    return AgreeInGroups(this, [this](const UICOMP& component) {
        return component.IsShownItself() && (m_appearance->isIndispensable || component.IsSensitiveItself());
    });
}

bool UICOMP::IsActive() const
{
    return AgreeUpwards(this, [this](const UICOMP& component) {
        // A component that an owner shows as its scene copy passes at that owner even if the owner
        // is not in the dialog window.
        const bool isOnScreen = component.AskSceneCopy() == this;
        return component.IsShownItself() && (component.m_appearance->isInDialog || isOnScreen);
    });
}

bool UICOMP::CanTakeInput() const
{
    // One insensitive owner or group anywhere above is enough to block the input.
    return IsActive() && AgreeUpwards(this, [](const UICOMP& component) { return component.IsSensitiveItself(); });
}

void UICOMP::set_scope(int) {}
void UICOMP::set_handle_visibility(bool, bool) {}
void UICOMP::OnMouseActivate() {}
void UICOMP::preview() {}
void UICOMP::preview_body(Tag) {}
void UICOMP::delete_preview() {}

UIFW_STEP_t UICOMP::step_status(UICOMP* child)
{
    // Calls okay of the child, which in turn asks step_status for its own children, so the answer
    // covers the whole branch. An optional child is still required as long as something inside it
    // is missing.
    if (!child->okay())
        return UIFW_STEP_required;
    return child->AskStepStatus() == UIFW_STEP_optional ? UIFW_STEP_optional : UIFW_STEP_satisfied;
}

bool UICOMP::okay()
{
    // The component's own missing input settles it before the children are asked. A child that
    // doesn't count as a step is left out with everything below it.
    if (AskStepStatus() == UIFW_STEP_required && !holds_input())
        return false;
    return std::ranges::none_of(ask_children(),
        [this](UICOMP* child) { return child->CountsAsStep() && step_status(child) == UIFW_STEP_required; });
}

void UICOMP::set_default_action()
{
    if (UIFW_command* command = ask_command())
        command->SetDefaultAction(this);
}

int UICOMP::ask_num_types() { return 0; }
int UICOMP::ask_types(int start, std::vector<UICOMP*>&, std::vector<UString>&, std::vector<UString>&) { return start; }
void UICOMP::type_changed(int) {}

int UICOMP::on_apply()
{
    // Uses the component's own builder and not ask_builder, so a block doesn't commit the builder
    // of the dialog around it. Having none is a success.
    if (!m_builder)
        return 0;
    const int code = Journalled<JA::Builder>().Commit(m_builder);
    if (code != 0)
        UIFW_ask_uifw()->error(this, code, ERROR_decode(code));
    // The code is returned after the message as well, so that the command undoes what the commit
    // did and keeps the dialog open.
    return code;
}

int UICOMP::on_okay() { return on_apply(); }

void UICOMP::journal_ja()
{
    // A component's own property is written before those of its children, which gives the journal
    // the order of the tree.
    if (m_property.Get())
        m_property->CatchUpJournal();
    for (UICOMP* child : ask_children())
        child->journal_ja();
}

const char* UICOMP::ask_undo_name() { return ask_title(); }
const char* UICOMP::ask_help_context() { return nullptr; }

KZUI_CB_RESPONSE UICOMP::on_cancel(bool flag)
{
    // The answers of the children are dropped. An override that doesn't call this one cuts its
    // children off from the cancel.
    for (UICOMP* child : ask_children())
        child->on_cancel(flag);
    return KZUI_CB_done;
}

void UICOMP::reactivate()
{
    for (UICOMP* child : ask_children())
        child->reactivate();
}

void UICOMP::on_panic()
{
    for (UICOMP* child : ask_children())
        child->on_panic();
}

void UICOMP::ask_popup_cand(std::vector<Tag>& candidates)
{
    for (UICOMP* child : ask_children())
        child->ask_popup_cand(candidates);
}

void UICOMP::focus(bool) {}
void UICOMP::focus_notify(OM::Object*, bool) {}
void UICOMP::keyboard_focus_notify(OM::Object*, bool) {}
bool UICOMP::can_focus() { return true; }
bool UICOMP::can_keyboard_focus() { return false; }
std::vector<UICOMP::Accelerator> UICOMP::ask_accelerators() { return {}; }
void UICOMP::on_accelerator(const char*, int) {}
std::vector<UICOMP::HotKey> UICOMP::ask_hot_key() { return {}; }
void UICOMP::on_hot_key(int, int) {}
int UICOMP::ask_num_popup_items(GIT_popup_event_s*) { return 0; }
int UICOMP::ask_popup_items(GIT_popup_event_s*, DYN_POP_item_s**) { return 0; }
// Dialogs of the same class share one memory unless they override this. The command uses the token
// to note a transaction after an apply and to forget it on a reset.
const char* UICOMP::ask_memory_token() { return OM_ask_class_name(GetClassId()); }

OM_SCHEMA(UICOMP, OM::AbstractComponent, OM_ATTRIBUTE(0, m_appearance), OM_ATTRIBUTE(1, m_title),
    OM_ATTRIBUTE(2, m_details), OM_ATTRIBUTE(3, m_property), OM_ATTRIBUTE(4, m_component), OM_ATTRIBUTE(5, m_group),
    OM_ATTRIBUTE(6, m_builder), OM_ATTRIBUTE(7, m_ownBuilder), OM_ATTRIBUTE(8, m_sceneCopy), OM_ATTRIBUTE(9, m_types), OM_ATTRIBUTE(10, m_sceneDialogs));

}
