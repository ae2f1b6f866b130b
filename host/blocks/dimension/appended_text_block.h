#pragma once

#include "host/annotation/dimension/appended_text_builder.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/number_fields.h"
#include "host/controls/text_field.h"

namespace Quor::AnnotUI {

// One of the texts; its lines are shown with breaks between them.
class UICompAppendedTextField : public UICOMP_string {
    OM_CLASS(UICompAppendedTextField, UICOMP_string)
protected:
    void show_bound_value(const Property::Value& value) override;
    bool take_input(const std::u32string& input) override;
    std::optional<Property::Value> read_entry(const UString& text) override;
};

// The texts around the value of a dimension: its builder is an Annot::AppendedTextBuilder. The dialog remembers them
// itself.
class UICompAppendedText : public UICOMP {
    OM_CLASS(UICompAppendedText, UICOMP)
public:
    // Each gives the keyboard to the field on its side.
    enum ArrowKey { upKey = 16, downKey = 32, leftKey = 64, rightKey = 128 };

    // Locations are those of Annot::AppendedText.
    UICOMP_string* GetField(int location) const;
    UICOMP* GetClearButton() const { return m_clear; }
    UICOMP* GetSymbolScaleField() const { return m_symbolScale; }

    // As the builder has them.
    TEXT_lines_s GetText(int location) const { return GetBuilder()->GetText(location); }
    void SetText(int location, const TEXT_lines_s& lines);
    void ClearTexts(bool journalled = false);

    // What has been typed into one of the fields so far becomes the builder's.
    void SetValueOnBuilder(UICOMP_string* field, bool journalled);

    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    OM::UpdateResult update() override;
    void on_hot_key(int key, int modifier) override;
    bool SaveChildMemory(UICOMP*) override { return false; }

private:
    Annot::AppendedTextBuilder* GetBuilder() const { return OM::Cast<Annot::AppendedTextBuilder>(ask_component()); }

    OM_CHILD(UICompAppendedTextField, m_above);
    OM_CHILD(UICompAppendedTextField, m_after);
    OM_CHILD(UICompAppendedTextField, m_below);
    OM_CHILD(UICompAppendedTextField, m_before);
    OM_CHILD(UICOMP_button, m_clear);
    OM_CHILD(UICOMP_double, m_symbolScale);
};

}
