#pragma once

#include "host/controls/entry_field.h"

namespace Quor {

// One line of text.
class UICOMP_string : public UICOMP_typed_field {
    OM_CLASS(UICOMP_string, UICOMP_typed_field)
public:
    // Committed text.
    UString ask_value() const { return m_showsTyped ? AskShownText() : ask_text(); }
    void set_value(const UString& text) { SetByCode(text); }

    // As typed so far.
    UString GetUncommittedValue() const { return AskShownText(); }

    // For reactions to keystrokes: ask_value answers the text typed so far, until the next commit or set_value.
    void mark_typed() { m_showsTyped = true; }

protected:
    Property::Value ask_bound_value() const override { return ask_text(); }
    void show_bound_value(const Property::Value& value) override;
    UString ask_text() const override { return m_text; }
    bool enter_text(const UString& text) override { return TakeEntry(text); }

private:
    OM_MEMBER(UString, m_text);
    OM_MEMBER(bool, m_showsTyped) = false;
};

}
