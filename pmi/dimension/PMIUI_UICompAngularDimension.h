#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseAngularDimension.h"
#include "pmi/dimension/PMIUI_AssociatedObjectsForms.h"

namespace Quor::PMIUI {

// The dialog "Angular Dimension" of PMI. Its associated objects move between list and sets with the measurement type.
class UICompAngularDimension : public AnnotUI::UICompBaseAngularDimension {
    OM_CLASS(UICompAngularDimension, AnnotUI::UICompBaseAngularDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;

private:
    AssociatedObjectsForms GetForms() const { return { *m_associatedObjects, *m_associatedObjectsSets }; }
    void ConfigureAssociatedObjectsSetsSelections();
    void UpdateAssociatedObjectsBlock();
    void MergeSetsIntoList();
    void SplitListIntoSets();
    void UpdateVectorsFromPlane();
    void UpdateAssociatityFromPlane();

    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
    OM_CHILD(AnnotUI::UICompAssociatedObjectsSets, m_associatedObjectsSets);
};

}
