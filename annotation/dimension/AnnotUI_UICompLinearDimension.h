/*
 * Declares the linear dimension dialog, which adds a settings title, a driving value group and
 * drawing defaults to the shared linear base.
 */
#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseLinearDimension.h"

namespace Quor::AnnotUI {

// The dialog "Linear Dimension" on drawings and in sketches.
class UICompLinearDimension : public UICompBaseLinearDimension {
    OM_CLASS(UICompLinearDimension, UICompBaseLinearDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;

private:
    // Called after construction and after each update, so an override has to give the same result
    // however often it runs.
    virtual void UpdateMeasurementVisibility();

    OM_CHILD(UICompDrivingValue, m_driving);
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
