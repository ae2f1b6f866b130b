/*
 * Lets the user put the model views of a part in an order of his own, apply it and keep such
 * orders by name. The views come from the root node of the navigator into a list of names, and
 * m_listedViews leads from a name back to its view, so ListModelViews must run before names are
 * resolved. ModelViewOrders holds the current order, the saved ones and the active name for the
 * part. A new current order is written there first, and SortBy then switches the sorting and lists
 * the views again.
 */
#include "pmi/tools/PMIUI_UICompExplicitOrder.h"

#include "common/builder_start.h"
#include "host/dialog/command.h"
#include "host/dialog/named_properties.h"
#include "host/display/views.h"
#include "host/interfaces/builder_collections.h"
#include "host/part/part_state.h"

namespace Quor::PMIUI {

using PMI::ModelViewOrders;
using Portico::OrderList;

void UICompExplicitOrder::init(OM::MethodicObject* node)
{
    Base::init(node);
    SetBuilder(
        StartBuilder(&JA::PmiManager::CreateExplicitOrderBuilder, NULL_TAG, "Create ExplicitOrderBuilder failed"));
    ask_builder()->SetOwningPart(GetPart());
    // Without options no tree of controls is created.
    if (UIFW_options* options = ask_ui_options()) {
        options->Set(UIFW_options::toolDialog, true);
        create_tree(ask_builder(), node);
    }
}

void UICompExplicitOrder::dialog_post_constructor(DLG_cb_data_s*)
{
    SetGroupTitle("Model Views");
    UI::FW::SetIntProperty(m_tabs, "ActivePage", currentOrderPage);
    // The list must be filled first, because the next step judges the names in it.
    ListModelViews();
    m_currentOrderBlock->set_sensitivity(AreEntriesEligibleForOrdering(GetListNames(*m_currentOrderList)));
    // There is something to clear only while the part is sorted by the explicit order.
    m_clearOrder->set_sensitivity(PMI::GetActiveSortMethod(GetPart()) == ModelViewOrders::explicitOrder);
    UpdateSavedOrderTab();
    GenerateSaveName();
    ShowPage();
}

// The part of the navigator node has precedence; the work part stands in when there is no node.
Tag UICompExplicitOrder::GetPart() const { return GetNode() ? GetNode()->GetOwningPart() : CONTEXT_ask_work_part(); }

ModelViewOrders& UICompExplicitOrder::GetOrders() const
{
    ModelViewOrders* orders = ModelViewOrders::Of(GetPart());
    // Raising here lets the other methods use the reference without a test.
    if (!orders)
        ERROR_raise(Error::internal, "There is no work part");
    return *orders;
}

// The current order

void UICompExplicitOrder::SetGroupTitle(const UString& text) { UI::FW::SetStringProperty(m_listGroup, "Title", text); }

// Only an expanded row has children.
void UICompExplicitOrder::ListModelViews()
{
    MVNAV_root_node* node = GetNode();
    if (!node)
        return;
    // The row is expanded just for reading its children, and Refresh must come after that to take
    // effect. The former state is put back below.
    const bool wasExpanded = node->isExpanded;
    node->isExpanded = true;
    node->Refresh();
    Names names;
    // Emptied along with the names, so that a view that is gone cannot be found by its old name.
    m_listedViews.Edit().clear();
    for (const Tag view : node->GetChildren()) {
        names.push_back(OM::TagToTypedPointer<VIEW_base>(view)->GetUserName());
        m_listedViews.Edit().emplace(names.back(), view);
    }
    node->isExpanded = wasExpanded;
    SetListItems(*m_currentOrderList, names);
}

bool UICompExplicitOrder::AreEntriesEligibleForOrdering(const Names& names)
{
    return PMI::ExplicitOrderUtils::AreEntriesEligibleForOrdering(names);
}

Tag UICompExplicitOrder::GetNodeObjectTag(const UString& name)
{
    const auto view = m_listedViews->find(name);
    return view == m_listedViews->end() ? NULL_TAG : view->second;
}

void UICompExplicitOrder::UpdateCurrentOrderInRoot(const Names& names)
{
    // An empty list leaves the current order as it is instead of wiping it.
    if (names.empty())
        return;
    std::vector<Tag>& views = GetOrders().current.Edit().elements;
    views.clear();
    for (const UString& name : names)
        views.push_back(GetNodeObjectTag(name));
}

void UICompExplicitOrder::SetSavedOrderStatusOnRootNode(bool saved)
{
    if (MVNAV_root_node* node = GetNode()) {
        node->hasSavedOrder = saved;
        node->Refresh();
    }
}

// Needs a node, which the caller must have tested. The method is set before the views are listed,
// so that the list shows the new order.
void UICompExplicitOrder::SortBy(int method)
{
    PMI::SetActiveSortMethod(GetPart(), method);
    m_clearOrder->set_sensitivity(method == ModelViewOrders::explicitOrder);
    GetNode()->showsOrder = true;
    ListModelViews();
}

void UICompExplicitOrder::ClearAppliedOrder()
{
    if (!GetNode())
        return;
    ModelViewOrders& orders = GetOrders();
    // Asked before SortBy, which changes the sorting that the answer may depend on.
    const bool hadOrder = GetNode()->HasAppliedOrder();
    // A recorded value at or above sortMethodCount names no method, so the views fall back to the
    // order of creation.
    SortBy(orders.recordedSortMethod < ModelViewOrders::sortMethodCount ? orders.recordedSortMethod.Get()
                                                                        : ModelViewOrders::byCreation);
    if (!hadOrder)
        return;
    // Both names are emptied, so no saved order counts as active any more. The current order is
    // then taken from the list that SortBy has just refilled.
    orders.activeName = orders.current.Edit().name = UString();
    UpdateCurrentOrderInRoot(GetListNames(*m_currentOrderList));
    SetSavedOrderStatusOnRootNode(true);
    UpdateSavedOrderTab();
    GenerateSaveName();
}

// A list that shows what the navigator shows has nothing to apply, or OK would undo a clearing.
bool UICompExplicitOrder::OnApply()
{
    if (!GetNode())
        return false;
    // While the block of the current order is disabled, the saved order named in the field is
    // applied instead of the list.
    if (!m_currentOrderBlock->ask_sensitivity()) {
        ActivateOrder(m_orderName->ask_value());
        UpdateSavedOrderTab();
        return true;
    }
    const Names names = GetListNames(*m_currentOrderList);
    // The names are compared as tags. With the views in the order A, B, a list A, B ends here with
    // nothing written, while B, A goes on to be applied.
    if (std::ranges::equal(names, PMI::AskOrderedModelViews(GetPart()), {},
            [this](const UString& name) { return GetNodeObjectTag(name); }))
        return true;
    // Written before SortBy, which lists the views by it. The node is then told that this order is
    // not a saved one.
    UpdateCurrentOrderInRoot(names);
    SortBy(ModelViewOrders::explicitOrder);
    SetSavedOrderStatusOnRootNode(false);
    return true;
}

// The saved orders

void UICompExplicitOrder::UpdateSavedOrderTab()
{
    constexpr int statusColumn = 1;
    const ModelViewOrders& orders = GetOrders();
    Names names;
    std::ranges::transform(orders.saved.Get(), std::back_inserter(names), &OrderList::name);
    SetListItems(*m_savedOrderList, names);
    // Rows count from 1 and names from 0. With A, B and C saved and B active, row 2 reads names[1]
    // and gets "ok_sc", the others "blank_sc".
    for (int row = 1; row <= std::ssize(names); row++)
        m_savedOrderList->SetCellText(
            row, statusColumn, names[row - 1] == orders.activeName.Get() ? "ok_sc" : "blank_sc");
    if (!m_currentOrderBlock->ask_sensitivity())
        SetSavedOrderStatusOnRootNode(true);
}

void UICompExplicitOrder::GenerateSaveName()
{
    if (const UString& active = GetOrders().activeName; active != UString())
        m_orderName->set_value(active);
    else
        GenerateDefaultName();
}

// Takes the lowest free number: with NewOrder#1 and NewOrder#3 saved, the proposal is NewOrder#2.
// If all 99 are taken, the field stays empty.
void UICompExplicitOrder::GenerateDefaultName()
{
    constexpr int lastNumber = 99;
    m_orderName->set_value(UString());
    for (int number = 1; number <= lastNumber; number++) {
        if (const UString name = "NewOrder#" + std::to_string(number); GetOrders().FindSaved(name) < 0) {
            m_orderName->set_value(name);
            return;
        }
    }
}

bool UICompExplicitOrder::CheckIfOrderExists(const UString& name)
{
    // Without a manager every name counts as existing, so none is reported as free.
    return !GetOrders().hasManager || GetOrders().FindSaved(name) >= 0;
}

bool UICompExplicitOrder::RunDuplicationCheck(const UString& name)
{
    // True means that the name may be used. The name of the active order passes although it
    // exists, so that this order can be saved again.
    return PMI::ExplicitOrderUtils::CheckIfOrderNameExists(GetPart(), name) < 0 || name == GetOrders().activeName.Get();
}

bool UICompExplicitOrder::SetSavedOrderAsCurrentInRoot(const UString& name)
{
    ModelViewOrders& orders = GetOrders();
    const int position = orders.FindSaved(name);
    // An unknown name is refused, and so is an empty saved order if the current one is empty too.
    if (position < 0 || (orders.saved->at(position).elements.empty() && orders.current->elements.empty()))
        return false;
    orders.current = orders.saved->at(position);
    return true;
}

void UICompExplicitOrder::ActivateOrder(const UString& name)
{
    if (!GetNode() || !SetSavedOrderAsCurrentInRoot(name))
        return;
    GetOrders().activeName = name;
    SortBy(ModelViewOrders::explicitOrder);
    m_orderName->set_value(name);
    SetSavedOrderStatusOnRootNode(true);
    // The part is marked as modified only after the order has really been activated; the refusals
    // above leave it alone.
    PART_set_user_modified(GetPart());
}

bool UICompExplicitOrder::RenameSavedOrder(const UString& oldName, const UString& newName)
{
    ModelViewOrders& orders = GetOrders();
    const int position = orders.FindSaved(oldName), bearer = orders.FindSaved(newName);
    // The new name may belong only to the order being renamed. With A and B saved, A to B finds
    // positions 0 and 1 and is refused, while A to A finds 0 twice and passes.
    if (!orders.hasManager || (bearer >= 0 && bearer != position))
        return false;
    if (position >= 0)
        orders.saved.Edit()[position].name = newName;
    // The active name follows the renaming, or the tab would no longer mark that order.
    if (orders.activeName.Get() == oldName)
        orders.activeName = newName;
    UpdateSavedOrderTab();
    return true;
}

bool UICompExplicitOrder::UpdateOrderOfSavedOrdersInRoot(const Names& names)
{
    ModelViewOrders& orders = GetOrders();
    std::vector<OrderList> reordered;
    for (const UString& name : names) {
        const int position = orders.FindSaved(name);
        // A position beyond the number of names is refused, because only that many entries are
        // overwritten. With A, B, C saved and the names C, A, the result would be C, A, C and B
        // would be lost.
        if (position < 0 || position >= std::ssize(names))
            return false;
        reordered.push_back(orders.saved->at(position));
    }
    // Written only when each name has been found, so a refusal leaves the saved orders untouched.
    // The names C, A, B turn A, B, C into C, A, B.
    std::ranges::copy(reordered, orders.saved.Edit().begin());
    return true;
}

void UICompExplicitOrder::UpdateOrderManager(const Names& names)
{
    ModelViewOrders& orders = GetOrders();
    // Saved orders missing from the list are dropped. If A and B are saved and the list holds only
    // B, A goes, and the active name is emptied if it was A.
    std::erase_if(
        orders.saved.Edit(), [&](const OrderList& order) { return !IsOrderPresentInList(names, order.name); });
    if (orders.FindSaved(orders.activeName) < 0)
        orders.activeName = UString();
}

}
