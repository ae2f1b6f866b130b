#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"

namespace Quor::AnnotUI {

void UICompTextWithSymbols::MakeLibraryBrowser() {}
void UICompTextWithSymbols::ConfigureCustomSymbols() {}
void UICompTextWithSymbols::OnLibrarySelectionChanged() {}
void UICompTextWithSymbols::OnInsertCustomSymbol() {}
void UICompTextWithSymbols::InsertCustomSymbol() {}
Tag UICompTextWithSymbols::CreateSymbolInstance() { return NULL_TAG; }
void UICompTextWithSymbols::UpdateCustomSymbolList() {}
void UICompTextWithSymbols::UpdateOnSymbolAlignmentChange() {}
void UICompTextWithSymbols::SetSymbolAlignmentVisibility(bool show) { m_showSymbolAlignment = show; }

}
