#pragma once

#include "host/blocks/symbol/symbol_browser.h"

namespace Quor {

// Of the library of custom symbols.
ToolingUI::ReuseBrowseViewDialog* CreateSymbolBrowser(int height = 200);

// The symbols stand open, the folders folded up.
void ConfigureSymbolBrowser(ToolingUI::ReuseBrowseViewDialog& browser, bool offersFilter);

// True for the master that is being edited, which the user is told.
bool RefuseSymbolInEdit(UICOMP& dialog, const ToolingUI::MemberViewItem& item);

}
