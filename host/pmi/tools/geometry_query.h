#pragma once

#include "host/automation/picks.h"

namespace Quor::PMI {

// Finds the PMI that belong to picked geometry, in the displayed part and in its components.
class QueryPmiBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(QueryPmiBuilder, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT_LIST, Geometry);
    VALUE(bool, AreAttachedPMIIncluded);
    VALUE(bool, AreReferencingMemberObjectsIncluded);
    VALUE(bool, AreAllOccurrencesIncluded);
    VALUE(bool, CreatesResultsView);

    QueryPmiBuilder() { m_Geometry = OM::NewObject<SELECT_OBJECT_LIST>(); }

    // With a results view, that shows just what was found and becomes the work view, unless nothing was.
    int Commit() override;

    // The display instances that the commit found, as the displayed part shows them.
    const std::vector<Tag>& GetFoundPmi() const { return m_found; }

private:
    OM::Field<std::vector<Tag>> m_found { this };
};

// The one of the displayed part, 0 before there is one.
Tag AskQueryResultsView();

// That view exists and shows PMI.
bool CheckQueryResultsView();

// The work view shows these PMI while the filter below is registered and their part is displayed.
void DoTemporaryDisplay(const std::vector<Tag>& pmi);
bool IsInTemporaryDisplay(Tag object);

}

namespace Quor::PMIUI {

// Until the next dialog opens, the user can select only those of the temporary display, of the PMI that are there.
void RegisterGSFilterCb();

}
