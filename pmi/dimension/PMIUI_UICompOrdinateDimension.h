#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseOrdinateDimension.h"

namespace Quor::PMIUI {

// The dialog "Ordinate Dimension" of PMI.
class UICompOrdinateDimension : public AnnotUI::UICompBaseOrdinateDimension {
    OM_CLASS(UICompOrdinateDimension, AnnotUI::UICompBaseOrdinateDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;

protected:
    bool UseOriginList() const override { return false; }
    void GetAssociatedObjectsToSet(std::vector<Tag>& objects) override;

private:
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
