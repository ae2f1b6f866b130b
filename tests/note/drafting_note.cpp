/*
 * Drives the drafting note dialog through a simulated user and checks what comes out: the preview
 * while the dialog is open, the annotation in the part after it is placed, and the field values
 * when a note is opened again. Actions go in through the fixture's user object, while notes that a
 * test needs beforehand are made by a builder without a dialog. Customer defaults and preferences
 * are set before the dialog that should read them is opened. An edit works on the note itself, so
 * its tag stays valid while its kind changes between note, label and GDT symbol.
 */
#include <algorithm>

#include "annotation/leader/AnnotUI_UICompLeaderData.h"
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/annotation/core/annotation_report.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/annotation/text/note_builder.h"
#include "host/annotation/text/text_records.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/dialog/command.h"
#include "host/dialog/named_properties.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/pmi/note/note_builder.h"
#include "host/system/settings.h"
#include "pmi/note/PMIUI_UICompPmiNote.h"
#include "tests/note/note_test.h"
#include "tests/support/custom_symbols.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using System::SettingKind;
using System::Settings;

namespace {

using DraftingNote = NoteTest;
using Texts = std::vector<TEXT_lines_s>;

// Entries of "Text Alignment".
enum Alignment { top, middle, bottom, belowBottomExtended, belowTop = 9, belowTopUnderlined = 10 };

// Entered in a drafting note, this markup makes a GDT symbol with or without a leader. Its first
// part alone, <&70>, counts as illegal text in WaitsWhileItsTextIsIllegal.
constexpr const char* frame = "<&70><&10><+>0.1<+>A<+><&90>";

// A note of two records that stands in the part.
template <class Builder = Annot::DraftingNoteBuilder, bool isPmi = false> ANNOT_annotation* CreateDoubleNote()
{
    // The new builder is used through Annot::DraftingNoteBuilder whatever Builder is, so a class
    // passed as Builder has to derive from it.
    JAX_BASE_BUILDER* created = nullptr;
    Annot::CreateBuilder<Builder, isPmi>(CONTEXT_ask_work_part(), NULL_TAG, &created);
    auto* builder = static_cast<Annot::DraftingNoteBuilder*>(created);
    builder->GetText()->GetTextblock()->SetText({ "FIRST" });
    // Records are counted from 1. From here on the builder works on the second one, which is why a
    // pick on SECOND is expected to bring along size 7 and slant 15.
    builder->EditRecord(2);
    builder->GetText()->GetTextblock()->SetText({ "SECOND" });
    builder->GetStyle()->SetLetteringSize(7);
    builder->SetSlantAngle(15);
    // An EXPECT and not an ASSERT, because the fatal macros of GoogleTest return without a value
    // and this function has to return a note.
    EXPECT_EQ(builder->Commit(), 0);
    // The note is asked for before the builder is deleted; it outlives the builder.
    auto* note = static_cast<ANNOT_annotation*>(builder->AskObject());
    OM_delete_object(builder);
    return note;
}

// A pick in the lower half.
SEL_selected_object_s PickSecondRecord(const ANNOT_annotation& note)
{
    // The box corner is the upper one and y grows upwards. With a corner at y 50 and a height of
    // 20 the pick lies at 50 - 18 = 32, near the lower edge at 30 and so on the second record.
    const Math::Point3 corner = note.GetBoxCorner();
    return {
        .object = note.GetTag(), .gesture = SEL_single, .point = { corner.x, corner.y - 0.9 * note.GetBoxHeight(), 0 }
    };
}

}

// The kind follows from text and leader and is worked out anew after each change, in both
// directions. The preview is asked for again each time, so that each check sees what is shown at
// that moment.
TEST_F(DraftingNote, IsALabelWithALeaderAndAGdtSymbolWithAFrame)
{
    user.Open(draftingNote);
    EXPECT_FALSE(Preview()) << "nothing is written yet";
    user.Enter(noteText, "BREAK EDGE");
    EXPECT_TRUE(ANN_NOTE_is_note(Preview()->GetTag()));

    user.Pick(leaderEnd, edge);
    EXPECT_TRUE(ANN_LABEL_is_label(Preview()->GetTag()));
    // The text outranks the leader here: with the leader still in place, the frame alone turns the
    // label into a GDT symbol, and plain words turn it back.
    user.Enter(noteText, frame);
    EXPECT_TRUE(ANN_GDT_is_gdt(Preview()->GetTag()));
    user.Enter(noteText, "BREAK EDGE");
    EXPECT_TRUE(ANN_LABEL_is_label(Preview()->GetTag()));

    // The row is selected first because Delete names the list but no row.
    user.Select(leaderList, 0);
    user.Delete(leaderList);
    EXPECT_TRUE(ANN_NOTE_is_note(Preview()->GetTag()));
}

