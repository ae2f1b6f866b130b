#pragma once

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/blocks/style/style_block.h"
#include "tests/support/text_annotation.h"

namespace Quor::AnnotUI {

void AddLeader(Annot::TextBuilder& builder, const Math::Point3& end, ANN_LEADER_type_t type = leaderPlain);

// Makes a dimension line from (0, 50) to (300, 50), with its text from 140 to 160. Of the extension lines only the
// first, at x 0, can carry symbols.
class WidthBuilder : public Annot::TextBuilder {
    OM_CLASS(WidthBuilder, Annot::TextBuilder)
protected:
    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData& data) const override;
};

// The drag handle of a line, as a hotspot shows it.
class LineHandle : public UICOMP {
    OM_CLASS(LineHandle, UICOMP)
public:
    OM_CHILD(UIFW_point_handle, m_handle);
};

ANNOT_annotation* CreateWidth(Tag view = NULL_TAG);

// Edits a text with straight leaders, as the annotation dialogs do: the preview follows each change, and so do the
// handles of its break symbols.
class LabelDialog : public UICOMP {
    OM_CLASS(LabelDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void dialog_post_constructor(DLG_cb_data_s*) override { m_foreshorteningSymbol->CreateHandles(); }
    OM::UpdateResult update() override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

    Annot::TextBuilder* GetText() const { return static_cast<Annot::TextBuilder*>(ask_builder()); }
    void UpdatePreview();

    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
