#include <algorithm>

#include "annotation/leader/AnnotUI_UICompLeaderData.h"
#include "host/annotation/core/annotation_report.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/annotation/text/note_builder.h"
#include "host/annotation/text/text_records.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/controls/component_list.h"
#include "host/controls/selection.h"
#include "host/dialog/command.h"
#include "host/dialog/named_properties.h"
#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/pmi/note_builder.h"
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

constexpr const char* frame = "<&70><&10><+>0.1<+>A<+><&90>";

// A note of two records that stands in the part.
template <class Builder = Annot::DraftingNoteBuilder, bool isPmi = false> ANNOT_annotation* CreateDoubleNote()
{
    JAX_BASE_BUILDER* created = nullptr;
    Annot::CreateBuilder<Builder, isPmi>(CONTEXT_ask_work_part(), NULL_TAG, &created);
    auto* builder = static_cast<Annot::DraftingNoteBuilder*>(created);
    builder->GetText()->GetTextblock()->SetText({ "FIRST" });
    builder->EditRecord(2);
    builder->GetText()->GetTextblock()->SetText({ "SECOND" });
    builder->GetStyle()->SetLetteringSize(7);
    builder->SetSlantAngle(15);
    EXPECT_EQ(builder->Commit(), 0);
    auto* note = static_cast<ANNOT_annotation*>(builder->AskObject());
    OM_delete_object(builder);
    return note;
}

// A pick in the lower half.
SEL_selected_object_s PickSecondRecord(const ANNOT_annotation& note)
{
    const Math::Point3 corner = note.GetBoxCorner();
    return {
        .object = note.GetTag(), .gesture = SEL_single, .point = { corner.x, corner.y - 0.9 * note.GetBoxHeight(), 0 }
    };
}

}

TEST_F(DraftingNote, IsALabelWithALeaderAndAGdtSymbolWithAFrame)
{
    Open();
    EXPECT_FALSE(Annotation()) << "nothing is written yet";
    Type("BREAK EDGE");
    EXPECT_TRUE(ANN_NOTE_is_note(Annotation()->GetTag()));

    ASSERT_TRUE(PickLeaderEnd(edge));
    EXPECT_TRUE(ANN_LABEL_is_label(Annotation()->GetTag()));
    Type(frame);
    EXPECT_TRUE(ANN_GDT_is_gdt(Annotation()->GetTag()));
    Type("BREAK EDGE");
    EXPECT_TRUE(ANN_LABEL_is_label(Annotation()->GetTag()));

    auto* leaders = user.Find<UICOMP_list>("m_leader/m_leaders");
    ASSERT_TRUE(leaders->user_select(0));
    ASSERT_TRUE(leaders->user_delete());
    EXPECT_TRUE(ANN_NOTE_is_note(Annotation()->GetTag()));
}

TEST_F(DraftingNote, IsPlacedAndThenEditedInAnotherDialog)
{
    Open();
    Type("BREAK EDGE");
    ASSERT_TRUE(PickLeaderEnd(edge));
    ASSERT_TRUE(user.Find<UICOMP_button>("m_text/m_textblock/m_phi")->user_press());
    ANNOT_annotation* label = Finish({ 80, 40, 0 });
    EXPECT_EQ(label->GetTexts(), (Texts { { "BREAK EDGE<O>" } }));
    EXPECT_TRUE(std::ranges::any_of(JAM::GetJournal(),
        [](const JAM::JournalEntry& entry) { return entry.GetText().find("BREAK EDGE<O>") != std::string::npos; }));
    Math::ExpectNear(label->GetOrigin(), { 80, 40, 0 });
    ASSERT_EQ(label->GetNumLeaders(), 1);
    EXPECT_EQ(label->GetLeaderDefinition(0).GetTerminatorObject(), edge);

    Open(label);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "BREAK EDGE<O>" });
    Type("BREAK ALL EDGES");
    ASSERT_TRUE(user.Okay());
    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetTexts(), (Texts { { "BREAK ALL EDGES" } }));
}

