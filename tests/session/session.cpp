// The program behind ./run, started as a user starts it.

#include <cstdio>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/wait.h>

namespace {

struct Outcome {
    int exitCode;
    std::string output;

    bool Shows(const std::string& text) const { return output.find(text) != std::string::npos; }
};

Outcome PlayFile(const std::string& file)
{
    std::FILE* program = popen(("'" SESSION_PROGRAM "' '" + file + "' 2>&1").c_str(), "r");
    std::string output;
    for (int character; (character = std::fgetc(program)) != EOF;)
        output += static_cast<char>(character);
    const int status = pclose(program);
    return { WIFEXITED(status) ? WEXITSTATUS(status) : -1, output };
}

Outcome Play(const std::string& lines)
{
    std::ofstream("session.txt") << lines;
    return PlayFile("session.txt");
}

const std::string openNote = "open Quor::AnnotUI::UICompDraftingNote\n";

TEST(Session, ExampleWritesANoteWithALeaderAndEditsIt)
{
    const Outcome outcome = PlayFile(SESSION_EXAMPLE);

    EXPECT_EQ(outcome.exitCode, 0);
    for (const char* text : { "\"Arrowhead\" = Open Arrow", "\"Stub Length\" = 8", "OrvoOpen.Builder.Commit(",
             "Annotations in the part: 1", "text [\"<O>12<#D>30\"]", "leader to (56, 50, 0)" })
        EXPECT_TRUE(outcome.Shows(text)) << text << " is missing in\n" << outcome.output;
}

TEST(Session, SetReplacesATextAndSwitchesAToggle)
{
    const Outcome outcome = Play(openNote
        + "type m_text/m_textblock/m_text OLD\n"
          "set m_text/m_textblock/m_text \"NEW  TEXT\"\n"
          "set m_origin/m_stackingAlignment off\n");

    EXPECT_TRUE(outcome.Shows("m_text = [\"NEW  TEXT\"]")) << outcome.output;
    EXPECT_TRUE(outcome.Shows("\"Stack Annotation\" = off")) << outcome.output;
}

TEST(Session, NamesAWrongLineAndWhatWasExpected)
{
    const std::pair<std::string, const char*> wrongLines[] = {
        { "jump", "an action instead of \"jump\"" },
        { "line edge 0 0 0  1 1", "an end point" },
        { "circle hole 0 0 nan  5", "a centre instead of \"nan\"" },
        { "circle hole 0 0 0  -5", "a radius above 0" },
        { "open Quor::AnnotUI::UICompOrigin", "the class of a dialog" },
        { "open Quor::AnnotUI::UICompDraftingNote nothing", "the name of an object instead of \"nothing\"" },
        { "press m_text", "the place of a button instead of \"m_text\"" },
        { "set m_origin/m_anchor Nowhere", "the title of an entry instead of \"Nowhere\"" },
        { "type m_text/m_textblock/m_text \"OPEN", "a closing quote" },
        { "okay", "a dialog that can be confirmed" },
        { "cancel now", "nothing after this instead of \"now\"" },
    };
    for (const auto& [line, expected] : wrongLines) {
        const Outcome outcome = Play(openNote + line);
        EXPECT_EQ(outcome.exitCode, 1) << line;
        EXPECT_TRUE(outcome.Shows("session.txt:2: " + line + "\nexpected " + expected)) << outcome.output;
    }
}

}