TEST_F(DraftingNote, IsPlacedAndThenEditedInAnotherDialog)
{
    user.Open(draftingNote);
    user.Enter(noteText, "BREAK EDGE");
    user.Pick(leaderEnd, edge);
    // The button writes markup into the text field, behind the words already there, so the note
    // carries BREAK EDGE<O>.
    user.Press("m_text/m_textblock/m_phi");
    ANNOT_annotation* label = Finish({ 80, 40, 0 });
    EXPECT_EQ(label->GetTexts(), (Texts { { "BREAK EDGE<O>" } }));
    // Any journal entry may hold the text; neither its position nor the number of entries matters.
    EXPECT_TRUE(std::ranges::any_of(JAM::GetJournal(),
        [](const JAM::JournalEntry& entry) { return entry.GetText().find("BREAK EDGE<O>") != std::string::npos; }));
    Math::ExpectNear(label->GetOrigin(), { 80, 40, 0 });
    ASSERT_EQ(label->GetNumLeaders(), 1);
    // Comparing with the picked object shows that the leader is tied to the edge and not merely to
    // a point on it.
    EXPECT_EQ(label->GetLeaderDefinition(0).GetTerminatorObject(), edge);

    user.Open(draftingNote, label);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "BREAK EDGE<O>" });
    user.Enter(noteText, "BREAK ALL EDGES");
    user.Okay();
    // Counted in the part and not checked through label, so that an edit which left the old note
    // beside a new one would be noticed.
    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetTexts(), (Texts { { "BREAK ALL EDGES" } }));
}

TEST_F(DraftingNote, WaitsWhileItsTextIsIllegal)
{
    user.Open(draftingNote);
    user.Enter(noteText, "BREAK EDGE");
    // Begins the markup without the rest that frame has, which makes the text illegal. The preview
    // then stays at the last legal text, and leader, placement and apply are refused until the
    // text is legal again.
    Field().user_type("<&70>");
    EXPECT_EQ(Preview()->GetTexts(), (Texts { { "BREAK EDGE" } }));
    EXPECT_FALSE(user.Pick(leaderEnd, edge));
    Place({ 80, 40, 0 });
    EXPECT_FALSE(user.Apply());

    user.Enter(noteText, "BREAK EDGE");
    user.Pick(leaderEnd, edge);
    Finish();
    // Exactly one note also proves that the placement tried with the illegal text left nothing
    // behind.
    EXPECT_EQ(Headless::AskAnnotations().size(), 1u);
}

TEST_F(DraftingNote, InheritsTextAndLetteringOfThePickedRecord)
{
    const ANNOT_annotation* source = CreateDoubleNote();
    user.Open(draftingNote);
    // The point of the pick decides which record is inherited. The source has two records, yet the
    // new note gets a single one, with the text SECOND.
    user.Pick("m_inherit", PickSecondRecord(*source));
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "SECOND" });
    EXPECT_EQ(user.Control<UICOMP_double>("m_slantAngle").ask_value(), 15);
    const ANNOT_annotation* note = Finish();
    EXPECT_EQ(note->GetTexts(), (Texts { { "SECOND" } }));
    EXPECT_EQ(note->GetCharacterSize(), 7);
}

TEST_F(DraftingNote, EditsThePickedRecordAndKeepsTheOthers)
{
    ANNOT_annotation* note = CreateDoubleNote();
    // The pick is handed to Open by address together with the note and selects record 2 for
    // editing. FIRST has to come through the edit untouched.
    SEL_selected_object_s pick = PickSecondRecord(*note);
    user.Open(draftingNote, note, &pick);
    user.Enter(noteText, "THIRD");
    user.Okay();
    EXPECT_EQ(note->GetTexts(), (Texts { { "FIRST" }, { "THIRD" } }));
    // The okay took nothing back, so the latest mark must not offer a redo.
    EXPECT_FALSE(OM::UndoLog::GetMarks().back().canBeRedone);
}

