// Break symbols on the leaders of a drafting note, as its dialog offers them.

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/annotation/core/annotation_report.h"
#include "host/automation/journal.h"
#include "host/drawing/sheets.h"
#include "tests/support/annotation_test.h"
#include "tests/support/menus.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using namespace AnnotUI;
using Math::ExpectNear;
using Math::Point3;

namespace {

constexpr const char* noteDialog = "Quor::AnnotUI::UICompDraftingNote";
constexpr const char* secondLeaderEnd = "m_leader/m_leaders/m_rows[1]/m_leader";
constexpr const char* add = "Add Foreshortening Symbol";

// A new note on a sheet, with a leader that ends at (10, 0) and a cursor far from there.
class SymbolsInNotes : public AnnotationTest {
protected:
    void SetUp() override
    {
        // The sheet becomes the work view before the dialog opens, so that the note is made on it.
        UI_VIEW_change_to_work_view(Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420));
        user.Open(noteDialog);
        user.Enter(noteText, "BURRS");
        user.Pick(leaderEnd, { .object = edge, .point = { 10, 0, 0 } });
        MoveNote({ 200, 150, 0 });
    }

    UICompLeaderData& Row(int row) const { return *user.Control<UICompLeader>("m_leader").GetRows().at(row); }
    UICompForeshorteningSymbol& Block() const
    {
        return user.Control<UICompForeshorteningSymbol>("m_foreshorteningSymbol");
    }
    UIFW_handle& Handle(int symbol) const { return *Block().GetHandles().at(symbol)->GetHandle(); }
    Annot::ForeshorteningSymbolBuilder& Symbols() const
    {
        return *OM::Cast<Annot::ForeshorteningSymbolBuilder>(Block().ask_component());
    }

    // Focusing the location lets the cursor carry the note. It also takes the focus from the
    // leader, which hides the handles of its symbols.
    void MoveNote(const Point3& place)
    {
        user.Focus(&user.Control(location));
        user.MoveCursor(place);
    }

    void PlaceAndEdit()
    {
        Place({ 200, 150, 0 });
        Edit();
    }

    // Cancel drops what has not been applied, so this also serves to go back to the stored note.
    // Selecting the first row is what brings up the handles of its symbols.
    void Edit()
    {
        user.Cancel();
        user.Open(noteDialog, Headless::AskAnnotations().at(0));
        user.Select(leaderList, 0);
    }

    // On a segment of the first leader.
    Point3 Along(double fraction, int segment = 0) const
    {
        // Segments are counted from 0, and a fraction of 0 gives the point where the segment
        // starts. The points are read from the current annotation, so the same call gives another
        // place once the note has moved.
        const std::vector<Point3> points = Block().GetAnnotation()->GetSymbolLines().at(0).course.points;
        return points.at(segment) + (points.at(segment + 1) - points.at(segment)) * fraction;
    }

    Point3 PlaceOfSymbol() const
    {
        return Symbols().GetSymbolsOn(Block().GetAnnotation()->GetSymbolLines().at(0)).at(0).location;
    }
};

}

TEST_F(SymbolsInNotes, StayWhereTheyWereDroppedThroughANewPreviewAndTheApply)
{
    ChooseFromMenu(user, add, At(Row(0).GetTerminatorHandle()));
    ExpectNear(PlaceOfSymbol(), Along(0.5));
    // A drag in two steps, the first with the button still down and the second letting go.
    user.Drag(&Handle(0), Along(0.4), buttonHeld);
    user.Drag(&Handle(0), Along(0.25));
    // Kept as a point, since the leader is built anew with the previews below.
    const Point3 dropped = Along(0.25);

    const Tag former = Block().GetAnnotation()->GetTag();
    // Each text replaces the annotation with one of the other kind. Going back to the first text
    // restores the course of the leader, so the symbol can be compared with its old place.
    for (const char* text : { "<&70><&10><+>0.1<+>A<+><&90>", "BURRS" })
        user.Enter(noteText, text);
    ASSERT_NE(Block().GetAnnotation()->GetTag(), former) << "a frame is another kind of annotation";
    ExpectNear(Handle(0).ask_origin(), dropped);
    PlaceAndEdit();
    EXPECT_EQ(std::ranges::count(JAM::GetJournal(), "SetSymbolLocation", &JAM::JournalEntry::operation), 2)
        << "where it was dropped, and where the apply has left it";
    ExpectNear(PlaceOfSymbol(), dropped);
    ExpectNear(Handle(0).ask_origin(), dropped);
    EXPECT_TRUE(Handle(0).ask_visibility());
}

