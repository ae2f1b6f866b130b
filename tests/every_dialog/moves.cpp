// What the random user does to the host's controls.

#include "host/annotation/core/style_builder.h"
#include "host/automation/description.h"
#include "host/blocks/list/multi_column_list.h"
#include "host/blocks/style/style_block.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/direction_fields.h"
#include "host/controls/expression_field.h"
#include "host/controls/selection.h"
#include "host/controls/text_field.h"
#include "host/controls/text_list_box.h"
#include "host/controls/toggles.h"
#include "host/controls/tree_control.h"
#include "host/part/part_context.h"
#include "host/system/text.h"
#include "tests/every_dialog/random_user.h"

namespace Quor::Tests {

namespace {

using Session::Quote;

const char* OnOrOff(bool isOn) { return isOn ? "on" : "off"; }

// The words that bring the field back to the value it has now, so they have to be gathered before
// the new text is played. A missing value, or one that is no real, integer or string, gives an
// empty list, which RandomUser::ChooseChange takes as having no way back.
std::vector<std::string> SetBack(UICOMP_typed_field& field)
{
    const auto value = field.ask_property("Value");
    switch (value ? value->GetKind() : Property::Value::Other) {
    case Property::Value::Real: return { "set", JAM::DescribeNumber(value->GetReal()) };
    case Property::Value::Integer: return { "set", std::to_string(value->GetInteger()) };
    case Property::Value::String: return { "set", Quote(value->GetString().utf8_str()) };
    default: return {};
    }
}

// Three draws in four use the word type, the fourth keys. The same texts go to every kind of typed
// field, so a field for numbers also gets words and backspaces.
Action Type(RandomUser& user, UICOMP_typed_field& field)
{
    constexpr const char* texts[] = { "12", "-3.5", "0", "FLAT", "<O>", "$", "\b", "\b\b\b\b\b\b\b\b\b\b\b\b" };
    return { user.Number(4) ? "type" : "keys", { Quote(user.OneOf(texts)) }, SetBack(field) };
}

Action TakeOption(RandomUser& user, UICOMP_string& field)
{
    if (field.ask_options().empty())
        return Type(user, field);
    return { "choose", { Quote(user.OneOf(field.ask_options()).utf8_str()) }, SetBack(field) };
}

// Turns the last pick of a selection into a step: without an object a click at its point, with a
// point type a snap, else a pick.
std::vector<std::string> PickAgain(const RandomUser& user, const SEL_selected_object_s& pick)
{
    // Twelve significant digits, where a plain %g keeps six: 123.4567 would come back as 123.457
    // and miss the former point.
    const std::string point = STR_format("%.12g %.12g %.12g", pick.point.x, pick.point.y, pick.point.z);
    if (!pick.object)
        return { "click", point };
    return { pick.pointType ? "snap" : "pick", user.NameOf(pick.object), point };
}

// In place of the former one, or beside it.
Action PickAnother(RandomUser& user, const UICOMP_selection& selection, const char* word)
{
    // Held here because the step and its way back must name the same object; a second draw could
    // give another one.
    const std::string object = user.Object();
    const auto last = selection.ask_last();
    // Where only one object fits, the new pick replaces the former, so the way back is to pick
    // that again. Where many fit, or nothing was picked before, it is enough to deselect the new
    // one.
    return { word, { object, user.Point() },
        last && !selection.ask_many() ? PickAgain(user, *last) : std::vector<std::string> { "deselect", object } };
}

Action Pick(RandomUser& user, UICOMP_selection& selection)
{
    const std::vector<Tag> picked = selection.flatten();
    // Of the eight draws, 1, 6 and 7 go through PickAnother and so carry a way back. The others
    // give none, and ChooseChange can then offer them only where undo takes the step back.
    switch (user.Number(8)) {
    case 0: return { "pick-all", { user.Object(), user.Object(), user.Object() } };
    case 1: return PickAnother(user, selection, "snap");
    case 2:
    case 3: return { "deselect", { picked.empty() ? user.Object() : user.NameOf(user.OneOf(picked)) } };
    case 4: return { "click", { user.Point() } };
    case 5: return { "pick", { user.Object() } };
    default: return PickAnother(user, selection, "pick");
    }
}

Action ChangeRows(RandomUser& user, UICOMP_list& list)
{
    const std::size_t rows = list.AskShownRows().size();
    // The draw is made only while a row is selected, and takes the menu of that row one time in
    // four. Otherwise a second draw adds, deletes, reorders or selects, also in an empty list.
    if (UICOMP* row = list.ask_selected_comp(); row && user.Number(4) == 0)
        return { "row-menu", { user.ItemOf(*row) } };
    switch (user.Number(4)) {
    case 0: return { "add" };
    case 1: return { "delete" };
    case 2: return { "reorder", { user.Position(rows), user.Position(rows) } };
    default: return { "select", { user.Position(rows) } };
    }
}

Action UseTable(RandomUser& user, PartUI::MultiColumnList& table)
{
    if (!table.AskPopupMenu().empty() && user.Number(2))
        return { "row-menu", { Quote(user.OneOf(table.AskPopupMenu()).name.utf8_str()) } };
    const std::string row = user.Position(table.GetRowIds().size());
    return user.Number(2) ? Action { "select", { row } } : Action { "click", { row, user.Position(3) } };
}

Action UseTree(RandomUser& user, UICOMP_tree_control& tree)
{
    return { user.Number(2) ? "select" : "check", { user.Position(tree.ask_tree_list()->AskItems().size()) } };
}

Action Browse(RandomUser& user, ToolingUI::ReuseBrowseViewDialog&)
{
    const auto members = Tooling::SymbolLibrary::AskMembers();
    const Tooling::LibraryMember& member = *members[user.Number(members.size())];
    return { "select", { member.path.utf8_str(), member.name.utf8_str() } };
}

Action ChooseExpression(RandomUser& user, UICOMP_expression&)
{
    // Only expressions of the work part are offered. If it has none, the step sets none, which
    // also keeps OneOf from an empty list; otherwise one draw in three does the same.
    const std::vector<EXP_expression*> expressions = OM::AskObjectsOfPart<EXP_expression>(CONTEXT_ask_work_part());
    if (expressions.empty() || user.Number(3) == 0)
        return { "set", { "none" } };
    return { "set", { Quote(user.OneOf(expressions)->GetUserName().utf8_str()) } };
}

// Switches it over, or doubles it.
Action ChangeSetting(RandomUser& user, AnnotUI::UICompStyle& style)
{
    const auto* builder = OM::Cast<Annot::StyleBuilder>(style.ask_component());
    if (!builder)
        return { "focus" };
    const BuilderProperty setting = user.OneOf(builder->GetSettings());
    const std::string name = setting.GetName();
    // The value is read once, before anything is played, and yields both the step and its way
    // back: a logical that is on gives off and then on, a real of 2.5 gives 5 and then 2.5. Zero
    // doubles to zero, so that step changes nothing.
    switch (const Property::Value value = setting.Get(); value.GetKind()) {
    case Property::Value::Logical:
        return { "style", { name, OnOrOff(!value.GetLogical()) }, { "style", name, OnOrOff(value.GetLogical()) } };
    case Property::Value::Real:
        return { "style", { name, JAM::DescribeNumber(2 * value.GetReal()) },
            { "style", name, JAM::DescribeNumber(value.GetReal()) } };
    default: return { "focus" };
    }
}

const Move<UICOMP_toggle> s_toggle([](RandomUser&, UICOMP_toggle& toggle) -> Action {
    return { "set", { OnOrOff(!toggle.ask_value()) }, { "set", OnOrOff(toggle.ask_value()) } };
});
// Entries are counted from 1 but the value from 0, so a value of 2 is set back by entry 3.
const Move<UICOMP_enum> s_choice([](RandomUser& user, UICOMP_enum& choice) -> Action {
    return { "set", { "entry", user.Position(choice.ask_num_items()) },
        { "set", "entry", std::to_string(choice.ask_value() + 1) } };
});
const Move<UICOMP_button> s_button([](RandomUser&, UICOMP_button&) -> Action { return { "press" }; });
const Move<UICOMP_typed_field> s_field(Type);
const Move<UICOMP_string> s_option(TakeOption);
const Move<UICOMP_selection> s_selection(Pick);
const Move<UICOMP_coord_system> s_axes([](RandomUser& user, UICOMP_coord_system&) -> Action {
    return { "pick", { user.Object() } };
});
const Move<UICOMP_direction> s_direction([](RandomUser&, UICOMP_direction&) -> Action { return { "reverse" }; });
const Move<UICOMP_expression> s_expression(ChooseExpression);
const Move<UICOMP_list> s_list(ChangeRows);
const Move<UICOMP_list_box> s_listBox([](RandomUser& user, UICOMP_list_box& box) -> Action {
    return { "select", { user.Position(box.ask_num_items()) } };
});
const Move<PartUI::MultiColumnList> s_table(UseTable);
const Move<ToolingUI::ReuseBrowseViewDialog> s_browser(Browse);
const Move<UICOMP_tree_control> s_tree(UseTree);
const Move<AnnotUI::UICompStyle> s_style(ChangeSetting);

}

}