TEST_F(DraftingNote, TakesItsCustomSymbolsAlongWhenItIsDeleted)
{
    user.Open(draftingNote);
    // No words are entered: a custom symbol alone is enough text for the note to be placed.
    InsertValve();
    const ANNOT_annotation* note = Finish();
    ASSERT_EQ(OM::AskObjectsOfPart<Annot::BaseUserSymbol>(part).size(), 1u);
    // The deletion is logged first and carried out with the update, so both calls have to come
    // before the symbols are counted again.
    UPDATE_log_entity_to_delete(note->GetTag());
    UPDATE_do_update_no_message();
    EXPECT_TRUE(OM::AskObjectsOfPart<Annot::BaseUserSymbol>(part).empty());
}

TEST_F(DraftingNote, OpensWithItsFirstRecordWithoutAClickOnAnotherAndInPmi)
{
    ANNOT_annotation* note = CreateDoubleNote();
    SEL_selected_object_s pick = PickSecondRecord(*note);
    // A rectangle gesture is no click on a record, so its point is ignored and the dialog starts
    // with record 1.
    pick.gesture = SEL_rectangle;
    user.Open(draftingNote, note, &pick);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "FIRST" });
    user.Cancel();

    note = CreateDoubleNote<PMI::PmiNoteBuilder, true>();
    // This pick is a single click again, the very kind that selects record 2 in a drafting note.
    // The PMI dialog starts with FIRST all the same.
    pick = PickSecondRecord(*note);
    user.Open(pmiNote, note, &pick);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "FIRST" });
}

TEST_F(DraftingNote, StartsWithTheCustomerDefaultsAndKeepsItsOwnSettings)
{
    // With aboveLeader 0 the justification decides: 1, 2 and 3 give top, middle and bottom, and 7
    // falls back to top. In the other rows aboveLeader wins, as justification 2 would have given
    // middle. Its numbers aren't those of the Alignment entries: 8 leads to entry 10, and 9 to
    // entry 3.
    struct {
        int aboveLeader, justification;
        Alignment alignment;
    } const rows[] = { { 0, 1, top }, { 0, 2, middle }, { 0, 3, bottom }, { 0, 7, top }, { 1, 2, belowBottomExtended },
        { 8, 2, belowTopUnderlined }, { 9, 2, belowBottomExtended } };
    for (const auto& [aboveLeader, justification, alignment] : rows) {
        Settings::Set(SettingKind::CustomerDefault, "Drafting_textAboveLeader", aboveLeader);
        Settings::Set(SettingKind::Preference, "ANN_GBL_ask_vertical_text_just", justification);
        user.Open(draftingNote);
        EXPECT_EQ(user.Control<UICOMP_enum>("m_textAlignment").ask_value(), alignment);
        user.Cancel();
    }

    Settings::Set(SettingKind::CustomerDefault, "Drafting_AEbold", 2);
    Settings::Set(SettingKind::CustomerDefault, "Drafting_AEitalic", 15.0);
    user.Open(draftingNote);
    user.Enter(noteText, "BREAK EDGE");
    ANNOT_annotation* note = Finish();

    // The defaults change after the note was placed. The bold thickness 1 expected below stems
    // from the earlier default 2, not from the 1 set here; the slant shows it more plainly, as it
    // stays 15 and doesn't become 20.
    Settings::Set(SettingKind::CustomerDefault, "Drafting_AEbold", 1);
    Settings::Set(SettingKind::CustomerDefault, "Drafting_AEitalic", 20.0);
    user.Open(draftingNote, note);
    EXPECT_EQ(user.Control<UICOMP_enum>("m_boldThickness").ask_value(), 1);
    EXPECT_FALSE(user.Control("m_textAlignment").ask_property("AllowShortcuts")->GetLogical());
    const auto& text = user.Control<AnnotUI::UICompTextWithSymbols>("m_text/m_textblock");
    EXPECT_EQ(text.GetSlantAngle(), 15);
    EXPECT_EQ(text.GetBoldThickness(), 1);
}

