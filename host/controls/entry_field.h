#pragma once

#include "host/automation/property_values.h"
#include "host/dialog/component.h"
#include "host/dialog/pending_entry.h"

namespace Quor::UIFWHelper {
class IKeystrokeObserver;
}

namespace Quor::UI::FW {

// Decides whether a field takes what the user typed.
class IValidator {
public:
    virtual ~IValidator() = default;

    // The entry is the field's uncommitted value; false refuses it.
    virtual bool Validate(UICOMP* component) = 0;
};

}

namespace Quor {

// Base of the fields that hold one value: toggles, choices, texts and numbers. A field adds only the value itself.
class UICOMP_widget : public UICOMP {
    OM_CLASS(UICOMP_widget, UICOMP)
public:
    // Shows a value that the builder doesn't get, until the next refresh.
    void ShowWithoutWriting(const Property::Value& value) { show_value(value); }

    // False: the field takes input, but isn't remembered unless "RetainValue" is true. Also "ReadWrite".
    void SetReadWrite(bool isRemembered) { keep_property("ReadWrite", isRemembered); }

    // On the screen, in characters; 0 is automatic. Never limits a text.
    void set_width(int width) { keep_property("Columns", width); }

    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

protected:
    // The value as builder and dialog memory know it; show_bound_value takes it back.
    virtual Property::Value ask_bound_value() const = 0;

    // Shows the value and hands it to the builder at once, without journal entry and event.
    void SetByCode(const Property::Value& value);

    // The same for a value that the user entered, journalled and with an event.
    bool TakeEntry(const Property::Value& value);

    // What the field shows and what the builder holds, which may differ.
    using Content = std::pair<Property::Value, Property::Value>;
    Content ask_content();

    // Within an action; nothing happens when the content is the former one.
    Entry Take(const Property::Value& value, const Content& former);

    // Field and builder hold the user's entry, and the owners are about to hear of it.
    virtual void on_entry() {}

    // The user has entered what stands there already; true when that changes something else.
    virtual bool on_same_entry() { return false; }
};

// Base of the fields into which the user types. Keys change only the typed text; entering makes it the value. A value
// that code sets ends the typing, unless it is the one that is being typed.
class UICOMP_typed_field : public UICOMP_widget {
    OM_CLASS(UICOMP_typed_field, UICOMP_widget)
public:
    // Hears each key before the text is committed; without one, the dialog hears them when it is an observer.
    void SetKeystrokeObserver(UIFWHelper::IKeystrokeObserver* observer) { m_keystrokeObserver = observer; }

    // Asked before the user's entry is taken.
    void SetValidator(UI::FW::IValidator* validator) { m_validator = validator; }
    UI::FW::IValidator* ask_validator() const { return m_validator; }

    // False refuses keys, not what code sets.
    void SetEditable(bool editable) { m_isEditable = editable; }

    bool can_keyboard_focus() override { return true; }
    void set_property(const Property::Value* value) override;

    // The user clicks into the field and types keys one by one, '\b' for backspace, then enters. Typing answers false
    // when a key was refused.
    bool user_type(const UString& keys);
    bool user_enter();

    // The next key replaces all that the field shows.
    virtual void user_select_all() { m_isTextSelected = true; }

    // Pastes and enters a text in place of all that the field shows; an empty one clears it.
    bool user_replace(const UString& text);

    // Drops what is being typed; the field shows its value again.
    void EndTyping() { m_typedText = std::nullopt; }

protected:
    // Text as the field shows it, with what is being typed.
    UString AskShownText() const;

    bool IsBeingTypedIn() const { return m_typedText->has_value(); }
    void SetTypedText(const UString& text) { m_typedText = text; }

    // One key or a pasted text, put where it belongs in the shown text; false refuses it.
    virtual bool take_input(const std::u32string& input);

    static constexpr const char32_t* backspace = U"\b";

    // Whether the user may type that much.
    virtual bool has_room_for(const UString&) const { return true; }

    // The committed value as text.
    virtual UString ask_text() const = 0;

    // The value that a typed text stands for; none refuses it.
    virtual std::optional<Property::Value> read_entry(const UString& text) = 0;

private:
    bool Type(const std::vector<std::u32string>& inputs);
    void NotifyObserver();
    Entry EnterTypedText();

    OM_MEMBER(std::optional<UString>, m_typedText);
    OM_MEMBER(std::shared_ptr<const Content>, m_contentBeforeTyping);
    OM_MEMBER(bool, m_isTextSelected) = true;  // The next key replaces it
    OM_MEMBER(bool, m_isEditable) = true;
    OM_MEMBER(UIFWHelper::IKeystrokeObserver*, m_keystrokeObserver) = nullptr;
    OM_MEMBER(UI::FW::IValidator*, m_validator) = nullptr;
};

}
