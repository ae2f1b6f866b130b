#pragma once

#include "host/controls/entry_field.h"

namespace Quor {

// One line of text, for which texts may be offered.
class UICOMP_string : public UICOMP_typed_field {
    OM_CLASS(UICOMP_string, UICOMP_typed_field)
public:
    enum PresentationStyle { plain = 0, findField = 1, withOptions = 2, withDropDownList = 3 };

    // Committed text.
    UString ask_value() const { return m_showsTyped ? AskShownText() : ask_text(); }
    void set_value(const UString& text) { SetByCode(text); }

    // As typed so far. Code sets it in order to show a text to the validator.
    UString GetUncommittedValue() const { return AskShownText(); }
    void SetUncommittedValue(const UString& text) { SetTypedText(text); }

    // For reactions to keystrokes: ask_value answers the text typed so far, until the next commit or set_value.
    void mark_typed() { m_showsTyped = true; }

    // Whether the screen draws an unchanged text again; the builder gets it either way.
    bool ask_force_update() const { return m_forcesUpdate; }
    void set_force_update(bool on) { m_forcesUpdate = on; }

    // Longest text that the user can type, 0 for any; also "MaxTextLength". The limit of every field, 65534 and above,
    // doesn't lift a tighter one.
    void set_max_text_length(int characters);
    int ask_max_text_length() const { return m_maxLength; }

    // Offered texts, of which a leading apostrophe is no part; also "ListItems". The user may type another text.
    // Replacing them touches neither the value nor the current option.
    void set_options(const std::vector<UString>& texts);
    const std::vector<UString>& ask_options() const { return m_options; }

    // The option last picked or given as text, -1 before that; a text that is no option leaves it.
    int ask_current_option() const { return m_currentOption; }

    // Also "PresentationStyle".
    void set_presentation_style(int style) { keep_property("PresentationStyle", Property::EnumItem { style }); }

    bool user_pick_option(int index);

    void set_property(const Property::Value* value) override;

protected:
    Property::Value ask_bound_value() const override { return ask_text(); }
    void show_bound_value(const Property::Value& value) override;
    bool has_room_for(const UString& text) const override;
    UString ask_text() const override { return m_text; }
    std::optional<Property::Value> read_entry(const UString& text) override { return text; }

private:
    OM_MEMBER(UString, m_text);
    OM_MEMBER(std::vector<UString>, m_options);
    OM_MEMBER(int, m_currentOption) = -1;
    OM_MEMBER(int, m_maxLength) = 0;
    OM_MEMBER(bool, m_showsTyped) = false;
    OM_MEMBER(bool, m_forcesUpdate) = false;
};

}
