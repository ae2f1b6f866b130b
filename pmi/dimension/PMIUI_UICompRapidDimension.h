#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseRapidDimension.h"

namespace Quor::PMIUI {

// The dialog "Rapid Dimension" of PMI. It only creates: each dimension is edited in the dialog of its kind.
class UICompRapidDimension : public AnnotUI::UICompBaseRapidDimension {
    OM_CLASS(UICompRapidDimension, AnnotUI::UICompBaseRapidDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;

private:
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
