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

    // Shows the list or the sets, as the measurement type says; the second also takes the objects along.
    void ConfigureAssociatedObjectsSetsSelections();
    void UpdateAssociatedObjectsBlock();

    // While the origin block reports a new plane.
    void UpdateAssociatityFromPlane();

private:
    AssociatedObjectsForms GetForms() const { return { *m_associatedObjects, *m_associatedObjectsSets }; }
    void MergeSetsIntoList();
    void SplitListIntoSets();
    void UpdateVectorsFromPlane();

    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
    OM_CHILD(AnnotUI::UICompAssociatedObjectsSets, m_associatedObjectsSets);
};

}
