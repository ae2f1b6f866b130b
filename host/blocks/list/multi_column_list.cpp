/*
 * Presents rows of cells on top of a tree list and separates the program's calls from the user's.
 * SetRows splits each text into cells and fills the list without an event. The user_ methods run
 * inside PerformAction and check that input is allowed, and the two that select rows raise the
 * changed event on success.
 */
#include "host/blocks/list/multi_column_list.h"

#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"

namespace Quor::PartUI {

namespace {

std::vector<int> ToRowIds(const std::vector<TL_item_t>& items) { return { items.begin(), items.end() }; }

}

void MultiColumnList::SetRows(const std::vector<UString>& rowTexts, const std::vector<int>& rowIds)
{
    m_rows->RemoveAllItems();
    // Fewer identifiers than texts make at() throw, and the old rows are gone by then.
    for (std::size_t i = 0; i < rowTexts.size(); i++)
        m_rows->AddItem(rowIds.at(i), SplitIntoCells(rowTexts[i]));
}

std::vector<UString> MultiColumnList::SplitIntoCells(const UString& rowText) const
{
    const std::u32string text = rowText.characters(), delimiter = m_delimiter->characters();
    std::vector<UString> cells;
    std::size_t start = 0;
    // The last column takes the rest: with 3 columns, a|b|c|d gives a, b and c|d. A count of 0
    // never matches, so the whole text is split, and an empty delimiter leaves it as one cell.
    while (!delimiter.empty() && std::ssize(cells) + 1 != m_columnCount) {
        const std::size_t end = text.find(delimiter, start);
        if (end == std::u32string::npos)
            break;
        cells.emplace_back(text.substr(start, end - start));
        start = end + delimiter.size();
    }
    cells.emplace_back(text.substr(start));
    return cells;
}

std::vector<int> MultiColumnList::GetRowIds() const { return ToRowIds(m_rows->AskItems()); }

std::vector<int> MultiColumnList::GetSelectedRowIds() const { return ToRowIds(m_rows->AskSelectedItems()); }

bool MultiColumnList::Select(const std::vector<int>& rowIds)
{
    return CanTakeInput() && (m_takesSeveral || rowIds.size() <= 1)
        && m_rows->Select(std::vector<TL_item_t>(rowIds.begin(), rowIds.end()));
}

bool MultiColumnList::user_select(const std::vector<int>& rowIds)
{
    return PerformAction([&] {
        if (!Select(rowIds))
            return false;
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

bool MultiColumnList::user_click_cell(int rowId, int column)
{
    return PerformAction([=, this] {
        if (!Select({ rowId }))
            return false;
        // The callback runs before the event goes out, so its effects are there for whoever
        // handles the event.
        if (m_onCellClick)
            m_onCellClick(rowId, column);
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

bool MultiColumnList::user_choose_from_menu(const UString& name)
{
    return PerformAction([&] {
        const auto item = std::ranges::find(m_menu, name, &MenuItem::name);
        if (!CanTakeInput() || item == m_menu.end())
            return false;
        item->action();
        return true;
    });
}

void MultiColumnList::set_property(const Property::Value* value)
{
    // The count is applied when SetRows splits its texts, so titles set later do not change rows
    // already there.
    if (keep_if_named(*value, { "ColumnTitles" }))
        m_columnCount = static_cast<int>(value->GetStrings().size());
    else if (value->IsNamed("MultipleSelection"))
        m_takesSeveral = value->GetLogical();
    else if (!keep_if_named(*value,
                 { "ColumnIcons", "ColumnWidths", "NumberOfFrozenColumns", "MaximumHeight", "ResizeHeightWithDialog" }))
        Base::set_property(value);
}

OM_SCHEMA(MultiColumnList, OM::Component, OM_ATTRIBUTE(0, m_rows), OM_ATTRIBUTE(1, m_delimiter),
    OM_ATTRIBUTE(2, m_columnCount), OM_ATTRIBUTE(3, m_takesSeveral));

}
