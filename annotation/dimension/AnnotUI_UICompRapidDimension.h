/*
 * Declares the rapid dimension dialog, which adds a driving value group and drawing defaults to
 * the shared rapid base.
 */
#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseRapidDimension.h"

namespace Quor::AnnotUI {

// The dialog "Rapid Dimension" on drawings and in sketches.
class UICompRapidDimension : public UICompBaseRapidDimension {
    OM_CLASS(UICompRapidDimension, UICompBaseRapidDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;

private:
    // Placed between the measurement and settings groups, and skipped in that chain while
    // invisible.
    OM_CHILD(UICOMP_group, m_drivingGroup);
    OM_CHILD(UICompDrivingValue, m_driving);
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
