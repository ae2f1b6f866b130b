/*
 * Works on the builder of a text with two leaders, without a dialog, and checks that a symbol
 * belongs to one leader and keeps its fraction along it. The fixture gives the text its leaders
 * and place, makes a preview object and hands out the symbol builder. The tests add symbols near a
 * leader, change leaders, text or preview, and compare the fractions read from the lines of the
 * current annotation object.
 */
#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/leader/foreshortening_symbols.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/part/parts.h"
#include "tests/support/text_annotation.h"

namespace Quor::Annot {

using Math::Point3;

namespace {

// A text with leaders to both sides, and its builder.
class SymbolsOnLeaders : public ::testing::Test {
protected:
    void SetUp() override
    {
        Headless::CreatePart("bracket");
        builder = Headless::OpenText();
        builder->SetText({ "BURRS" });
        LeaderList leaders;
        leaders.GetLeaderList().resize(2);
        leaders.GetLeaderList()[0].SetTerminatorPoint({ 0, 0.5, 0 });
        leaders.GetLeaderList()[1].SetTerminatorPoint({ 200, 0.5, 0 });
        builder->GetLeader()->SetLeaderDefinitions(leaders);
        MoveText({ 100, 50, 0 });
        // Leaders and place are set before, because MiddleOfLeader and FractionsOn read the lines
        // of the object made here.
        MakePreview();
        symbols = builder->GetForeshorteningSymbol();
    }

    void MakePreview() { builder->SetPreviewObjectTag(builder->CreateObject(builder->GetGlueBuilderData())); }
    void MoveText(const Point3& place) { builder->GetOrigin()->SetOriginPoint(place); }

    // Edits the existing preview object in place, whereas MakePreview creates another one and
    // registers it with the builder.
    void UpdatePreview()
    {
        builder->EditObjectProtected(builder->GetGlueBuilderData(), builder->GetPreviewObjectTag());
    }

    // Where the symbols stand on each leader, as a fraction.
    static std::vector<std::vector<double>> FractionsOn(const ForeshorteningSymbolBuilder& symbols)
    {
        std::vector<std::vector<double>> fractions;
        for (const SymbolLine& line : symbols.GetAnnotationObject()->GetSymbolLines()) {
            // A leader without symbols still gets its empty list, so that the index of a list is
            // that of its leader.
            fractions.emplace_back();
            for (const PlacedSymbol& placed : symbols.GetSymbolsOn(line))
                fractions.back().push_back(placed.symbol->GetFraction());
        }
        return fractions;
    }

    // Of its first segment.
    static Point3 MiddleOf(const SymbolLine& line)
    {
        return line.course.points[0] + (line.course.points[1] - line.course.points[0]) * 0.5;
    }

    Point3 MiddleOfLeader(int i) const { return MiddleOf(symbols->GetAnnotationObject()->GetSymbolLines()[i]); }

    TextBuilder* builder;
    ForeshorteningSymbolBuilder* symbols;
};

}

TEST_F(SymbolsOnLeaders, StayOnTheirLeaderWhateverHappensToIt)
{
    symbols->AddSymbol(MiddleOfLeader(1) + Math::Vector3 { 1, 2, 0 });
    // The fractions are later compared exactly, so this number has to be carried along and not
    // computed again from a location.
    const double fraction = FractionsOn(*symbols)[1].at(0);

    // The second leader becomes the first, which is why one list is expected from here on.
    builder->GetLeader()->GetLeaders()->Remove(0, true);
    MoveText({ 120, 80, 0 });
    UpdatePreview();
    EXPECT_EQ(FractionsOn(*symbols), (std::vector<std::vector<double>> { { fraction } }));
    // The symbol has to outlive the preview, so it must be kept by the builder and not only by the
    // object deleted here.
    OM_delete_object(symbols->GetAnnotationObject());
    MakePreview();
    EXPECT_EQ(FractionsOn(*symbols), (std::vector<std::vector<double>> { { fraction } }));

    ASSERT_EQ(builder->Commit(), 0);
    const auto* reopened = Headless::OpenText(builder->AskObject()->GetTag());
    EXPECT_EQ(FractionsOn(*reopened->GetForeshorteningSymbol()), (std::vector<std::vector<double>> { { fraction } }));
}

TEST_F(SymbolsOnLeaders, MoveAlongTheirLeaderOnly)
{
    symbols->AddSymbol(MiddleOfLeader(0));
    symbols->AddSymbol(MiddleOfLeader(1));
    // Symbols are numbered from 1. The first stays on its leader although (300, 0) is nearer to
    // the other one, the second goes to its terminator, which is fraction 0, and there is no third
    // to move.
    symbols->SetSymbolLocation(1, { 300, 0, 0 });
    symbols->SetSymbolLocation(2, { 200, 0, 0 });
    symbols->SetSymbolLocation(3, { 0, 0, 0 });
    const auto fractions = FractionsOn(*symbols);
    EXPECT_EQ(fractions[0].size(), 1u);
    EXPECT_EQ(fractions[1], std::vector<double> { 0 });

    symbols->RemoveSymbol(1);
    // No symbol has this number, and the call must leave the others as they are.
    symbols->RemoveSymbol(7);
    EXPECT_EQ(FractionsOn(*symbols), (std::vector<std::vector<double>> { {}, { 0 } }));
}

}
