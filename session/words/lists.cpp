// Controls with rows.

#include "host/blocks/list/multi_column_list.h"
#include "host/controls/component_list.h"
#include "host/controls/text_list_box.h"
#include "host/controls/tree_control.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

using PartUI::MultiColumnList;

// Users name a row of a tree or table by its position.
template <class Id> Id TakeRow(Line& line, const std::vector<Id>& rows)
{
    // Rows are typed from 1 while the vector starts at 0: with three rows, 1 yields rows[0] and 3
    // yields rows[2]. The subscript checks nothing, so the range rests on the size given to
    // TakeIndex.
    return rows[line.TakeIndex("a row", rows.size())];
}

// Reads positions up to the end of the line and keeps their order and repeats. No position at all
// yields an empty vector, which the select words pass on as it is.
template <class Id> std::vector<Id> TakeRows(Line& line, const std::vector<Id>& rows)
{
    std::vector<Id> taken;
    while (line.HasMore())
        taken.push_back(TakeRow(line, rows));
    return taken;
}

const ControlWord<UICOMP_list> s_select(
    { "select", "LIST ROW", "selects a row, counted from 1" }, [](Player&, UICOMP_list& list, Line& line) {
        // The position counts the rows that are shown, not those that the list may hold besides.
        return list.user_select(line.TakeIndex("a row", list.AskShownRows().size()));
    });

const ControlWord<UICOMP_list> s_add(
    { "add", "LIST", "adds a row" }, [](Player&, UICOMP_list& list, Line&) { return list.user_add(); });

const ControlWord<UICOMP_list> s_delete({ "delete", "LIST", "deletes the selected row" },
    [](Player&, UICOMP_list& list, Line&) { return list.user_delete(); });

const ControlWord<UICOMP_list> s_reorder(
    { "reorder", "LIST ROW PLACE", "moves a row up or down" }, [](Player&, UICOMP_list& list, Line& line) {
        // Counted once for both numbers, as moving a row doesn't change how many there are. The
        // new place therefore has the same range as the row.
        const std::size_t rows = list.AskShownRows().size();
        // Read ahead of the call, so that the row is taken from the line before its place.
        const int row = line.TakeIndex("a row", rows);
        return list.user_move(row, line.TakeIndex("its new place", rows));
    });

const ControlWord<UICOMP_list_box> s_selectTexts(
    { "select", "LIST-BOX ROW ...", "selects rows of plain texts" }, [](Player&, UICOMP_list_box& box, Line& line) {
        // A list box is told the positions themselves. Trees and tables get the ids that TakeRow
        // looks up.
        std::vector<int> rows;
        while (line.HasMore())
            rows.push_back(line.TakeIndex("a row", box.ask_num_items()));
        return box.user_select(rows);
    });

const ControlWord<UICOMP_tree_control> s_selectInTree(
    { "select", "TREE ROW ...", "selects rows of a tree" }, [](Player&, UICOMP_tree_control& tree, Line& line) {
        // The items are asked for anew with each command, so a position refers to the tree as it
        // is now.
        return tree.user_select(TakeRows(line, tree.ask_tree_list()->AskItems()));
    });

const ControlWord<UICOMP_tree_control> s_check(
    { "check", "TREE ROW", "clicks the check box of a row" }, [](Player&, UICOMP_tree_control& tree, Line& line) {
        // Exactly one row is read here, unlike in the select words.
        return tree.user_click_check_box(TakeRow(line, tree.ask_tree_list()->AskItems()));
    });

// user_select expects row ids. The typed positions are therefore translated through GetRowIds,
// whose order defines what row 1 is.
const ControlWord<MultiColumnList> s_selectInTable({ "select", "TABLE ROW ...", "selects rows of a table" },
    [](Player&, MultiColumnList& table, Line& line) { return table.user_select(TakeRows(line, table.GetRowIds())); });

const ControlWord<MultiColumnList> s_clickCell(
    { "click", "TABLE ROW COLUMN", "clicks into a cell" }, [](Player&, MultiColumnList& table, Line& line) {
        // This is the id of the row, while the column below is passed as a position.
        const int row = TakeRow(line, table.GetRowIds());
        // The number of titles limits the column: four titles allow 1 to 4. A table without this
        // property counts as having one column.
        const std::optional<Property::Value> titles = table.ask_property("ColumnTitles");
        return table.user_click_cell(row, line.TakeIndex("a column", titles ? titles->GetStrings().size() : 1));
    });

const ControlWord<MultiColumnList> s_rowMenu(
    { "row-menu", "TABLE LABEL", "chooses from the menu of the selected rows" },
    [](Player&, MultiColumnList& table, Line& line) {
        // The label takes the rest of the line and may contain spaces. The rows concerned are
        // those selected beforehand.
        return table.user_choose_from_menu(line.TakeRest("the label of an item").c_str());
    });

}

}
