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
    { "AutoCommit", [](UICOMP& component) { return Value(component.IsAutoCommit()); },
        [](UICOMP& component, const Value& value) { component.SetAutoCommit(value.GetLogical()); } },
    { "HideApply", [](UICOMP& component) { return Value(component.ask_ui_options()->Is(UIFW_options::hidesApply)); },
        [](UICOMP& component, const Value& value) {
            component.ask_ui_options()->Set(UIFW_options::hidesApply, value.GetLogical());
        } },
    { "DialogWidth", [](UICOMP& component) { return Value(component.ask_ui_options()->AskDialogWidth()); },
        [](UICOMP& component, const Value& value) { component.ask_ui_options()->SetDialogWidth(value.GetInteger()); } },
};

const StateProperty* FindStateProperty(const char* name)
{
    const auto* found = std::ranges::find_if(
        stateProperties, [=](const StateProperty& property) { return STR_compare_i(property.name, name) == 0; });
    return found == std::end(stateProperties) ? nullptr : found;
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
    else if (!keep_if_named(*value,
                 { "TitleVisibility", "Tooltip", "TooltipTitle", "BalloonTooltipText", "Group", "HQBitmap",
                     "DockPolicy", "Height", "RetainValue", "InterruptLevel", "Flag1", "Flag2", "Setting1", "Setting2",
                     "Setting3" }))
        MessageLog::Get().Show({ .kind = MessageKind::note,
            .text = STR_format("%s has no property \"%s\"", OM_ask_class_name(GetClassId()), name),
            .component = this });
}

void UICOMP::keep_property(const char* name, const Property::Value& value)
{
    m_details.Edit().Edit().properties.Set(name, value);
}

bool UICOMP::keep_if_named(const Property::Value& value, std::initializer_list<const char*> names)
{
    const auto* name = std::ranges::find_if(names, [&](const char* own) { return value.IsNamed(own); });
    if (name == names.end())
        return false;
    keep_property(*name, value);
    return true;
}

std::optional<Property::Value> UICOMP::ask_property(const char* name)
{
    if (const StateProperty* state = FindStateProperty(name))
        return state->read(*this);
    for (const Property::List::Entry& kept : m_details->Get().properties)
        if (kept.value.IsNamed(name))
            return kept.value;
    Property::List properties;
    ask_properties(&properties);
    const Property::Value* own = properties.Find(name);
    return own ? std::optional(*own) : std::nullopt;
}

bool UICOMP::SaveChildMemory(UICOMP* child)
{
    const Property::List& kept = child->m_details->Get().properties;
    const Property::Value* retains = kept.Find("RetainValue");
    if (!retains)
        retains = kept.Find("ReadWrite");
    return !retains || retains->GetLogical();
}

}

namespace Quor::UI::FW {

void SetLogicalProperty(UICOMP* component, const char* name, bool value) { Set(component, name, value); }

void SetIntProperty(UICOMP* component, const char* name, int value) { Set(component, name, value); }

void SetDoubleProperty(UICOMP* component, const char* name, double value) { Set(component, name, value); }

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
