#include "session/report.h"

#include <cstdio>
#include <set>

#include "host/automation/description.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/group.h"
#include "host/controls/selection.h"
#include "host/controls/text_list_box.h"
#include "host/dialog/component_tree.h"
#include "host/system/localisation.h"
#include "host/system/message_log.h"
#include "session/vocabulary.h"
#include "session/window.h"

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

std::string DescribeChoice(const UICOMP_enum& choice)
{
    std::string others;
    for (int i = 0; i < choice.ask_num_items(); i++)
        if (i != choice.ask_value() && choice.ask_enum_visibility(i) && choice.ask_enum_sensitivity(i))
            others += (others.empty() ? "" : " | ")
                + std::string(System::L10N::WithoutPrefix(choice.ask_item_title(i)).utf8_str());
    const std::string chosen = System::L10N::WithoutPrefix(choice.ask_current_item_title()).utf8_str();
    return others.empty() ? chosen : chosen + "  (or " + others + ')';
}

std::string DescribeColumns(TEXT_lines_s texts)
{
    std::ranges::transform(texts, texts.begin(), System::L10N::WithoutPrefix);
    return JAM::Describe(texts);
}

// What the user reads in a control; empty when it shows no value.
std::string DescribeValue(UICOMP& component)
{
    if (const auto* choice = OM::Cast<UICOMP_enum>(&component))
        return DescribeChoice(*choice);
    if (const auto* selection = OM::Cast<UICOMP_selection>(&component))
        return std::to_string(selection->ask_picks().size()) + " picked";
    if (const auto* box = OM::Cast<UICOMP_list_box>(&component))
        return JAM::Describe(box->ask_items());
    if (const auto* list = OM::Cast<UICOMP_list>(component.ask_parent()); list && list->find_index(&component) >= 0)
        return DescribeColumns(list->GetItemText(&component));
    const auto value = component.ask_property("Value");
    return value ? Describe(*value) : std::string();
}

// Prints each component once: in its group, else below its owner.
class DialogPrinter {
public:
    void PrintContent(const UICOMP& component, int depth)
    {
        if (const auto* group = OM::Cast<UICOMP_group>(&component))
            for (UICOMP* member : group->ask_members())
                Print(member, depth);
        for (UICOMP* child : component.ask_children())
            if (!child->GetParentGroup())
                Print(child, depth);
        for (UICOMP* child : component.ask_children())
            Print(child, depth);
    }

private:
    void Print(UICOMP* component, int depth)
    {
        if (!component || !component->IsActive() || !m_printed.insert(component).second)
            return;
        const std::string title = TitleOf(*component);
        const bool isFrame = OM::Cast<UICOMP_group>(component);
        if (!isFrame)
            PrintControl(*component, title, depth);
        else if (!title.empty())
            std::printf("%*s[%s]\n", 2 * depth, "", title.c_str());
        PrintContent(*component, depth + (!isFrame || !title.empty()));
    }

    static void PrintControl(UICOMP& control, const std::string& title, int depth)
    {
        std::printf("%*s%s", 2 * depth, "", PathOf(control).c_str());
        if (!title.empty())
            std::printf("  \"%s\"", title.c_str());
        if (const std::string value = DescribeValue(control); !value.empty())
            std::printf(" = %s", value.c_str());
        std::printf("%s\n", control.CanTakeInput() ? "" : "  (locked)");
    }

    std::set<const UICOMP*> m_printed;
};

void PrintObject(const OM::Object& object, const Names& names, const std::string& description)
{
    const std::string name = names.AskGiven(object.GetTag());
    std::printf("%s%s%s\n%s", JAM::DescribeClass(object.GetClassId()), name.empty() ? "" : " ", name.c_str(),
        description.c_str());
}

const Word s_show(Word::report, { "show", "", "prints the dialog as it stands" },
    [](Player& player, Line&) { PrintDialog(player.GetDialog()); });

const Word s_describe(
    Word::report, { "describe", "OBJECT", "prints all values of an object" }, [](Player& player, Line& line) {
        const OM::Object& object = *TAG_ask_pointer_of_tag(player.TakeObject(line));
        PrintObject(object, player.GetNames(), Headless::Description::Of(object));
    });

const Word s_journal(Word::report, { "journal", "", "prints the journal so far" }, [](Player&, Line&) {
    std::printf("Journal\n");
    for (const JAM::JournalEntry& entry : JAM::GetJournal())
        std::printf("  %s\n", entry.GetText().c_str());
});

}

std::string TitleOf(UICOMP& component) { return System::L10N::WithoutPrefix(component.ask_title()).utf8_str(); }

void PrintDialog(UICOMP& dialog)
{
    std::printf("Dialog \"%s\"\n", TitleOf(dialog).c_str());
    DialogPrinter().PrintContent(dialog, 1);
    int number = 0;
    for (const UIFW_handle* handle : AskHandles())
        std::printf("  handle %d  \"%s\" at %s\n", ++number, handle->ask_description().utf8_str(),
            JAM::Describe(handle->ask_origin()).c_str());
}

void PrintMessages()
{
    for (const ShownMessage& message : MessageLog::Get().AskShown())
        if (message.kind != MessageKind::status)
            std::printf("Message: %s\n", message.text.utf8_str());
}

void PrintParts(const Names& names)
{
    for (Tag tag = 1; tag < OM::g_tags.count; tag++) {
        const OM::Object* object = TAG_ask_pointer_of_tag(tag);
        if (!object || OM::Cast<JAX_BASE_BUILDER>(object))
            continue;
        if (const std::string brief = Headless::Description::Of(*object, Headless::Description::brief); !brief.empty())
            PrintObject(*object, names, brief);
    }
}

}
