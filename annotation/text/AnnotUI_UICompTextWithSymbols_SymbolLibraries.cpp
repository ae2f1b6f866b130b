#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"

namespace Quor::AnnotUI {

void UICompTextWithSymbols::UpdateFromSymbolLibraryLocation() {}
void UICompTextWithSymbols::UpdateSymbolListFromLibrary(SymbolLibraryLocation) {}
void UICompTextWithSymbols::UpdateInsertSymbolSensitivity() {}
void UICompTextWithSymbols::UpdateFromSymbolSizeMethod() {}
void UICompTextWithSymbols::UpdateSelectedUDSymbolParameters() {}
void UICompTextWithSymbols::CalculateUDSParameters(bool) {}
void UICompTextWithSymbols::InsertUserDefinedSymbol() {}
void UICompTextWithSymbols::CalcLengthHeightForSelectedSymbol(double, double, double*, double*) {}
void UICompTextWithSymbols::CalcScaleAspectRatioForSelectedSymbol(double, double, double*, double*) {}

}
