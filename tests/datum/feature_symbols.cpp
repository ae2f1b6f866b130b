/*
 * Checks which letter a datum feature symbol gets and what the dialog says about it. The tests
 * compare the letter field with the label of the preview or placed object, since the two have to
 * agree while the user types, resets, undoes or inherits. PMI proposes the next free letter and
 * warns of one in use, whereas a drawing falls back to A. The last test adds advisor rules that
 * can hold back the placement.
 */
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/pmi/tolerance/datum.h"
#include "host/system/settings.h"
#include "pmi/tolerance/PMIUI_PmiUtils.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

constexpr const char* drafting = "Quor::AnnotUI::UICompDraftingDatumFeatureSymbol";
constexpr const char* pmi = "Quor::PMIUI::UICompPmiDatumFeatureSymbol";
constexpr const char* note = "Quor::AnnotUI::UICompDraftingNote";
using Texts = std::vector<UString>;

class DatumFeatureSymbol : public AnnotationTest {
protected:
    UString Letter() const { return user.Control<UICOMP_string>("m_letter").ask_value(); }
    static UString LabelOf(ANNOT_annotation* datum) { return OM::Cast<Annot::DraftDatum>(datum)->GetDatumLabel(); }
};

TEST_F(DatumFeatureSymbol, IsProposedTheNextFreeLetterAsPmi)
{
    user.Open(pmi);
    ANNOT_annotation* first = Place();
    EXPECT_EQ(LabelOf(first), "A");
    EXPECT_EQ(Letter(), "B");

    user.Enter("m_letter", "K");
    user.Reset();
    // K belonged to a preview that was never placed, so it does not move the sequence on.
    EXPECT_EQ(Letter(), "B");
    EXPECT_EQ(LabelOf(Place({ 120, 10, 0 })), "B");
    user.Undo();
    user.Reset();
    EXPECT_EQ(Letter(), "B") << "which nobody has any more";
    EXPECT_EQ(LabelOf(Place({ 120, 10, 0 })), "B");
    user.Cancel();

    const int beforeEdit = OM::UndoLog::SetMark("", UNDO_visible);
    user.Open(pmi, first);
    user.Enter("m_letter", "C");
    user.Okay();
    // With the first datum renamed from A to C, the labels in use are B and C, and A is free.
    // After the undo they are A and B, so C is next.
    EXPECT_EQ(PMI_DATUM_ask_next_label(), "A");
    OM::UndoLog::UndoToMark(beforeEdit);
    EXPECT_EQ(PMI_DATUM_ask_next_label(), "C");

    const int beforeDeletion = OM::UndoLog::SetMark("", UNDO_visible);
    UPDATE_log_entity_to_delete(first->GetTag());
    // The deletion is merely logged by the line before; the update carries it out.
    UPDATE_do_update_no_message();
    EXPECT_EQ(PMI_DATUM_ask_next_label(), "A");
    OM::UndoLog::UndoToMark(beforeDeletion);
    EXPECT_EQ(PMI_DATUM_ask_next_label(), "C");
}

TEST_F(DatumFeatureSymbol, ProposalsSkipLettersThatLookLikeDigitsAndGoOnWithTwo)
{
    user.Open(pmi);
    std::string labels;
    for (int i = 0; i < 25; i++)
        labels += LabelOf(Place({ 30.0 * i, 70, 0 })).utf8_str();
    // Without I, O and Q there are 23 single letters, so the last two of the 25 labels are AA and
    // AB.
    EXPECT_EQ(labels, "ABCDEFGHJKLMNPRSTUVWXYZAAAB");
}

TEST_F(DatumFeatureSymbol, WarnsOfAWrongLetterAndKeepsIt)
{
    user.Open(pmi);
    Place();
    // A is taken by the placed symbol. B comes twice because the preview's own letter must not
    // count as a duplicate when it is typed again. Three letters are too many, and the backspace
    // leaves the field empty.
    const std::pair<const char*, const char*> rows[] {
        { "A", "The datum letter sequence was previously specified." },
        { "B", nullptr },
        { "B", nullptr },
        { "BCD", "The datum letter sequence is too long." },
        { " ", "The datum letter sequence is too short." },
        { "I", "The datum letter sequence contains an invalid character." },
        { "\b", "The datum letter sequence is empty." },
    };
    for (const auto& [keys, warning] : rows) {
        user.Type("m_letter", keys);
        EXPECT_EQ(TakeMessages(), warning ? Texts { warning } : Texts()) << keys;
        // Entering succeeds in spite of the warning, and the field keeps what was typed.
        ASSERT_TRUE(user.Control<UICOMP_string>("m_letter").user_enter());
        EXPECT_EQ(Letter(), *keys == '\b' ? "" : keys);
        // Messages from entering must not be counted in the next row.
        TakeMessages();
    }
}

