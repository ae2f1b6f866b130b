#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseCurveLengthDimension.h"

namespace Quor::PMIUI {

// The dialog "Arc Length Dimension" of PMI.
class UICompCurveLengthDimension : public AnnotUI::UICompBaseCurveLengthDimension {
    OM_CLASS(UICompCurveLengthDimension, AnnotUI::UICompBaseCurveLengthDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;

private:
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
