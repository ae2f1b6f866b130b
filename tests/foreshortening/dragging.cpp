/*
 * Drags break symbols along a leader through the handles of a dialog and checks where they come to
 * rest. The fixture commits a text with one leader and opens the dialog on it; symbols are added
 * through the dialog's builder, and the preview has to be updated before they have handles to
 * drag. Places are read back from the builder, so the tests see what an apply would store. The
 * symbols keep their places from one drag to the next, which makes the order of the drags part of
 * each test.
 */
#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/origin_builder.h"
#include "host/automation/journal.h"
#include "host/dialog/scripted_user.h"
#include "host/part/parts.h"
#include "tests/foreshortening/label_dialog.h"

namespace Quor::AnnotUI {

namespace {

// A text whose only leader runs from (100, 0) to (300, 0), with break symbols 5 wide and an arrow of 3.5.
class ForeshorteningSymbols : public ::testing::Test {
protected:
    void SetUp() override
    {
        Headless::CreatePart("bracket");
        Annot::TextBuilder* builder = Headless::OpenText();
        builder->SetText({ "BURRS" });
        AddLeader(*builder, { 100, 0, 0 }, leaderWithoutStub);
        // Half the width is added so that the left edge of the text, not its middle, is at x 300,
        // where the leader ends.
        builder->GetOrigin()->SetOriginPoint({ 300 + builder->GetGlueBuilderData().size.x / 2, 0, 0 });
        builder->Commit();
        text = static_cast<ANNOT_annotation*>(builder->AskObject());
        Open();
    }

    void Open() { user.Open("Quor::AnnotUI::LabelDialog", text); }
    // Asked for anew each time, because Open replaces the dialog after an apply.
    LabelDialog& Dialog() const { return *static_cast<LabelDialog*>(user.AskDialog()); }

    void AddSymbolsAt(const std::vector<double>& places)
    {
        for (double x : places)
            Dialog().GetText()->GetForeshorteningSymbol()->AddSymbol({ x, 0, 0 });
        Dialog().UpdatePreview();
    }

    // Symbols are numbered as they were added, not as they stand on the line. The cursor is 1 off
    // the line, so only its x may count. Without end the drag goes on.
    bool Drag(int symbol, double x, bool end = true)
    {
        return user.Drag(Dialog().m_foreshorteningSymbol->GetHandles().at(symbol)->GetHandle(), { x, 1, 0 }, end);
    }

    // Where the symbols stand on the leader.
    std::vector<double> Places() const
    {
        std::vector<double> places;
        for (const auto& placed :
            Dialog().GetText()->GetForeshorteningSymbol()->GetSymbolsOn(text->GetSymbolLines().front()))
            places.push_back(std::round(placed.location.x * 100) / 100);
        return places;
    }

    ANNOT_annotation* text;
    ScriptedUser user;
};

}

TEST_F(ForeshorteningSymbols, StopBeforeTheirNeighboursAndTheEndsOfTheirLine)
{
    // Symbols stop 6.75 from a neighbour, their width of 5 and 1.75 more, and 7.75 from the ends:
    // 200 - 6.75 = 193.25 and 100 + 7.75 = 107.75. In the last drag 250 would be free, but symbol
    // 2 at 220 is in the way, so symbol 0 halts at 213.25.
    AddSymbolsAt({ 150, 250, 200 });
    const struct {
        int symbol;
        double x;
        std::vector<double> places;
    } drags[] = {
        { 0, 198, { 193.25, 250, 200 } },
        { 0, 50, { 107.75, 250, 200 } },
        { 1, 350, { 107.75, 292.25, 200 } },
        { 2, 220, { 107.75, 292.25, 220 } },
        { 0, 250, { 213.25, 292.25, 220 } },
    };
    for (const auto& drag : drags) {
        EXPECT_TRUE(Drag(drag.symbol, drag.x));
        EXPECT_EQ(Places(), drag.places);
    }
}

TEST_F(ForeshorteningSymbols, ThatAreTooCloseOnlyMoveApart)
{
    // At 3 apart they are closer than the 6.75 they need. Drags towards each other leave them
    // alone instead of pushing them to a legal place.
    AddSymbolsAt({ 200, 203 });
    EXPECT_TRUE(Drag(0, 240));
    EXPECT_TRUE(Drag(1, 160));
    EXPECT_EQ(Places(), (std::vector<double> { 200, 203 }));
    EXPECT_TRUE(Drag(0, 180));
    EXPECT_EQ(Places(), (std::vector<double> { 180, 203 }));
}

TEST_F(ForeshorteningSymbols, FollowTheDragAndStayWhereTheyWereDropped)
{
    AddSymbolsAt({ 200 });
    const std::size_t entries = JAM::GetJournal().size();
    const auto* handle = Dialog().m_foreshorteningSymbol->GetHandles().at(0);
    for (double x : { 210, 220, 230 }) {
        EXPECT_TRUE(Drag(0, x, false));
        EXPECT_EQ(Places(), std::vector<double> { x });
        // The handle must stay the same object, as the drag in progress holds on to it.
        EXPECT_EQ(Dialog().m_foreshorteningSymbol->GetHandles().at(0), handle);
    }
    // The steps of a drag are not recorded; the drop adds a single entry.
    EXPECT_EQ(JAM::GetJournal().size(), entries);
    EXPECT_TRUE(Drag(0, 240));
    ASSERT_EQ(JAM::GetJournal().size(), entries + 1);
    EXPECT_EQ(JAM::GetJournal().back().operation, "SetSymbolLocation");

    EXPECT_TRUE(user.Okay());
    Open();
    EXPECT_EQ(Places(), std::vector<double> { 240 });
    EXPECT_EQ(Dialog().m_foreshorteningSymbol->GetHandles().size(), 1u);
}

}
