#pragma once

#include "host/controls/choice_field.h"
#include "host/controls/group.h"

namespace Quor::PMIUI {

// The dialog "Paste Special": pastes copied PMI as new objects, or as further display instances.
class UICompPasteSpecial : public UICOMP {
    OM_CLASS(UICompPasteSpecial, UICOMP)
public:
    enum PasteOption { pmiObject = 0, displayInstance = 1 };

    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    int on_apply() override;

private:
    // 1 when the clipboard can't be pasted the chosen way, which the user has been told; else 0.
    int PerformPasteOperation() const;

    OM_CHILD(UICOMP_group, m_output);
    OM_CHILD(UICOMP_enum, m_pasteOptions);
};

}
