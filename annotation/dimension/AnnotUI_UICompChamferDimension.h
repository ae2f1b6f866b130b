#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseChamferDimension.h"

namespace Quor::AnnotUI {

// The dialog "Chamfer Dimension" on drawings.
class UICompChamferDimension : public UICompBaseChamferDimension {
    OM_CLASS(UICompChamferDimension, UICompBaseChamferDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;

private:
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
