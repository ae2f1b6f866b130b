#pragma once

#include "host/annotation/leader/leader_definition.h"
#include "host/controls/selection.h"

namespace Quor {

// A selection of older PMI dialogs. While it exists, picks come from the PMI context.
class UICOMP_PMI_selection : public UICOMP_selection {
    OM_CLASS(UICOMP_PMI_selection, UICOMP_selection)
public:
    void init(OM::MethodicObject* object) override;
    void set_in_use(bool inUse) override;

    UIFW_STEP_t step_status(UICOMP*) override { return UIFW_STEP_optional; }
    bool okay() override { return true; }

    virtual KZUI_selection_s* ask_selection_context() const { return ask_git()->ask_context(); }

    // For selections that make leaders; answers the object that has the leader. Base: raises an internal error.
    virtual Tag add_leader_to_object(const Annot::LeaderDefinition& leader, Tag object);
    virtual void LeaderTypeChanged(ANN_LEADER_type_t /*former*/, ANN_LEADER_type_t /*present*/) {}

    // What the component that made the selection has left with it.
    virtual void* ask_client_data() const { return client_data; }

    virtual bool can_journal() const { return true; }

protected:
    OM_MEMBER(void*, client_data) = nullptr;
};

}
