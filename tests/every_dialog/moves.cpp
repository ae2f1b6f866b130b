// What the random user does to the host's controls.

#include "host/annotation/core/style_builder.h"
#include "host/blocks/list/multi_column_list.h"
#include "host/blocks/style/style_block.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/direction_fields.h"
#include "host/controls/expression_field.h"
#include "host/controls/selection.h"
#include "host/controls/text_field.h"
#include "host/controls/text_list_box.h"
#include "host/controls/toggles.h"
#include "host/controls/tree_control.h"
#include "tests/every_dialog/random_user.h"

namespace Quor::Tests {

namespace {

void Type(RandomUser& user, UICOMP_typed_field& field)
{
    constexpr const char* texts[] = { "12", "-3.5", "0", "FLAT", "<O>", "$", "\b", "\b\b\b\b\b\b\b\b\b\b\b\b" };
    const Tag typedInto = field.GetTag();
    field.user_type(user.OneOf(texts));
    if (user.Number(4) && TAG_ask_pointer_of_tag(typedInto))
        field.user_enter();
}

void Pick(RandomUser& user, UICOMP_selection& selection)
{
    const SEL_selected_object_s pick { .object = user.Number(4) ? user.Object() : NULL_TAG, .point = user.Point() };
    const std::vector<Tag> picked = selection.flatten();
    switch (user.Number(8)) {
    case 0: selection.user_pick_many({ user.Object(), user.Object(), user.Object() }); break;
    case 1: selection.user_pick(pick, KZUI_snap_pick); break;
    case 2:
    case 3: selection.user_deselect(picked.empty() ? pick.object : user.OneOf(picked)); break;
    default: selection.user_pick(pick);
    }
}

void ChangeRows(RandomUser& user, UICOMP_list& list)
{
    const int row = user.Number(3);
    switch (user.Number(4)) {
    case 0: list.user_add(); break;
    case 1: list.user_delete(); break;
    case 2: list.user_move(row, user.Number(3)); break;
    default: list.user_select(row);
    }
}

void UseTable(RandomUser& user, auto& table)
{
    const std::vector<int> rows = table.GetRowIds();
    if (rows.empty())
        return;
    const int row = user.OneOf(rows);
    user.Number(2) ? table.user_select({ row }) : table.user_click_cell(row, user.Number(3));
}

void UseRowMenu(RandomUser& user, PartUI::MultiColumnList& table)
{
    if (!table.AskPopupMenu().empty())
        table.user_choose_from_menu(user.OneOf(table.AskPopupMenu()).name);
}

void UseTree(RandomUser& user, UICOMP_tree_control& tree)
{
    const std::vector<TL_item_t> items = tree.ask_tree_list()->AskItems();
    if (items.empty())
        return;
    const TL_item_t item = user.OneOf(items);
    user.Number(2) ? tree.user_select({ item }) : tree.user_click_check_box(item);
}

// Any other object stands for emptying the field.
void ChooseExpression(RandomUser& user, UICOMP_expression& field)
{
    field.user_choose(OM::TagToTypedPointer<EXP_expression>(user.Object()));
}

// Switches it over, or doubles it.
void ChangeSetting(RandomUser& user, AnnotUI::UICompStyle& style)
{
    const auto* builder = OM::Cast<Annot::StyleBuilder>(style.ask_component());
    if (!builder)
        return;
    const BuilderProperty setting = user.OneOf(builder->GetSettings());
    const Property::Value value = setting.Get();
    if (value.GetKind() == Property::Value(true).GetKind())
        style.UserChangeSetting(setting.GetName(), !value.GetLogical());
    else if (value.GetKind() == Property::Value(1.0).GetKind())
        style.UserChangeSetting(setting.GetName(), 2 * value.GetReal());
}

const Move<UICOMP_toggle> s_toggle([](RandomUser&, UICOMP_toggle& toggle) { toggle.user_switch(!toggle.ask_value()); });
const Move<UICOMP_enum> s_choice(
    [](RandomUser& user, UICOMP_enum& choice) { choice.user_choose(user.Number(choice.ask_num_items())); });
const Move<UICOMP_button> s_button([](RandomUser&, UICOMP_button& button) { button.user_press(); });
const Move<UICOMP_typed_field> s_field(Type);
const Move<UICOMP_string> s_option(
    [](RandomUser& user, UICOMP_string& field) { field.user_pick_option(user.Number(3)); });
const Move<UICOMP_selection> s_selection(Pick);
const Move<UICOMP_coord_system> s_axes(
    [](RandomUser& user, UICOMP_coord_system& axes) { axes.user_pick(user.Object()); });
const Move<UICOMP_list> s_list(ChangeRows);
const Move<UICOMP_list_box> s_listBox(
    [](RandomUser& user, UICOMP_list_box& box) { box.user_select({ user.Number(3) }); });
const Move<PartUI::MultiColumnList> s_table(UseTable);
const Move<PartUI::MultiColumnList> s_rowMenu(UseRowMenu);
const Move<UICOMP_tree_control> s_tree(UseTree);
const Move<UICOMP_expression> s_expression(ChooseExpression);
const Move<UICOMP_direction> s_direction([](RandomUser&, UICOMP_direction& direction) { direction.user_reverse(); });
const Move<AnnotUI::UICompStyle> s_style(ChangeSetting);

}

}
