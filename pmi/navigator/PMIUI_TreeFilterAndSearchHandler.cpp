/*
 * Filters and searches the nodes of a navigator tree by comparing their column texts with stored
 * conditions. The dialog hands its filters to OnAddFiltersToViewAction, which stores them by view
 * action and active column; OnApplyFilterViewActions then runs the action that was stored last.
 * Both kinds of action share one walk over the tree: a filter hides the nodes that fail, while a
 * search collects and highlights those that pass. The active column comes from the init data of
 * the last launched dialog, so without that data nothing can be stored or applied through the
 * dialog's calls.
 */
#include "pmi/navigator/PMIUI_TreeFilterAndSearchHandler.h"

#include <algorithm>

#include "host/dialog/command.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"

namespace Quor::PMIUI {

using Portico::MFW::Coordinator;
using Portico::MFW::Node;
using UI::Comp::FilterCondition;
using UI::Comp::FilterSearchPersistentCommandManager;
using UI::Comp::IFilterableView;
using UI::Comp::ViewFilter;

namespace {

bool IsFilterAction(int action) { return action == IFilterableView::Filter || action == IFilterableView::FilterMore; }

bool IsSearchAction(int action) { return action == IFilterableView::Search || action == IFilterableView::SearchMore; }

// The answer of GetNodeText isn't checked: a column that writes nothing gives an empty text, which
// is then tested like any other.
UString AskText(const MBDTreeBaseColumns& column, const Node* node)
{
    UString text;
    column.GetNodeText(node, text);
    return text;
}

// Compares the bytes as they are, so case matters: "Flatness" begins with "Flat" but not with
// "flat". An empty value is contained in every text, so contains, beginsWith and endsWith then
// hold for all nodes and doesNotContain for none.
bool PassesFilterCondition(std::string_view text, FilterCondition condition, std::string_view value)
{
    switch (condition) {
    case FilterCondition::contains: return text.find(value) != text.npos;
    case FilterCondition::equals: return text == value;
    case FilterCondition::doesNotContain: return text.find(value) == text.npos;
    case FilterCondition::doesNotEqual: return text != value;
    case FilterCondition::beginsWith: return text.starts_with(value);
    case FilterCondition::endsWith: return text.ends_with(value);
    }
    return false;
}

void SendDropHighlight(Node* node, DropHighlightAction action)
{
    // The interface arrives as a void pointer, so the cast is right only if the node answers with
    // a pointer to exactly IFilterableNode. Nodes without the interface are passed over.
    if (void* filterable = node->GetInterfaceByTypeInfo(typeid(IFilterableNode)))
        static_cast<IFilterableNode*>(filterable)->ProcessSearchDropHighlight(action);
}

// Whatever the user is typing into another dialog has no say in it.
MT_attributes_s DescribeWindow(TreeFilterAndSearchHandler::DialogMode mode, DLG_cb_data_s* navigator)
{
    constexpr int filterSearchWindow = 8305, filtering = 0, finding = 4, placement = 7;
    MT_attributes_s window;
    MT_init_attributes(&window, filterSearchWindow);
    window.blocksOthers = false;
    window.mode = mode == UI::Comp::FilterSearch::FindMode ? finding : filtering;
    window.keepsOpen = true;
    window.placement = placement;
    window.parent = navigator;
    return window;
}

void EndOpenDialog()
{
    // The lambda holds its own copy of the pointer, so it ends the command found here even if the
    // manager has been given another one by the time it runs.
    if (UIFW_command* command = FilterSearchPersistentCommandManager::GetInstance()->GetPersistentCommand())
        PerformOutsideDialogs([=] {
            UIFW_ask_uifw()->EndPersistentCommand(command);
            return true;
        });
}

}

// The filters of one view action, with their conditions looked up once for all nodes.
class TreeFilterAndSearchHandler::ColumnTests {
public:
    // Entries whose key is no MBDTreeBaseColumns or whose value is no ViewFilter are left out and
    // so restrict nothing. The columns are only pointed to and must outlive the tests.
    explicit ColumnTests(const OM_object_map& columnMap)
    {
        for (const auto& [key, value] : columnMap.GetEntries()) {
            const auto* column = OM::Cast<MBDTreeBaseColumns>(key);
            if (const auto* filter = OM::Cast<ViewFilter>(value); column && filter)
                m_tests.push_back({ column, UI::Comp::FindFilterCondition(filter->GetFilterCondition()),
                    filter->GetBasePropertyValue() });
        }
    }

