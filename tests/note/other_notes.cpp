/*
 * Checks the dialogs for PMI notes and flat pattern notes where they depart from the drafting
 * note: which leaders they take, what they are associated with and what a feature locks. A dialog
 * class defined here stands on the PMI one to show that its validation is asked before a note is
 * placed. The tests share the fixture of the drafting notes, and where a note should belong to a
 * feature or a flat pattern, its context is attached by hand between two openings.
 */
#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "host/annotation/core/annotation_report.h"
#include "host/annotation/text/flat_pattern_notes.h"
#include "host/blocks/placement/helplines.h"
#include "host/part/occurrences.h"
#include "host/pmi/note/note_builder.h"
#include "host/pmi/pmi_object.h"
#include "pmi/note/PMIUI_UICompPmiNote.h"
#include "tests/note/note_test.h"

namespace Quor::Tests {

using FlatPatternNote = NoteTest;
using PmiNote = NoteTest;

// A dialog of others that stands on that of PMI notes, and takes no question.
class StatementNote : public PMIUI::UICompPmiNote {
    OM_CLASS(StatementNote, PMIUI::UICompPmiNote)
protected:
    // There may be no annotation yet, so that is tested before its first record is read. The text
    // must equal WHO? as a single line; anything else is left to the validation of the base class.
    Validation PrePlacementValidation(bool isAutoPlacement) override
    {
        const bool isQuestion = GetAnnotation() && GetAnnotation()->GetTexts().at(0) == TEXT_lines_s { "WHO?" };
        return isQuestion ? Validation { Annot::illegalText, false } : Base::PrePlacementValidation(isAutoPlacement);
    }
};
OM_SCHEMA(StatementNote, OM::Dialog);

TEST_F(PmiNote, IsPlacedOnlyWhereADialogThatStandsOnItAllowsThat)
{
    for (const char* text : { "WHO?", "WE" }) {
        user.Open("Quor::Tests::StatementNote");
        user.Enter(noteText, text);
        // The pick is refused for one text and accepted for the other, so its result is ignored
        // and the notes are counted instead: none after WHO?, one after WE.
        user.Pick(location, { .point = { 90, 70, 0 } }).Ignore();
        user.Cancel();
        EXPECT_EQ(Headless::AskAnnotations().size(), UString(text) == "WE" ? 1u : 0u) << text;
    }
}

TEST_F(FlatPatternNote, TakesOneLeaderToWhatItDescribes)
{
    const Tag bend = Headless::CreateLine({ 0, 50, 0 }, { 100, 50, 0 });
    user.Open(flatPatternNote);
    user.Enter(noteText, "UP 90");
    EXPECT_FALSE(user.Pick(leaderEnd, bend)) << "a new note describes nothing yet";
    ANNOT_annotation* note = Finish();
    // The context says what the note describes. From now on a leader may end at the bend and
    // nowhere else, and there may be just one.
    auto* flatPattern = OM::NewObject<Annot::FlatPatternContext>();
    flatPattern->reference = bend;
    note->context = flatPattern;

    user.Open(flatPatternNote, note);
    EXPECT_FALSE(user.Pick(leaderEnd, edge));
    user.Pick(leaderEnd, bend);
    EXPECT_FALSE(user.Add(leaderList));
    user.Okay();
    // Fetched again, since the edit may have put another object in place of the note.
    note = Headless::AskAnnotations().back();
    ASSERT_EQ(note->GetNumLeaders(), 1);
    EXPECT_EQ(note->GetLeaderDefinition(0).GetTerminatorObject(), bend);

    flatPattern->standsOnReference = true;
    user.Open(flatPatternNote, note);
    EXPECT_FALSE(user.IsShown("m_leader"));
}

TEST_F(PmiNote, IsALabelWhileItHasALeader)
{
    user.Open(pmiNote);
    // The markup that makes a GDT symbol of a drafting note leaves a PMI note a note.
    user.Enter(noteText, "<&70><&10><+>0.1<+>A<+><&90>");
    EXPECT_TRUE(ANN_NOTE_is_note(Preview()->GetTag()));
    user.Pick(leaderEnd, edge);
    EXPECT_TRUE(Preview()->IsOfClass(PMI::Label::ThisClassId));
    ANNOT_annotation* label = Finish();
    EXPECT_TRUE(PMI_is_pmi(label->GetTag()));
    EXPECT_TRUE(label->IsAssociatedTo(edge));

    user.Open(pmiNote, label);
    user.Select(leaderList, 0);
    user.Delete(leaderList);
    EXPECT_TRUE(ANN_NOTE_is_note(Preview()->GetTag()));
    user.Okay();
}

TEST_F(PmiNote, IsAssociatedWithWhatALeaderPointedAtBeforeThereWasAText)
{
    user.Open(pmiNote);
    // The leader comes before the text, when there is no annotation to associate yet. The edge has
    // to be kept and associated once the text creates one.
    user.Pick(leaderEnd, edge);
    user.Enter(noteText, "BREAK EDGE");
    const ANNOT_annotation* label = Finish();
    ASSERT_EQ(label->GetNumAssociatedObjects(), 1);
    // Associated objects are counted from 1, leader definitions from 0.
    EXPECT_EQ(label->GetNthAssociatedObject(1), edge);
}

TEST_F(PmiNote, InheritsFromANoteOfAComponent)
{
    user.Open(pmiNote);
    user.Enter(noteText, "BREAK EDGE");
    const Tag source = Finish()->GetTag();
    // The part with the note becomes a component of a new part. What is picked below is therefore
    // the occurrence of the note in that component, not the note itself.
    const Tag component = Headless::AddComponent(Headless::CreatePart("frame"), part);
    Headless::CreateView();
    user.Open(pmiNote);
    // Different words first, so that the inherited text is seen to replace them.
    user.Enter(noteText, "WELD");
    user.Pick("m_inherit", OCC_ask_occ_of_proto_in_part_occ(source, component));
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "BREAK EDGE" });
}

