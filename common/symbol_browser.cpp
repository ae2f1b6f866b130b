/*
 * Builds the browser over the custom symbol library, arranges its folder and symbol groups, and
 * reports a symbol that would be placed in itself. Creating and configuring are separate calls,
 * and only the first sets the height.
 */
#include "common/symbol_browser.h"

#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/dialog/framework.h"
#include "host/system/localisation.h"

namespace Quor {

using namespace ToolingUI;

ReuseBrowseViewDialog* CreateSymbolBrowser(int height)
{
    ReuseBrowseViewDialog* browser = ReuseBrowseViewDialogFactory::Create(CreateCustomSymbolLibraryEntryCollection());
    browser->SetHeight(height, height);
    return browser;
}

void ConfigureSymbolBrowser(ReuseBrowseViewDialog& browser, bool offersFilter)
{
    browser.GetFolderNavigator()->SetMode(FolderNavigator::symbolFolders);
    browser.GetFolderGroup()->set_group_expanded_state(false);
    browser.GetBrowseView()->set_title("Symbol View");
    browser.GetBrowseView()->set_group_expanded_state(true);
    browser.GetBrowseView()->GetBrowseViewToolbar()->GetFilterTypeWidget()->set_visibility(offersFilter);
}

bool RefuseSymbolInEdit(UICOMP& dialog, const MemberViewItem& item)
{
    const bool isInEdit = VODIROCustomSymbolUtils::VODIROCustomSymbolIsInEdit(item);
    // This only tells the user; the caller must drop the item when the answer is true.
    if (isInEdit)
        dialog.ask_framework()->error(
            &dialog, Annot::symbolInItself, nat110("Custom Symbols may not contain instances of themselves."), true);
    return isInEdit;
}

}