TEST_F(SymbolsInNotes, HaveTheirHandlesWhereTheNoteHasGoneMeanwhile)
{
    ChooseFromMenu(user, add, At(Row(0).GetTerminatorHandle()));
    // Moving the note shifts the leader while the handle is hidden. It must be at the new place
    // when the focus brings it back, not where it was last shown.
    MoveNote({ 300, 50, 0 });
    EXPECT_FALSE(Handle(0).ask_visibility());
    user.Focus(Row(0).GetLeaderSelection());
    EXPECT_TRUE(Handle(0).ask_visibility());
    ExpectNear(Handle(0).ask_origin(), PlaceOfSymbol());
}

TEST_F(SymbolsInNotes, ShowTheirHandlesWithTheRowOfTheirLeader)
{
    user.Select(leaderList, 1);
    user.Pick(secondLeaderEnd, { .object = edge, .point = { 90, 0, 0 } });
    // The symbol belongs to the second leader, so its handle comes and goes with the selection of
    // that row.
    ChooseFromMenu(user, add, At(Row(1).GetTerminatorHandle()));
    EXPECT_TRUE(Handle(0).ask_visibility());
    user.Select(leaderList, 0);
    EXPECT_FALSE(Handle(0).ask_visibility());
    user.Select(leaderList, 1);
    EXPECT_TRUE(Handle(0).ask_visibility());
}

TEST_F(SymbolsInNotes, HaveNoHandlesWhileTheirLeaderIsDragged)
{
    PlaceAndEdit();
    ChooseFromMenu(user, "Add Jog", At(Row(0).GetTerminatorHandle()));
    ChooseFromMenu(user, add, At(Row(0).GetTerminatorHandle()));
    user.Drag(Row(0).GetJogHandles().at(0), { 20, 100, 0 }, buttonHeld);
    // While the jog moves, the segment under the symbol changes, so the handles are taken away and
    // made again at the drop.
    EXPECT_TRUE(Block().GetHandles().empty());
    user.Drag(Row(0).GetJogHandles().at(0), { 10, 140, 0 });
    EXPECT_TRUE(Handle(0).ask_visibility());
    ExpectNear(Handle(0).ask_origin(), PlaceOfSymbol());
}

TEST_F(SymbolsInNotes, AreMadeBesideTheJogThatWasClicked)
{
    PlaceAndEdit();
    // The second jog is added at the terminator and so becomes the first in the list, at (20, 10),
    // next to the end of the leader.
    for (const Point3& jog : { Point3 { 10, 40, 0 }, Point3 { 20, 10, 0 } }) {
        ChooseFromMenu(user, "Add Jog", At(Row(0).GetTerminatorHandle()));
        user.Drag(Row(0).GetJogHandles().at(0), jog, buttonHeld);
        user.Drag(Row(0).GetJogHandles().at(0), jog);
    }
    ChooseFromMenu(user, add, At(Row(0).GetJogHandles().at(0)));
    // Midway between the clicked jog at (20, 10) and the next one at (10, 40).
    ExpectNear(PlaceOfSymbol(), { 15, 25, 0 });
}

TEST_F(SymbolsInNotes, AreMadeBesideAJogAtWhichTheLeaderTurnsBack)
{
    PlaceAndEdit();
    ChooseFromMenu(user, "Add Jog", At(Row(0).GetTerminatorHandle()));
    // Twice as far from the end as the jog was when it was added, in the same direction.
    const Point3 end { 10, 0, 0 }, beyond = Along(0, 1) + (Along(0, 1) - end);
    user.Drag(Row(0).GetJogHandles().at(0), beyond);
    ChooseFromMenu(user, add, At(Row(0).GetJogHandles().at(0)));
    ExpectNear(PlaceOfSymbol(), end + (beyond - end) * 0.5);
}

TEST_F(SymbolsInNotes, AreMadeBesideThoseThatAreThere)
{
    PlaceAndEdit();
    // The first symbol goes to the middle of the segment, the second to the middle of what is left
    // between the start and the first.
    for (const double place : { 0.5, 0.25 }) {
        ChooseFromMenu(user, add, At(Row(0).GetTerminatorHandle()));
        ExpectNear(
            Symbols().GetSymbolsOn(Block().GetAnnotation()->GetSymbolLines().at(0)).back().location, Along(place));
    }
}

