#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"

namespace Quor::AnnotUI {

void UICompTextWithSymbols::InsertEmbeddedExpression() {}
void UICompTextWithSymbols::InsertEmbeddedObjectAttribute() {}
void UICompTextWithSymbols::InsertEmbeddedPartAttribute() {}
void UICompTextWithSymbols::InsertEmbeddedSheetZoneReferenceAttribute() {}

}
