#include "host/controls/entry_field.h"

#include <algorithm>

#include "host/dialog/command.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/observers.h"
#include "host/dialog/pending_entry.h"
#include "host/object_model/schema.h"
#include "host/system/message_log.h"

namespace Quor {

namespace {

// What was said about the text before the next key changes it.
void TakeComplaintsOffDisplay(const UICOMP& field)
{
    std::vector<const UICOMP*> owners;
    for (const UICOMP* level = &field; level; level = level->ask_parent())
        owners.push_back(level);
    MessageLog::Get().TakeOffDisplay([&](const ShownMessage& shown) {
        return shown.kind == MessageKind::alert
            || (shown.kind == MessageKind::error && std::ranges::count(owners, shown.component));
    });
}

}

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
    return PerformEntry(*this, [&] { return CanTakeInput() ? Take(value, ask_content()) : Entry::refused; });
}

UICOMP_widget::Content UICOMP_widget::ask_content()
{
    const auto& field = static_cast<const UICOMP_widget&>(ask_original());
    const auto* builder = OM::Cast<JAX_BASE_BUILDER>(field.ask_component());
    const BuilderProperty property = builder ? builder->FindProperty(field.ask_builder_property()) : BuilderProperty();
    const Property::Value shown = field.ask_bound_value();
    return { shown, property ? property.Get() : shown };
}

Entry UICOMP_widget::Take(const Property::Value& value, const Content& former)
{
    auto& field = static_cast<UICOMP_widget&>(ask_original());
    field.write_bound_value(value, true);
    field.show_value(value);
    if (ask_content() != former)
        field.on_entry();
    else if (!field.on_same_entry())
        return Entry::unchanged;
    changed(&field, UIFW_EVENT_changed);
    return Entry::taken;
}

void UICOMP_typed_field::set_property(const Property::Value* value)
{
    if (!keep_if_named(*value, { "TypingOption", "IsIti" }))
        Base::set_property(value);
}

bool UICOMP_typed_field::user_type(const UString& keys)
{
    std::vector<std::u32string> inputs;
    for (const char32_t key : keys.characters())
        inputs.emplace_back(1, key);
    return Type(inputs);
}

bool UICOMP_typed_field::Type(const std::vector<std::u32string>& inputs)
{
    bool tookAll = true;
    const bool isTaken = PerformInField(*this, [&] {
        const bool goesOn = PendingEntry::AskField() == this;
        if (!CanTakeInput() || !m_isEditable)
            return false;
        UIFW_ask_uifw()->SetKeyboardFocus(this);
        if (!goesOn)
            m_contentBeforeTyping = std::make_shared<const Content>(ask_content());
        bool tookAny = goesOn || inputs.empty();
        for (const std::u32string& input : inputs)
            if (take_input(input)) {
                NotifyObserver();
                tookAny = true;
            } else {
                tookAll = false;
            }
        PendingEntry::Set(*this, [this] { return EnterTypedText(); });
        return tookAny;
    });
    return isTaken && tookAll;
}

bool UICOMP_typed_field::take_input(const std::u32string& input)
{
    std::u32string text = m_isTextSelected ? U"" : AskShownText().characters();
    if (input != backspace)
        std::ranges::replace_copy(input, std::back_inserter(text), U'\n', U' ');
    else if (!text.empty())
        text.pop_back();
    if (input != backspace && !has_room_for(UString(text)))
        return false;
    SetTypedText(UString(text));
    m_isTextSelected = false;
    return true;
}

void UICOMP_typed_field::NotifyObserver()
{
    TakeComplaintsOffDisplay(*this);
    UIFWHelper::IKeystrokeObserver* observer = m_keystrokeObserver;
    const UIFW_command* command = ask_command();
    if (!observer && command)
        observer = dynamic_cast<UIFWHelper::IKeystrokeObserver*>(command->AskDialog());
    if (observer)
        observer->OnKeystroke(this);
}

bool UICOMP_typed_field::user_enter()
{
    return PerformEntry(*this, [this] { return EnterTypedText(); });
}

bool UICOMP_typed_field::user_replace(const UString& text)
{
    user_select_all();
    const std::u32string pasted = text.characters();

    // With backspaces in it, or too long for the field, it is typed as far as that goes.
    const bool isPasted = pasted.find(*backspace) == pasted.npos && has_room_for(text);
    return (isPasted ? Type({ pasted }) : user_type(text)) && user_enter();
}

// The builder may have heard of each key already.
Entry UICOMP_typed_field::EnterTypedText()
{
    if (!CanTakeInput())
        return Entry::refused;
    PendingEntry::Forget();
    m_isTextSelected = true;
    const std::shared_ptr<const Content> before = m_contentBeforeTyping;
    m_contentBeforeTyping = nullptr;
    const Content former = before ? *before : ask_content();
    if (!IsBeingTypedIn())
        return ask_content() == former ? Entry::unchanged : Entry::taken;
    const std::optional<Property::Value> entry = read_entry(AskShownText());
    const bool isValid = entry && (!m_validator || m_validator->Validate(&ask_original()));
    EndTyping();
    if (entry && !isValid)
        on_hijack();
    return isValid ? Take(*entry, former) : Entry::refused;
}

UString UICOMP_typed_field::AskShownText() const { return m_typedText.Get() ? *m_typedText.Get() : ask_text(); }

OM_SCHEMA(UICOMP_widget, OM::AbstractComponent);
OM_SCHEMA(UICOMP_typed_field, OM::AbstractComponent, OM_ATTRIBUTE(0, m_typedText), OM_ATTRIBUTE(1, m_isTextSelected),
    OM_ATTRIBUTE(2, m_isEditable), OM_ATTRIBUTE(3, m_keystrokeObserver), OM_ATTRIBUTE(4, m_validator),
    OM_ATTRIBUTE(5, m_contentBeforeTyping));

}
