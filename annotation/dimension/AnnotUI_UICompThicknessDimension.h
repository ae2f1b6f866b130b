/*
 * Declares the thickness dimension dialog, a thin layer over the shared thickness base that adds
 * its own builder, settings title and origin defaults for drawings.
 */
#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseThicknessDimension.h"

namespace Quor::AnnotUI {

// The dialog "Thickness Dimension" on drawings.
class UICompThicknessDimension : public UICompBaseThicknessDimension {
    OM_CLASS(UICompThicknessDimension, UICompBaseThicknessDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;

private:
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
