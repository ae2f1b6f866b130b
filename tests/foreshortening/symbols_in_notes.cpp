// Break symbols on the leaders of a drafting note, as its dialog offers them.

#include <gtest/gtest.h>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_report.h"
#include "host/automation/journal.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/number_fields.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/scripted_user.h"
#include "host/drawing/sheets.h"
#include "host/part/parts.h"
#include "tests/support/near.h"

namespace Quor::AnnotUI {

using Math::ExpectNear;
using Math::Point3;

namespace {

constexpr const char* noteDialog = "Quor::AnnotUI::UICompDraftingNote";
constexpr const char* add = "Add Foreshortening Symbol";

// What dialogs do when their annotation must become another one.
struct Rebuilding : UICompGlue {
    using UICompGlue::RecreatePreviewObject;
};

// A new note on a sheet, with a leader that ends at (10, 0) and a cursor far from there.
class SymbolsInNotes : public ::testing::Test {
protected:
    void SetUp() override
    {
        UI_VIEW_change_to_work_view(Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420));
        user.Open(noteDialog);
        auto* text = user.Find<UICOMP_multiline_string>("m_text/m_textblock/m_text");
        text->user_type("BURRS");
        text->user_enter();
        ASSERT_TRUE(Row(0).GetLeaderSelection()->user_pick({ .object = edge, .point = { 10, 0, 0 } }));
        MoveNote({ 200, 150, 0 });
    }

    UICompOriginSelection& Location() const { return *user.Find<UICompOriginSelection>("m_origin/m_origin"); }
    UICompLeader& Leaders() const { return *user.Find<UICompLeader>("m_leader"); }
    UICompLeaderData& Row(int row) const { return *Leaders().GetRows().at(row); }
    UICompForeshorteningSymbol& Block() const
    {
        return *user.Find<UICompForeshorteningSymbol>("m_foreshorteningSymbol");
    }
    UIFW_handle& Handle(int symbol) const { return *Block().GetHandles().at(symbol)->GetHandle(); }
    Annot::ForeshorteningSymbolBuilder& Symbols() const
    {
        return *OM::Cast<Annot::ForeshorteningSymbolBuilder>(Block().ask_component());
    }

    void MoveNote(const Point3& place)
    {
        user.Focus(&Location());
        user.MoveCursor(place);
    }

    void PlaceAndEdit()
    {
        ASSERT_TRUE(Location().user_pick({ .point = { 200, 150, 0 } }));
        Edit();
    }

    void Edit()
    {
        user.Cancel();
        ASSERT_TRUE(user.Open(noteDialog, Headless::AskAnnotations().at(0)));
        ASSERT_TRUE(Leaders().GetLeaders()->user_select(0));
    }

    bool Choose(const UIFW_handle* handle, const std::string& label)
    {
        const auto items = user.OpenMenu({ .handle = handle->ask_id(), .point = handle->ask_origin() });
        const auto chosen = std::ranges::find(items, label, &DYN_POP_item_s::label);
        return chosen != items.end() && user.RunMenuItem(*chosen);
    }

    // On a segment of the first leader.
    Point3 Along(double fraction, int segment = 0) const
    {
        const std::vector<Point3> points = Block().GetAnnotation()->GetSymbolLines().at(0).course.points;
        return points.at(segment) + (points.at(segment + 1) - points.at(segment)) * fraction;
    }

    Point3 PlaceOfSymbol() const
    {
        return Symbols().GetSymbolsOn(Block().GetAnnotation()->GetSymbolLines().at(0)).at(0).location;
    }

    const Tag part = Headless::CreatePart("bracket");
    const Tag edge = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    ScriptedUser user;
};

}

TEST_F(SymbolsInNotes, StayWhereTheyWereDroppedThroughANewPreviewAndTheApply)
{
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), add));
    ExpectNear(PlaceOfSymbol(), Along(0.5));
    ASSERT_TRUE(user.Drag(&Handle(0), Along(0.4), false));
    ASSERT_TRUE(user.Drag(&Handle(0), Along(0.25)));
    const Point3 dropped = Along(0.25);

    (static_cast<UICompGlue*>(user.AskDialog())->*&Rebuilding::RecreatePreviewObject)();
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
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), add));
    MoveNote({ 300, 50, 0 });
    EXPECT_FALSE(Handle(0).ask_visibility());
    user.Focus(Row(0).GetLeaderSelection());
    EXPECT_TRUE(Handle(0).ask_visibility());
    ExpectNear(Handle(0).ask_origin(), PlaceOfSymbol());
}

TEST_F(SymbolsInNotes, ShowTheirHandlesWithTheRowOfTheirLeader)
{
    ASSERT_TRUE(Leaders().GetLeaders()->user_select(1));
    ASSERT_TRUE(Row(1).GetLeaderSelection()->user_pick({ .object = edge, .point = { 90, 0, 0 } }));
    ASSERT_TRUE(Choose(Row(1).GetTerminatorHandle(), add));
    EXPECT_TRUE(Handle(0).ask_visibility());
    Leaders().GetLeaders()->user_select(0);
    EXPECT_FALSE(Handle(0).ask_visibility());
    Leaders().GetLeaders()->user_select(1);
    EXPECT_TRUE(Handle(0).ask_visibility());
}

