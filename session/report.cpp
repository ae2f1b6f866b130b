#include "session/report.h"

#include <charconv>
#include <cstdio>
#include <set>

#include "host/annotation/core/annotation_object.h"
#include "host/automation/description.h"
#include "host/blocks/list/multi_column_list.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/group.h"
#include "host/controls/selection.h"
#include "host/controls/text_list_box.h"
#include "host/dialog/component_tree.h"
#include "host/display/views.h"
#include "host/part/parts.h"
#include "host/pmi/tools/suppression.h"
#include "host/system/localisation.h"
#include "host/system/message_log.h"
#include "host/system/numbers.h"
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
    case Property::Value::Real: return STR_write_number(value.GetReal());
    case Property::Value::String: return JAM::DescribeText(value.GetString());
    case Property::Value::Strings: return JAM::Describe(value.GetStrings());
    default: return {};
    }
}

std::string DescribeChoice(const UICOMP_enum& choice)
{
    std::string others;
    for (const auto& [index, title] : choice.ask_offers())
        if (index != choice.ask_value())
            others += (others.empty() ? "" : " | ") + title;
    const std::string chosen = System::L10N::WithoutPrefix(choice.ask_current_item_title()).utf8_str();
    return others.empty() ? chosen : chosen + "  (or " + others + ')';
}

std::string DescribeColumns(TEXT_lines_s texts)
{
    std::ranges::transform(texts, texts.begin(), System::L10N::WithoutPrefix);
    return JAM::Describe(texts);
}

std::string DescribeRows(PartUI::MultiColumnList& table)
{
    const auto titles = table.ask_property("ColumnTitles");
    std::string rows;
    for (const int row : table.GetRowIds()) {
        TEXT_lines_s cells;
        for (int column = 0; titles && column < std::ssize(titles->GetStrings()); column++)
            cells.push_back(table.GetCellText(row, column));
        rows += (rows.empty() ? "" : " ") + DescribeColumns(cells);
    }
    return rows;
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
    if (auto* table = OM::Cast<PartUI::MultiColumnList>(&component))
        return DescribeRows(*table);
    if (const auto* list = OM::Cast<UICOMP_list>(component.ask_parent()); list && list->find_index(&component) >= 0)
        return DescribeColumns(list->GetItemText(&component));
    const auto value = component.ask_property("Value");
    return value ? Describe(*value) : std::string();
}

// A group shows only what its members do.
bool ShowsSomething(const UICOMP* component)
{
    const auto* group = OM::Cast<UICOMP_group>(component);
    return component && component->IsActive()
        && (!group || std::ranges::any_of(group->ask_members(), ShowsSomething)
            || std::ranges::any_of(group->ask_children(), ShowsSomething));
}

// Describes each component once: in its group, else below its owner.
class DialogText {
public:
    void AddContent(const UICOMP& component, int depth)
    {
        if (const auto* group = OM::Cast<UICOMP_group>(&component))
            for (UICOMP* member : group->ask_members())
                Add(member, depth);
        for (UICOMP* child : component.ask_children())
            if (!child->GetParentGroup())
                Add(child, depth);
        for (UICOMP* child : component.ask_children())
            Add(child, depth);
    }

    std::string text;

private:
    void Add(UICOMP* component, int depth)
    {
        if (!component || !component->IsActive() || !m_described.insert(component).second)
            return;
        const std::string title = TitleOf(*component);
        const auto* frame = OM::Cast<UICOMP_group>(component);
        if (!frame)
            AddControl(*component, title, depth);
        else if (!title.empty() && ShowsSomething(frame))
            text += STR_format("%*s[%s]\n", 2 * depth, "", title.c_str());
        AddContent(*component, depth + (!frame || !title.empty()));
    }

    void AddControl(UICOMP& control, const std::string& title, int depth)
    {
        text += std::string(2 * depth, ' ') + AskPlace(control);
        if (!title.empty())
            text += "  \"" + title + '"';
        if (const std::string value = DescribeValue(control); !value.empty())
            text += " = " + value;
        text += control.CanTakeInput() ? "\n" : "  (locked)\n";
    }

    std::set<const UICOMP*> m_described;
};

// Calls objects as the session does, where it has a name for them.
class ObjectReport {
public:
    explicit ObjectReport(const Names& names) : m_names(names.AskByObject()) {}

    std::string Describe(const OM::Object& object, const std::string& description) const
    {
        const std::string name = FindName(object.GetTag());
        const std::string relation = m_names.contains(object.GetTag()) ? " " : " of ";
        std::string heading = name.empty() ? JAM::DescribeObject(object.GetTag())
                                           : JAM::DescribeClass(object.GetClassId()) + relation + name;
        if (const auto* view = OM::Cast<VIEW_base>(&object); view && view->GetUserName() != name.c_str())
            heading += ' ' + JAM::DescribeText(view->GetUserName());
        return heading + '\n' + WithNames(description);
    }

private:
    // A PMI goes by the name of its annotation. Empty without one.
    std::string FindName(Tag object) const
    {
        const ANNOT_annotation* annotation = PMI::SuppressPmiUtils::GetAnnotation(object);
        const auto found = m_names.find(annotation ? annotation->GetTag() : object);
        return found == m_names.end() ? std::string() : found->second;
    }