TEST_F(DraftingNote, WaitsWhileItsTextIsIllegal)
{
    Open();
    Type("BREAK EDGE");
    Field().user_type("<&70>");
    EXPECT_EQ(Annotation()->GetTexts(), (Texts { { "BREAK EDGE" } }));
    EXPECT_FALSE(PickLeaderEnd(edge));
    Place({ 80, 40, 0 });
    EXPECT_FALSE(user.Apply());

    Type("BREAK EDGE");
    EXPECT_TRUE(PickLeaderEnd(edge));
    Finish();
    EXPECT_EQ(Headless::AskAnnotations().size(), 1u);
}

TEST_F(DraftingNote, InheritsTextAndLetteringOfThePickedRecord)
{
    const ANNOT_annotation* source = CreateDoubleNote();
    Open();
    ASSERT_TRUE(user.Find<UICOMP_selection>("m_inherit")->user_pick(PickSecondRecord(*source)));
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "SECOND" });
    EXPECT_EQ(user.Find<UICOMP_double>("m_slantAngle")->ask_value(), 15);
    const ANNOT_annotation* note = Finish();
    EXPECT_EQ(note->GetTexts(), (Texts { { "SECOND" } }));
    EXPECT_EQ(note->GetCharacterSize(), 7);
}

TEST_F(DraftingNote, EditsThePickedRecordAndKeepsTheOthers)
{
    ANNOT_annotation* note = CreateDoubleNote();
    SEL_selected_object_s pick = PickSecondRecord(*note);
    Open(note, &pick);
    Type("THIRD");
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(note->GetTexts(), (Texts { { "FIRST" }, { "THIRD" } }));
    EXPECT_FALSE(OM::UndoLog::GetMarks().back().canBeRedone);
}

TEST_F(DraftingNote, TakesItsCustomSymbolsAlongWhenItIsDeleted)
{
    Open();
    InsertValve();
    const ANNOT_annotation* note = Finish();
    ASSERT_EQ(OM::AskObjectsOfPart<Annot::BaseUserSymbol>(part).size(), 1u);
    UPDATE_log_entity_to_delete(note->GetTag());
    UPDATE_do_update_no_message();
    EXPECT_TRUE(OM::AskObjectsOfPart<Annot::BaseUserSymbol>(part).empty());
}

TEST_F(DraftingNote, OpensWithItsFirstRecordWithoutAClickOnAnotherAndInPmi)
{
    ANNOT_annotation* note = CreateDoubleNote();
    SEL_selected_object_s pick = PickSecondRecord(*note);
    pick.gesture = SEL_rectangle;
    Open(note, &pick);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "FIRST" });
    user.Cancel();

    note = CreateDoubleNote<PMI::PmiNoteBuilder, true>();
    pick = PickSecondRecord(*note);
    Open<PMIUI::UICompPmiNote>(note, &pick);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "FIRST" });
}

TEST_F(DraftingNote, StartsWithTheCustomerDefaultsAndKeepsItsOwnSettings)
{
    struct {
        int aboveLeader, justification, alignment;
    } const rows[] = { { 0, 1, 0 }, { 0, 2, 1 }, { 0, 3, 2 }, { 0, 7, 0 }, { 1, 2, 3 }, { 8, 2, 10 }, { 9, 2, 3 } };
    for (const auto& [aboveLeader, justification, alignment] : rows) {
        Settings::Set(SettingKind::CustomerDefault, "Drafting_textAboveLeader", aboveLeader);
        Settings::Set(SettingKind::Preference, "ANN_GBL_ask_vertical_text_just", justification);
        Open();
        EXPECT_EQ(user.Find<UICOMP_enum>("m_textAlignment")->ask_value(), alignment);
        user.Cancel();
    }

    Settings::Set(SettingKind::CustomerDefault, "Drafting_AEbold", 2);
    Settings::Set(SettingKind::CustomerDefault, "Drafting_AEitalic", 15.0);
    Open();
    Type("BREAK EDGE");
    ANNOT_annotation* note = Finish();

    Settings::Set(SettingKind::CustomerDefault, "Drafting_AEbold", 1);
    Settings::Set(SettingKind::CustomerDefault, "Drafting_AEitalic", 20.0);
    Open(note);
    EXPECT_EQ(user.Find<UICOMP_enum>("m_boldThickness")->ask_value(), 1);
    const auto& text = *user.Find<AnnotUI::UICompTextWithSymbols>("m_text/m_textblock");
    EXPECT_EQ(text.GetSlantAngle(), 15);
    EXPECT_EQ(text.GetBoldThickness(), 1);
}

