/*
 * Lets the user filter a view's items, or search among them, by a condition and a value on the
 * view's active property. The init data supplies the mode, the view and an observer. When the
 * dialog opens, the offered values and the view's present filter are loaded into the fields.
 * OnApplyFilterViewActions then builds a short-lived filter and passes it to Run; Clear and
 * ClearAll end in Run too, but with no filters. A manager held in session state remembers the
 * dialog's command by tag and drops it once the dialog has ended and the command is destroyed.
 */
#include "host/blocks/search/filter_search_block.h"

#include <algorithm>
#include <set>

#include "host/dialog/command.h"
#include "host/object_model/schema.h"
#include "host/system/localisation.h"
#include "host/system/reset.h"

namespace Quor::UI::Comp {

OM_SCHEMA(FilterSearch, OM::Component, OM_ATTRIBUTE(0, m_condition), OM_ATTRIBUTE(1, m_value),
    OM_ATTRIBUTE(2, m_highlightAll), OM_ATTRIBUTE(3, m_next), OM_ATTRIBUTE(4, m_previous), OM_ATTRIBUTE(5, m_clear),
    OM_ATTRIBUTE(6, m_clearAll), OM_ATTRIBUTE(7, m_initData), OM_ATTRIBUTE(8, m_shownItem));
OM_SCHEMA(FilterSearchInitData, OM::ModelClass);

namespace {

System::SessionState<FilterSearchPersistentCommandManager> s_manager;

}

FilterSearch* FilterSearchFactory::Create(FilterSearchInitData* initData)
{
    auto* block = OM::NewObject<FilterSearch>();
    block->init(initData);
    return block;
}

void FilterSearch::init(OM::MethodicObject* initData)
{
    Base::init(initData);
    // Set before the tree is built, so that GetMode and AskView already answer from the init data
    // while the children are set up.
    m_initData = OM::Cast<FilterSearchInitData>(initData);
    create_tree(nullptr, false);
}

void FilterSearch::set_default_configuration()
{
    m_condition->set_title(nat110("Condition"));
    m_condition->set_translated_titles(AskFilterConditionLabels());
    // The enum's number doubles as the index in the label list, so contains selects entry 0.
    m_condition->set_value(static_cast<int>(FilterCondition::contains));
    m_value->set_title(nat110("Value"));
    m_value->set_presentation_style(UICOMP_string::withOptions);
    m_value->set_value({});
    m_highlightAll->set_title(nat110("Highlight All"));
    m_highlightAll->set_value(false);
    m_next->set_title(nat110("Find Next"));
    m_previous->set_title(nat110("Find Previous"));
    m_clear->set_title(nat110("Clear"));
    m_clearAll->set_title(nat110("Clear All"));
    // Stepping and highlighting work on found items, so they show in FindMode only. Without init
    // data GetMode answers FilterMode and they stay hidden.
    for (UICOMP* forFinding : std::initializer_list<UICOMP*> { m_highlightAll, m_next, m_previous })
        forFinding->set_visibility(GetMode() == FindMode);
}

void FilterSearch::dialog_post_constructor(DLG_cb_data_s*)
{
    OfferValues();
    ShowFilterOfView();
}

OM::UpdateResult FilterSearch::update()
{
    if (!AskView())
        return OM::UpdateResult::handled;
    // At most one button is served per call, the first changed one in this order. A new value or
    // condition runs nothing here; that takes OnApplyFilterViewActions.
    if (m_next->HasChanged())
        ShowFoundItem(Step::forward);
    else if (m_previous->HasChanged())
        ShowFoundItem(Step::back);
    else if (m_clear->HasChanged())
        Clear();
    else if (m_clearAll->HasChanged())
        ClearAll();
    return OM::UpdateResult::tellOwner;
}

void FilterSearch::cascade_destroy()
{
    // The observer is told before the base takes the block apart, while m_initData can still be
    // reached.
    if (m_initData && m_initData->GetLifecycleObserver())
        m_initData->GetLifecycleObserver()->OnFilterSearchEnded();
    Base::cascade_destroy();
}

FilterSearch::FilterSearchDialogMode FilterSearch::GetMode() const
{
    return m_initData ? m_initData->GetMode() : FilterMode;
}

IFilterableView* FilterSearch::AskView() const { return m_initData ? m_initData->GetView() : nullptr; }

IFilterableView::ViewAction FilterSearch::AskAction() const
{
    return GetMode() == FindMode ? IFilterableView::Search : IFilterableView::Filter;
}

void FilterSearch::OnApplyFilterViewActions()
{
    IFilterableView* view = AskView();
    if (!view || m_value->ask_value().empty())
        return;
    if (GetMode() == FindMode)
        view->SetHighlightAllFoundFilterableItems(m_highlightAll->ask_value());
    const UString property = view->GetActiveItemPropertyId();
    // The filter lives for this call only: the view gets a bare pointer, and the deleter destroys
    // the filter on return.
    const std::unique_ptr<ViewFilter, void (*)(OM::Object*)> filter(
        ViewFilterFactory::Create(property,
            { .filteredRootItem = OM_ask_object_tag(view->GetFilterRootItem()),
                .filteredItemPropertyId = property,
                .dataType = view->GetItemPropertyType(property),
                .basePropertyValue = m_value->ask_value(),
                .filterCondition = m_condition->ask_current_item_title() }),
        OM_delete_object);
    Run({ filter.get() }, AskAction());
}

// The view runs the action that was given filters last, so the add call comes first even with an
// empty list. Forgetting the shown item makes the next step start afresh. Callers must have made
// sure that there is a view.
void FilterSearch::Run(const std::vector<ViewFilter*>& filters, IFilterableView::ViewAction action)
{
    AskView()->OnAddFiltersToViewAction(filters, action);
    AskView()->OnApplyFilterViewActions();
    m_shownItem = nullptr;
    if (action == IFilterableView::Filter)
        OfferValues();
}

void FilterSearch::OfferValues()
{
    IFilterableView* view = AskView();
    if (!view)
        return;
    // The set sorts and drops duplicates: M8, M6, M8 are offered as M6, M8.
    std::set<UString> values;
    for (UString& value : view->GetAllItemPropertyValues(view->GetActiveItemPropertyId()))
        values.insert(std::move(value));
    m_value->set_options(std::vector(values.begin(), values.end()));
}

void FilterSearch::ShowFilterOfView()
{
    IFilterableView* view = AskView();
    const ViewFilter* filter = view ? view->FindFilter(view->GetActiveItemPropertyId(), AskAction()) : nullptr;
    if (!filter)
        return;
    m_value->set_value(filter->GetBasePropertyValue());
    // The filter keeps its condition as a label, which is turned back into a number here. A label
    // that matches none of the standard ones falls back to contains.
    m_condition->set_value(
        static_cast<int>(FindFilterCondition(filter->GetFilterCondition()).value_or(FilterCondition::contains)));
}

// Goes round at both ends.
void FilterSearch::ShowFoundItem(Step step)
{
    std::vector<OM::Object*> found = AskView()->GetAllFoundFilterableItems(true);
    if (found.empty())
        return;
    if (step == Step::back)
        std::ranges::reverse(found);
    // The last item is left out of the search, so that "is last" and "not found" both lead to the
    // front. With A, B, C found, B is followed by C and C by A. Going back the list is C, B, A, so
    // A is followed by C.
    const auto shown = std::find(found.begin(), found.end() - 1, m_shownItem.Get());
    m_shownItem = shown == found.end() - 1 ? found.front() : *std::next(shown);
    AskView()->OnShowFilterableItem(m_shownItem);
}

// Empties only the action of the dialog's own mode, so a search dialog leaves the view's filter
// alone. The chosen condition stays.
void FilterSearch::Clear()
{
    m_value->set_value({});
    AskView()->OnClearFilterViewAction(AskAction());
    Run({}, AskAction());
}

// Only a run of the filter brings the hidden items back, also in a dialog that finds.
void FilterSearch::ClearAll()
{
    m_value->set_value({});
    AskView()->OnClearFilterViewAction(IFilterableView::Filter);
    AskView()->OnClearFilterViewAction(IFilterableView::Search);
    AskView()->OnClearAllFilterViewActions();
    Run({}, IFilterableView::Filter);
}

// Keeps plain pointers without owning them, so view and observer must live as long as a block uses
// them.
void FilterSearchInitData::InitCreate(
    FilterSearch::FilterSearchDialogMode mode, IFilterableView* view, IFilterSearchLifecycleObserver* observer)
{
    m_mode = mode;
    m_view = view;
    m_observer = observer;
}

FilterSearchPersistentCommandManager* FilterSearchPersistentCommandManager::GetInstance() { return &*s_manager; }

UIFW_command* FilterSearchPersistentCommandManager::GetPersistentCommand() const
{
    return OM::TagToTypedPointer<UIFW_command>(m_command);
}

void FilterSearchPersistentCommandManager::SetPersistentCommand(const UIFW_command* command)
{
    // Keeping the tag and not the pointer means that GetPersistentCommand looks the command up
    // anew on each call.
    m_command = OM_ask_object_tag(command);
}

// A dialog goes only after the action that ended it, and by then the next one may be known here.
void FilterSearchPersistentCommandManager::OnFilterSearchEnded()
{
    if (const UIFW_command* command = GetPersistentCommand(); command && command->IsDestroyed())
        m_command = NULL_TAG;
}

}
