#pragma once

#include "common/mixed_in_interfaces.h"
#include "pmi/navigator/PMIUI_FilterSearchInitData.h"

namespace Quor::PMIUI {

// How the engine reaches the tree of a navigator.
class IFilterableTree : public OM::IBaseOMInterface {
public:
    virtual Portico::MFW::Coordinator* GetCoordinator() const;
    virtual DLG_cb_data_s* GetMTDialogData();

protected:
    IFilterableTree() = default;
};

enum class DropHighlightAction { reset = 0, highlight = 1, unhighlight = 2 };

// A node that shows whether a search found it.
class IFilterableNode : public OM::IBaseOMInterface {
public:
    virtual void ProcessSearchDropHighlight(DropHighlightAction action);

protected:
    IFilterableNode() = default;
};

// Filters and searches the tree of one navigator by the texts of its columns. Each column has at most one filter for
// each view action, and a node passes when all of them hold.
class TreeFilterAndSearchHandler : public Mixing<OM::MethodicObject, UI::Comp::IFilterableView> {
    OM_CLASS(TreeFilterAndSearchHandler, OM::MethodicObject)
public:
    using DialogMode = UI::Comp::FilterSearch::FilterSearchDialogMode;

    void cascade_destroy() override;

    // Ends the Filter/Find dialog that is open, whichever navigator it serves.
    void LaunchFilterAndSearchDialog(MBDTreeBaseColumns* column, DialogMode mode);

    // For all view actions; the tree is filtered again by the other columns.
    virtual void ClearColumnFilters(Portico::MFW::IColumn* column);

    // The block knows no columns: its one property is the active column.
    bool IsFiltered() const override { return false; }
    OM::Object* GetFilterRootItem() const override { return nullptr; }
    UString GetActiveItemPropertyId() override { return {}; }
    bool IsItemPropertyFiltered(const UString&) const override { return false; }
    int GetItemPropertyType(const UString&) override { return UI::Comp::ViewFilter::textType; }
    std::vector<UString> GetCustomPropertyFilterConditions(const UString&) override { return {}; }
    const UI::Comp::ViewFilter* FindFilter(const UString& propertyId, ViewAction action) const override;
    std::vector<UString> GetAllItemPropertyValues(const UString& propertyId) override;
    bool OnAddFiltersToViewAction(const std::vector<UI::Comp::ViewFilter*>& filters, ViewAction action) override;
    bool OnRemoveFilterFromViewAction(UI::Comp::ViewFilter*, ViewAction) override { return true; }
    bool OnClearItemPropertyFilters(const UString&) override { return false; }
    bool OnClearFilterViewAction(ViewAction action) override;
    bool OnClearAllFilterViewActions() override;
    bool OnApplyFilterViewActions() override;
    std::vector<OM::Object*> GetAllFoundFilterableItems(bool all) override;
    void SetHighlightAllFoundFilterableItems(bool on) override { m_highlightAllFoundInSearch = on; }
    bool OnShowFilterableItem(OM::Object* item) override;

private:
    friend struct TreeFilterAndSearchHandlerFactory;
    using Node = Portico::MFW::Node;
    class ColumnTests;

    virtual bool ApplyViewFilters(const ViewAction& action);
    virtual void ShowAllNodes(Portico::MFW::Tree* tree);
    virtual void ShowAndExpandNodes(const OM::Set& passed);
    virtual void ApplyFiltersToSubTree(
        const ViewAction& action, const ColumnTests& tests, Node* node, OM::Set& passed, bool& activeColumnFailed);
    virtual bool IsValidNodeForSearch(const Node* node) { return !node->IsHidden(); }
    virtual bool IsValidNodeForFilter(const Node* node) { return !node->IsHidden(); }
    virtual void UpdatePresentations();
    virtual FilterSearchInitData* CreateFilterSearchInitData(MBDTreeBaseColumns* column, DialogMode mode);
    virtual void DeleteFilterSearchInitData();
    virtual void DeleteViewActionToColumnViewFilterMapMap();
    virtual void ClearFoundInSearchList();
    virtual bool IsNodePassesFilterTestOnActiveColumn(const Node* node, const ColumnTests& tests) const;
    virtual MBDTreeBaseColumns* GetActiveColumn() const;

    void InitCreate(IFilterableTree* tree);
    Portico::MFW::Coordinator* GetCoordinator() const;
    Portico::MFW::Tree* GetTree() const;

    OM_object_map* FindColumnMap(int action) const;
    void AddViewFilter(ViewAction action, MBDTreeBaseColumns* column, const UI::Comp::ViewFilter* filter);
    void DeleteColumnMap(int action);

    void FilterTree(ViewAction action);
    void SearchTree(ViewAction action);
    bool ApplyFiltersToRoots(ViewAction action, OM::Set& passed);
    void UpdateFoundInSearch(Node* node, bool isFound, OM::Set& found);

    OM_MEMBER(IFilterableTree*, m_filterableTree) = nullptr;
    OM_REFERENCE(FilterSearchInitData, m_filterSearchInitData);  // Owned; outlives its dialog
    OM_REFERENCES(OM::Object, m_foundInSearch);
    OM_REFERENCE(OM_int_object_map, m_viewActionToColumnViewFilterMapMap);  // Owned, with its maps and their filters
    OM_MEMBER(ViewAction, m_currentViewAction) = NoAction;
    OM_MEMBER(bool, m_highlightAllFoundInSearch) = false;
};

struct TreeFilterAndSearchHandlerFactory {
    static TreeFilterAndSearchHandler* Create(IFilterableTree* tree);
};

}
