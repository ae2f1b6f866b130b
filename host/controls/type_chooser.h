#pragma once

#include "host/controls/choice_field.h"

namespace Quor {

// The choice at the top of a dialog that has types: its first child, "m_types". It is filled from the dialog's
// ask_types and bound to the builder's property "Type", or to what set_parent_builder names. Until then it shows the
// remembered type, -1 without one.
//
// When the user chooses another type, the dialog's type_changed runs before its update; set_value calls neither.
class UIFW_types_block : public UICOMP_enum {
    OM_CLASS(UIFW_types_block, UICOMP_enum)
public:
    // False shows the names as they are.
    void SetTranslated(bool translated) { keep_property("Translated", translated); }

    bool user_choose(int type) override;

protected:
    void on_entry() override;

private:
    friend class UICOMP;

    void Fill();
};

}