TEST_F(DraftingNote, EditsTheRecordThatLayUnderTheCursor)
{
    ANNOT_annotation* note = CreateDoubleNote();
    Open(note);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "FIRST" });
    user.MoveCursor(PickSecondRecord(*note).point);
    EXPECT_EQ(Headless::AskHighlightedRecord(), (TextRecord { note->GetTag(), 2 }));
    ASSERT_TRUE(user.Apply());
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "FIRST" }) << "an apply stays with its record";
    user.MoveCursor(PickSecondRecord(*note).point);
    user.Cancel();
    Open(note);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "SECOND" });
    user.Cancel();
    Open(CreateDoubleNote());
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "FIRST" }) << "the cursor was on another note";
}

TEST_F(DraftingNote, JoinsItsLeaderWhereTheTextAlignmentSays)
{
    Open();
    Type("BREAK\nEDGE");
    ASSERT_TRUE(PickLeaderEnd(edge));
    const double top = Annotation()->GetBoxCorner().y, height = Annotation()->GetBoxHeight();
    const std::pair<int, double> rows[] = { { 0, 0 }, { 1, height / 2 }, { 2, height },
        { 9, Annotation()->GetCharacterSize() } };
    for (const auto& [alignment, down] : rows) {
        ASSERT_TRUE(user.Find<UICOMP_enum>("m_textAlignment")->user_choose(alignment));
        EXPECT_NEAR(Annotation()->GetLeaderRoute(0).segments.back().end.y, top - down, 1e-9) << alignment;
    }
}

TEST_F(DraftingNote, ShowsTheTextOfAnEditedNoteAsFarAsThereIsRoom)
{
    Settings::Set(SettingKind::CustomerDefault, "Drafting_AErows", 5);
    struct {
        int lines, characters, visibleLines, width;
    } const rows[] = { { 3, 2, 5, 12 }, { 8, 20, 8, 27 }, { 25, 60, 19, 55 } };
    for (const auto& [lines, characters, visibleLines, width] : rows) {
        TEXT_lines_s text(lines, "A");
        text.back() = std::string(characters, 'B');
        Open();
        Type(TEXT_join_lines(text).utf8_str());
        Open(Finish());
        EXPECT_EQ(user.Find("m_text/m_textblock")->ask_property("NumberOfVisibleLines")->GetInteger(), visibleLines);
        EXPECT_EQ(Field().GetWidth(), width);
        user.Cancel();
    }
}

TEST_F(DraftingNote, RemembersTheWidthOfItsDialog)
{
    Open();
    UI::FW::SetIntProperty(user.AskDialog(), "DialogWidth", 40);
    Type("BREAK EDGE");
    Finish();
    Open();
    EXPECT_EQ(user.AskDialog()->ask_ui_options()->AskDialogWidth(), 40);
}