TEST_F(SymbolsInNotes, GoBackWithUndoAndCancel)
{
    PlaceAndEdit();
    ChooseFromMenu(user, add, At(Row(0).GetTerminatorHandle()));
    // Applied once, so that the cancels below have a stored symbol at 0.5 to return to.
    user.Okay();

    Edit();
    user.Drag(&Handle(0), Along(0.2), buttonHeld);
    user.Drag(&Handle(0), Along(0.3));
    // One undo takes back the whole drag, to 0.5 and not to the step at 0.2.
    user.Undo();
    ExpectNear(PlaceOfSymbol(), Along(0.5));
    ExpectNear(Handle(0).ask_origin(), Along(0.5));
    ChooseFromMenu(user, "Remove All Foreshortening Symbols", At(Row(0).GetTerminatorHandle()));
    EXPECT_EQ(Symbols().GetSymbols()->GetCount(), 0);

    // Cancelling has to bring back the removed symbol, and the next one has to end a drag whose
    // button is still down.
    Edit();
    user.Drag(&Handle(0), Along(0.8), buttonHeld);
    Edit();
    ExpectNear(PlaceOfSymbol(), Along(0.5));
}

TEST_F(SymbolsInNotes, GoWithTheirLeader)
{
    ChooseFromMenu(user, add, At(Row(0).GetTerminatorHandle()));
    PlaceAndEdit();
    user.Delete(leaderList);
    EXPECT_TRUE(Block().GetHandles().empty());
    // A new leader in the same row must not inherit the symbols of the deleted one, neither now
    // nor after the apply.
    user.Pick(leaderEnd, { .object = edge, .point = { 90, 0, 0 } });
    EXPECT_TRUE(Block().GetHandles().empty());
    user.Okay();
    Edit();
    EXPECT_EQ(Symbols().GetSymbols()->GetCount(), 0);
}

TEST_F(SymbolsInNotes, GoOntoTheLeaderThatWasClickedAlsoOnASharedStub)
{
    user.Pick(secondLeaderEnd, { .object = edge, .point = { 20, 0, 0 } });
    PlaceAndEdit();
    // The stub is set on the first row and the menu opened on the second, so the symbol has to go
    // by the leader that was clicked.
    user.Enter("m_leader/m_leaders/m_rows[0]/m_stubSize", "180");
    ChooseFromMenu(user, add, At(Row(1).GetTerminatorHandle()));
    EXPECT_EQ(Symbols().GetSymbolsOn(Block().GetAnnotation()->GetSymbolLines().at(1)).size(), 1u);
}

TEST_F(SymbolsInNotes, TakeTheirHandlesAlongWhenTypingMovesTheLeader)
{
    PlaceAndEdit();
    ChooseFromMenu(user, add, At(Row(0).GetTerminatorHandle()));
    // Typing changes the width of the text and with it the leader, without any focus change that
    // would refresh the handle.
    user.Type(noteText, " ALL AROUND");
    ExpectNear(Handle(0).ask_origin(), PlaceOfSymbol());
}

TEST_F(SymbolsInNotes, ComeBackWithTheirLeader)
{
    PlaceAndEdit();
    ChooseFromMenu(user, add, At(Row(0).GetTerminatorHandle()));
    user.Delete(leaderList);
    user.Undo();
    // The undo has to restore the symbol and its handle together with the leader, not just the
    // line.
    ExpectNear(Handle(0).ask_origin(), Along(0.5));
}

TEST_F(SymbolsInNotes, LeaveNoHandleOfAJogThatWentWhileTheTextWasEmpty)
{
    PlaceAndEdit();
    ChooseFromMenu(user, "Add Jog", At(Row(0).GetTerminatorHandle()));
    user.Press("m_text/m_clear");
    ChooseFromMenu(user, "Add Jog", At(Row(0).GetJogHandles().at(0)));
    ChooseFromMenu(user, "Add Jog", At(Row(0).GetJogHandles().at(1)));
    // One jog from before the text was cleared and two added since, with no handle left over or
    // counted twice.
    EXPECT_EQ(Row(0).GetJogHandles().size(), 3u);
    ChooseFromMenu(user, "Remove All Jogs", At(Row(0).GetJogHandles().at(0)));
    EXPECT_TRUE(Row(0).GetJogHandles().empty());
}

TEST_F(SymbolsInNotes, ThatWentWhileTheMenuWasOpenTakeNoOtherAlong)
{
    PlaceAndEdit();
    ChooseFromMenu(user, add, At(Row(0).GetTerminatorHandle()));
    ChooseFromMenu(user, add, At(Row(0).GetTerminatorHandle()));
    // The item is kept and run twice. The second run finds its symbol gone and must leave the
    // other one alone, so 2 - 1 = 1 remains.
    const DYN_POP_item_s* remove = user.OpenMenu({ .handle = Handle(0).ask_id() }).back();
    ASSERT_EQ(remove->label, "Remove");
    user.RunMenuItem(remove);
    user.RunMenuItem(remove);
    EXPECT_EQ(Symbols().GetSymbols()->GetCount(), 1);
}

}
