#pragma once

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "tests/support/text_annotation.h"

namespace Quor::AnnotUI {

void AddLeader(Annot::TextBuilder& builder, const Math::Point3& end, ANN_LEADER_type_t type = leaderPlain);

// Edits a text with straight leaders, as the annotation dialogs do: the preview follows each change, and so do the
// handles of its break symbols.
class LabelDialog : public UICOMP {
    OM_CLASS(LabelDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void dialog_post_constructor(DLG_cb_data_s*) override { m_foreshorteningSymbol->CreateHandles(); }
    OM::UpdateResult update() override;

    Annot::TextBuilder* GetText() const { return static_cast<Annot::TextBuilder*>(ask_builder()); }
    void UpdatePreview();

    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
