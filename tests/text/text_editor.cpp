/*
 * Drives the text editor through a simulated user and checks the resulting text, files and
 * messages. In the texts of Start and Read, | is the cursor and [ ] a selection, so neither
 * belongs to the stored lines. The file tests share a fixture with a directory of its own. Answers
 * to boxes are queued before the button is pressed, since the press uses them before it returns.
 */
#include <filesystem>
#include <fstream>

#include "host/controls/number_fields.h"
#include "host/pmi/editing_services.h"
#include "host/system/failing_calls.h"
#include "host/system/files.h"
#include "host/system/message_boxes.h"
#include "host/system/settings.h"
#include "tests/text/note_user.h"

namespace Quor::AnnotUI {

namespace {

using System::SettingKind;
using Tests::NoteUser;
using Tests::TakeMessages;
using Tests::textBlock;

constexpr const char* textEditor = "Quor::AnnotUI::UICompTextEditor";

TEST(TextEditor, HandsBackTheLinesThatItWasGiven)
{
    auto* data = OM::NewObject<Pmi::TextEditorData>();
    // The last line looks like markup, yet it must survive both loading and an Apply without
    // edits.
    data->contents.Edit().strings = { "A", "B", "C", "<Y@Valve>" };
    NoteUser user(textEditor, textBlock, data);
    EXPECT_EQ(user.Read(), "A\nB\nC\n<Y@Valve>|");
    user.Apply();
    EXPECT_EQ(data->contents->strings.back(), "<Y@Valve>");
    user.Start("1\n2\n3|");
    user.Okay();
    EXPECT_EQ(data->contents->strings, (TEXT_lines_s { "1", "2", "3" }));
    OM_delete_object(data);
}

TEST(TextEditor, StartsWithTheStyleOfTheSiteAndKeepsThatOfTheUser)
{
    // The setting has to be in place before the editor is built. Its 2 shows up as <D2>; entry 0
    // of the thickness list gives <D1>, and Apply must not bring the 2 back.
    System::Settings::Set(SettingKind::CustomerDefault, "Drafting_AEbold", 2);
    NoteUser user(textEditor);
    const auto writeBold = [&] {
        user.Start("[A]");
        user.Switch("m_text/m_bold", true);
        return user.Read();
    };
    EXPECT_EQ(user.Control<UICOMP_double>("m_slantAngle").ask_value(), 20.0);
    EXPECT_EQ(writeBold(), "<D2>[A]<D>");

    user.Choose("m_boldThickness", 0);
    EXPECT_EQ(writeBold(), "<D1>[A]<D>");
    user.Apply();
    EXPECT_EQ(writeBold(), "<D1>[A]<D>");
}

TEST(TextEditor, KeepsItsContextOverAnApply)
{
    UString context = "Balloon";
    NoteUser user(textEditor, textBlock, nullptr, &context);
    const std::string token = user.AskDialog()->ask_memory_token();
    // The editor got a pointer to this string, so changing it before Apply shows whether the token
    // is worked out again from it.
    context = "gone";
    user.Apply();
    EXPECT_EQ(user.AskDialog()->ask_memory_token(), token);
}

constexpr const char* save = "m_text/m_saveAs";
constexpr const char* insert = "m_text/m_insertTextFromFile";

// Members are initialised before the constructor body, so directory has its value when it is
// created. The process id keeps parallel runs apart, while tests within one process reuse the name
// and rely on the destructor to clear it.
class NoteFiles : public testing::Test {
protected:
    NoteFiles() { std::filesystem::create_directory(directory); }
    ~NoteFiles() override { std::filesystem::remove_all(directory); }

    void Answer(const char* name) { MessageLog::Get().Queue(FileBoxAnswer { directory + name }); }
    void Write(const char* name, const char* line)
    {
        TextFile file;
        EXPECT_EQ(file.OpenForWriting(directory + name) + file.WriteLine(line) + file.Close(), 0);
    }

    std::string Read(const char* name)
    {
        TextFile file;
        std::string text;
        // Zero means success, and || skips ReadAll when opening fails. A missing file thus reads
        // as "unreadable".
        return file.OpenForReading(directory + name) || file.ReadAll(text) ? "unreadable" : text;
    }