TEST_F(SymbolsInNotes, HaveNoHandlesWhileTheirLeaderIsDragged)
{
    PlaceAndEdit();
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), "Add Jog"));
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), add));
    ASSERT_TRUE(user.Drag(Row(0).GetJogHandles().at(0), { 20, 100, 0 }, false));
    EXPECT_TRUE(Block().GetHandles().empty());
    ASSERT_TRUE(user.Drag(Row(0).GetJogHandles().at(0), { 10, 140, 0 }));
    EXPECT_TRUE(Handle(0).ask_visibility());
    ExpectNear(Handle(0).ask_origin(), PlaceOfSymbol());
}

TEST_F(SymbolsInNotes, AreMadeBesideTheJogThatWasClicked)
{
    PlaceAndEdit();
    for (const Point3& jog : { Point3 { 10, 40, 0 }, Point3 { 20, 10, 0 } }) {
        ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), "Add Jog"));
        ASSERT_TRUE(user.Drag(Row(0).GetJogHandles().at(0), jog, false));
        ASSERT_TRUE(user.Drag(Row(0).GetJogHandles().at(0), jog));
    }
    ASSERT_TRUE(Choose(Row(0).GetJogHandles().at(0), add));
    ExpectNear(PlaceOfSymbol(), { 15, 25, 0 });
}

TEST_F(SymbolsInNotes, GoBackWithUndoAndCancel)
{
    PlaceAndEdit();
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), add));
    ASSERT_TRUE(user.Okay());

    Edit();
    ASSERT_TRUE(user.Drag(&Handle(0), Along(0.2), false));
    ASSERT_TRUE(user.Drag(&Handle(0), Along(0.3)));
    user.Undo();
    ExpectNear(PlaceOfSymbol(), Along(0.5));
    ExpectNear(Handle(0).ask_origin(), Along(0.5));
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), "Remove All Foreshortening Symbols"));
    EXPECT_EQ(Symbols().GetSymbols()->GetCount(), 0);

    Edit();
    ASSERT_TRUE(user.Drag(&Handle(0), Along(0.8), false));
    Edit();
    ExpectNear(PlaceOfSymbol(), Along(0.5));
}

TEST_F(SymbolsInNotes, GoWithTheirLeader)
{
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), add));
    PlaceAndEdit();
    ASSERT_TRUE(Leaders().GetLeaders()->user_delete());
    EXPECT_TRUE(Block().GetHandles().empty());
    ASSERT_TRUE(Row(0).GetLeaderSelection()->user_pick({ .object = edge, .point = { 90, 0, 0 } }));
    EXPECT_TRUE(Block().GetHandles().empty());
    ASSERT_TRUE(user.Okay());
    Edit();
    EXPECT_EQ(Symbols().GetSymbols()->GetCount(), 0);
}

TEST_F(SymbolsInNotes, GoOntoTheLeaderThatWasClickedAlsoOnASharedStub)
{
    ASSERT_TRUE(Row(1).GetLeaderSelection()->user_pick({ .object = edge, .point = { 20, 0, 0 } }));
    PlaceAndEdit();
    UICOMP_double& stub = *Row(0).GetStubSize();
    ASSERT_TRUE(stub.user_type("180") && stub.user_enter());
    ASSERT_TRUE(Choose(Row(1).GetTerminatorHandle(), add));
    EXPECT_EQ(Symbols().GetSymbolsOn(Block().GetAnnotation()->GetSymbolLines().at(1)).size(), 1u);
}

TEST_F(SymbolsInNotes, TakeTheirHandlesAlongWhenTypingMovesTheLeader)
{
    PlaceAndEdit();
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), add));
    ASSERT_TRUE(user.Find<UICOMP_multiline_string>("m_text/m_textblock/m_text")->user_type(" ALL AROUND"));
    ExpectNear(Handle(0).ask_origin(), PlaceOfSymbol());
}

TEST_F(SymbolsInNotes, ComeBackWithTheirLeader)
{
    PlaceAndEdit();
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), add));
    ASSERT_TRUE(Leaders().GetLeaders()->user_delete());
    user.Undo();
    ExpectNear(Handle(0).ask_origin(), Along(0.5));
}

TEST_F(SymbolsInNotes, LeaveNoHandleOfAJogThatWentWhileTheTextWasEmpty)
{
    PlaceAndEdit();
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), "Add Jog"));
    ASSERT_TRUE(user.Find<UICOMP_button>("m_text/m_clear")->user_press());
    ASSERT_TRUE(Choose(Row(0).GetJogHandles().at(0), "Add Jog"));
    ASSERT_TRUE(Choose(Row(0).GetJogHandles().at(1), "Add Jog"));
    EXPECT_EQ(Row(0).GetJogHandles().size(), 3u);
    ASSERT_TRUE(Choose(Row(0).GetJogHandles().at(0), "Remove All Jogs"));
    EXPECT_TRUE(Row(0).GetJogHandles().empty());
}

TEST_F(SymbolsInNotes, ThatWentWhileTheMenuWasOpenTakeNoOtherAlong)
{
    PlaceAndEdit();
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), add));
    ASSERT_TRUE(Choose(Row(0).GetTerminatorHandle(), add));
    const DYN_POP_item_s* remove = user.OpenMenu({ .handle = Handle(0).ask_id() }).back();
    ASSERT_EQ(remove->label, "Remove");
    user.RunMenuItem(remove);
    user.RunMenuItem(remove);
    EXPECT_EQ(Symbols().GetSymbols()->GetCount(), 1);
}

}
