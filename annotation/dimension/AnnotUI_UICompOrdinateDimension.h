#pragma once

#include "annotation/dimension/AnnotUI_UICompBaseOrdinateDimension.h"

namespace Quor::AnnotUI {

// The dialog "Ordinate Dimension" on drawings. No view can be expanded while it is open.
class UICompOrdinateDimension : public UICompBaseOrdinateDimension {
    OM_CLASS(UICompOrdinateDimension, UICompBaseOrdinateDimension)
public:
    void init(OM::MethodicObject* dimension) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void set_in_use(bool inUse) override;

protected:
    void ReconfigureDialogFromType() override;

private:
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
    OM_MEMBER(bool, m_expandDisabled) = false;  // By this dialog
};

}