    // A description refers to an object as Class#tag. What stands in quotes is a user's text.
    std::string WithNames(const std::string& description) const
    {
        std::string text;
        bool isQuoted = false;
        for (const char *at = description.data(), *end = at + description.size(); at < end;) {
            Tag object = NULL_TAG;
            const char* behind = *at == '#' && !isQuoted ? std::from_chars(at + 1, end, object).ptr : at;
            if (const std::string name = object ? FindName(object) : ""; !name.empty()) {
                text.erase(text.find_last_of(" [(") + 1).append(name);
                at = behind;
                continue;
            }
            isQuoted ^= *at == '"';
            if (*at == '\\')
                text += *at++;
            text += *at++;
        }
        return text;
    }

    std::map<Tag, std::string> m_names;
};

const Word s_show(Word::report, { "show", "", "prints the dialog as it stands" },
    [](Player& player, Line&) { std::printf("%s", DescribeDialog(player.GetDialog()).c_str()); });

const OM::Object& TakeObject(Player& player, Line& line) { return *TAG_ask_pointer_of_tag(player.TakeObject(line)); }

const Word s_describe(
    Word::report, { "describe", "OBJECT", "prints all values of an object" }, [](Player& player, Line& line) {
        const OM::Object& object = TakeObject(player, line);
        const std::string text = ObjectReport(player.GetNames()).Describe(object, Headless::Description::Of(object));
        std::printf("%s", text.c_str());
    });

// "value = 9" doesn't stand in "value = 90.5".
bool HasWords(const std::string& description, const std::string& words)
{
    const auto goesOn = [&](std::size_t at) {
        return at < description.size()
            && (std::isalnum(static_cast<unsigned char>(description[at])) || description[at] == '.');
    };
    for (std::size_t at = description.find(words); at != description.npos; at = description.find(words, at + 1))
        if (!goesOn(at - 1) && !goesOn(at + words.size()))
            return true;
    return false;
}

const Word s_expect(Word::report, { "expect", "OBJECT TEXT", "ends the session unless describe prints this text" },
    [](Player& player, Line& line) {
        const OM::Object& object = TakeObject(player, line);
        const std::string text = line.TakeRest("a text");
        const ObjectReport report(player.GetNames());
        Expect(HasWords(report.Describe(object, Headless::Description::Of(object)), text),
            '"' + text + "\" in\n"
                + report.Describe(object, Headless::Description::Of(object, Headless::Description::brief)));
    });

const Word s_told(
    Word::report, { "told", "TEXT", "ends the session unless a message says this" }, [](Player&, Line& line) {
        const std::string text = line.TakeRest("a text");
        const auto says = [&](const ShownMessage& message) {
            return std::string_view(message.text.utf8_str()).find(text) != text.npos;
        };
        Expect(std::ranges::any_of(MessageLog::Get().AskShown(), says), "a message that says \"" + text + '"');
    });

const Word s_journal(Word::report, { "journal", "", "prints the journal so far" }, [](Player&, Line&) {
    std::printf("Journal\n");
    for (const JAM::JournalEntry& entry : JAM::GetJournal())
        std::printf("  %s\n", entry.GetText().c_str());
});

}

std::string TitleOf(UICOMP& component)
{
    const std::string title = System::L10N::WithoutPrefix(component.ask_title()).utf8_str();
    return title.find_first_not_of(' ') == title.npos ? std::string() : title;
}

std::string DescribeDialog(UICOMP& dialog)
{
    DialogText description;
    description.text = "Dialog \"" + TitleOf(dialog) + "\"\n";
    description.AddContent(dialog, 1);
    int number = 0;
    for (const UIFW_handle* handle : AskHandles())
        description.text += STR_format("  handle %d  \"%s\" at %s\n", ++number, handle->ask_description().utf8_str(),
            JAM::Describe(handle->ask_location()).c_str());
    return description.text;
}

void PrintMessages()
{
    for (const ShownMessage& message : MessageLog::Get().AskShown())
        if (message.Stands())
            std::printf("Message: %s\n", message.text.utf8_str());
}

void PrintParts(const Names& names)
{
    const ObjectReport report(names);
    std::map<Tag, std::string> contents;
    int parts = 0;
    for (Tag tag = 1; tag < OM::g_tags.count; tag++) {
        const OM::Object* object = TAG_ask_pointer_of_tag(tag);
        if (!object || OM::Cast<JAX_BASE_BUILDER>(object))
            continue;
        parts += object->IsOfClass(PART_part::ThisClassId);
        if (const std::string brief = Headless::Description::Of(*object, Headless::Description::brief); !brief.empty())
            contents[PART_ask_part_of_object(tag)] += report.Describe(*object, brief);
    }
    for (const auto& [part, text] : contents) {
        if (part && parts > 1)
            std::printf("In part %s\n", names.AskName(part).c_str());
        std::printf("%s", text.c_str());
    }
}

}