    const std::string directory = testing::TempDir() + "notes.test_" + std::to_string(::getpid()) + "/";
    NoteUser user { textEditor };
};

TEST_F(NoteFiles, ASavedTextReadsBackInPlaceOfTheSelection)
{
    user.Start("A <#C>\n$<B$>\n|");
    Answer("note");
    user.Press(save);
    // The name without an extension got .txt. The text already ends with a newline, and writing
    // its last, empty line adds another.
    EXPECT_EQ(Read("note.txt"), "A <#C>\n$<B$>\n\n");

    user.Start("1[2]3");
    Answer("note.txt");
    user.Press(insert);
    EXPECT_EQ(user.Read(), "1A <#C>\n$<B$>\n\n|3");
}

TEST_F(NoteFiles, MarksOfOtherEditorsStayOutOfTheText)
{
    using namespace std::string_literals;
    // The s suffix keeps what follows \0, where a plain literal would end. The byte order mark and
    // the NUL vanish, CR LF becomes one newline, and the lone byte E4 becomes U+FFFD.
    std::ofstream(directory + "note.txt", std::ios::binary) << "\xEF\xBB\xBFX\r\nY\0Z\xE4"s;
    user.Start("|");
    Answer("note.txt");
    user.Press(insert);
    EXPECT_EQ(user.Read(), "X\nYZ\uFFFD|");
    EXPECT_EQ(TakeMessages().back(), "Characters that are not UTF-8 were replaced in text");
}

TEST_F(NoteFiles, AnExistingFileIsReplacedOnlyWhenTheUserAgrees)
{
    Write("note.dat", "old");
    user.Start("new|");
    for (const auto& [answer, expected] :
        { std::pair { UIFW_RESULT_cancel, "old\n" }, { UIFW_RESULT_okay, "new\n" } }) {
        // The first answer is for the file box, the second for the question about replacing.
        Answer("note.dat");
        MessageLog::Get().Queue(answer);
        user.Press(save);
        EXPECT_EQ(Read("note.dat"), expected);
    }
}

TEST_F(NoteFiles, AFolderIsNoFileToSaveTo)
{
    user.Start("A|");
    Answer("");
    user.Press(save);
    EXPECT_EQ(
        TakeMessages().at(1), "The specified file could not be opened.\nChoose a new file for saving the note text.");
    EXPECT_TRUE(std::filesystem::is_empty(directory));
}

TEST_F(NoteFiles, AFailureIsToldAndLeadsBackToTheBox)
{
    const std::pair<const char*, const char*> rows[] = {
        { "OpenForWriting", "The specified file could not be opened.\nChoose a new file for saving the note text." },
        { "WriteLine",
            "The note text cannot be written to the specified file.\nChoose a new file for saving the note text." },
        { "Close",
            "The note text cannot be written to the specified file.\nChoose a new file for saving the note text." },
    };
    user.Start("A|");
    for (const auto& [step, message] : rows) {
        TakeMessages();
        Headless::FailNextCall("TextFile", step, 1);
        // The failing call uses up the first name; the second is taken when the box comes back
        // within the same press.
        Answer("note.txt");
        Answer("other.txt");
        user.Press(save);
        EXPECT_EQ(TakeMessages().at(1), message);
        EXPECT_EQ(Read("note.txt"), "unreadable");
        // The result is true only if the file existed, which proves the second attempt and clears
        // the way for the next row.
        EXPECT_TRUE(std::filesystem::remove(directory + "other.txt"));
    }

    // The literal is split because \x01C would be read as a single escape.
    Write("note.txt",
        "B\x01"
        "C");
    Answer("missing.txt");
    Answer("note.txt");
    user.Press(insert);
    EXPECT_EQ(user.Read(), "ABC\n|");
    const std::vector<UString> messages = TakeMessages();
    EXPECT_EQ(messages.at(1), "Text cannot be read from selected include file.\nChoose a new include file.");
    EXPECT_EQ(messages.back(), "Unsupported control characters were removed from text");
}

TEST_F(NoteFiles, AFileOfControlCharactersIsAnEmptyText)
{
    Write("note.txt", "\x01");
    user.Start("|");
    Answer("note.txt");
    user.Press(insert);
    EXPECT_EQ(user.Read(), "|");
    // With nothing left to insert, the message about the removal is left out too.
    EXPECT_EQ(std::ranges::count(TakeMessages(), "Unsupported control characters were removed from text"), 0);
}

}

}
