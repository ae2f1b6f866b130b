#include "host/controls/entry_field.h"

#include "host/dialog/command.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/observers.h"
#include "host/dialog/pending_entry.h"
#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_widget::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    list->Set("Value", ask_bound_value(), Property::TakenOver | Property::Remembered);
}

void UICOMP_widget::set_property(const Property::Value* value)
{
    if (value->IsNamed("Value"))
        SetByCode(*value);
    else if (!keep_if_named(*value, { "ReadWrite", "Width", "PresentationStyle", "BitmapOnly" }))
        Base::set_property(value);
}

void UICOMP_widget::SetByCode(const Property::Value& value)
{
    show_value(value);
    write_bound_value(value, false);
}

bool UICOMP_widget::TakeEntry(const Property::Value& value)
{
    return PerformAction([&] {
        if (!CanTakeInput())
            return false;
        auto& field = static_cast<UICOMP_widget&>(ask_original());
        field.write_bound_value(value, true);
        field.show_value(value);
        field.on_entry();
        changed(&field, UIFW_EVENT_changed);
        return true;
    });
}

void UICOMP_typed_field::set_property(const Property::Value* value)
{
    if (!keep_if_named(*value, { "TypingOption", "IsIti" }))
        Base::set_property(value);
}

bool UICOMP_typed_field::user_type(const UString& keys)
{
    return PerformInField(*this, [&] {
        if (!CanTakeInput() || !m_isEditable)
            return false;
        UIFW_ask_uifw()->SetKeyboardFocus(this);
        bool tookAll = true;
        for (const char32_t key : keys.characters()) {
            if (type_key(key))
                NotifyObserver();
            else
                tookAll = false;
        }
        PendingEntry::Set(*this, [this] { return user_enter(); });
        return tookAll;
    });
}

bool UICOMP_typed_field::type_key(char32_t key)
{
    std::u32string text = m_isTextSelected ? U"" : AskShownText().characters();
    if (key != U'\b')
        text += key;
    else if (!text.empty())
        text.pop_back();
    if (key != U'\b' && !has_room_for(UString(text)))
        return false;
    SetTypedText(UString(text));
    m_isTextSelected = false;
    return true;
}

void UICOMP_typed_field::NotifyObserver()
{
    UIFWHelper::IKeystrokeObserver* observer = m_keystrokeObserver;
    const UIFW_command* command = ask_command();
    if (!observer && command)
        observer = dynamic_cast<UIFWHelper::IKeystrokeObserver*>(command->AskDialog());
    if (observer)
        observer->OnKeystroke(this);
}

bool UICOMP_typed_field::user_enter()
{
    return PerformInField(*this, [&] {
        if (!CanTakeInput())
            return false;
        PendingEntry::Forget();
        m_isTextSelected = true;
        if (!IsBeingTypedIn())
            return true;
        const std::optional<Property::Value> entry = read_entry(AskShownText());
        const bool isValid = entry && (!m_validator || m_validator->Validate(&ask_original()));
        EndTyping();
        if (entry && !isValid)
            on_hijack();
        return isValid && TakeEntry(*entry);
    });
}

UString UICOMP_typed_field::AskShownText() const { return m_typedText.Get() ? *m_typedText.Get() : ask_text(); }

OM_SCHEMA(UICOMP_widget, OM::AbstractComponent);
OM_SCHEMA(UICOMP_typed_field, OM::AbstractComponent, OM_ATTRIBUTE(0, m_typedText), OM_ATTRIBUTE(1, m_isTextSelected),
    OM_ATTRIBUTE(2, m_isEditable), OM_ATTRIBUTE(3, m_keystrokeObserver), OM_ATTRIBUTE(4, m_validator));

}
