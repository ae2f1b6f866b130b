#pragma once

#include "host/blocks/symbol/symbol_browser.h"

namespace Quor::AnnotUI {

// The browser at the top of a dialog whose subject is the picked symbol.
inline void ConfigureSymbolBrowser(ToolingUI::ReuseBrowseViewDialog& browser)
{
    constexpr int height = 200, symbolFolders = 1;
    browser.SetHeight(height, height);
    browser.SetFolderNavigatorMode(symbolFolders);
    browser.SetFolderGroupExpanded(false);
    browser.set_title("Symbol View");
}

}
