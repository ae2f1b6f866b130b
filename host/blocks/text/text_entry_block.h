#pragma once

#include "host/controls/text_field.h"

namespace Quor::AnnotUI {

// One line of annotation text, as part of a larger dialog.
class UICompTextEntry : public UICOMP {
    OM_CLASS(UICompTextEntry, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void PostDialogMemory() override { write_bound_value(GetText(), false); }
    OM::UpdateResult update() override;

    // "PresentationStyle" is that of its field.
    void set_property(const Property::Value* value) override;

    UString GetText() const { return m_text->ask_value(); }
    void SetText(const UString& text);

    // As typed so far.
    UString GetUncomittedText() const { return m_text->GetUncommittedValue(); }

    void SetClientSpecificKeyStrokeObserver(UIFWHelper::IKeystrokeObserver* observer);
    void SetValidator(UI::FW::IValidator* validator) { m_text->SetValidator(validator); }

protected:
    void show_bound_value(const Property::Value& value) override { m_text->set_value(value.GetString()); }

private:
    OM_CHILD(UICOMP_string, m_text);
};

}
