#pragma once

#include "host/blocks/text/formatted_text_editor.h"

namespace Quor::AnnotUI {

// Entries of the menu of a reference in the formatted editor. Each opens the dialog in which the user chooses another
// one; when cancelled, nothing changes.
WYSIWYGMenuAction ReplaceExpressionAction(UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element);
WYSIWYGMenuAction ReplaceObjectAttributeAction(UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element);
WYSIWYGMenuAction ReplacePartAttributeAction(UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element);
WYSIWYGMenuAction ReplaceSheetZonesAction(UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element);

// Shows the value of an expression with this number of decimals.
WYSIWYGMenuAction ExpressionPrecisionAction(
    UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element, int precision);

}
