#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseCurveLengthDimension.h"

namespace Quor::AnnotUI {

// The dialog "Arc Length Dimension" on drawings.
class UICompCurveLengthDimension : public UICompBaseCurveLengthDimension {
    OM_CLASS(UICompCurveLengthDimension, UICompBaseCurveLengthDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;

private:
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
