#pragma once

#include "host/dialog/component.h"

namespace Quor::Annot {
class StyleBuilder;
}

namespace Quor::DraftingUI {

// A block whose fields show settings of a style builder. They start with the preferences each time, so the dialog
// doesn't remember them.
class UICompBaseBlock : public UICOMP {
    OM_CLASS(UICompBaseBlock, UICOMP)
public:
    // Binds each field to the setting of its name, also in the blocks inside. A field without a setting is greyed.
    static void HookupToBuilderAndApplyDisablingLogic(UICompBaseBlock* block, Annot::StyleBuilder* builder);

    void init(OM::MethodicObject* object) override;
    void refresh_dialog() override;
    OM::UpdateResult update() override;
    bool SaveChildMemory(UICOMP*) override { return false; }

protected:
    // Hides the fields that don't apply to the present values.
    virtual void ApplyDisablingLogic() {}
};

}
