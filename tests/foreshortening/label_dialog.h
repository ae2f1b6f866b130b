#pragma once

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/annotation/core/annotation_object.h"
#include "host/blocks/style/style_block.h"
#include "tests/support/text_annotation.h"
#include "tests/support/text_dialog.h"

namespace Quor::AnnotUI {

Headless::Shape Line(const Math::Point3& start, const Math::Point3& end);

// A dimension whose lines a test can choose. At first it has a dimension line from (0, 50) to (300, 50), with its text
// from 140 to 160, and of the extension lines only the first, at x 0, can carry symbols.
class Width : public ANNOT_annotation {
    OM_CLASS(Width, ANNOT_annotation)
public:
    std::vector<Annot::SymbolLine> GetSymbolLines() const override { return lines; }

    std::vector<Annot::SymbolLine> lines {
        { Annot::SymbolLine::ExtensionLine, 1, Line({ 0, 0, 0 }, { 0, 50, 0 }) },
        { Annot::SymbolLine::ArrowLine, 1, Line({ 0, 50, 0 }, { 300, 50, 0 }), { { 140, 50, 0 }, { 160, 50, 0 } } },
    };
};

// Makes a dimension with the lines of Width.
class WidthBuilder : public Annot::TextBuilder {
    OM_CLASS(WidthBuilder, Annot::TextBuilder)
public:
    VALUE(int, Subtype);

protected:
    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData& data) const override;
};

// The drag handle of a line, as a hotspot shows it.
class LineHandle : public UICOMP {
    OM_CLASS(LineHandle, UICOMP)
public:
    OM_CHILD(UIFW_point_handle, m_handle);
};

Width* CreateWidth(Tag view, int subtype = 1);

// A text dialog whose annotation can carry break symbols.
class LabelDialog : public Tests::TextDialog {
    OM_CLASS(LabelDialog, Tests::TextDialog)
public:
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);
};

}
