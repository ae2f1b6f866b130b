/*
 * Checks that a text file is replaced completely or not at all, which paths are refused, and how
 * names are listed and split. The fixture makes a directory for each test and removes it
 * afterwards. Write and Read go through the steps of a TextFile in order, stop at the first that
 * fails, and count 0 as success.
 */
#include "host/system/files.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <sys/stat.h>

#include "host/system/failing_calls.h"
#include "host/system/settings.h"

namespace Quor {

namespace fs = std::filesystem;

namespace {

class Files : public testing::Test {
protected:
    Files() { fs::create_directories(directory); }
    ~Files() override { fs::remove_all(directory); }

    int Write(const std::string& text)
    {
        TextFile file;
        // Any failure gives 1 and not the code of the step, and it skips the steps that follow.
        return file.OpenForWriting(path) || file.WriteLine(text) || file.Close();
    }

    std::string Read()
    {
        TextFile file;
        std::string text;
        return file.OpenForReading(path) || file.ReadAll(text) ? "unreadable" : text;
    }

    std::vector<std::string> List(const std::string& pattern)
    {
        std::vector<std::string> names;
        // The calls pass no handle to each other, so one listing has to be read and ended before
        // the next begins.
        EXPECT_GE(fm1060(directory, pattern, 0, 0), 0);
        for (std::string name; CFI_read_next_directory_entry(name) == 0;)
            names.push_back(name);
        fm1400();
        return names;
    }

    // The process number keeps parallel runs apart. This member has to stand before path, which is
    // built from it.
    const std::string directory = testing::TempDir() + "files_test_" + std::to_string(::getpid());
    const std::string path = directory + "/note.txt";
};

}

TEST_F(Files, ClosedFileReplacesTheOldOne)
{
    EXPECT_EQ(Write("old\r"), 0);
    EXPECT_EQ(Read(), "old\n");

    TextFile file;
    ASSERT_EQ(file.OpenForWriting(path), 0);
    EXPECT_EQ(file.WriteLine("new"), 0);
    // Until Close, a reader still finds the old content.
    EXPECT_EQ(Read(), "old\n");
    EXPECT_EQ(file.Close(), 0);
    EXPECT_EQ(Read(), "new\n");
    // No temporary file may be left beside the note.
    EXPECT_EQ(List("*"), std::vector<std::string> { "note.txt" });
}

TEST_F(Files, FailedStepLeavesTheOldFile)
{
    ASSERT_EQ(Write("old"), 0);
    for (const char* step : { "OpenForWriting", "WriteLine", "Close" }) {
        // Each round breaks one step of the next Write; the write after the loop shows that the
        // failure doesn't last.
        Headless::FailNextCall("TextFile", step, 1);
        EXPECT_NE(Write("new"), 0);
        EXPECT_EQ(Read(), "old\n");
        EXPECT_EQ(List("*"), std::vector<std::string> { "note.txt" });
    }
    EXPECT_EQ(Write("new"), 0);
    EXPECT_EQ(Read(), "new\n");
}

TEST_F(Files, OpenFailsWhereThereIsNoFile)
{
    TextFile file;
    EXPECT_NE(file.OpenForReading(directory), 0);
    EXPECT_NE(file.OpenForReading(path), 0);
    EXPECT_NE(file.OpenForWriting(directory), 0);
    EXPECT_NE(file.OpenForWriting(directory + "/missing/note.txt"), 0);
    EXPECT_NE(file.OpenForWriting(""), 0);
    // This path exists and could be opened, but it isn't a regular file that can be replaced.
    EXPECT_NE(file.OpenForWriting("/dev/null"), 0);
}

TEST_F(Files, APipeOrADeviceIsNoFileToRead)
{
    // Opening a pipe without a writer would normally wait, so it has to be refused without
    // waiting.
    ASSERT_EQ(::mkfifo(path.c_str(), 0600), 0);
    TextFile file;
    EXPECT_NE(file.OpenForReading(path), 0);
    EXPECT_NE(file.OpenForReading("/dev/zero"), 0);
}

TEST_F(Files, ALinkLeadsToTheFileThatIsWritten)
{
    fs::create_directory(directory + "/notes");
    fs::create_symlink("notes/first.txt", directory + "/link.txt");
    // The path leads over two links to notes/first.txt. The first round creates that file and the
    // second replaces it, and the links must survive both.
    fs::create_symlink("link.txt", path);
    for (const char* text : { "new", "old" }) {
        EXPECT_EQ(Write(text), 0);
        EXPECT_TRUE(fs::is_symlink(path));
        EXPECT_TRUE(fs::is_regular_file(directory + "/notes/first.txt"));
        EXPECT_EQ(Read(), std::string(text) + "\n");
    }

    fs::remove(directory + "/link.txt");
    // Now the two links point at each other, so no file can be reached.
    fs::create_symlink("note.txt", directory + "/link.txt");
    EXPECT_NE(Write("in a circle"), 0);
}

TEST_F(Files, ListingMatchesThePatternInOrder)
{
    // Written out of order, and with one other ending, so that both sorting and pattern show.
    for (const char* name : { "b.sbf", "a.sbf", "a.sbd", "c.sbf" }) {
        TextFile file;
        ASSERT_EQ(file.OpenForWriting(CFI_merge_filespec(directory, name, 95)), 0);
        ASSERT_EQ(file.Close(), 0);
    }
    EXPECT_EQ(List("*.sbf"), (std::vector<std::string> { "a.sbf", "b.sbf", "c.sbf" }));
    EXPECT_LT(fm1060(directory + "/missing", "*", 0, 0), 0);
}

TEST_F(Files, SplitNames)
{
    std::string parent, name;
    // Just the last ending is cut off, so "plate.v2" keeps its dot. With -1 below, the name stays
    // whole.
    CFI_split_filespec("/parts/plate.v2.prt", 2, parent, name);
    EXPECT_EQ(parent, "/parts");
    EXPECT_EQ(name, "plate.v2");
    CFI_split_filespec("plate.prt", -1, parent, name);
    EXPECT_EQ(parent, "");
    EXPECT_EQ(name, "plate.prt");
}

}
