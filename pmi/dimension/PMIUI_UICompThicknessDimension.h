#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseThicknessDimension.h"

namespace Quor::PMIUI {

// The dialog "Thickness Dimension" of PMI.
class UICompThicknessDimension : public AnnotUI::UICompBaseThicknessDimension {
    OM_CLASS(UICompThicknessDimension, AnnotUI::UICompBaseThicknessDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;

private:
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
