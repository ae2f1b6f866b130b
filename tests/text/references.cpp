/*
 * Checks the palette buttons that put references to expressions, attributes and sheet zones into a
 * note. Each test queues the answer of the dialog behind a button, presses the button and reads
 * back the marked text. The last test also searches the journal for what the press recorded.
 */
#include "host/automation/journal.h"
#include "host/blocks/text/text_reference_dialogs.h"
#include "host/drawing/sheets.h"
#include "host/part/part_context.h"
#include "host/system/main_window.h"
#include "tests/text/note_user.h"

namespace Quor::AnnotUI {

namespace {

using Tests::inBlock;
using Tests::NoteUser;

constexpr const char* expressionButton = "m_relationshipsExpressions";
constexpr const char* objectButton = "m_relationshipsObjectAttribute";
constexpr const char* partButton = "m_relationshipsPartAttribute";

TEST(References, TakeThePlaceOfTheSelection)
{
    NoteUser user;
    const auto insert = [&](const char* button, auto answer) {
        user.Start("A\nB[C]D");
        // The answer has to wait in the queue before the press, because the press asks for it.
        MessageLog::Get().Queue(answer);
        user.PressInPalette(button);
        EXPECT_EQ(TEXT_join_lines(user.AskBuilderText()), TEXT_join_lines(user.Block().GetUncommittedText()));
        return user.Read();
    };
    const Tag part = CONTEXT_ask_work_part();
    EXPECT_EQ(insert(expressionButton, ExpressionAnswer { "width", "%.2f" }), "A\nB<X@width@%.2f>|D");
    // A bracket in an attribute's title is escaped, so A<B is written as A$<B and does not end the
    // token early.
    EXPECT_EQ(insert(objectButton, AttributeAnswer { "A<B", 12 }), "A\nB<W@12@A$<B>|D");
    EXPECT_EQ(insert(objectButton, AttributeAnswer { "MASS", 12, AttributeAnswer::workPart }), "A\nB<W$=@MASS>|D");
    // The tag of the work part gives the same W$= form as the workPart answer above; another part
    // keeps its number in the token.
    EXPECT_EQ(insert(partButton, AttributeAnswer { "MASS", part }), "A\nB<W$=@MASS>|D");
    const Tag otherPart = OM::NewObject<PART_part>()->GetTag();
    EXPECT_EQ(insert(objectButton, AttributeAnswer { "MASS", otherPart }), STR_format("A\nB<W@%u@MASS>|D", otherPart));

    // Nothing is queued here, so the dialogs end without an answer, and both the text and its
    // selection must stay.
    user.Start("A[B]");
    for (const char* button : { expressionButton, objectButton, partButton })
        user.PressInPalette(button);
    EXPECT_EQ(user.Read(), "A[B]");
}

TEST(References, ToSheetZonesNeedADrawing)
{
    constexpr const char* zoneButton = "m_relationshipsSheetZoneReference";
    const auto expectNone = [] {
        NoteUser user;
        EXPECT_FALSE(user.Control(inBlock + zoneButton).ask_visibility());
        user.Cancel();
    };
    expectNone();

    // A sheet alone is not enough: with Modeling as the base application the button stays hidden,
    // and it works once the former application is back.
    Drawing::AddSheet(CONTEXT_ask_work_part(), "Sheet 1", PART_millimetres, 297, 420);
    const int drafting = APP_ask_base_application();
    APP_set_base_application(APP_get_id("Modeling"));
    expectNone();
    APP_set_base_application(drafting);

    NoteUser user;
    for (const auto& [reference, text] : { std::pair { "", "A[B]" }, { "<W!ZONE>", "A<W!ZONE>|" } }) {
        user.Start("A[B]");
        MessageLog::Get().Queue(SheetZoneAnswer { reference });
        user.PressInPalette(zoneButton);
        EXPECT_EQ(user.Read(), text);
    }
}

TEST(References, AreJournalledForABuilderOfTheDialog)
{
    for (const auto& [dialog, isBound] :
        { std::pair { "Quor::AnnotUI::UICompDraftingNote", true }, { "Quor::AnnotUI::UICompTextEditor", false } }) {
        NoteUser user(dialog);
        user.Start("A\nBC|");
        MessageLog::Get().Queue(ExpressionAnswer { "width", "%.2f" });
        // Taken after Start, so that the search below covers just the entries written by the
        // press.
        const std::size_t before = JAM::GetJournal().size();
        user.PressInPalette(expressionButton);
        EXPECT_EQ(user.Read(), "A\nBC<X@width@%.2f>|");
        std::string written;
        for (std::size_t i = before; i < JAM::GetJournal().size(); i++)
            written += JAM::GetJournal()[i].GetText();
        EXPECT_EQ(written.find("InsertExpression") != written.npos, isBound) << written;
        EXPECT_EQ(written.find("\"width\", \"%.2f\", 2, 3)") != written.npos, isBound) << written;
    }
}

}

}
