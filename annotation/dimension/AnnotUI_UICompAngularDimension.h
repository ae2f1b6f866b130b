/*
 * Declares the angular dialog that adds a driving value and a foreshortening symbol to the shared
 * angular dialog, and overrides its start, its defaults and its reaction to the context.
 */
#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseAngularDimension.h"

namespace Quor::AnnotUI {

// The dialog "Angular Dimension" on drawings and in sketches.
class UICompAngularDimension : public UICompBaseAngularDimension {
    OM_CLASS(UICompAngularDimension, UICompBaseAngularDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;

protected:
    void CascadeConfigureBasedOnContext(Annot::Context::Type type) override;

private:
    OM_CHILD(UICompDrivingValue, m_driving);
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
