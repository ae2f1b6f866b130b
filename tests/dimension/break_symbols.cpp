/*
 * Checks where foreshortening symbols stand on the lines of dimensions, how they slide and what
 * they survive. A symbol is added through the popup menu of a line, which OnLine from the base
 * fixture makes ready, and its position is read back from the builder of the open dialog. Most
 * expectations compare that position with a point worked out from the geometry, often after
 * closing and reopening the dialog so that the stored symbol is the one read.
 */
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbolHandle.h"
#include "host/annotation/leader/foreshortening_symbols.h"
#include "host/dialog/handles.h"
#include "host/part/model_update.h"
#include "tests/dimension/dimension_test.h"
#include "tests/support/dimensions.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

using AnnotUI::UICompStyle;
using Collection = JA::DimensionCollection;
using Headless::CreateArc;
using Headless::CreateLine;
using Math::Point3;

constexpr const char* add = "Add Foreshortening Symbol";

class BreakSymbolsOnDimensions : public DimensionTest {
protected:
    // Collects the symbols line by line, in the order in which the live dimension lists its lines.
    // It needs an open dialog with a preview, as it dereferences Live without a check.
    std::vector<Point3> Places() const
    {
        std::vector<Point3> places;
        const auto* builder = static_cast<Annot::GlueBuilder*>(Dialog().ask_builder());
        for (const Annot::SymbolLine& line : Live()->GetSymbolLines())
            for (const Annot::PlacedSymbol& symbol : builder->GetForeshorteningSymbol()->GetSymbolsOn(line))
                places.push_back(symbol.location);
        return places;
    }

    bool Drag(const Point3& to)
    {
        // Takes the first handle, which suits tests with a single symbol; without a handle, at
        // throws.
        return user.Drag(Dialog().GetForeshorteningSymbol()->GetHandles().at(0)->GetHandle(), to);
    }
};

TEST_F(BreakSymbolsOnDimensions, StandBetweenArrowsAndTextOnTheLinesOfEveryKind)
{
    const Tag base = CreateLine({}, { 100, 0, 0 }), slant = CreateLine({ 100, 0, 0 }, { 160, 60, 0 });
    const Tag arc = CreateArc({}, 50, 0, std::numbers::pi / 2);
    // The origins explain the places. An extension line from (0, 0) to a dimension line at x = -40
    // has its middle at (-20, 0), and one of 90 from (100, 0) at (100, 45). On arrow lines the
    // text takes up room: the radial symbol lies 74.5 from the centre, just short of halfway
    // between the arc at 50 and the origin at 100. The curve length symbol sits on the circle of
    // radius 100 through its origin.
    const struct {
        const char* dialog;
        Headless::DimensionCreator creator;
        std::vector<SELECT_OBJECT_pick_s> picks;
        Point3 origin;
        UICompStyle::OnScreenControlType line;
        Point3 place;
    } rows[] {
        { "Linear", &Collection::CreateLinearDimensionBuilder,
            { { .object = Headless::CreatePoint({}) }, { .object = Headless::CreatePoint({ 100, 0, 0 }) } },
            { 50, 40, 0 }, UICompStyle::ArrowLine, { 24.13, 40, 0 } },
        { "Linear", &Collection::CreateLinearDimensionBuilder,
            { { .object = base }, { .object = Headless::CreatePoint({ 0, 60, 0 }) } }, { -40, 30, 0 },
            UICompStyle::ExtensionLine, { -20, 0, 0 } },
        { "Radial", &Collection::CreateRadialDimensionBuilder, { { .object = arc } }, { 60, 80, 0 },
            UICompStyle::ArrowLine, { 44.69, 59.58, 0 } },
        { "CurveLength", &Collection::CreateArcLengthDimensionBuilder, { { .object = arc } }, { 60, 80, 0 },
            UICompStyle::ArrowLine, { 90.43, 42.68, 0 } },
        { "Chamfer", &Collection::CreateChamferDimensionBuilder, { { .object = slant }, { .object = base } },
            { 130, 90, 0 }, UICompStyle::ExtensionLine, { 100, 45, 0 } },
        { "Thickness", &Collection::CreateThicknessDimensionBuilder,
            { { .object = base }, { .object = CreateLine({ -9, 70, 0 }, { 99, 70, 0 }) } }, { -30, 35, 0 },
            UICompStyle::ArrowLine, { -30, 18.38, 0 } },
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.dialog);
        const std::string dialog = std::string("AnnotUI::UIComp") + row.dialog + "Dimension";
        // The dimension is made through its builder, without the dialog, so the dialog meets it
        // first as an edit.
        Annot::MeasurementDimension* dimension =
            Headless::CommitDimension(Headless::OpenDimension(row.creator), row.picks, row.origin);
        Open(dialog, dimension);
        ChooseFromMenu(user, add, OnLine(row.line, 1));
        user.Okay();
        // Opened a second time to read the symbol as Okay stored it.
        Open(dialog, dimension);
        ASSERT_EQ(Places().size(), 1u);
        // The tolerance is wide because the places in the table are rounded to two decimals.
        ExpectNear(Places()[0], row.place, 0.01);
        user.Cancel();
    }
}

