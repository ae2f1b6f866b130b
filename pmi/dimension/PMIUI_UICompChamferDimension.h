#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseChamferDimension.h"

namespace Quor::PMIUI {

// The dialog "Chamfer Dimension" of PMI.
class UICompChamferDimension : public AnnotUI::UICompBaseChamferDimension {
    OM_CLASS(UICompChamferDimension, AnnotUI::UICompBaseChamferDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;

private:
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
