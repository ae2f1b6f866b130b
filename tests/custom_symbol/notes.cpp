/*
 * Checks the notes of a custom symbol as they are filled in through its dialog. A master with six
 * notes, one of each kind, is stored for every test; a row is selected in the note list, its field
 * is filled in, and the texts of the symbol's note pieces are compared with what is expected. The
 * same round of entries is repeated after undo and for a symbol inside a drafting note, where a
 * nested dialog does the editing.
 */
#include "annotation/text/AnnotUI_UICompCustomSymbolListItem.h"
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/blocks/text/note_editor.h"
#include "host/controls/component_list.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/tree_control.h"
#include "host/dialog/context_menu.h"
#include "host/part/model_update.h"
#include "tests/custom_symbol/custom_symbol_test.h"

namespace Quor::Tests {

namespace {

using Note = ANN_SYMBOL_option_text_s;
using Texts = std::vector<TEXT_lines_s>;

constexpr const char* plate = "/symbols/plate.prt";
// What the notes below show before anything is entered. Steel comes from currentChoice 1, which
// counts from 0, and 3 is the first of the integer's three numbers.
const Texts firstTexts { { "Maker" }, { "Steel" }, { "A" }, { "3" }, { "1.5" }, { "CE" } };

class CustomSymbolNotes : public CustomSymbolTest {
protected:
    CustomSymbolNotes()
    {
        SymbolLibrary::Set({ .path = plate,
            .name = "Plate",
            .notes = {
                { .kind = Note::arbitrary, .title = "Name", .texts = { "Maker" } },
                { .kind = Note::controlled, .title = "Material", .texts = { "Brass", "Steel" }, .currentChoice = 1 },
                { .kind = Note::partiallyControlled, .title = "Grade", .texts = { "A", "B" }, .ownText = "A" },
                { .kind = Note::integer, .title = "Count", .integerNumber = { 3, 1, 9 } },
                { .kind = Note::real, .title = "Mass", .realNumber = { 1.5 } },
                { .kind = Note::fixed, .title = "Mark", .texts = { "CE" } },
            } });
    }

    // False when the list refuses the row; a row that the list does not have makes at() throw
    // instead.
    bool Select(int row) const
    {
        auto& tree = user.Control<UICOMP_tree_control>("m_noteList");
        return tree.user_select({ tree.ask_tree_list()->AskItems().at(row) });
    }

    static Texts Shown(const BaseUserSymbol& symbol)
    {
        Texts texts;
        for (const ANNOT_annotation* piece : symbol.GetNotePieces())
            texts.push_back(piece->GetTexts().front());
        return texts;
    }

    // Each kind of note has its field, and what is entered there changes that note alone.
    void FillInEveryNote(const BaseUserSymbol& symbol)
    {
        // In the order of the plate's rows. The empty field name marks the fixed note, for which
        // nothing is entered and CE has to stay. The symbol must still show firstTexts at the
        // start, since the first round compares with them.
        const std::pair<const char*, const char*> entries[] { { "m_arbitraryNoteTitle", "Works" },
            { "m_controlledNoteTitle", "Brass" }, { "m_partiallyControlledNoteTitle", "C" }, { "m_integer", "7" },
            { "m_real", "-2.25" }, { "", "CE" } };
        Texts expected = firstTexts;
        for (int row = 0; const auto& [field, text] : entries) {
            ASSERT_TRUE(Select(row));
            EXPECT_EQ(Shown(symbol), expected);
            // Leaves out the sixth entry, which has no field; in its row all five fields have to
            // be hidden.
            for (int other = 0; other < 5; other++)
                EXPECT_EQ(user.IsShown(entries[other].first), other == row);
            // The count may go up to 9, so 10 is refused before 7 is entered.
            if (row == 3) {
                EXPECT_FALSE(user.Enter(field, "10"));
            }
            if (row == 1)
                user.Choose(field, text);
            else if (*field)
                user.Enter(field, text);
            expected[row++] = { text };
            EXPECT_EQ(Shown(symbol), expected);
        }
    }

