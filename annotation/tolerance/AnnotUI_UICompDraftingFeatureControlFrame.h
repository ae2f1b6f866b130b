/*
 * Fits the common feature control frame dialog to drawings by choosing its builder and its help
 * context.
 */
#pragma once

#include "annotation/tolerance/AnnotUI_UICompFeatureControlFrame.h"

namespace Quor::AnnotUI {

// The dialog "Feature Control Frame" of drawings.
class UICompDraftingFeatureControlFrame : public UICompFeatureControlFrame {
    OM_CLASS(UICompDraftingFeatureControlFrame, UICompFeatureControlFrame)
public:
    void init(OM::MethodicObject* annotation) override;
    const char* ask_help_context() override { return "DRF_FCF_BUILDER"; }

protected:
    // Only keeps the pointer; the block is not configured here.
    void SetForeshorteningSymbol(UICompForeshorteningSymbol* block);

private:
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
