#pragma once

#include "host/controls/group.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"

namespace Quor::PMIUI {

// The dialog "Find PMI Associated to Geometry": shows the PMI of picked geometry, in a view of their own or for a
// while.
class QueryPmi : public UICOMP {
    OM_CLASS(QueryPmi, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    const char* ask_help_context() override { return "pmi_find_associated_to_geometry"; }
    const char* ask_undo_name() override { return "Query PMI Symbols"; }

    OM::UpdateResult update() override;
    int on_apply() override;

private:
    void WriteResultsViewChoice();
    void OfferWhatFitsTheGeometry();
    int RunQuery();
    void ShowResult(const std::vector<Tag>& found);

    OM_CHILD(UICOMP_selection, m_geometry);
    OM_CHILD(UICOMP_toggle, m_createQueryResultsView);
    OM_CHILD(UICOMP_group, m_topGroup);
    OM_CHILD(UICOMP_group, m_includeGroup);
    OM_CHILD(UICOMP_toggle, m_areAttachedPMIIncluded);
    OM_CHILD(UICOMP_toggle, m_areReferencingMemberObjectsIncluded);
    OM_CHILD(UICOMP_toggle, m_areAllOccurrencesIncluded);
};

}
