/*
 * Puts a valve symbol into the text of the open dialog by way of its controls: category, library,
 * then insert button.
 */
#include "tests/note/note_test.h"

#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/blocks/symbol/symbol_browser.h"

namespace Quor::Tests {

void NoteTest::InsertValve()
{
    user.Choose("m_text/m_textblock/m_category", AnnotUI::UICompTextWithSymbols::categoryCustomSymbol);
    // A failure returns from this method only; the calling test goes on.
    ASSERT_TRUE(user.Control<ToolingUI::ReuseBrowseViewDialog>("m_text/m_textblock/m_reuseLibraryBrowser")
                    .user_select("/symbols/valve.prt", ""));
    user.Press("m_text/m_textblock/m_insertCustomSymbol");
}

}
