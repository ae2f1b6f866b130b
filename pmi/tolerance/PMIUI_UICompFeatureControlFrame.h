#pragma once

#include "annotation/tolerance/AnnotUI_UICompFeatureControlFrame.h"
#include "pmi/tolerance/PMIUI_PmiUtils.h"

namespace Quor::PMIUI {

// The dialog "Feature Control Frame" of PMI: the frame belongs to objects of the model, and the advisor has a say.
class UICompFeatureControlFrame : public AnnotUI::UICompFeatureControlFrame {
    OM_CLASS(UICompFeatureControlFrame, AnnotUI::UICompFeatureControlFrame)
public:
    void init(OM::MethodicObject* annotation) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    const char* ask_memory_token() override { return "PMIUI_UIFeatureControlFrame"; }

protected:
    void PostUpdateAnnotation() override;
    Validation PrePlacementValidation(bool isAutoPlacement) override;

private:
    AdvisorSteps GetAdvisor();

    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
