#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseLinearDimension.h"
#include "common/mixed_in_interfaces.h"
#include "pmi/dimension/PMIUI_AssociatedObjectsForms.h"
#include "pmi/dimension/PMIUI_ICalloutService.h"

namespace Quor::PMIUI {

// The dialog "Linear Dimension" of PMI.
class UICompLinearDimension : public Mixing<AnnotUI::UICompBaseLinearDimension, ICalloutService> {
    OM_CLASS(UICompLinearDimension, AnnotUI::UICompBaseLinearDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    int on_apply() override;
    void set_in_use(bool inUse) override;

    // Shows the list or the sets, as the measurement type says; the second also fills them anew.
    void ConfigureAssociatedObjectsSetsSelections();
    void UpdateAssociatedObjectsBlock();

protected:
    void GetAssociatedObjectsToSet(std::vector<Tag>& objects) override;
    void ImplicitlyUpdateAssociatedObjects() override;

private:
    AssociatedObjectsForms GetForms() const { return { *m_associatedObjects, *m_associatedObjectsSets }; }

    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
    OM_CHILD(AnnotUI::UICompAssociatedObjectsSets, m_associatedObjectsSets);
};

}
