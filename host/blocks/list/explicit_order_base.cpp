/*
 * Lets the user reorder names in a list, save the order under a name, and activate, rename,
 * reorder or delete saved orders. Button events arrive in update, which runs the matching action
 * and then lets ShowPage set what is visible and usable. Selections are carried over by name
 * rather than identifier, because SetListItems numbers the rows anew on each fill. Saving goes to
 * the builder, while the other changes to saved orders go through virtual methods of the derived
 * class.
 */
#include "host/blocks/list/explicit_order_base.h"

#include <numeric>

#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/object_model/schema.h"
#include "host/pmi/tools/model_view_order.h"

namespace Quor::UI::Comp {

using PartUI::MultiColumnList;

OM_SCHEMA(BaseExplicitOrder, OM::AbstractComponent, OM_ATTRIBUTE(0, m_listGroup), OM_ATTRIBUTE(1, m_tabs),
    OM_ATTRIBUTE(2, m_currentOrderBlock), OM_ATTRIBUTE(3, m_currentOrderList), OM_ATTRIBUTE(4, m_savedOrderList),
    OM_ATTRIBUTE(5, m_orderName), OM_ATTRIBUTE(6, m_clearOrder), OM_ATTRIBUTE(7, m_up), OM_ATTRIBUTE(8, m_down),
    OM_ATTRIBUTE(9, m_currentOrderTools), OM_ATTRIBUTE(10, m_cut), OM_ATTRIBUTE(11, m_paste), OM_ATTRIBUTE(12, m_save),
    OM_ATTRIBUTE(13, m_savedOrderTools), OM_ATTRIBUTE(14, m_activate), OM_ATTRIBUTE(15, m_rename),
    OM_ATTRIBUTE(16, m_delete), OM_ATTRIBUTE(17, m_cutNames));

namespace {

constexpr int staysOpen = -1;

BaseExplicitOrder::Names TextsOf(const MultiColumnList& list, const std::vector<int>& rowIds)
{
    BaseExplicitOrder::Names names;
    for (const int id : rowIds)
        names.push_back(list.GetCellText(id, 0));
    return names;
}

void SelectNames(MultiColumnList& list, const BaseExplicitOrder::Names& names)
{
    std::vector<int> ids = list.GetRowIds();
    std::erase_if(ids, [&](int id) { return std::ranges::count(names, list.GetCellText(id, 0)) == 0; });
    list.SetSelectedRowIds(ids);
}

}

void BaseExplicitOrder::set_default_configuration()
{
    set_title("Explicit Order");
    m_listGroup->set_members({ m_tabs, m_currentOrderBlock, m_savedOrderList, m_up, m_down, m_orderName,
        m_savedOrderTools, m_clearOrder, m_currentOrderTools });
    m_currentOrderBlock->set_members({ m_currentOrderList });
    m_currentOrderTools->set_members({ m_cut, m_paste, m_save });
    m_savedOrderTools->set_members({ m_activate, m_rename, m_delete });
    m_tabs->set_titles({ "Current Order", "Saved Orders" });
    m_orderName->SetReadWrite(false);

    const std::pair<UICOMP*, const char*> titles[] { { m_up, "Move Up" }, { m_down, "Move Down" }, { m_cut, "Cut" },
        { m_paste, "Paste" }, { m_save, "Save Order" }, { m_activate, "Activate" }, { m_rename, "Rename" },
        { m_delete, "Delete" }, { m_clearOrder, "Clear Applied Order" }, { m_orderName, "Name" } };
    for (const auto& [control, title] : titles)
        control->set_title(title);
    FW::SetStringsProperty(m_currentOrderList, "ColumnTitles", { "Name" });
    // SetListItems fills only the first column, so the status must be written separately.
    FW::SetStringsProperty(m_savedOrderList, "ColumnTitles", { "Name", "Status" });
    FW::SetLogicalProperty(m_savedOrderList, "MultipleSelection", false);
    ShowPage();
}

// The lists

BaseExplicitOrder::Names BaseExplicitOrder::GetListNames(const MultiColumnList& list)
{
    return TextsOf(list, list.GetRowIds());
}

bool BaseExplicitOrder::IsOrderPresentInList(const Names& names, const UString& name)
{
    return std::ranges::count(names, name) > 0;
}

// A name may hold the delimiter of the columns.
void BaseExplicitOrder::SetListItems(MultiColumnList& list, const Names& names)
{
    // Read first, since SetRows clears the selection.
    const Names selected = TextsOf(list, list.GetSelectedRowIds());
    std::vector<int> ids(names.size());
    std::iota(ids.begin(), ids.end(), 1);
    // The rows are added with empty texts and the names written cell by cell, so SetRows has
    // nothing to split: row 2 gets names[1] whole.
    list.SetRows(Names(names.size()), ids);
    for (const int id : ids)
        list.SetCellText(id, 0, names[id - 1]);
    SelectNames(list, selected);
}

MultiColumnList& BaseExplicitOrder::GetShownList() const
{
    return m_tabs->ask_value() == savedOrdersPage ? *m_savedOrderList : *m_currentOrderList;
}

UString BaseExplicitOrder::GetSelectedSavedOrder() const
{
    const Names selected = TextsOf(*m_savedOrderList, m_savedOrderList->GetSelectedRowIds());
    return selected.empty() ? UString() : selected.front();
}

void BaseExplicitOrder::ShowPage()
{
    const bool showsSaved = m_tabs->ask_value() == savedOrdersPage;
    m_savedOrderList->set_visibility(showsSaved);
    m_savedOrderTools->set_visibility(showsSaved);
    m_savedOrderTools->set_sensitivity(!m_savedOrderList->GetSelectedRowIds().empty());
    for (UICOMP* control : std::initializer_list<UICOMP*> { m_currentOrderBlock, m_clearOrder, m_currentOrderTools })
        control->set_visibility(!showsSaved);
    // The tools lie outside the block, so its sensitivity has to be copied to them.
    m_currentOrderTools->set_sensitivity(m_currentOrderBlock->ask_sensitivity());
    m_paste->set_sensitivity(!m_cutNames->empty());
    m_save->set_sensitivity(m_orderName->ask_value() != UString());
}

// What the user does

void BaseExplicitOrder::OnKeystroke(UICOMP*)
{
    // The committed value lags behind the typing, so the button follows the text still in the
    // field.
    m_save->set_sensitivity(m_orderName->GetUncommittedValue() != UString());
}

OM::UpdateResult BaseExplicitOrder::update()
{
    // One action runs per call: the first button found changed wins. The argument gives only the
    // direction, a step being one row.
    if (m_up->HasChanged() || m_down->HasChanged())
        MoveSelected(m_up->HasChanged() ? -1 : 1);
    else if (m_cut->HasChanged())
        Cut();
    else if (m_paste->HasChanged())
        Paste();
    else if (m_save->HasChanged())
        Save();
    else if (m_clearOrder->HasChanged())
        ClearAppliedOrder();
    else if (m_activate->HasChanged())
        ActivateOrder(GetSelectedSavedOrder());
    else if (m_rename->HasChanged())
        Rename();
    else if (m_delete->HasChanged())
        Delete();
    if (m_activate->HasChanged() || m_save->HasChanged() || m_delete->HasChanged())
        UpdateSavedOrderTab();
    // Runs for each event, because a change of tab reaches no branch above and still has to swap
    // the pages.
    ShowPage();
    return OM::UpdateResult::tellOwner;
}

void BaseExplicitOrder::MoveSelected(int by)
{
    MultiColumnList& list = GetShownList();
    const std::vector<int> selected = list.GetSelectedRowIds();
    std::vector<int> ids = list.GetRowIds();
    if (by > 0)
        std::ranges::reverse(ids);
    const auto isSelected = [&](int id) { return std::ranges::count(selected, id) > 0; };
    // Each selected row changes places with an unselected one before it, so a selected block keeps
    // its order and stops at the end of the list. Moving up with B and D selected turns A B C D
    // into B A D C; moving down does the same on the reversed list.
    for (std::size_t i = 1; i < ids.size(); i++)
        if (isSelected(ids[i]) && !isSelected(ids[i - 1]))
            std::swap(ids[i], ids[i - 1]);
    if (by > 0)
        std::ranges::reverse(ids);

    const Names names = TextsOf(list, ids);
    if (&list == m_savedOrderList) {
        UpdateOrderOfSavedOrdersInRoot(names);
        UpdateSavedOrderTab();
    } else {
        SetListItems(list, names);
    }
}

void BaseExplicitOrder::Cut() { m_cutNames = TextsOf(*m_currentOrderList, m_currentOrderList->GetSelectedRowIds()); }

// Before the first selected row, or at the end.
void BaseExplicitOrder::Paste()
{
    // The cut names are emptied as they are taken, so ShowPage disables the Paste button until the
    // next cut.
    const Names cut = std::exchange(m_cutNames.Edit(), {});
    const Names selected = TextsOf(*m_currentOrderList, m_currentOrderList->GetSelectedRowIds());
    Names names = GetListNames(*m_currentOrderList);
    const auto place = selected.empty() ? names.end() : std::ranges::find(names, selected.front());
    const auto isCut = [&](const UString& name) { return IsOrderPresentInList(cut, name); };
    // Cut names before the place gather just in front of it, and the next call brings those after
    // it forward to it, both in their old order. With A and D cut from A B C D E and C selected,
    // the halves A B and C D E become B A and D C E.
    std::stable_partition(names.begin(), place, std::not_fn(isCut));
    std::stable_partition(place, names.end(), isCut);
    SetListItems(*m_currentOrderList, names);
}

bool BaseExplicitOrder::AcceptsName(const UString& name)
{
    const bool isAccepted = name != UString() && RunDuplicationCheck(name);
    if (!isAccepted)
        ask_framework()->alert("Enter a name that no other order has.");
    return isAccepted;
}

void BaseExplicitOrder::Save()
{
    Portico::OrderList order { m_orderName->ask_value(), {} };
    if (!AcceptsName(order.name))
        return;
    for (const UString& name : GetListNames(*m_currentOrderList))
        order.elements.push_back(GetNodeObjectTag(name));
    dynamic_cast<Portico::IOrderStore&>(*ask_builder()).SaveOrder(order);
    // Activated by name, so the order has to be stored first.
    ActivateOrder(order.name);
}

void BaseExplicitOrder::Rename()
{
    const UString oldName = GetSelectedSavedOrder(), newName = m_orderName->ask_value();
    if (!CheckIfOrderExists(oldName) || !AcceptsName(newName))
        return;
    // SelectNames looks rows up by text, so RenameSavedOrder must have put the new name into the
    // list before it returns true.
    if (RenameSavedOrder(oldName, newName))
        SelectNames(*m_savedOrderList, { newName });
    else
        ask_framework()->alert("Enter a name that no other order has.");
}

void BaseExplicitOrder::Delete()
{
    Names names = GetListNames(*m_savedOrderList);
    std::erase(names, GetSelectedSavedOrder());
    // Passes the names that stay, not the deleted one; update refreshes the tab afterwards.
    UpdateOrderManager(names);
    GenerateSaveName();
}

int BaseExplicitOrder::on_apply()
{
    // A failure of the base goes out unchanged, and OnApply is then not called.
    if (const int code = Base::on_apply())
        return code;
    return OnApply() ? 0 : staysOpen;
}

}