TEST_F(DraftingNote, ChangesItsKindWhileItIsEditedAndBackWithUndoAndCancel)
{
    Open();
    Type("BREAK EDGE");
    const Tag note = Finish()->GetTag();
    const auto describe = [=] { return Headless::DescribeAnnotation(*OM::TagToTypedPointer<ANNOT_annotation>(note)); };
    const std::string before = describe();

    Open(OM::TagToTypedPointer<ANNOT_annotation>(note));
    ASSERT_TRUE(PickLeaderEnd(edge));
    EXPECT_TRUE(ANN_LABEL_is_label(note));
    user.Undo();
    EXPECT_TRUE(ANN_NOTE_is_note(note));
    Type(frame);
    EXPECT_TRUE(ANN_GDT_is_gdt(note));
    EXPECT_FALSE(user.Find("m_textAlignment")->CanTakeInput());
    user.Cancel();
    EXPECT_EQ(describe(), before);

    Open(OM::TagToTypedPointer<ANNOT_annotation>(note));
    ASSERT_TRUE(PickLeaderEnd(edge));
    ASSERT_TRUE(user.Apply());
    Type("CHAMFER");
    ASSERT_TRUE(user.Okay());
    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_TRUE(ANN_LABEL_is_label(note));
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetTexts(), (Texts { { "CHAMFER" } }));
}

TEST_F(DraftingNote, IsNotPlacedOnceItsTextIsGone)
{
    Open();
    Type("BREAK EDGE");
    ASSERT_TRUE(user.Find<UICOMP_button>("m_text/m_clear")->user_press());
    Place({ 80, 40, 0 });
    EXPECT_FALSE(user.Okay());
    user.Cancel();
    EXPECT_TRUE(Headless::AskAnnotations().empty());
}

TEST_F(DraftingNote, StaysWhereItIsPutAlsoOutOfSight)
{
    const Math::Point3 farAway { 1e5, 1e5, 0 };
    Open();
    Type("BREAK EDGE");
    ANNOT_annotation* note = Finish(farAway);
    Open(note);
    Type("CHAMFER");
    ASSERT_TRUE(user.Okay());
    Math::ExpectNear(note->GetOrigin(), farAway);
}

TEST_F(DraftingNote, StandsVerticallyUntilItHasALeader)
{
    Open();
    Type("BREAK EDGE");
    InsertValve();
    const UICOMP* alignment = user.Find("m_text/m_textblock/m_customSymbolList/m_rows[0]/m_alignment");
    ASSERT_TRUE(alignment);
    EXPECT_TRUE(alignment->ask_visibility());

    auto* vertical = user.Find<UICOMP_toggle>("m_verticalText");
    ASSERT_TRUE(vertical->user_switch(true));
    EXPECT_GT(Annotation()->GetBoxHeight(), Annotation()->GetBoxWidth());
    EXPECT_FALSE(alignment->ask_visibility());

    ASSERT_TRUE(PickLeaderEnd(edge));
    EXPECT_LT(Annotation()->GetBoxHeight(), Annotation()->GetBoxWidth());
    EXPECT_FALSE(vertical->CanTakeInput());
}

TEST_F(DraftingNote, KeepsItsCustomSymbolsToItself)
{
    Open();
    Type("OPEN ");
    InsertValve();
    const Tag first = Annotation()->GetTag();
    ASSERT_TRUE(Place({ 80, 40, 0 }));
    EXPECT_EQ(Annotation()->GetTexts(), (Texts { { "OPEN " } })) << "the next note starts with the words of the last";
    EXPECT_FALSE(user.Find<UICOMP_selection>("m_inherit")->user_pick({ .object = first }));
    Type("SHUT <Y@Valve>");
    EXPECT_EQ(Finish()->GetTexts(), (Texts { { "SHUT " } }));

    Open(OM::TagToTypedPointer<ANNOT_annotation>(first));
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "OPEN <Y@Valve>" });
    EXPECT_TRUE(user.Find("m_text/m_textblock/m_customSymbolList/m_rows[0]"));
}

