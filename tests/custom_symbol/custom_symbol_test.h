/*
 * Drives a custom symbol dialog the way a user does: a master is picked in the library browser and
 * the symbol is then placed. Instances() searches the part and so also finds a symbol that is
 * still a preview, while ShownMaster() asks the preview itself. FirstCurve() gives the tests a
 * shape whose ends reveal place, scale and angle.
 */
#pragma once

#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/controls/toggles.h"
#include "host/drawing/sheets.h"
#include "tests/support/annotation_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using Annot::BaseUserSymbol;
using Tooling::LibraryMember;
using Tooling::SymbolLibrary;

constexpr const char *drafting = "Quor::AnnotUI::UICompCustomSymbol", *pmi = "Quor::PMIUI::UICompCustomSymbol";
constexpr const char *valve = "/symbols/valve.prt", *pump = "/symbols/pump.prt";

class CustomSymbolTest : public AnnotationTest {
protected:
    bool Browse(const char* path, const char* name = "") const
    {
        return user.Control<ToolingUI::ReuseBrowseViewDialog>("m_reuseLibraryBrowser").user_select(path, name);
    }

    std::vector<BaseUserSymbol*> Instances() const { return OM::AskObjectsOfPart<BaseUserSymbol>(part); }

    // Of the open dialog; empty while it shows none.
    UString ShownMaster() const
    {
        return Preview() ? static_cast<BaseUserSymbol*>(Preview())->master->name : UString();
    }

    // Cancels after placing, so that the preview of a next symbol does not stay behind in the
    // part.
    BaseUserSymbol* Make(const char* path, const Math::Point3& place = { 90, 70, 0 }, const char* dialog = drafting)
    {
        user.Open(dialog);
        Browse(path);
        auto* symbol = OM::Cast<BaseUserSymbol>(Place(place));
        user.Cancel();
        return symbol;
    }

    static const Headless::Shape& FirstCurve(const BaseUserSymbol& symbol)
    {
        return Headless::ShapeOf(symbol.pieces.GetRange().front()->GetTag());
    }
};

}
