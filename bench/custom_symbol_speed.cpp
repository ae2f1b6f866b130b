// Placing a custom symbol doesn't depend on how many pieces it has, nor editing one on what else the part holds.

#include "bench/measure.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/controls/selection.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "host/system/reset.h"
#include "tests/support/text_annotation.h"

namespace Quor::Bench {

namespace {

constexpr const char* dialog = "Quor::AnnotUI::UICompCustomSymbol";

// Puts a symbol of upright parallel lines into the library, opens the dialog and picks the symbol
// there. The caller chooses only the number of pieces, not the size.
void PickHatchedSymbol(ScriptedUser& user, std::int64_t lines)
{
    Tooling::LibraryMember master { .path = "/symbols/hatched.prt", .name = "Hatched", .curves = {} };
    for (int i = 0; i < lines; i++) {
        // The lines share a width of 10 whatever their number: 10 of them stand 1 apart, 1,000 of
        // them 0.01.
        const double x = 10.0 * i / static_cast<double>(lines);
        master.curves.push_back({ .kind = Headless::ShapeKind::Line, .start = { x, 0, 0 }, .end = { x, 10, 0 } });
    }
    // Comes before the dialog opens, so that the browser can find the member by path and name.
    Tooling::SymbolLibrary::Set(master);
    user.Open(dialog);
    user.Find<ToolingUI::ReuseBrowseViewDialog>("m_reuseLibraryBrowser")->user_select(master.path, master.name);
}

void MoveCursorWithACustomSymbol(benchmark::State& state)
{
    System::ResetAll();
    Headless::CreatePart("part");
    const Tag view = Headless::CreateView();
    ScriptedUser user;
    PickHatchedSymbol(user, state.range(0));
    // The origin field needs the focus for the cursor to carry the symbol.
    user.Focus(user.Find("m_origin/m_origin"));
    Measure(state, 200, [&](int step) { user.MoveCursor({ 2.45 * step, -5.0 + 0.125 * step, 0 }, view); });
}

void OpenACustomSymbolForEditing(benchmark::State& state)
{
    System::ResetAll();
    const Tag part = Headless::CreatePart("part");
    Headless::CreateTexts(state.range(0));
    // Settles the update that the new texts call for before anything is measured.
    UPDATE_do_update_no_message();
    Headless::CreateView();
    ScriptedUser user;
    PickHatchedSymbol(user, 10);
    // This pick places a symbol for good: cancelling the dialog doesn't take it back, and the
    // lookup below finds it in the part.
    user.Find<UICOMP_selection>("m_origin/m_origin")->user_pick({ .point = { -100, -100, 0 } });
    user.Cancel();
    Annot::BaseUserSymbol* symbol = OM::AskObjectsOfPart<Annot::BaseUserSymbol>(part).at(0);
    Measure(state, 2, [&](int) {
        user.Open(dialog, symbol);
        user.Cancel();
    });
}

COMPARE(MoveCursorWithACustomSymbol, .small = 10, .large = 1'000, .growth = 2);
COMPARE(OpenACustomSymbolForEditing, .small = 0, .large = 100'000, .growth = 1.1);

}

}