TEST_F(DraftingNote, NamesTheSymbolThatReplacesItsOwn)
{
    Open();
    Type("OPEN ");
    InsertValve();
    const Tag note = Annotation()->GetTag();
    Finish();
    const auto* placed = Headless::CreateSymbol("/symbols/valve.prt");
    user.Open("Quor::AnnotUI::UICompReplaceSymbol");
    ASSERT_TRUE(user.Find<UICOMP_selection>("m_symbol")->user_pick({ .object = placed->GetTag() }));
    ASSERT_TRUE(user.Find<UICOMP_toggle>("m_replaceAll")->user_switch(true));
    ASSERT_TRUE(
        user.Find<ToolingUI::ReuseBrowseViewDialog>("m_reuseLibraryBrowser")->user_select("/symbols/pump.prt", "Pump"));
    ASSERT_TRUE(user.Okay());

    Open(OM::TagToTypedPointer<ANNOT_annotation>(note));
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "OPEN <Y@Pump>" });
    const auto* list = user.Find<UICOMP_list>("m_text/m_textblock/m_customSymbolList");
    EXPECT_EQ(list->GetItemText(list->ask_comps().at(0)).at(0), "Pump");
}

TEST_F(DraftingNote, ShowsItsLetteringOnTheFormattingControls)
{
    Open();
    EXPECT_EQ(user.Find<UICOMP_enum>("m_text/m_scaleFactor")->ask_current_item_title(), "1");
    Type("BREAK EDGE");
    auto* style = user.Find<AnnotUI::UICompStyle>("m_style");
    ASSERT_TRUE(style->UserChangeSetting("LetteringBold", true) && style->UserChangeSetting("LetteringFont", 2));
    const auto expectLettering = [&] {
        EXPECT_TRUE(user.Find<UICOMP_toggle>("m_text/m_bold")->ask_value());
        EXPECT_EQ(user.Find<UI::Comp::TextFontPicker>("m_text/m_font")->GetFont(), "Arial Sans");
    };
    expectLettering();
    ASSERT_TRUE(Place({ 80, 60, 0 }));
    expectLettering();
    ANNOT_annotation* note = Finish();

    Open();
    EXPECT_FALSE(user.Find<UICOMP_toggle>("m_text/m_bold")->ask_value());
    Open(note);
    expectLettering();
}

TEST_F(DraftingNote, LeavesItsLettersToTheNextOneButNotTheAngleOfItsFlag)
{
    const Tag slope = Headless::CreateLine({}, { 100, 100, 0 });
    Open();
    Type("SLOPE");
    ASSERT_TRUE(PickLeaderEnd(slope));
    ASSERT_TRUE(user.Find<UICOMP_enum>("m_leader/m_leaders/m_rows[0]/m_terminatorType")
                    ->user_choose(AnnotUI::UICompLeaderData::flag));
    auto* style = user.Find<AnnotUI::UICompStyle>("m_style");
    ASSERT_TRUE(style->UserChangeSetting("LetteringSize", 7.0));
    ASSERT_TRUE(Place({ 80, 80, 0 }));
    const ANN_GBL_all_annotation_prefs_t next =
        user.Find<AnnotUI::UICompStyle>("m_style")->GetAllAnnotationPreferences();
    EXPECT_EQ(next.lettering.size, 7);
    EXPECT_EQ(next.lettering.angle, 0);

    ASSERT_TRUE(user.Find<AnnotUI::UICompStyle>("m_style")->UserChangeSetting("LetteringAngle", 30.0));
    for (const double y : { 50, 20 }) {
        ASSERT_TRUE(Place({ 80, y, 0 }));
        EXPECT_EQ(user.Find<AnnotUI::UICompStyle>("m_style")->GetAllAnnotationPreferences().lettering.angle, 30) << y;
    }
}

TEST_F(DraftingNote, LeavesTextAndLeadersToItsFeature)
{
    ANNOT_annotation* note = CreateDoubleNote();
    note->context = OM::NewObject<Annot::Context>();
    note->context->type = Annot::Context::featureDimension;
    Open(note);
    for (const char* block : { "m_text", "m_inherit", "m_leader" })
        EXPECT_FALSE(user.Find(block)->IsActive()) << block;
    EXPECT_TRUE(user.Find("m_style")->IsActive());
}

}
