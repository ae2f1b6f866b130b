#pragma once

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/blocks/style/style_block.h"
#include "tests/support/text_annotation.h"
#include "tests/support/text_dialog.h"

namespace Quor::AnnotUI {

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

ANNOT_annotation* CreateWidth(Tag view);

// A text dialog whose annotation can carry break symbols.
class LabelDialog : public Tests::TextDialog {
    OM_CLASS(LabelDialog, Tests::TextDialog)
public:
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
