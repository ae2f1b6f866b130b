#include "host/blocks/text/formatted_text_editor.h"

#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

void UICompWYSIWYGTextEditor::InsertAtCursor(const TEXT_lines_s&) {}
void UICompWYSIWYGTextEditor::InsertAroundCursor(const TEXT_lines_s&) {}
void UICompWYSIWYGTextEditor::RepopulateTemporaryHtml() {}
void UICompWYSIWYGTextEditor::SetTextFormatOptions(const TextFormatOptions&) {}
void UICompWYSIWYGTextEditor::SetHtmlGenerator(IWYSIWYGHtmlGenerator*) {}
void UICompWYSIWYGTextEditor::SetContextMenuSource(IWYSIWYGContextMenuSource*) {}
void UICompWYSIWYGTextEditor::SetBalloonToolTipSource(IWYSIWYGBalloonToolTipSource*) {}
void UICompWYSIWYGTextEditor::SetAcceleratorObserver(IWYSIWYGAcceleratorObserver*) {}
void UICompWYSIWYGTextEditor::SetKeystrokeObserver(UIFWHelper::IKeystrokeObserver*) {}
void UICompWYSIWYGTextEditor::SetCursorPositionObserver(IWYSIWYGCursorPositionObserver*) {}

OM_SCHEMA(UICompWYSIWYGTextEditor, OM::Component, OM_ATTRIBUTE(0, m_lines));

}