TEST_F(DraftingNote, EditsTheRecordThatLayUnderTheCursor)
{
    ANNOT_annotation* note = CreateDoubleNote();
    user.Open(draftingNote, note);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "FIRST" });
    // Moving the cursor highlights record 2 but doesn't switch the open dialog to it. The record
    // counts when the same note is opened the next time, after the cancel below.
    user.MoveCursor(PickSecondRecord(*note).point);
    EXPECT_EQ(Headless::AskHighlightedRecord(), (TextRecord { note->GetTag(), 2 }));
    user.Apply();
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "FIRST" }) << "an apply stays with its record";
    user.MoveCursor(PickSecondRecord(*note).point);
    user.Cancel();
    user.Open(draftingNote, note);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "SECOND" });
    user.Cancel();
    // This note is made exactly like the first one, so its tag is what tells the two apart. A
    // record remembered without its note would wrongly bring up SECOND.
    user.Open(draftingNote, CreateDoubleNote());
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "FIRST" }) << "the cursor was on another note";
}

TEST_F(DraftingNote, JoinsItsLeaderWhereTheTextAlignmentSays)
{
    user.Open(draftingNote);
    // Two lines make the box higher than one character, so that bottom and belowTop expect
    // different places.
    user.Enter(noteText, "BREAK\nEDGE");
    user.Pick(leaderEnd, edge);
    // Measured once, before an alignment is chosen, since the choice moves the end of the leader
    // and not the text. With height 10 and character size 3, the leader would end 0, 5, 10 and 3
    // below the upper edge.
    const double upperEdge = Preview()->GetBoxCorner().y, height = Preview()->GetBoxHeight();
    const std::pair<Alignment, double> rows[] = { { top, 0 }, { middle, height / 2 }, { bottom, height },
        { belowTop, Preview()->GetCharacterSize() } };
    for (const auto& [alignment, down] : rows) {
        user.Choose("m_textAlignment", alignment);
        // The last segment of the route ends at the text, so its end is where the leader joins the
        // note.
        EXPECT_NEAR(Preview()->GetLeaderRoute(0).segments.back().end.y, upperEdge - down, 1e-9) << alignment;
    }
}

TEST_F(DraftingNote, ShowsTheTextOfAnEditedNoteAsFarAsThereIsRoom)
{
    Settings::Set(SettingKind::CustomerDefault, "Drafting_AErows", 5);
    // With 5 rows as the default, 3 lines still get 5, 8 lines get 8, and 25 are held at 19. The
    // width behaves alike: 2 characters get 12, 20 get 27, and 60 are held at 55.
    struct {
        int lines, characters, visibleLines, width;
    } const rows[] = { { 3, 2, 5, 12 }, { 8, 20, 8, 27 }, { 25, 60, 19, 55 } };
    for (const auto& [lines, characters, visibleLines, width] : rows) {
        TEXT_lines_s text(lines, "A");
        // Just the last line is long, so a width taken from the first line would come out too
        // small.
        text.back() = std::string(characters, 'B');
        user.Open(draftingNote);
        user.Enter(noteText, TEXT_join_lines(text).utf8_str());
        user.Open(draftingNote, Finish());
        EXPECT_EQ(user.Control("m_text/m_textblock").ask_property("NumberOfVisibleLines")->GetInteger(), visibleLines);
        EXPECT_EQ(Field().GetWidth(), width);
        user.Cancel();
    }
}

TEST_F(DraftingNote, RemembersTheWidthOfItsDialog)
{
    user.Open(draftingNote);
    // The width is set on this dialog, and the check below asks the dialog opened after it, which
    // has to start with the same 40.
    UI::FW::SetIntProperty(user.AskDialog(), "DialogWidth", 40);
    user.Enter(noteText, "BREAK EDGE");
    Finish();
    user.Open(draftingNote);
    EXPECT_EQ(user.AskDialog()->ask_ui_options()->AskDialogWidth(), 40);
}