    // Without any tests this is true for every node.
    bool AllHold(const Node* node) const
    {
        return std::ranges::all_of(m_tests, [=](const Test& test) { return test.Holds(node); });
    }

    // True for a column without a filter.
    bool HoldsOn(const MBDTreeBaseColumns* column, const Node* node) const
    {
        // A null column is never among the tests, so it counts as a column without a filter. This
        // is what happens when there is no active column.
        const auto test = std::ranges::find(m_tests, column, &Test::column);
        return test == m_tests.end() || test->Holds(node);
    }

private:
    struct Test {
        bool Holds(const Node* node) const
        {
            // A condition that wasn't recognised fails every node rather than being ignored. The
            // texts made here live until the end of the expression, which is as long as the string
            // views need them.
            return condition && PassesFilterCondition(AskText(*column, node).utf8_str(), *condition, value.utf8_str());
        }

        const MBDTreeBaseColumns* column;
        std::optional<FilterCondition> condition;
        UString value;
    };

    std::vector<Test> m_tests;
};

// Life

TreeFilterAndSearchHandler* TreeFilterAndSearchHandlerFactory::Create(IFilterableTree* tree)
{
    auto* handler = OM::NewObject<TreeFilterAndSearchHandler>();
    handler->InitCreate(tree);
    return handler;
}

void TreeFilterAndSearchHandler::InitCreate(IFilterableTree* tree)
{
    m_filterableTree = tree;
    m_viewActionToColumnViewFilterMapMap = OM::NewObject<OM_int_object_map>();
}

// Deleting the stored filters also resets the filtered flag on their columns, so those columns
// must still exist when this runs.
void TreeFilterAndSearchHandler::cascade_destroy()
{
    EndOpenDialog();
    DeleteViewActionToColumnViewFilterMapMap();
    DeleteFilterSearchInitData();
    Base::cascade_destroy();
}

Coordinator* TreeFilterAndSearchHandler::GetCoordinator() const
{
    return m_filterableTree ? m_filterableTree->GetCoordinator() : nullptr;
}

Portico::MFW::Tree* TreeFilterAndSearchHandler::GetTree() const
{
    Coordinator* coordinator = GetCoordinator();
    return coordinator ? coordinator->GetTree() : nullptr;
}

// The dialog

// The cancel of a dialog that is open meanwhile must not take the init data away.
void TreeFilterAndSearchHandler::LaunchFilterAndSearchDialog(MBDTreeBaseColumns* column, DialogMode mode)
{
    if (!m_filterableTree)
        return;
    const OM::UndoLog::Unrecorded besideOthers;
    const MT_attributes_s window = DescribeWindow(mode, m_filterableTree->GetMTDialogData());
    // Has to come before SetPersistentCommand, because the command to end is looked up in the
    // manager; afterwards the manager would name the new dialog instead.
    EndOpenDialog();
    FilterSearchInitData* initData = CreateFilterSearchInitData(column, mode);
    auto* manager = FilterSearchPersistentCommandManager::GetInstance();
    manager->SetPersistentCommand(
        UIFW_ask_uifw()->CreatePersistentCommand("Quor::PMIUI::UICompFilterSearch", initData, window));
    initData->SetLifecycleObserver(manager);
}

// Replaces the init data of the previous launch, so there is at most one. GetActiveColumn reads
// from it, which means that a launch also changes the column under which later filters are stored.
FilterSearchInitData* TreeFilterAndSearchHandler::CreateFilterSearchInitData(
    MBDTreeBaseColumns* column, DialogMode mode)
{
    DeleteFilterSearchInitData();
    m_filterSearchInitData = OM::NewObject<FilterSearchInitData>();
    m_filterSearchInitData->InitCreate(mode, this, column);
    return m_filterSearchInitData;
}

void TreeFilterAndSearchHandler::DeleteFilterSearchInitData()
{
    FilterSearchInitData* initData = m_filterSearchInitData;
    // Cleared before the delete, so that anything called back meanwhile finds no active column
    // instead of an object that is going away.
    m_filterSearchInitData = nullptr;
    OM_delete_object(initData);
}

// Null until a dialog has been launched; callers have to check.
MBDTreeBaseColumns* TreeFilterAndSearchHandler::GetActiveColumn() const
{
    return m_filterSearchInitData ? m_filterSearchInitData->GetActiveColumn() : nullptr;
}

// Nodes that are hidden now, by a filter for instance, contribute nothing. Empty texts are dropped
// but duplicates stay: visible nodes with "A", "" and "A" give "A" twice.
std::vector<UString> TreeFilterAndSearchHandler::GetAllItemPropertyValues(const UString&)
{
    const MBDTreeBaseColumns* column = GetActiveColumn();
    if (!column || !GetTree())
        return {};
    std::vector<UString> values;
    for (const Node* node : GetTree()->GetNodeList()) {
        if (node->IsHidden())
            continue;
        if (UString text = AskText(*column, node); !text.empty())
            values.push_back(std::move(text));
    }
    return values;
}

// The stored filters

OM_object_map* TreeFilterAndSearchHandler::FindColumnMap(int action) const
{
    // The map found still belongs to the store; null means that nothing is stored for the action.
    const OM_int_object_map* store = m_viewActionToColumnViewFilterMapMap;
    return store ? OM::Cast<OM_object_map>(store->Find(action)) : nullptr;
}

const ViewFilter* TreeFilterAndSearchHandler::FindFilter(const UString&, ViewAction action) const
{
    const OM_object_map* columnMap = FindColumnMap(action);
    return columnMap ? OM::Cast<ViewFilter>(columnMap->Find(GetActiveColumn())) : nullptr;
}

bool TreeFilterAndSearchHandler::OnAddFiltersToViewAction(const std::vector<ViewFilter*>& filters, ViewAction action)
{
    // All filters go to the same column, and a later one overwrites the terms of an earlier one.
    // Given "contains A" and then "contains B", the column keeps just "contains B".
    for (const ViewFilter* filter : filters)
        AddViewFilter(action, GetActiveColumn(), filter);
    m_currentViewAction = action;
    return true;
}

// The caller's filter is not stored: its terms go into the filter that the column already has, or
// into a new one made here. The first filter of an action also creates that action's map.
void TreeFilterAndSearchHandler::AddViewFilter(ViewAction action, MBDTreeBaseColumns* column, const ViewFilter* filter)
{
    if (!column || !filter || !m_viewActionToColumnViewFilterMapMap)
        return;
    if (!FindColumnMap(action))
        m_viewActionToColumnViewFilterMapMap->Set(action, OM::NewObject<OM_object_map>());
    OM_object_map* columnMap = FindColumnMap(action);
    if (auto* stored = OM::Cast<ViewFilter>(columnMap->Find(column)))
        stored->SetTerms(filter->GetTerms());
    else
        columnMap->Add(column, UI::Comp::ViewFilterFactory::Create(filter->GetName(), filter->GetTerms()));
}

void TreeFilterAndSearchHandler::ClearColumnFilters(Portico::MFW::IColumn* column)
{
    if (!m_viewActionToColumnViewFilterMapMap)
        return;
    const auto* key = dynamic_cast<MBDTreeBaseColumns*>(column);
    for (const int action : m_viewActionToColumnViewFilterMapMap->GetKeys()) {
        OM_object_map* columnMap = FindColumnMap(action);
        if (!columnMap)
            continue;
        // The filter is deleted while the map can still find it; after Remove there would be no
        // pointer left to delete it by.
        OM_delete_object(columnMap->Find(key));
        columnMap->Remove(key);
        // An empty map is taken out too, so FindColumnMap answers null for an action without
        // filters.
        if (columnMap->IsEmpty())
            DeleteColumnMap(action);
    }
    // If no column has a Filter entry any more, this shows all nodes and hides none.
    ApplyViewFilters(Filter);
}

bool TreeFilterAndSearchHandler::OnClearFilterViewAction(ViewAction action)
{
    // Drops only the stored filters. Nodes hidden by them are shown again when a filter action is
    // next applied.
    DeleteColumnMap(action);
    if (IsSearchAction(action))
        ClearFoundInSearchList();
    return true;
}

bool TreeFilterAndSearchHandler::OnClearAllFilterViewActions()
{
    ClearFoundInSearchList();
    if (MBDTreeBaseColumns* column = GetActiveColumn())
        column->SetIsFiltered(false);
    return true;
}

void TreeFilterAndSearchHandler::DeleteColumnMap(int action)
{
    OM_object_map* columnMap = FindColumnMap(action);
    if (!columnMap)
        return;
    for (const auto& [key, filter] : columnMap->GetEntries()) {
        // Searches hide nothing and don't set this flag, so deleting a search's map leaves the
        // flag as a filter has set it.
        if (auto* column = OM::Cast<MBDTreeBaseColumns>(key); column && IsFilterAction(action))
            column->SetIsFiltered(false);
        OM_delete_object(filter);
    }
    OM_delete_object(columnMap);
    m_viewActionToColumnViewFilterMapMap->Remove(action);
}

void TreeFilterAndSearchHandler::DeleteViewActionToColumnViewFilterMapMap()
{
    if (!m_viewActionToColumnViewFilterMapMap)
        return;
    // The store has to go last, since DeleteColumnMap looks up each map in it and removes the
    // entry.
    for (const int action : m_viewActionToColumnViewFilterMapMap->GetKeys())
        DeleteColumnMap(action);
    OM_delete_object(m_viewActionToColumnViewFilterMapMap);
    m_viewActionToColumnViewFilterMapMap = nullptr;
}

// Applying them

bool TreeFilterAndSearchHandler::OnApplyFilterViewActions()
{
    if (m_filterSearchInitData)
        ApplyViewFilters(m_currentViewAction);
    return true;
}

bool TreeFilterAndSearchHandler::ApplyViewFilters(const ViewAction& action)
{
    // A tree implies a coordinator, so the steps below use GetCoordinator() without checking it
    // again.
    if (action == NoAction || !GetTree())
        return false;
    if (IsFilterAction(action))
        FilterTree(action);
    else if (IsSearchAction(action))
        SearchTree(action);
    UpdatePresentations();
    return true;
}

void TreeFilterAndSearchHandler::FilterTree(ViewAction action)
{
    // Hidden nodes are not tested, so those hidden by the previous filter must be shown first;
    // otherwise a looser filter could not bring them back.
    ShowAllNodes(GetTree());
    OM::Set passed;
    const bool activeColumnFailed = ApplyFiltersToRoots(action, passed);
    ShowAndExpandNodes(passed);
    if (MBDTreeBaseColumns* column = GetActiveColumn())
        column->SetIsFiltered(activeColumnFailed);
}

// What was found before and is found again keeps its place.
void TreeFilterAndSearchHandler::SearchTree(ViewAction action)
{
    // Starts from the earlier finds, and the walk then adds and removes nodes. If A and B were
    // found before and B and C match now, with all three visible, A leaves, B stays and C joins.
    OM::Set found;
    for (const OM::Object* node : m_foundInSearch.GetRange())
        found.Add(node);
    ApplyFiltersToRoots(action, found);
    m_foundInSearch.SetCount(0);
    found.ForEach<OM::Object>([&](OM::Object* node) { m_foundInSearch.Append(node); });
}

// Answers whether the filter of the active column has hidden a node.
bool TreeFilterAndSearchHandler::ApplyFiltersToRoots(ViewAction action, OM::Set& passed)
{
    const OM_object_map* columnMap = FindColumnMap(action);
    // Without filters no node is tested: a filter action hides nothing, and a search keeps its
    // earlier finds.
    if (!columnMap)
        return false;
    const ColumnTests tests(*columnMap);
    bool activeColumnFailed = false;
    for (Node* root = GetTree()->GetRootNode(); root; root = root->GetNextSibling())
        ApplyFiltersToSubTree(action, tests, root, passed, activeColumnFailed);
    return activeColumnFailed;
}

void TreeFilterAndSearchHandler::ApplyFiltersToSubTree(
    const ViewAction& action, const ColumnTests& tests, Node* node, OM::Set& passed, bool& activeColumnFailed)
{
    if (IsSearchAction(action)) {
        if (IsValidNodeForSearch(node))
            UpdateFoundInSearch(node, tests.AllHold(node), passed);
    } else if (IsValidNodeForFilter(node)) {
        if (tests.AllHold(node)) {
            passed.Add(node);
        } else {
            node->Hide();
            // Once true it stays true, which also saves the second test. If a node is hidden only
            // by the filter of another column, the active column isn't marked as filtered.
            activeColumnFailed = activeColumnFailed || !IsNodePassesFilterTestOnActiveColumn(node, tests);
        }
    }
    // The walk goes on below a node that failed, because a child may pass on its own;
    // ShowAndExpandNodes then shows the hidden parents above it.
    for (Node* child = node->GetFirstChild(); child; child = child->GetNextSibling())
        ApplyFiltersToSubTree(action, tests, child, passed, activeColumnFailed);
}

bool TreeFilterAndSearchHandler::IsNodePassesFilterTestOnActiveColumn(const Node* node, const ColumnTests& tests) const
{
    return tests.HoldsOn(GetActiveColumn(), node);
}

void TreeFilterAndSearchHandler::ShowAllNodes(Portico::MFW::Tree* tree)
{
    std::ranges::for_each(tree->GetNodeList(), &Node::Show);
}

void TreeFilterAndSearchHandler::ShowAndExpandNodes(const OM::Set& passed)
{
    OM::Set toShow, toExpand;
    passed.ForEach<Node>([&](const Node* node) {
        if (node->IsHidden())
            toShow.Add(node);
        // Relies on Add answering false for null and for a node already in the set. The climb thus
        // ends above the root, or at the first parent collected earlier: for two passing siblings,
        // the second stops at their common parent.
        for (const Node* above = node->GetParentNode(); toExpand.Add(above); above = above->GetParentNode())
            if (above->IsHidden())
                toShow.Add(above);
    });
    if (!toShow.IsEmpty())
        GetCoordinator()->ShowNodes(toShow);
    if (!toExpand.IsEmpty())
        GetCoordinator()->ExpandNodes(toExpand);
}

void TreeFilterAndSearchHandler::UpdatePresentations()
{
    Coordinator* coordinator = GetCoordinator();
    // An existing sort is set again with the same column and direction, ahead of the refresh. A
    // tree without sort options gets none.
    if (const auto& sorted = coordinator->GetSortOptions())
        coordinator->SetSortOptions(Portico::MFW::SortOptionsFactory::ForColumn(sorted->column, sorted->direction));
    coordinator->RefreshPresentations();
}

// What a search has found

void TreeFilterAndSearchHandler::UpdateFoundInSearch(Node* node, bool isFound, OM::Set& found)
{
    if (isFound)
        found.Add(node);
    else
        found.Remove(node);
    // Found nodes are collected even with highlighting off; they are then sent unhighlight like
    // the misses. A change of the setting shows at the next search, since nothing is sent when it
    // is set.
    SendDropHighlight(node,
        isFound && m_highlightAllFoundInSearch ? DropHighlightAction::highlight : DropHighlightAction::unhighlight);
}

// A node that a filter has hidden since keeps its place, but later searches don't test it.
std::vector<OM::Object*> TreeFilterAndSearchHandler::GetAllFoundFilterableItems(bool)
{
    // This is a copy, so what is left out of the answer remains in m_foundInSearch and can appear
    // again once its node is shown.
    std::vector<OM::Object*> found = m_foundInSearch.GetRange();
    std::erase_if(
        found, [this](const OM::Object* node) { return !node || !IsValidNodeForSearch(OM::Cast<Node>(node)); });
    return found;
}

bool TreeFilterAndSearchHandler::OnShowFilterableItem(OM::Object* item)
{
    const Node* node = OM::Cast<Node>(item);
    Coordinator* coordinator = GetCoordinator();
    // Without init data, that is before a dialog has been launched, nothing is selected.
    if (!node || !m_filterSearchInitData || !coordinator)
        return false;
    coordinator->SelectSingleNode(node);
    coordinator->EnsureNodeVisibleInAllPresentations(node);
    return true;
}

void TreeFilterAndSearchHandler::ClearFoundInSearchList()
{
    m_foundInSearch.SetCount(0);
    if (!GetTree())
        return;
    // One copy of the list serves both passes, so the nodes sent unhighlight before the refresh
    // are the same ones that are sent reset after it.
    const Portico::MFW::NodeList nodes = GetTree()->GetNodeList();
    for (Node* node : nodes)
        SendDropHighlight(node, DropHighlightAction::unhighlight);
    UpdatePresentations();
    for (Node* node : nodes)
        SendDropHighlight(node, DropHighlightAction::reset);
}

}
