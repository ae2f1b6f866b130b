#pragma once

#include <functional>

#include "host/dialog/component.h"
#include "host/navigator/tree_lists.h"

namespace Quor::PartUI {

// Rows with an identifier each and columns of texts or icon names. Selecting rows is an event.
class MultiColumnList : public UICOMP {
    OM_CLASS(MultiColumnList, UICOMP)
public:
    enum ColumnType { iconColumn = 1, textColumn = 2 };
    static constexpr int boldRow = 16;

    MultiColumnList() { m_rows = OM::NewObject<TL_tree_list>(); }

    // Stands between the columns in the text of a row.
    const UString& GetRowDelimiterString() const { return m_delimiter; }
    void SetRowDelimiterString(const UString& delimiter) { m_delimiter = delimiter; }

    // Replaces all rows and the selection, without an event. What a row has beyond the columns of "ColumnTitles" stays
    // in its last one, delimiters included.
    void SetRows(const std::vector<UString>& rowTexts, const std::vector<int>& rowIds);

    std::vector<int> GetRowIds() const;
    std::vector<int> GetSelectedRowIds() const;
    void SetSelectedRowIds(const std::vector<int>& rowIds) { m_rows->Select({ rowIds.begin(), rowIds.end() }); }

    void SetRowState(int rowId, int state) { m_rows->SetItemState(rowId, state); }
    int GetRowState(int rowId) const { return m_rows->AskItemState(rowId); }

    // Empty outside.
    UString GetCellText(int rowId, int column) const { return m_rows->AskItemText(rowId, column); }
    void SetCellText(int rowId, int column, const UString& text) { m_rows->SetItemText(rowId, column, text); }

    // What only a screen would show, one entry for each column, kept as properties.
    void SetColumnKeys(const std::vector<UString>& keys) { keep_property("ColumnKeys", keys); }
    void SetColumnOptions(const std::vector<UString>& options) { keep_property("ColumnOptions", options); }
    void SetColumnTypes(const std::vector<int>& types) { keep_property("ColumnTypes", types); }
    void SetColumnFlags(const std::vector<int>& flags) { keep_property("ColumnFlags", flags); }

    // Context menu of the selected rows.
    struct MenuItem {
        UString name;
        std::function<void()> action;
    };
    void SetPopupMenu(std::vector<MenuItem> items) { m_menu = std::move(items); }
    const std::vector<MenuItem>& AskPopupMenu() const { return m_menu; }

    // Hears a click in a cell, after its row was selected.
    using CanEditInPlace = std::function<void(int rowId, int column)>;
    void SetCanEditInPlaceCallback(CanEditInPlace callback) { m_onCellClick = std::move(callback); }

    // Several rows unless "MultipleSelection" is false.
    bool user_select(const std::vector<int>& rowIds);
    bool user_click_cell(int rowId, int column);
    bool user_choose_from_menu(const UString& name);

    void set_property(const Property::Value* value) override;

private:
    std::vector<UString> SplitIntoCells(const UString& rowText) const;
    bool Select(const std::vector<int>& rowIds);

    std::vector<MenuItem> m_menu;
    CanEditInPlace m_onCellClick;
    OM_CHILD(TL_tree_list, m_rows);
    OM_MEMBER(UString, m_delimiter) = UString("|");
    OM_MEMBER(int, m_columnCount) = 0;  // 0 for any
    OM_MEMBER(bool, m_takesSeveral) = true;
};

}
