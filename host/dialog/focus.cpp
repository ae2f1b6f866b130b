#include "host/dialog/component.h"
#include "host/dialog/framework.h"

namespace Quor {

namespace {

using Notification = void (UICOMP::*)(OM::Object* object, bool gained);

void NotifyOwners(UICOMP& component, bool gained, Notification notify)
{
    for (UICOMP* owner = component.ask_parent(); owner; owner = owner->ask_parent())
        (owner->*notify)(&component, gained);
}

UICOMP* FindIn(Tag focus, const UICOMP* root)
{
    auto* component = OM::TagToTypedPointer<UICOMP>(focus);
    const UICOMP* owner = component;
    while (root && owner && owner != root)
        owner = owner->ask_parent();
    return owner ? component : nullptr;
}

// The first step, in the order of the dialog, that still waits for input.
UICOMP* FindOpenStep(UICOMP& owner)
{
    for (UICOMP* child : owner.ask_children()) {
        if (!child->CountsAsStep() || owner.step_status(child) != UIFW_STEP_required)
            continue;
        UICOMP* step = FindOpenStep(*child);
        return step ? step : child;
    }
    return nullptr;
}

UICOMP* FindEntry(UICOMP& block)
{
    auto* entry = static_cast<UICOMP*>(block.ask_default_focus());
    return entry ? entry : FindOpenStep(block);
}

}

void UIFW::EnterDialog(UICOMP& dialog)
{
    if (UICOMP* entry = FindEntry(dialog))
        SetFocus(entry);
    if (UIFW_observer_owner* field = dialog.ask_default_keyboard_focus())
        SetKeyboardFocus(static_cast<UICOMP*>(field));
}

void UIFW::SetFocus(UICOMP* component)
{
    UICOMP* next = component;
    while (next && !next->can_focus()) {
        UICOMP* entry = FindEntry(*next);
        if (!entry || entry == next)
            return;
        next = entry;
    }
    auto* former = OM::TagToTypedPointer<UICOMP>(m_focus);
    if (next == former)
        return;

    // Each of those who are told may pass the focus on.
    m_focus = OM_ask_object_tag(next);
    if (former)
        former->focus(false);
    if (next && FindInFocus(next) == next)
        next->focus(true);
    if (former)
        NotifyOwners(*former, false, &UICOMP::focus_notify);
    if (next && FindInFocus(next) == next) {
        NotifyOwners(*next, true, &UICOMP::focus_notify);
        if (next->can_keyboard_focus())
            SetKeyboardFocus(next);
    }
}

void UIFW::SetFocusOnOpenStep(UICOMP* dialog)
{
    if (UICOMP* step = FindOpenStep(*dialog); step && step->CanTakeInput())
        SetFocus(step);
}

void UIFW::SetKeyboardFocus(UICOMP* component)
{
    auto* former = OM::TagToTypedPointer<UICOMP>(m_keyboardFocus);
    UICOMP* next = component && component->can_keyboard_focus() ? component : nullptr;
    if (next == former)
        return;
    m_keyboardFocus = OM_ask_object_tag(next);
    if (former)
        NotifyOwners(*former, false, &UICOMP::keyboard_focus_notify);
    if (next)
        NotifyOwners(*next, true, &UICOMP::keyboard_focus_notify);
}

UICOMP* UIFW::FindInFocus(const UICOMP* root) const { return FindIn(m_focus, root); }

UICOMP* UIFW::FindInKeyboardFocus(const UICOMP* root) const { return FindIn(m_keyboardFocus, root); }

bool UICOMP::ask_focus() const { return UIFW_ask_uifw()->FindInFocus(this); }

void UICOMP::keyboard_focus(bool take)
{
    UIFW* framework = UIFW_ask_uifw();
    if (take || framework->FindInKeyboardFocus(this))
        framework->SetKeyboardFocus(take ? this : nullptr);
}

void UICOMP::on_hijack() { keyboard_focus(true); }

UICOMP* UIFW::AskNextComponent(UICOMP* component) const
{
    for (UICOMP* owner = component->ask_parent(); owner; component = owner, owner = owner->ask_parent()) {
        const std::vector<UICOMP*> siblings = owner->ask_children();
        const auto next = std::find_if(std::ranges::find(siblings, component), siblings.end(),
            [=](const UICOMP* sibling) { return sibling != component && sibling->CanTakeInput(); });
        if (next != siblings.end())
            return *next;
    }
    return nullptr;
}

}
