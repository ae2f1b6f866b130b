/*
 * Ties the common datum target dialog to the builder for drawings, which init creates or opens.
 */
#pragma once

#include "annotation/tolerance/AnnotUI_UICompDatumTarget.h"

namespace Quor::AnnotUI {

// The dialog "Datum Target" of drawings.
class UICompDraftingDatumTarget : public UICompDatumTarget {
    OM_CLASS(UICompDraftingDatumTarget, UICompDatumTarget)
public:
    void init(OM::MethodicObject* annotation) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    // Mends the inner diameter first, then lets the base class show the fields.
    void dialog_post_constructor(DLG_cb_data_s* data) override;

protected:
    void SetForeshorteningSymbol(UICompForeshorteningSymbol* block);

private:
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
