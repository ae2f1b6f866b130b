#pragma once

#include <optional>
#include <vector>

#include "host/object_model/managed_members.h"
#include "host/system/ustring.h"

namespace Quor::UI::Comp {

// In the order in which they are offered.
enum class FilterCondition { contains, equals, doesNotContain, doesNotEqual, beginsWith, endsWith };

// In the user's language.
std::vector<UString> AskFilterConditionLabels();

// The first with this label, in any letter case.
std::optional<FilterCondition> FindFilterCondition(const UString& label);

// One condition on one property of the items of a view.
class ViewFilter : public OM::Object {
    OM_CLASS(ViewFilter, OM::Object)
public:
    static constexpr int textType = 3;

    struct Terms {
        Tag filteredRootItem = NULL_TAG;
        UString filteredItemPropertyId = {};
        int dataType = textType;
        UString basePropertyValue = {};
        UString filterCondition = {};  // Its label
        int logicalOperator = 0;
    };

    const UString& GetName() const { return m_name; }
    const Terms& GetTerms() const { return m_terms; }
    void SetTerms(const Terms& terms) { m_terms = terms; }

    const UString& GetBasePropertyValue() const { return m_terms->basePropertyValue; }
    const UString& GetFilterCondition() const { return m_terms->filterCondition; }

private:
    friend struct ViewFilterFactory;

    OM::Field<UString> m_name { this };
    OM::Field<Terms> m_terms { this };
};

struct ViewFilterFactory {
    // The caller owns the filter.
    static ViewFilter* Create(const UString& name, const ViewFilter::Terms& terms);
};

// A view that the Filter/Find block can filter and search.
class IFilterableView : public OM::IBaseOMInterface {
public:
    enum ViewAction : int { NoAction = 0, Filter = 1, FilterMore = 2, Search = 3, SearchMore = 4 };

    virtual bool IsFiltered() const = 0;
    virtual OM::Object* GetFilterRootItem() const = 0;
    virtual UString GetActiveItemPropertyId() = 0;
    virtual bool IsItemPropertyFiltered(const UString& propertyId) const = 0;
    virtual int GetItemPropertyType(const UString& propertyId) = 0;

    // Empty for the standard conditions.
    virtual std::vector<UString> GetCustomPropertyFilterConditions(const UString& propertyId) = 0;

    // What the property is filtered or searched by now; none when it isn't.
    virtual const ViewFilter* FindFilter(const UString& propertyId, ViewAction action) const = 0;

    // Offered to choose from.
    virtual std::vector<UString> GetAllItemPropertyValues(const UString& propertyId) = 0;

    // The caller keeps the filters.
    virtual bool OnAddFiltersToViewAction(const std::vector<ViewFilter*>& filters, ViewAction action) = 0;

    virtual bool OnRemoveFilterFromViewAction(ViewFilter* filter, ViewAction action) = 0;
    virtual bool OnClearItemPropertyFilters(const UString& propertyId) = 0;
    virtual bool OnClearFilterViewAction(ViewAction action) = 0;
    virtual bool OnClearAllFilterViewActions() = 0;

    // Runs the action to which filters were added last.
    virtual bool OnApplyFilterViewActions() = 0;

    virtual std::vector<OM::Object*> GetAllFoundFilterableItems(bool all) = 0;
    virtual void SetHighlightAllFoundFilterableItems(bool on) = 0;
    virtual bool OnShowFilterableItem(OM::Object* item) = 0;
};

}
