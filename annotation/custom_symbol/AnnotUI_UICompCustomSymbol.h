/*
 * Declares the drawing variant of the custom symbol dialog. It overrides only the start, the
 * defaults, the opening and the change of use; picking, notes and handles come from the base.
 */
#pragma once

#include "annotation/custom_symbol/AnnotUI_UICompBaseCustomSymbol.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"

namespace Quor::AnnotUI {

// The dialog "Custom Symbol" of drawings.
class UICompCustomSymbol : public UICompBaseCustomSymbol {
    OM_CLASS(UICompCustomSymbol, UICompBaseCustomSymbol)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void set_in_use(bool inUse) override;

    bool GetExpandDisabled() const { return m_expandDisabled; }

protected:
    void SetForeshorteningSymbol(UICompForeshorteningSymbol* block) { m_foreshorteningSymbol = block; }

private:
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
    // Handed to ForbidExpandingViews whenever the dialog comes into use or goes out of it.
    OM_UNLOGGED_MEMBER(bool, m_expandDisabled) = false;
};

}
