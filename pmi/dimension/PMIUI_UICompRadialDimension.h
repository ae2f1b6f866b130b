#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseRadialDimension.h"
#include "common/mixed_in_interfaces.h"
#include "pmi/dimension/PMIUI_ICalloutService.h"

namespace Quor::PMIUI {

// The dialog "Radial Dimension" of PMI, which colours the hole that a callout describes.
class UICompRadialDimension : public Mixing<AnnotUI::UICompBaseRadialDimension, ICalloutService> {
    OM_CLASS(UICompRadialDimension, AnnotUI::UICompBaseRadialDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    int on_apply() override;
    void set_in_use(bool inUse) override;

protected:
    void GetAssociatedObjectsToSet(std::vector<Tag>& objects) override;
    void ImplicitlyUpdateAssociatedObjects() override;

private:
    void Highlight(bool on) { HighlightAssociatedGeometires(ask_builder(), m_associatedObjects, on); }

    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