TEST_F(DraftingNote, ChangesItsKindWhileItIsEditedAndBackWithUndoAndCancel)
{
    user.Open(draftingNote);
    user.Enter(noteText, "BREAK EDGE");
    // The note is held by its tag, because a change of kind may put another object behind it. The
    // pointer is therefore asked for anew at each use.
    const Tag note = Finish()->GetTag();
    const auto describe = [=] { return Headless::DescribeAnnotation(*OM::TagToTypedPointer<ANNOT_annotation>(note)); };
    const std::string before = describe();

    user.Open(draftingNote, OM::TagToTypedPointer<ANNOT_annotation>(note));
    user.Pick(leaderEnd, edge);
    // The question goes to the placed note and not to a separate preview: an edit changes the note
    // at once, and Undo and Cancel have to turn it back.
    EXPECT_TRUE(ANN_LABEL_is_label(note));
    user.Undo();
    EXPECT_TRUE(ANN_NOTE_is_note(note));
    user.Enter(noteText, frame);
    EXPECT_TRUE(ANN_GDT_is_gdt(note));
    EXPECT_FALSE(user.Control("m_textAlignment").CanTakeInput());
    user.Cancel();
    // The descriptions are compared as a whole, so a cancel that restored the kind but lost some
    // other described property would fail too.
    EXPECT_EQ(describe(), before);

    user.Open(draftingNote, OM::TagToTypedPointer<ANNOT_annotation>(note));
    user.Pick(leaderEnd, edge);
    user.Apply();
    // The dialog goes on with the same note after an apply. The second change must neither add a
    // note nor lose the leader already applied.
    user.Enter(noteText, "CHAMFER");
    user.Okay();
    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_TRUE(ANN_LABEL_is_label(note));
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetTexts(), (Texts { { "CHAMFER" } }));
}

TEST_F(DraftingNote, IsNotPlacedOnceItsTextIsGone)
{
    user.Open(draftingNote);
    user.Enter(noteText, "BREAK EDGE");
    user.Press("m_text/m_clear");
    Place({ 80, 40, 0 });
    // The refused okay leaves the dialog open, hence the cancel, after which no remnant of the
    // preview may stay in the part.
    EXPECT_FALSE(user.Okay());
    user.Cancel();
    EXPECT_TRUE(Headless::AskAnnotations().empty());
}

TEST_F(DraftingNote, StaysWhereItIsPutAlsoOutOfSight)
{
    // Far outside the usual view. Neither placing nor a later change of the text may pull the note
    // back.
    const Math::Point3 farAway { 1e5, 1e5, 0 };
    user.Open(draftingNote);
    user.Enter(noteText, "BREAK EDGE");
    ANNOT_annotation* note = Finish(farAway);
    user.Open(draftingNote, note);
    user.Enter(noteText, "CHAMFER");
    user.Okay();
    Math::ExpectNear(note->GetOrigin(), farAway);
}

TEST_F(DraftingNote, StandsVerticallyUntilItHasALeader)
{
    user.Open(draftingNote);
    user.Enter(noteText, "BREAK EDGE");
    InsertValve();
    const UICOMP& alignment = user.Control("m_text/m_textblock/m_customSymbolList/m_rows[0]/m_alignment");
    EXPECT_TRUE(alignment.ask_visibility());

    user.Switch("m_verticalText", true);
    // The words are much longer than they are high, so comparing the sides of the box tells which
    // way the text runs.
    EXPECT_GT(Preview()->GetBoxHeight(), Preview()->GetBoxWidth());
    EXPECT_FALSE(alignment.ask_visibility());

    // The leader wins over the switch, which was turned on: the text lies flat again and the
    // switch is locked.
    user.Pick(leaderEnd, edge);
    EXPECT_LT(Preview()->GetBoxHeight(), Preview()->GetBoxWidth());
    EXPECT_FALSE(user.Control("m_verticalText").CanTakeInput());
}

TEST_F(DraftingNote, KeepsItsCustomSymbolsToItself)
{
    user.Open(draftingNote);
    user.Enter(noteText, "OPEN ");
    InsertValve();
    // The tag of the preview becomes that of the placed note, which is how the first note is found
    // again below. After Place, the preview is already the next note.
    const Tag first = Preview()->GetTag();
    Place({ 80, 40, 0 });
    EXPECT_EQ(Preview()->GetTexts(), (Texts { { "OPEN " } })) << "the next note starts with the words of the last";
    EXPECT_FALSE(user.Pick("m_inherit", first));
    // Typing the markup makes no symbol. As this note doesn't own a valve, the reference is
    // dropped and SHUT with its blank remains.
    user.Enter(noteText, "SHUT <Y@Valve>");
    EXPECT_EQ(Finish()->GetTexts(), (Texts { { "SHUT " } }));

    user.Open(draftingNote, OM::TagToTypedPointer<ANNOT_annotation>(first));
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "OPEN <Y@Valve>" });
    EXPECT_TRUE(user.Find("m_text/m_textblock/m_customSymbolList/m_rows[0]"));
}

