#include "session/report.h"

#include <cstdio>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_report.h"
#include "host/automation/journal.h"
#include "host/controls/choice_field.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/framework.h"
#include "host/system/localisation.h"
#include "host/system/message_log.h"

namespace Quor::Session {

namespace {

std::string Describe(const Property::Value& value)
{
    switch (value.GetKind()) {
    case Property::Value::Logical: return value.GetLogical() ? "on" : "off";
    case Property::Value::Integer:
    case Property::Value::Enumeration:
    case Property::Value::Bits: return std::to_string(value.GetInteger());
    case Property::Value::Real: return JAM::DescribeNumber(value.GetReal());
    case Property::Value::String: return JAM::DescribeText(value.GetString());
    case Property::Value::Strings: return JAM::Describe(value.GetStrings());
    default: return {};
    }
}

// What the user reads in a control; empty when it shows no value.
std::string DescribeValue(UICOMP& component)
{
    if (const auto* choice = OM::Cast<UICOMP_enum>(&component))
        return System::L10N::WithoutPrefix(choice->ask_current_item_title()).utf8_str();
    const auto value = component.ask_property("Value");
    return value ? Describe(*value) : std::string();
}

void PrintComponent(const NamedChild& child, int depth)
{
    UICOMP& component = *child.component;
    if (!component.IsActive())
        return;
    std::printf("%*s%s", 2 * depth, "", child.member);
    if (child.row >= 0)
        std::printf("[%d]", child.row);
    if (const UString title = System::L10N::WithoutPrefix(component.ask_title()); !title.empty())
        std::printf("  \"%s\"", title.utf8_str());
    if (const std::string value = DescribeValue(component); !value.empty())
        std::printf(" = %s", value.c_str());
    std::printf("%s\n", component.ask_sensitivity() ? "" : "  (locked)");
    for (const NamedChild& grandchild : AskNamedChildren(component))
        PrintComponent(grandchild, depth + 1);
}

}

void PrintDialog()
{
    UICOMP* dialog = UIFW_ask_uifw()->AskCurrentDialog();
    if (!dialog)
        return;
    std::printf("Dialog %s\n", OM_ask_class_name(dialog->GetClassId()));
    for (const NamedChild& child : AskNamedChildren(*dialog))
        PrintComponent(child, 1);
}

void PrintMessages()
{
    for (const ShownMessage& message : MessageLog::Get().AskShown())
        std::printf("Message: %s\n", message.text.utf8_str());
}

void PrintJournal()
{
    std::printf("Journal\n");
    for (const JAM::JournalEntry& entry : JAM::GetJournal())
        std::printf("  %s\n", entry.GetText().c_str());
}

void PrintAnnotations()
{
    const std::vector<ANNOT_annotation*> annotations = Headless::AskAnnotations();
    std::printf("Annotations in the part: %zu\n", annotations.size());
    for (const ANNOT_annotation* annotation : annotations) {
        std::printf("  %s at %s\n", JAM::DescribeClass(annotation->GetClassId()),
            JAM::Describe(annotation->GetOrigin()).c_str());
        for (const TEXT_lines_s& text : annotation->GetTexts())
            std::printf("    text %s\n", JAM::Describe(text).c_str());
        for (int i = 0; i < annotation->GetNumLeaders(); i++)
            std::printf(
                "    leader to %s\n", JAM::Describe(annotation->GetLeaderDefinition(i).GetTerminatorPoint()).c_str());
    }
}

}
