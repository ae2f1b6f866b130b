/*
 * Declares the radial dimension dialog, which joins the shared radial base with the steps for
 * secondary callouts. The overrides are the points at which the callout steps are slotted into the
 * course of the base dialog.
 */
#pragma once

#include "annotation/dimension/AnnotUI_SecondaryCalloutSteps.h"
#include "annotation/dimension/AnnotUI_UICompBaseRadialDimension.h"
#include "common/mixed_in_interfaces.h"

namespace Quor::AnnotUI {

// The dialog "Radial Dimension" on drawings, where a callout can show its depths as dimensions of their own.
class UICompRadialDimension : public Mixing<UICompBaseRadialDimension, SecondaryCalloutSteps> {
    // Names the radial base as parent, though the C++ base is the Mixing template around it.
    OM_CLASS(UICompRadialDimension, UICompBaseRadialDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    int on_apply() override;

protected:
    // Together with update() and on_apply(), these hooks keep the secondary callouts in step with
    // the preview; an override further down has to call them on.
    void CascadeUpdateFromAssociativity(int index) override;
    void CascadePreProcessAutoPlacement() override;
    void DeleteAnnotationObject() override;
    void PostSetAnnotationObject(Tag annotation) override;
    MenuItems ListMenuItems(GIT_popup_event_s& event) override;

private:
    OM_CHILD(UICompDrivingValue, m_driving);
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