    void EditTextOfSymbolInNote(std::function<void(ScriptedUser&)> play)
    {
        // Queued before the menu item runs, because the item does not return until its dialog is
        // done and play has to act inside it.
        MessageLog::Get().Queue(std::move(play));
        DYN_POP_item_s editText, lock;
        DYN_POP_item_s* items[] { &editText, &lock };
        user.Control<UICOMP_list>("m_text/m_textblock/m_customSymbolList")
            .ask_comps()
            .at(0)
            ->ask_popup_items(nullptr, items);
        user.RunMenuItem(&editText);
    }
};

TEST_F(CustomSymbolNotes, AreFilledInAndShownAgain)
{
    user.Open(drafting);
    Browse(plate);
    BaseUserSymbol* symbol = Instances().at(0);
    FillInEveryNote(*symbol);
    Select(0);
    Place();
    // The preview of the next symbol starts from the master's texts again, not from those just
    // entered.
    EXPECT_EQ(Shown(*OM::Cast<BaseUserSymbol>(Preview())), firstTexts);

    // The pointer dates from before the placement: the preview itself has become the placed
    // symbol.
    user.Open(drafting, symbol);
    EXPECT_FALSE(user.IsShown("m_arbitraryNoteTitle"));
    Select(2);
    // C is not among the choices A and B, so it must have been kept as the note's own text.
    EXPECT_EQ(user.Control<UICOMP_string>("m_partiallyControlledNoteTitle").ask_value(), "C");
    EXPECT_STREQ(user.Control<UICOMP_string>("m_partiallyControlledNoteTitle").ask_title(), "Grade");
}

TEST_F(CustomSymbolNotes, CanStillBeFilledInWhenOthersHaveDeletedTheSymbol)
{
    user.Open(drafting);
    Browse(plate);
    UPDATE_delete_objects_immediately({ Instances().at(0)->GetTag() });
    ASSERT_TRUE(Select(0));
    user.Enter("m_arbitraryNoteTitle", "Works");
    // Asks for the preview anew, since the instance that was found before is deleted.
    EXPECT_EQ(Shown(*OM::Cast<BaseUserSymbol>(Preview())).at(0), TEXT_lines_s { "Works" });
}

TEST_F(CustomSymbolNotes, OfASymbolInANoteChangeAtOnceAndCancelTakesThemBack)
{
    user.Open("Quor::AnnotUI::UICompDraftingNote");
    user.Choose("m_text/m_textblock/m_category", AnnotUI::UICompTextWithSymbols::categoryCustomSymbol);
    user.Control<ToolingUI::ReuseBrowseViewDialog>("m_text/m_textblock/m_reuseLibraryBrowser").user_select(plate, "");
    user.Press("m_text/m_textblock/m_insertCustomSymbol");
    const BaseUserSymbol& symbol = *Instances().at(0);
    EXPECT_TRUE(symbol.pieces.GetRange().front()->hidden);

    // Ends without Okay or Apply, so the texts that were entered have to be gone again afterwards.
    EditTextOfSymbolInNote([&](ScriptedUser&) { FillInEveryNote(symbol); });
    EXPECT_EQ(Shown(symbol), firstTexts);

    EditTextOfSymbolInNote([&](ScriptedUser& inside) {
        Select(0);
        inside.Enter("m_arbitraryNoteTitle", "<");
        EXPECT_FALSE(inside.Okay());
        inside.Enter("m_arbitraryNoteTitle", "Works");
        inside.Apply();
        Select(2);
        inside.Enter("m_partiallyControlledNoteTitle", "<");
        // Drops what the refused entry reported, so that the messages checked next can come from
        // Okay alone.
        TakeMessages();
        EXPECT_FALSE(inside.Okay());
        EXPECT_FALSE(TakeMessages().empty());
        inside.Enter("m_partiallyControlledNoteTitle", "B");
        Select(0);
        inside.Enter("m_arbitraryNoteTitle", "<");  // Given up for another note, so it blocks nothing
        EXPECT_EQ(Shown(symbol).at(0), TEXT_lines_s { "Works" });
        Select(3);
        inside.Enter("m_integer", "4");
        inside.Okay();
    });
    // The name was kept by Apply and the count by Okay; the illegal text entered in between left
    // no trace.
    EXPECT_EQ(Shown(symbol).at(0), TEXT_lines_s { "Works" });
    EXPECT_EQ(Shown(symbol).at(3), TEXT_lines_s { "4" });
}

TEST_F(CustomSymbolNotes, SurviveAnUndoneOtherPick)
{
    user.Open(drafting);
    Browse(plate);
    Select(1);
    Browse(valve);
    user.Undo();
    // The undo has to bring back the plate with its note list and first texts, although a row was
    // selected when the valve replaced it.
    FillInEveryNote(*Instances().at(0));
}

TEST_F(CustomSymbolNotes, SurviveAnUndonePlacement)
{
    user.Open(drafting);
    Browse(plate);
    Place({ 90, 70, 0 });
    user.Undo();
    user.Undo();
    Browse(plate);
    // After both undos and a fresh pick, the first instance must show the master's texts, or the
    // first comparison fails.
    FillInEveryNote(*Instances().at(0));
}

TEST_F(CustomSymbolNotes, BeyondTheHundredAndFirstCannotBeSelected)
{
    SymbolLibrary::Set({ .path = plate, .name = "Plate", .notes = std::vector<Note>(102) });
    user.Open(drafting);
    Browse(plate);
    // Rows count from 0: row 100 is the hundred and first note and row 101 the hundred and second.
    EXPECT_TRUE(Select(100));
    EXPECT_FALSE(Select(101));
    EXPECT_EQ(MessageLog::Get().AskShown().back().code, 1820030);
}

TEST_F(CustomSymbolNotes, TakeTheEditorsTextButNoIllegalOne)
{
    user.Open(drafting);
    Browse(plate);
    Select(0);
    EXPECT_FALSE(user.Enter("m_arbitraryNoteTitle", "<"));
    EXPECT_EQ(TakeMessages().back(), "Invalid annotation specified in entry field.");
    EXPECT_EQ(Shown(*Instances().at(0)), firstTexts);

    // The editor answers with two lines in both cases. The arbitrary note keeps both, the
    // partially controlled one just the first.
    for (const auto& [row, editor] :
        { std::pair(0, "m_arbitraryNoteEditor"), std::pair(2, "m_partiallyControlledNoteEditor") }) {
        Select(row);
        MessageLog::Get().Queue(NoteEditorAnswer { { "One", "Two" } });
        user.Press(editor);
    }
    EXPECT_EQ(Shown(*Instances().at(0)).at(0), (TEXT_lines_s { "One", "Two" }));
    EXPECT_EQ(Shown(*Instances().at(0)).at(2), TEXT_lines_s { "One" });
}

}

}
