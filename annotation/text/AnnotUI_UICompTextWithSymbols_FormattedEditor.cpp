#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"

namespace Quor::AnnotUI {

bool UICompTextWithSymbols::IsValidForWYSIWYG() const { return false; }
UString UICompTextWithSymbols::GetBodyInnerHtml(const TEXT_lines_s&) { return {}; }
UString UICompTextWithSymbols::GetJsonFromApplicationText(const TEXT_lines_s&) { return {}; }
void UICompTextWithSymbols::GetContextMenu(const WYSIWYGContextData&, WYSIWYGContextMenu&) {}
void UICompTextWithSymbols::GetTooltip(const WYSIWYGHtmlElementData&, WYSIWYGBalloonToolTip&) {}

}
