#pragma once

#include "host/blocks/symbol/symbol_browser.h"

namespace Quor {

// Of the library of custom symbols.
ToolingUI::ReuseBrowseViewDialog* CreateSymbolBrowser(int height = 200);

// For a dialog whose subject is the picked symbol: the symbols stand open, the folders folded up.
void ConfigureSymbolBrowser(ToolingUI::ReuseBrowseViewDialog& browser);

// True for the master that is being edited, which the user is told.
bool RefuseSymbolInEdit(UICOMP& dialog, const ToolingUI::MemberViewItem& item);

}
