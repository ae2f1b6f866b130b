#pragma once

#include "host/automation/property_values.h"
#include "host/dialog/component.h"

namespace Quor::UIFWHelper {
class IKeystrokeObserver;
}

namespace Quor {

// Base of the fields that hold one value: toggles, choices, texts and numbers. A field adds only the value itself.
class UICOMP_widget : public UICOMP {
    OM_CLASS(UICOMP_widget, UICOMP)
public:
    // Accepted without effect: the width of the field on the screen.
    void set_width(int) {}

    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

protected:
    // The value as builder and dialog memory know it; show_bound_value takes it back.
    virtual Property::Value ask_bound_value() const = 0;

    // Shows the value and hands it to the builder at once, without journal entry and event.
    void SetByCode(const Property::Value& value);

    // The same for a value that the user entered, journalled and with an event.
    bool TakeEntry(const Property::Value& value);
};

// Base of the fields into which the user types. Keys change only the typed text; entering makes it the value.
class UICOMP_typed_field : public UICOMP_widget {
    OM_CLASS(UICOMP_typed_field, UICOMP_widget)
public:
    // Hears each key before the text is committed; without one, the dialog hears them when it is an observer.
    void SetKeystrokeObserver(UIFWHelper::IKeystrokeObserver* observer) { m_keystrokeObserver = observer; }

    bool can_keyboard_focus() override { return true; }

    // The user clicks into the field and types keys one by one, '\b' for backspace, then enters.
    bool user_type(const UString& keys);
    bool user_enter();

protected:
    // Text as the field shows it, with what is being typed.
    UString AskShownText() const;

    void SetTypedText(const UString& text) { m_typedText = text; }
    void EndTyping() { m_typedText = std::nullopt; }

    // One key, put where it belongs in the shown text.
    virtual void type_key(char32_t key);

    // The committed value as text.
    virtual UString ask_text() const = 0;

    // Takes what was typed as the user's entry; false refuses it.
    virtual bool enter_text(const UString& text) = 0;

private:
    void NotifyObserver();

    OM_MEMBER(std::optional<UString>, m_typedText);
    OM_MEMBER(bool, m_isTextSelected) = true;  // The next key replaces it
    OM_MEMBER(UIFWHelper::IKeystrokeObserver*, m_keystrokeObserver) = nullptr;
};

}
