/*
 * Declares the dialog as a set of overrides that UICOMP's life cycle calls, over five child blocks
 * in two groups.
 */
#pragma once

#include "host/controls/choice_field.h"
#include "host/controls/expression_field.h"
#include "host/controls/group.h"
#include "host/controls/selection.h"

namespace Quor::PMIUI {

// The dialog "Suppress PMI Object": suppresses PMI by hand or by expressions, and turns away those that it can't.
class UICompSuppressPMI : public UICOMP {
    OM_CLASS(UICompSuppressPMI, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    OM::UpdateResult update() override;
    UIFW_STEP_t step_status(UICOMP* step) override;

private:
    // True only for the method that takes an existing expression; it governs both the field's
    // visibility and its required status.
    bool NeedsExpression() const;
    // May open message boxes, shrink the selection and clear legacy ties.
    void ScreenSelection();
    // Also removes the highlighting.
    void Deselect(const std::vector<Tag>& pmi);

    OM_CHILD(UICOMP_group, m_selectPMIGroup);
    OM_CHILD(UICOMP_selection, m_selectPMIObjects);
    OM_CHILD(UICOMP_group, m_suppressionGroup);
    OM_CHILD(UICOMP_enum, m_suppressionMethod);
    OM_CHILD(UICOMP_expression, m_selectExpression);
};

}