TEST_F(DraftingNote, NamesTheSymbolThatReplacesItsOwn)
{
    user.Open(draftingNote);
    user.Enter(noteText, "OPEN ");
    InsertValve();
    const Tag note = Preview()->GetTag();
    Finish();
    // A second valve outside the note. It is the one picked for replacement, and the switch for
    // replacing all is what carries the change over to the valve inside the note.
    const auto* placed = Headless::CreateSymbol("/symbols/valve.prt");
    user.Open("Quor::AnnotUI::UICompReplaceSymbol");
    user.Pick("m_symbol", placed->GetTag());
    user.Switch("m_replaceAll", true);
    ASSERT_TRUE(user.Control<ToolingUI::ReuseBrowseViewDialog>("m_reuseLibraryBrowser")
                    .user_select("/symbols/pump.prt", "Pump"));
    user.Okay();

    user.Open(draftingNote, OM::TagToTypedPointer<ANNOT_annotation>(note));
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "OPEN <Y@Pump>" });
    const auto& list = user.Control<UICOMP_list>("m_text/m_textblock/m_customSymbolList");
    EXPECT_EQ(list.GetItemText(list.ask_comps().at(0)).at(0), "Pump");
}

TEST_F(DraftingNote, ShowsItsLetteringOnTheFormattingControls)
{
    user.Open(draftingNote);
    EXPECT_EQ(user.Control<UICOMP_enum>("m_text/m_scaleFactor").ask_current_item_title(), "1");
    user.Enter(noteText, "BREAK EDGE");
    ChangeSetting("LetteringBold", true);
    ChangeSetting("LetteringFont", 2);
    // Used for the note being written, for the one that follows it in the same dialog, and for the
    // placed note when it is edited. A dialog newly opened in between starts without bold.
    const auto expectLettering = [&] {
        EXPECT_TRUE(user.Control<UICOMP_toggle>("m_text/m_bold").ask_value());
        EXPECT_EQ(user.Control<UI::Comp::TextFontPicker>("m_text/m_font").GetFont(), "Arial Sans");
    };
    expectLettering();
    Place({ 80, 60, 0 });
    expectLettering();
    ANNOT_annotation* note = Finish();

    user.Open(draftingNote);
    EXPECT_FALSE(user.Control<UICOMP_toggle>("m_text/m_bold").ask_value());
    user.Open(draftingNote, note);
    expectLettering();
}

TEST_F(DraftingNote, LeavesItsLettersToTheNextOneButNotTheAngleOfItsFlag)
{
    // The line runs aslant, so an angle that the flag left to the next note would differ from 0.
    const Tag slope = Headless::CreateLine({}, { 100, 100, 0 });
    user.Open(draftingNote);
    user.Enter(noteText, "SLOPE");
    user.Pick(leaderEnd, slope);
    user.Choose(leaderType, AnnotUI::UICompLeaderData::flag);
    ChangeSetting("LetteringSize", 7.0);
    Place({ 80, 80, 0 });
    const ANN_GBL_all_annotation_prefs_t next =
        user.Control<AnnotUI::UICompStyle>("m_style").GetAllAnnotationPreferences();
    EXPECT_EQ(next.lettering.size, 7);
    EXPECT_EQ(next.lettering.angle, 0);

    // An angle the user sets does pass on. Two placements are made, so that a reset after the
    // first or the second would show.
    ChangeSetting("LetteringAngle", 30.0);
    for (const double y : { 50, 20 }) {
        Place({ 80, y, 0 });
        EXPECT_EQ(user.Control<AnnotUI::UICompStyle>("m_style").GetAllAnnotationPreferences().lettering.angle, 30) << y;
    }
}

TEST_F(DraftingNote, LeavesTextAndLeadersToItsFeature)
{
    ANNOT_annotation* note = CreateDoubleNote();
    // The context is attached by hand, which is enough to make the note count as owned by a
    // feature. Its style stays open to the user.
    note->context = OM::NewObject<Annot::Context>();
    note->context->type = Annot::Context::featureDimension;
    user.Open(draftingNote, note);
    for (const char* block : { "m_text", "m_inherit", "m_leader" })
        EXPECT_FALSE(user.IsShown(block)) << block;
    EXPECT_TRUE(user.IsShown("m_style"));
}

}
