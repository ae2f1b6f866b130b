/*
 * Keeps the rows of a tree list and connects the list with its application. Rows stand in a vector
 * in the order of insertion, and a map leads from an item to its index there, so moving a row
 * without updating the map would break the lookups. A row for a node uses the node's tag as its
 * item; once that tag leads nowhere, Find treats the row as absent although it is still stored.
 * Applications are attached by Create and detached by ShutDown.
 */
#include "host/navigator/tree_lists.h"

#include <algorithm>

#include "host/object_model/schema.h"

namespace Quor {

void KZTL_node::OnInsertIntoTree(TL_tree_list*, TL_item_t) {}

void KZTL_node::OnStateChange(TL_tree_list* list, TL_item_t item, int state)
{
    // Whatever is not TL_checked becomes TL_checked, TL_no_check_box included.
    list->SetItemState(item, state == TL_checked ? TL_unchecked : TL_checked);
}

const TL_tree_list::Row* TL_tree_list::Find(TL_item_t item) const
{
    const auto position = m_rows->positions.find(item);
    if (position == m_rows->positions.end())
        return nullptr;
    const Row& row = m_rows->inOrder[position->second];
    return row.isNode && !TAG_ask_pointer_of_tag(item) ? nullptr : &row;
}

TL_tree_list::Row* TL_tree_list::Edit(TL_item_t item)
{
    return HasItem(item) ? &m_rows.Edit().inOrder[m_rows->positions.at(item)] : nullptr;
}

void TL_tree_list::AddItem(TL_item_t item, const std::vector<UString>& texts, TL_item_t parent)
{
    Rows& rows = m_rows.Edit();
    // The size before the push is the index the new row will get: with two rows present, the third
    // gets 2. For a known item emplace changes nothing, so it keeps its place and parent and only
    // its texts are replaced.
    const auto [position, isNew] = rows.positions.emplace(item, rows.inOrder.size());
    if (isNew)
        rows.inOrder.push_back({ item, parent });
    rows.inOrder[position->second].texts = texts;
}

TL_item_t TL_tree_list::InsertNode(KZTL_node* node, TL_item_t parent)
{
    const TL_item_t item = node->GetTag();
    AddItem(item, {}, parent);
    Edit(item)->isNode = true;
    // Comes last, so that the node finds its row present and marked as a node when it is told.
    node->OnInsertIntoTree(this, item);
    return item;
}

void TL_tree_list::RemoveAllItems() { m_rows = Rows(); }

std::vector<TL_item_t> TL_tree_list::AskItems() const
{
    std::vector<TL_item_t> items;
    for (const Row& row : m_rows->inOrder)
        if (HasItem(row.item))
            items.push_back(row.item);
    return items;
}

TL_item_t TL_tree_list::AskPreviousSibling(TL_item_t item) const
{
    const Row* own = Find(item);
    // Walks back from the item's own row and stops at the first one. With rows A, A1 below A, and
    // B, the search from B passes A1, whose parent differs, and answers A. An absent item gives 0.
    for (const Row* row = own; row && row != m_rows->inOrder.data();)
        if ((--row)->parent == own->parent && HasItem(row->item))
            return row->item;
    return 0;
}

void TL_tree_list::SetItemText(TL_item_t item, int column, const UString& text)
{
    Row* row = Edit(item);
    if (!row || column < 0)
        return;
    // Only ever lengthens the row: one text and column 3 make four, with columns 1 and 2 left
    // empty.
    row->texts.resize(std::max<std::size_t>(row->texts.size(), column + 1));
    row->texts[column] = text;
}

UString TL_tree_list::AskItemText(TL_item_t item, int column) const
{
    const Row* row = Find(item);
    // An absent item or a column outside the row gives an empty text.
    return row && column >= 0 && column < std::ssize(row->texts) ? row->texts[column] : UString();
}

void TL_tree_list::SetItemState(TL_item_t item, int state)
{
    if (Row* row = Edit(item))
        row->state = state;
}

int TL_tree_list::AskItemState(TL_item_t item) const
{
    const Row* row = Find(item);
    return row ? row->state : TL_no_check_box;
}

KZTL_node* TL_tree_list::AskNode(TL_item_t item) const
{
    const Row* row = Find(item);
    return row && row->isNode ? OM::TagToTypedPointer<KZTL_node>(item) : nullptr;
}

bool TL_tree_list::Select(const std::vector<TL_item_t>& items)
{
    // Checked before anything changes, so one absent item leaves the old selection intact. An
    // empty list passes and clears the selection.
    if (!std::ranges::all_of(items, [this](TL_item_t item) { return HasItem(item); }))
        return false;
    for (Row& row : m_rows.Edit().inOrder)
        row.isSelected = false;
    for (TL_item_t item : items)
        Edit(item)->isSelected = true;
    return true;
}

std::vector<TL_item_t> TL_tree_list::AskSelectedItems() const
{
    std::vector<TL_item_t> items = AskItems();
    // Relies on AskItems listing only items that Find finds, as the result is not tested for null.
    // The answer is in row order, not in the order given to Select.
    std::erase_if(items, [this](TL_item_t item) { return !Find(item)->isSelected; });
    return items;
}

EASYTL_app* TL_tree_list::AskApplication() const { return OM::TagToTypedPointer<EASYTL_app>(m_application); }

void TL_tree_list::SetApplication(EASYTL_app* application) { m_application = OM_ask_object_tag(application); }

void EASYTL_app::RemoveAllNodes()
{
    if (m_list)
        m_list->RemoveAllItems();
}

void EASYTL_app::ShutDown()
{
    // Another application may have taken over the list by now; its link must stay.
    if (m_list && m_list->AskApplication() == this)
        m_list->SetApplication(nullptr);
}

void EASYTL_app::Tell(TL_item_t node, EASYTL_notification_e notification) const
{
    if (m_notify)
        m_notify(node, notification);
}

EASYTL_app* EASYTL_appFactory::Create(TL_tree_list* list, const UString& title, EASYTL_app::Notify notify)
{
    auto* application = OM::NewObject<EASYTL_app>();
    application->m_list = list;
    application->m_notify = std::move(notify);
    list->AddColumn(title);
    // The list remembers one application, so a second one created for it replaces the first.
    list->SetApplication(application);
    return application;
}

OM_SCHEMA(KZTL_node, OM::Component);
OM_SCHEMA(TL_tree_list, OM::Component, OM_ATTRIBUTE(0, m_columns), OM_ATTRIBUTE(1, m_rows), OM_ATTRIBUTE(2, m_options),
    OM_ATTRIBUTE(3, m_application));
OM_SCHEMA(EASYTL_app, OM::Component, OM_ATTRIBUTE(0, m_list));

}
