#include "pmi/attribute/PMIUI_AttributeControls.h"

#include <algorithm>

#include "host/controls/multiline_text_field.h"
#include "host/controls/number_fields.h"
#include "host/dialog/named_properties.h"

namespace Quor::PMIUI {

namespace {

// The model would answer such a text with its present option, and the user could never type another one.
bool IsHalfAnOption(const UICOMP_string& line)
{
    return !line.ask_options().empty() && std::ranges::count(line.ask_options(), line.GetUncommittedValue()) == 0;
}

}

void ObserveKeys(UICOMP* control, UIFWHelper::IKeystrokeObserver* observer)
{
    if (OM::Cast<UICOMP_string>(control))
        UI::FW::SetLogicalProperty(control, "IsIti", true);
    if (auto* field = OM::Cast<UICOMP_typed_field>(control))
        field->SetKeystrokeObserver(observer);
}

bool CommitTypedValue(UICOMP* control)
{
    if (auto* number = OM::Cast<UICOMP_value>(control))
        number->set_value(number->ask_uncommitted_value());
    else if (auto* line = OM::Cast<UICOMP_string>(control); line && !IsHalfAnOption(*line))
        line->set_value(line->GetUncommittedValue());
    else if (auto* lines = OM::Cast<UICOMP_multiline_string>(control))
        lines->SetValue(lines->GetUncommittedValue());
    else
        return false;
    return true;
}

const UString& ChooseOption(const UICOMP_string& field, const std::vector<UString>& options, int defaultPosition)
{
    for (const int index : { field.ask_current_option(), defaultPosition - 1 })
        if (index >= 0 && index < std::ssize(options))
            return options[index];
    return options.front();
}

UString Untranslated(const UString& text) { return "'" + text; }

void OfferUntranslated(UICOMP_string& field, std::vector<UString> options)
{
    for (UString& option : options)
        option = Untranslated(option);
    field.set_presentation_style(UICOMP_string::withDropDownList);
    field.set_options(options);
}

}