TEST_F(DatumFeatureSymbol, FollowsEachKeyWithoutTheJournal)
{
    for (const char* dialog : { drafting, pmi }) {
        user.Open(dialog);
        const double width = Preview()->GetBoxWidth();
        // Taken before typing: the preview has to follow the keys at once, while nothing is added
        // to the journal.
        const std::size_t entries = JAM::GetJournal().size();
        user.Type("m_letter", "CD");
        EXPECT_EQ(LabelOf(Preview()), "CD");
        EXPECT_GT(Preview()->GetBoxWidth(), width);
        EXPECT_EQ(JAM::GetJournal().size(), entries);
    }
}

TEST_F(DatumFeatureSymbol, HasTheLetterAOnADrawingUnlessItIsGivenAnother)
{
    user.Open(drafting);
    EXPECT_EQ(Letter(), "A");
    // The backspace removes the proposed A before C is typed.
    user.Enter("m_letter", "\bC");
    EXPECT_EQ(Letter(), "C");
    user.Enter("m_letter", "\b");
    EXPECT_EQ(Letter(), "A");
    ANNOT_annotation* symbol = Place();
    user.Cancel();
    EXPECT_EQ(LabelOf(symbol), "A");
    EXPECT_EQ(TakeMessages(), Texts());

    user.Open(drafting, symbol);
    // An existing symbol gets no A in place of an emptied field; Okay is refused instead.
    user.Enter("m_letter", "\b");
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(TakeMessages(), Texts { "No letter is given." });
}

TEST_F(DatumFeatureSymbol, InheritsLetterAndStyleFromItsOwnKindOnly)
{
    user.Open(note);
    user.Enter(noteText, "<&70><+><&2><+>0.1<+><&90>");
    const ANNOT_annotation* frame = Place({ 0, 200, 0 });
    user.Open(pmi);
    user.Enter("m_letter", "K");
    // Changed before the source is placed, so that its lettering of 7 can be recognised in the
    // symbols that inherit it.
    ChangeSetting("LetteringSize", 7.0);
    const ANNOT_annotation* source = Place();

    for (const char* dialog : { drafting, pmi }) {
        user.Open(dialog);
        EXPECT_FALSE(user.Pick("m_inherit", frame->GetTag()));
        TakeMessages();
        user.Pick("m_inherit", source->GetTag());
        EXPECT_EQ(Letter(), "K");
        // K is already in use by the source, which matters in PMI but not on a drawing.
        EXPECT_EQ(
            TakeMessages(), dialog == pmi ? Texts { "The datum letter sequence was previously specified." } : Texts());
        EXPECT_EQ(Preview()->GetCharacterSize(), 7);
        EXPECT_NE(Preview()->GetOrigin(), source->GetOrigin());

        // Typed after inheriting, L has to survive when the source is deselected.
        user.Enter("m_letter", "L");
        user.Deselect("m_inherit", source->GetTag());
        EXPECT_EQ(Letter(), "L");
    }
    user.Open(note);
    EXPECT_FALSE(user.Pick("m_inherit", source->GetTag()));
}

TEST_F(DatumFeatureSymbol, IsNotPlacedWhileTheEnforcedAdvisorFindsAnError)
{
    System::Settings::Set(System::SettingKind::Preference, "IsValidationEnabled", true);
    System::Settings::Set(System::SettingKind::Preference, "IsValidationEnforced", true);
    Headless::AddAdvisorRule(PMI::Advisor::warning, [](Tag) { return Texts { "First", "Second" }; });
    // Reads the label at the time of the check, so another letter in the field is enough to clear
    // the error.
    Headless::AddAdvisorRule(PMI::Advisor::error, [](Tag datum) {
        return LabelOf(OM::TagToTypedPointer<ANNOT_annotation>(datum)) == "A" ? Texts { "Not A" } : Texts();
    });

    user.Open(pmi);
    EXPECT_EQ(TakeMessages(), (Texts { "First", "Second", "Not A" }));
    const UICOMP* dialog = user.AskDialog();
    user.Pick(location, { .point = { 90, 70, 0 } });
    // The same dialog is still open, so the click placed nothing while the error stood.
    EXPECT_EQ(user.AskDialog(), dialog);
    TakeMessages();

    user.Type("m_letter", "B");
    EXPECT_EQ(TakeMessages(), (Texts { "First", "Second" }));
    // With B just the warnings are left, and these do not prevent the placement even when
    // validation is enforced.
    const Tag datum = Place()->GetTag();
    user.Cancel();
    EXPECT_TRUE(PMIUI::PmiUtils::IsObjectVisible(datum));
    OM::TagToTypedPointer<RM_entity>(datum)->hidden = true;
    EXPECT_FALSE(PMIUI::PmiUtils::IsObjectVisible(datum));
}

}

}
