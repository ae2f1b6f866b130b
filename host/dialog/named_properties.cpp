#include "host/dialog/named_properties.h"

#include "host/dialog/command.h"
#include "host/dialog/component.h"
#include "host/system/message_log.h"

namespace Quor {

namespace {

using Property::Value;

// A property that is the same state as the setter of its role.
struct StateProperty {
    const char* name;
    Value (*read)(UICOMP& component);
    void (*write)(UICOMP& component, const Value& value);
};

constexpr StateProperty stateProperties[] = {
    { "Title", [](UICOMP& component) { return Value(component.ask_title()); },
        [](UICOMP& component, const Value& value) { component.set_title(value.GetString()); } },
    { "Visibility", [](UICOMP& component) { return Value(component.ask_visibility()); },
        [](UICOMP& component, const Value& value) { component.set_visibility(value.GetLogical()); } },
    { "Sensitivity", [](UICOMP& component) { return Value(component.ask_sensitivity()); },
        [](UICOMP& component, const Value& value) { component.set_sensitivity(value.GetLogical()); } },
    { "StepStatus", [](UICOMP& component) { return Value(component.AskStepStatus()); },
        [](UICOMP& component, const Value& value) {
            component.SetStepStatus(static_cast<UIFW_STEP_t>(value.GetInteger()));
        } },
    { "Cue", [](UICOMP& component) { return Value(component.ask_cue()); },
        [](UICOMP& component, const Value& value) { component.set_cue(value.GetString()); } },
    { "Icon", [](UICOMP& component) { return Value(component.ask_icon()); },
        [](UICOMP& component, const Value& value) { component.set_icon(value.GetString().utf8_str()); } },
    { "Label", [](UICOMP& component) { return Value(component.ask_label_string()); },
        [](UICOMP& component, const Value& value) { component.set_label_string(value.GetString()); } },
    { "LabelString", [](UICOMP& component) { return Value(component.ask_label_string()); },
        [](UICOMP& component, const Value& value) { component.set_label_string(value.GetString()); } },
    { "Expanded", [](UICOMP& component) { return Value(component.ask_group_expanded_state()); },
        [](UICOMP& component, const Value& value) { component.set_group_expanded_state(value.GetLogical()); } },
    { "DialogWidth", [](UICOMP& component) { return Value(component.ask_ui_options()->AskDialogWidth()); },
        [](UICOMP& component, const Value& value) { component.ask_ui_options()->SetDialogWidth(value.GetInteger()); } },
};

// How a component looks in ways that only a screen would show.
constexpr const char* storedProperties[] = { "TitleVisibility", "Tooltip", "TooltipTitle", "BalloonTooltipText",
    "BalloonTooltipOnText", "BalloonTooltipOffText", "Group", "Height", "HQBitmap", "IconsOnly", "BitmapOnly",
    "PresentationStyle", "RetainValue", "DisplayFlag", "TypingOption", "PaletteOption", "ReferenceFlag", "InheritFlag",
    "Flag1", "Flag2", "Setting1", "Setting2", "Setting3", "IsIti", "Column", "Scope", "MaximumScope",
    "CreateInterpartLink", "Number of columns", "Column labels", "Column widths", "Default column width",
    "Show column headings", "AddButtonTitle", "Maximum List Height", "Can Stretch Height", "Show reorder controls" };

const StateProperty* FindStateProperty(const char* name)
{
    const auto* found = std::ranges::find_if(
        stateProperties, [=](const StateProperty& property) { return STR_compare_i(property.name, name) == 0; });
    return found == std::end(stateProperties) ? nullptr : found;
}

// The name under which a value is stored, none for another property.
const char* FindStoredProperty(const char* name)
{
    const auto* found =
        std::ranges::find_if(storedProperties, [=](const char* stored) { return STR_compare_i(stored, name) == 0; });
    return found == std::end(storedProperties) ? nullptr : *found;
}

template <class T> void Set(UICOMP* component, const char* name, const T& value)
{
    const Value property(name, value);
    component->set_property(&property);
}

}

void UICOMP::ask_properties(Property::List*) {}

void UICOMP::set_property(const Property::Value* value)
{
    const char* name = value->GetPrivateName();
    if (const StateProperty* state = FindStateProperty(name))
        state->write(*this, *value);
    else if (const char* storedName = FindStoredProperty(name))
        m_details.Edit().Edit().properties.Set(storedName, *value);
    else
        MessageLog::Get().Show({ .kind = MessageKind::note,
            .text = STR_format("%s has no property \"%s\"", OM_ask_class_name(GetClassId()), name),
            .component = this });
}

std::optional<Property::Value> UICOMP::ask_property(const char* name)
{
    if (const StateProperty* state = FindStateProperty(name))
        return state->read(*this);
    if (const char* storedName = FindStoredProperty(name)) {
        const Property::Value* stored = m_details->Get().properties.Find(storedName);
        return stored ? std::optional(*stored) : std::nullopt;
    }
    Property::List properties;
    ask_properties(&properties);
    const Property::Value* own = properties.Find(name);
    return own ? std::optional(*own) : std::nullopt;
}

bool UICOMP::SaveChildMemory(UICOMP* child)
{
    const Property::Value* retains = child->m_details->Get().properties.Find("RetainValue");
    return !retains || retains->GetLogical();
}

}

namespace Quor::UI::FW {

void SetLogicalProperty(UICOMP* component, const char* name, bool value) { Set(component, name, value); }

void SetIntProperty(UICOMP* component, const char* name, int value) { Set(component, name, value); }

void SetBitsProperty(UICOMP* component, const char* name, unsigned int mask)
{
    Set(component, name, Property::BitMask { static_cast<int>(mask) });
}

void SetStringProperty(UICOMP* component, const char* name, const UString& value) { Set(component, name, value); }

void SetEnumProperty(UICOMP* component, const char* name, int value)
{
    Set(component, name, Property::EnumItem { value });
}

void SetStringsProperty(UICOMP* component, const char* name, const std::vector<UString>& values)
{
    Set(component, name, values);
}

void SetStlVectorProperty(UICOMP* component, const char* name, const std::vector<int>& values)
{
    Set(component, name, values);
}

void SetEnumProperty(UICOMP* component, const std::vector<UString>& titles, int value)
{
    Set(component, "Titles", titles);
    Set(component, "Value", Property::EnumItem { value });
}

}
