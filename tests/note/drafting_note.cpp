#include <algorithm>

#include "host/annotation/core/annotation_report.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/annotation/text/note_builder.h"
#include "host/controls/component_list.h"
#include "host/controls/selection.h"
#include "host/part/part_context.h"
#include "host/system/settings.h"
#include "tests/note/note_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using System::SettingKind;
using System::Settings;

namespace {

using DraftingNote = NoteTest;
using Texts = std::vector<TEXT_lines_s>;

constexpr const char* frame = "<&70><&10><+>0.1<+>A<+><&90>";

// A note of two records that stands in the part.
ANNOT_annotation* CreateDoubleNote()
{
    JAX_BASE_BUILDER* created = nullptr;
    Annot::CreateBuilder<Annot::DraftingNoteBuilder>(CONTEXT_ask_work_part(), NULL_TAG, &created);
    auto* builder = static_cast<Annot::DraftingNoteBuilder*>(created);
    builder->GetText()->GetTextblock()->SetText({ "FIRST" });
    builder->EditRecord(2);
    builder->GetText()->GetTextblock()->SetText({ "SECOND" });
    builder->GetStyle()->SetLetteringSize(7);
    EXPECT_EQ(builder->Commit(), 0);
    auto* note = static_cast<ANNOT_annotation*>(builder->AskObject());
    OM_delete_object(builder);
    return note;
}

// A pick in the lower half.
SEL_selected_object_s PickSecondRecord(const ANNOT_annotation& note)
{
    const Math::Point3 corner = note.GetBoxCorner();
    return { .object = note.GetTag(), .point = { corner.x, corner.y - 0.9 * note.GetBoxHeight(), 0 } };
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
    EXPECT_EQ(text.m_slantAngle, 15);
    EXPECT_EQ(text.m_boldThickness, 1);
}

TEST_F(DraftingNote, EditsTheRecordThatLayUnderTheCursor)
{
    ANNOT_annotation* note = CreateDoubleNote();
    Open(note);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "FIRST" });
    user.MoveCursor(PickSecondRecord(*note).point);
    user.Cancel();
    Open(note);
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "SECOND" });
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

TEST_F(DraftingNote, ShowsTheLinesOfAnEditedNoteAsFarAsThereIsRoom)
{
    Settings::Set(SettingKind::CustomerDefault, "Drafting_AErows", 5);
    const std::pair<int, int> rows[] = { { 3, 5 }, { 8, 8 }, { 25, 19 } };
    for (const auto& [lines, visible] : rows) {
        Open();
        Type(TEXT_join_lines(TEXT_lines_s(lines, "A")).utf8_str());
        Open(Finish());
        EXPECT_EQ(user.Find("m_text/m_textblock")->ask_property("NumberOfVisibleLines")->GetInteger(), visible);
        user.Cancel();
    }
}

}