TEST_F(BreakSymbolsOnDimensions, SlideOverTheWholeArcOfAnAngleAndStayOnIt)
{
    const Tag right = CreateLine({}, { 50, 0, 0 }), up = CreateLine({}, { 0, 50, 0 });
    Annot::MeasurementDimension* angle =
        Headless::CreateDimension({ { .object = right }, { .object = up } }, { 60, 80, 0 });
    Open("AnnotUI::UICompAngularDimension", angle);
    ChooseFromMenu(user, add, OnLine(UICompStyle::ArrowLine, 1));
    // The origin (60, 80) is 100 from the corner, and so is (28, 96), so the symbol can go exactly
    // there, past the text.
    ASSERT_TRUE(Drag({ 28, 96, 0 }));
    ExpectNear(Places().at(0), { 28, 96, 0 }, 1e-6);
    // This target lies beyond the upright leg at x = 0. The symbol must stop on the arc before the
    // arrow, at an x between 3.5 and 10.
    ASSERT_TRUE(Drag({ -20, 100, 0 }));
    const Point3 beforeArrow = Places().at(0);
    EXPECT_GT(beforeArrow.x, 3.5);
    EXPECT_LT(beforeArrow.x, 10);
    user.Okay();

    // Shifting the leg moves the corner to (-15, 0). With its origin still at (60, 80) the arc now
    // has the radius hypot(75, 80), about 109.7, and the symbol has to follow onto it.
    Headless::Move(up, { -15, 0, 0 });
    UPDATE_do_update_no_message();
    Open("AnnotUI::UICompAngularDimension", angle);
    EXPECT_NEAR(Distance(Places().at(0), { -15, 0, 0 }), std::hypot(75, 80), 1e-6);
}

TEST_F(BreakSymbolsOnDimensions, AreAddedBeforeThePlacementAndOutlastAnotherMethod)
{
    Open("AnnotUI::UICompRadialDimension");
    user.Pick(firstObject, CreateArc({}, 50));
    user.MoveCursor({ 60, 80, 0 });
    ChooseFromMenu(user, "Edit");
    // The symbol goes onto a preview that has not been placed, and the method changes after that.
    // It has to reach the finished dimension all the same.
    ChooseFromMenu(user, add, OnLine(UICompStyle::ArrowLine, 1));
    user.Choose(measurementMethod, MethodRadius);
    ChooseFromMenu(user, "Edit");
    Annot::MeasurementDimension* radius = Finish({ 60, 80, 0 });
    ASSERT_TRUE(radius);
    Open("AnnotUI::UICompRadialDimension", radius);
    // The place is on the ray from the centre to the origin: 44.37 / 59.16 is 0.75, as is 60 / 80.
    ExpectNear(Places().at(0), { 44.37, 59.16, 0 }, 1e-6);
}

TEST_F(BreakSymbolsOnDimensions, AreNotOfferedOnALineWithoutRoom)
{
    // With the origin only 4 above the line, the extension lines are too short for a symbol, so
    // the menu must not offer it there.
    Open("AnnotUI::UICompLinearDimension",
        Headless::CreateDimension({ { .object = CreateLine({}, { 100, 0, 0 }) } }, { 50, 4, 0 }));
    EXPECT_FALSE(ChooseFromMenu(user, add, OnLine(UICompStyle::ExtensionLine, 1)));
    ChooseFromMenu(user, add, OnLine(UICompStyle::ArrowLine, 1));
}

}

}
