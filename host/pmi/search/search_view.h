#pragma once

#include "host/display/views.h"
#include "host/pmi/search/criteria.h"

namespace Quor::PMI {

// A model view that shows what a search found, and keeps how it was found.
class SearchModelView : public VIEW_base {
    OM_CLASS(SearchModelView, VIEW_base)
public:
    // It looks as the work view does.
    static SearchModelView* Create(Tag part, const UString& name);

    // In place of those that it had; it takes copies.
    void KeepCriteria(const std::vector<SearchCriteria*>& searched);

    OM::OwnedArrayField<SearchCriteria> criteria { this };
    OM::Field<int> scope { this };
};

}
