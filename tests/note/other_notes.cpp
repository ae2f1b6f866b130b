#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/note/AnnotUI_UICompFlatPatternNote.h"
#include "host/annotation/core/annotation_report.h"
#include "host/annotation/text/flat_pattern_notes.h"
#include "host/annotation/text/note_builder.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/pmi/note_builder.h"
#include "host/pmi/pmi_object.h"
#include "pmi/note/PMIUI_UICompPmiNote.h"
#include "tests/note/note_test.h"

namespace Quor::Tests {

using AnnotUI::UICompFlatPatternNote;
using PMIUI::UICompPmiNote;
using FlatPatternNote = NoteTest;
using PmiNote = NoteTest;

TEST_F(FlatPatternNote, TakesOneLeaderToWhatItDescribes)
{
    const Tag bend = Headless::CreateLine({ 0, 50, 0 }, { 100, 50, 0 });
    Open<UICompFlatPatternNote>();
    Type("UP 90");
    EXPECT_FALSE(PickLeaderEnd(bend)) << "a new note describes nothing yet";
    ANNOT_annotation* note = Finish();
    auto* flatPattern = OM::NewObject<Annot::FlatPatternContext>();
    flatPattern->reference = bend;
    note->context = flatPattern;

    Open<UICompFlatPatternNote>(note);
    EXPECT_FALSE(PickLeaderEnd(edge));
    EXPECT_TRUE(PickLeaderEnd(bend));
    EXPECT_FALSE(user.Find<UICOMP_list>("m_leader/m_leaders")->user_add());
    ASSERT_TRUE(user.Okay());
    note = Headless::AskAnnotations().back();
    ASSERT_EQ(note->GetNumLeaders(), 1);
    EXPECT_EQ(note->GetLeaderDefinition(0).GetTerminatorObject(), bend);

    flatPattern->standsOnReference = true;
    Open<UICompFlatPatternNote>(note);
    EXPECT_FALSE(user.Find("m_leader")->IsActive());
}

TEST_F(PmiNote, IsALabelWhileItHasALeader)
{
    Open<UICompPmiNote>();
    Type("<&70><&10><+>0.1<+>A<+><&90>");
    EXPECT_TRUE(ANN_NOTE_is_note(Annotation()->GetTag()));
    ASSERT_TRUE(PickLeaderEnd(edge));
    EXPECT_TRUE(Annotation()->IsOfClass(PMI::Label::ThisClassId));
    ANNOT_annotation* label = Finish();
    EXPECT_TRUE(PMI_is_pmi(label->GetTag()));
    EXPECT_TRUE(label->IsAssociatedTo(edge));

    Open<UICompPmiNote>(label);
    auto* leaders = user.Find<UICOMP_list>("m_leader/m_leaders");
    ASSERT_TRUE(leaders->user_select(0));
    ASSERT_TRUE(leaders->user_delete());
    EXPECT_TRUE(ANN_NOTE_is_note(Annotation()->GetTag()));
    ASSERT_TRUE(user.Okay());
}

TEST_F(PmiNote, IsAssociatedWithWhatALeaderPointedAtBeforeThereWasAText)
{
    Open<UICompPmiNote>();
    ASSERT_TRUE(PickLeaderEnd(edge));
    Type("BREAK EDGE");
    const ANNOT_annotation* label = Finish();
    ASSERT_EQ(label->GetNumAssociatedObjects(), 1);
    EXPECT_EQ(label->GetNthAssociatedObject(1), edge);
}

TEST_F(PmiNote, InheritsFromANoteOfAComponent)
{
    Open<UICompPmiNote>();
    Type("BREAK EDGE");
    const Tag source = Finish()->GetTag();
    const Tag component = Headless::AddComponent(Headless::CreatePart("frame"), part);
    Headless::CreateView();
    Open<UICompPmiNote>();
    Type("WELD");
    ASSERT_TRUE(user.Find<UICOMP_selection>("m_inherit")
                    ->user_pick({ .object = OCC_ask_occ_of_proto_in_part_occ(source, component) }));
    EXPECT_EQ(Field().GetUncommittedValue(), TEXT_lines_s { "BREAK EDGE" });
}

TEST_F(PmiNote, DiffersFromADraftingNoteInHelplinesAndLeaderTypes)
{
    const auto ask = [&](const char* block, const char* name) {
        return user.Find(block)->ask_property(name).value().GetInteger();
    };
    Open();
    EXPECT_EQ(ask("m_origin", "VisibleHelplines"), 491);
    EXPECT_EQ(ask("m_leader", "AvailableLeaderTypes"), 31);
    Open<UICompPmiNote>();
    EXPECT_EQ(ask("m_origin", "VisibleHelplines"), 483);
    EXPECT_EQ(ask("m_leader", "AvailableLeaderTypes"), 3);
}

TEST_F(PmiNote, TakesNoLeaderWhileItIsFixedOnTheScreenOrItsTextIsIllegal)
{
    Open<UICompPmiNote>();
    Type("BREAK EDGE<");
    EXPECT_FALSE(PickLeaderEnd(edge));
    Type("BREAK EDGE");
    auto* style = user.Find<AnnotUI::UICompStyle>("m_style");
    ASSERT_TRUE(style->UserChangeSetting("ParallelToScreen", true) && style->UserChangeSetting("LockPanZoom", true));
    EXPECT_FALSE(PickLeaderEnd(edge));
    const Tag fixed = Finish()->GetTag();

    Open<UICompPmiNote>();
    ASSERT_TRUE(user.Find<UICOMP_selection>("m_inherit")->user_pick({ .object = fixed }));
    EXPECT_FALSE(PickLeaderEnd(edge)) << "it has inherited the style";
}

TEST_F(PmiNote, LeavesItsAssociatedObjectsToItsFeature)
{
    Open<UICompPmiNote>();
    Type("BREAK EDGE");
    ANNOT_annotation* note = Finish();
    note->context = OM::NewObject<Annot::Context>();
    note->context->type = Annot::Context::featurePmi;
    Open<UICompPmiNote>(note);
    EXPECT_FALSE(user.Find("m_associatedObjects")->ask_sensitivity());
}

}
