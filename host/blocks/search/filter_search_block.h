#pragma once

#include "host/blocks/search/filter_search_view.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"

namespace Quor::UI::Comp {

class FilterSearchInitData;

// Hears when a Filter/Find dialog has ended.
class IFilterSearchLifecycleObserver {
public:
    virtual ~IFilterSearchLifecycleObserver() = default;
    virtual void OnFilterSearchEnded() = 0;
};

// The Filter/Find block: turns a condition and a value into a filter of a view, and steps through what was found.
// Without init data it has no view and does nothing.
class FilterSearch : public UICOMP {
    OM_CLASS(FilterSearch, UICOMP)
public:
    enum FilterSearchDialogMode { FilterMode = 0, FindMode = 1 };

    void init(OM::MethodicObject* initData) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    void cascade_destroy() override;

    // The view knows by what each of its properties is filtered.
    bool SaveChildMemory(UICOMP* child) override { return child == m_highlightAll; }

    FilterSearchDialogMode GetMode() const;

    // Filters or searches by what the user entered; nothing without a value.
    void OnApplyFilterViewActions();

    // What only a screen would show.
    void SetUseBuiltInCueLines(bool on) { keep_property("UseBuiltInCueLines", on); }
    void SetShowFilterResult(bool on) { keep_property("ShowFilterResult", on); }
    void SetEnableRules(bool on) { keep_property("EnableRules", on); }

private:
    enum class Step { forward, back };

    IFilterableView* AskView() const;
    IFilterableView::ViewAction AskAction() const;
    void Run(const std::vector<ViewFilter*>& filters, IFilterableView::ViewAction action);
    void OfferValues();
    void ShowFilterOfView();
    void ShowFoundItem(Step step);
    void Clear();
    void ClearAll();

    OM_CHILD(UICOMP_enum, m_condition);
    OM_CHILD(UICOMP_string, m_value);
    OM_CHILD(UICOMP_toggle, m_highlightAll);
    OM_CHILD(UICOMP_button, m_next);
    OM_CHILD(UICOMP_button, m_previous);
    OM_CHILD(UICOMP_button, m_clear);
    OM_CHILD(UICOMP_button, m_clearAll);
    OM_REFERENCE(FilterSearchInitData, m_initData);
    OM_REFERENCE(OM::Object, m_shownItem);
};

struct FilterSearchFactory {
    static FilterSearch* Create(FilterSearchInitData* initData);
};

// What a Filter/Find dialog is opened on.
class FilterSearchInitData : public OM::MethodicObject {
    OM_CLASS(FilterSearchInitData, OM::MethodicObject)
public:
    void InitCreate(
        FilterSearch::FilterSearchDialogMode mode, IFilterableView* view, IFilterSearchLifecycleObserver* observer);

    FilterSearch::FilterSearchDialogMode GetMode() const { return m_mode; }
    IFilterableView* GetView() const { return m_view; }

    IFilterSearchLifecycleObserver* GetLifecycleObserver() const { return m_observer; }
    void SetLifecycleObserver(IFilterSearchLifecycleObserver* observer) { m_observer = observer; }

    // What only a screen would show: the view's other properties beside the active one.
    void SetShowAllProperties(bool) {}

private:
    FilterSearch::FilterSearchDialogMode m_mode = FilterSearch::FilterMode;
    IFilterableView* m_view = nullptr;
    IFilterSearchLifecycleObserver* m_observer = nullptr;
};

// Knows the one Filter/Find dialog of the session.
class FilterSearchPersistentCommandManager : public IFilterSearchLifecycleObserver {
public:
    static FilterSearchPersistentCommandManager* GetInstance();

    // None when no dialog is open.
    UIFW_command* GetPersistentCommand() const;
    void SetPersistentCommand(const UIFW_command* command);

    void OnFilterSearchEnded() override;

private:
    Tag m_command = NULL_TAG;
};

}