TEST_F(PmiNote, DiffersFromADraftingNoteInHelplinesAndLeaderTypes)
{
    using namespace AnnotUI;
    const auto ask = [&](const char* block, const char* name) {
        return user.Control(block).ask_property(name).value().GetInteger();
    };
    user.Open(draftingNote);
    EXPECT_EQ(ask("m_origin", "VisibleHelplines"), DraftingUI::Helpline::offeredOnDrawing);
    EXPECT_EQ(ask("m_leader", "AvailableLeaderTypes"),
        plainLeaders | allAroundLeaders | flagLeaders | datumLeaders | dotTerminatedLeaders);
    user.Open(pmiNote);
    EXPECT_EQ(ask("m_origin", "VisibleHelplines"), DraftingUI::Helpline::offeredInModel);
    EXPECT_EQ(ask("m_leader", "AvailableLeaderTypes"), plainLeaders | allAroundLeaders);
}

TEST_F(PmiNote, TakesNoLeaderWhileItIsFixedOnTheScreenOrItsTextIsIllegal)
{
    user.Open(pmiNote);
    user.Enter(noteText, "BREAK EDGE<");
    EXPECT_FALSE(user.Pick(leaderEnd, edge));
    user.Enter(noteText, "BREAK EDGE");
    // The text is legal by now, so the next refusal is due to these two settings.
    ChangeSetting("ParallelToScreen", true);
    ChangeSetting("LockPanZoom", true);
    EXPECT_FALSE(user.Pick(leaderEnd, edge));
    const Tag fixed = Finish()->GetTag();

    user.Open(pmiNote);
    // The inherited text is legal as well, which leaves the inherited style as the reason for the
    // refusal.
    user.Pick("m_inherit", fixed);
    EXPECT_FALSE(user.Pick(leaderEnd, edge)) << "it has inherited the style";
}

TEST_F(PmiNote, LeavesItsAssociatedObjectsToItsFeature)
{
    user.Open(pmiNote);
    user.Enter(noteText, "BREAK EDGE");
    ANNOT_annotation* note = Finish();
    note->context = OM::NewObject<Annot::Context>();
    note->context->type = Annot::Context::featurePmi;
    user.Open(pmiNote, note);
    EXPECT_FALSE(user.Control("m_associatedObjects").ask_sensitivity());
}

}
