/*
 * Checks the palette of user-defined symbols, from choosing a library to the token in the text.
 * SymbolDirectory supplies symbol files through the KZEN_UTIL setting, and SymbolUser opens the
 * palette and reads its lists. A test then picks a library, a file and a symbol, presses the
 * insert button and compares the text, the builder and the messages. Further tests cover the sizes
 * of a symbol, undo, assemblies and libraries that cannot be read.
 */
#include <filesystem>
#include <fstream>
#include <unistd.h>

#include "host/annotation/text/symbol_files.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/system/settings.h"
#include "tests/text/note_user.h"

namespace Quor::AnnotUI {

namespace {

using System::SettingKind;
using System::Settings;
using Tests::inBlock;
using Tests::NoteUser;
using Tests::TakeMessages;

using Texts = std::vector<UString>;

// These strings are built from inBlock during start-up, which works because the included header
// defines that string earlier in this unit.
const std::string library = inBlock + "m_symbolLibrary", sizeMethod = inBlock + "m_symbolSizeMethod";
const std::string scaleField = inBlock + "m_compSymbolScale", ratioField = inBlock + "m_compSymbolAspectRatio";
const std::string lengthField = inBlock + "m_compSymbolLength", heightField = inBlock + "m_compSymbolHeight";

// A user who has opened the palette of user-defined symbols.
struct SymbolUser : NoteUser {
    // The lists and fields below belong to this category, so it is chosen before a test touches
    // them.
    SymbolUser() { Choose(inBlock + "m_category", UICompTextWithSymbols::categoryUserDefined); }

    UICOMP_list_box& Files() const { return Control<UICOMP_list_box>(inBlock + "m_symbolFile"); }
    UICOMP_list_box& Symbols() const { return Control<UICOMP_list_box>(inBlock + "m_symbolName"); }
    bool CanInsert() const { return Control(inBlock + "m_addSymbol").CanTakeInput(); }
    double ValueOf(const std::string& field) const { return Control<UICOMP_double>(field).ask_value(); }
};

// Symbol files of a test, in a directory of their own.
class SymbolDirectory {
public:
    // The process id in the path keeps test processes that run side by side out of each other's
    // files. The directory must be in place before a test chooses the library, since that is when
    // its files are read.
    explicit SymbolDirectory(const char* symbols = nullptr)
        : m_path(testing::TempDir() + "symbols_" + std::to_string(::getpid()))
    {
        std::filesystem::create_directories(m_path);
        Settings::Set(SettingKind::Environment, "KZEN_UTIL", m_path.string());
        if (symbols) {
            Write("own.sbf", symbols);
            // The sbd file may be empty but has to exist: without it the library reports an error
            // and lists no symbols.
            Write("own.sbd", "");
        }
    }
    ~SymbolDirectory() { std::filesystem::remove_all(m_path); }

    // The temporary stream closes at the end of the statement, so the file is complete when the
    // dialog reads it.
    void Write(const char* name, const char* text) { std::ofstream(m_path / name) << text; }
    std::string GetPath() const { return m_path.string(); }

private:
    std::filesystem::path m_path;
};

TEST(SymbolLibraries, ATextBlockOpensWithoutAMessage)
{
    Headless::CreatePart("bracket");
    // A plain ScriptedUser is used because the constructor of NoteUser would throw away the very
    // messages that are checked here. The part has to be created by hand for the same reason.
    ScriptedUser user;
    user.Open("Quor::AnnotUI::UICompDraftingNote");
    EXPECT_EQ(TakeMessages(), Texts());
}

TEST(SymbolLibraries, ASymbolOfAFileStandsInTheTextAndFromThenOnInThePart)
{
    SymbolUser user;
    EXPECT_FALSE(user.Files().ask_visibility());
    EXPECT_FALSE(user.CanInsert());

    user.Choose(library, UICompTextWithSymbols::libraryUtilityDirectory);
    EXPECT_EQ(user.Files().ask_items(), (Texts { "drawing.sbf", "piping.sbf" }));
    // List indices start at 0, so 1 is piping.sbf, and 2 below is VALVE.
    user.Files().user_select({ 1 });
    EXPECT_EQ(user.Symbols().ask_items(), (Texts { "FILTER", "PUMP", "VALVE" }));
    user.Symbols().user_select({ 2 });
    user.Enter(scaleField, "2.5");
    user.Start("TO | CLOSE");
    user.PressInPalette("m_addSymbol");

    EXPECT_EQ(user.Read(), "TO <%VALVE>| CLOSE");
    EXPECT_EQ(user.Block().GetTextBuilder()->GetSymbolScale(), 2.5);
    EXPECT_EQ(user.Block().GetTextBuilder()->GetSymbolAspectRatio(), 1);
    // Inserting has loaded the symbol into the part. The part's own library now offers VALVE, but
    // not FILTER or PUMP, which were merely listed.
    user.Choose(library, UICompTextWithSymbols::libraryDisplayedPart);
    EXPECT_EQ(user.Symbols().ask_items(), Texts { "VALVE" });
    EXPECT_EQ(TakeMessages(), Texts());
}

TEST(SymbolLibraries, LongNamesAreCutBlanksEndANameAndBracketsBelongToIt)
{
    // Each line holds two sizes and a name. EXPANSION has nine characters and is cut to eight,
    // EXPANSIO. UP DOWN fits and is listed whole, but its token ends at the blank. The brackets of
    // A<B> count as part of the name and are escaped in the token.
    const SymbolDirectory directory("10 5 UP DOWN\n1 1 EXPANSION\n1 1 A<B>\n");
    SymbolUser user;
    user.Choose(library, UICompTextWithSymbols::libraryUtilityDirectory);
    EXPECT_EQ(user.Symbols().ask_items(), (Texts { "UP DOWN", "EXPANSIO", "A<B>" }));
    user.Start("|");
    // No symbol has been selected, so this also shows that the first one in the list is preset.
    user.PressInPalette("m_addSymbol");
    EXPECT_EQ(user.Read(), "<%UP>|");
    EXPECT_EQ(user.Block().GetTextBuilder()->GetSymbolScale(), 1);

    user.Symbols().user_select({ 2 });
    user.Start("|");
    user.PressInPalette("m_addSymbol");
    EXPECT_EQ(user.Read(), "<%A$<B$>>|");
}

TEST(SymbolLibraries, TheCurrentDirectoryOfAManagedSessionIsWhereItStarted)
{
    SymbolUser user;
    const SymbolDirectory directory("10 5 VALVE\n");
    Settings::Set(SettingKind::Preference, "DataManagement_Connected", true);
    Settings::Set(SettingKind::Preference, "DataManagement_StartupDirectory", directory.GetPath());
    user.Choose(library, UICompTextWithSymbols::libraryCurrentDirectory);
    EXPECT_EQ(user.Symbols().ask_items(), Texts { "VALVE" });

    for (const auto& [path, message] : { std::pair { "", "Unable to locate the current directory" },
             { "/nowhere", "Error while opening current directory" } }) {
        Settings::Set(SettingKind::Preference, "DataManagement_StartupDirectory", path);
        // Going to another library in between makes the next choice a change, so that the
        // directory is looked up again with the new setting.
        user.Choose(library, UICompTextWithSymbols::libraryDisplayedPart);
        user.Choose(library, UICompTextWithSymbols::libraryCurrentDirectory);
        EXPECT_EQ(TakeMessages(), Texts { message });
    }
}

TEST(SymbolLibraries, AfterAnUndoTheSymbolsAreThoseOfTheFormerFile)
{
    SymbolUser user;
    user.Choose(library, UICompTextWithSymbols::libraryUtilityDirectory);
    user.Files().user_select({ 1 });
    user.Files().user_select({ 0 });
    // The undo takes back the move to file 0, so file 1, piping.sbf, counts again. Its first
    // symbol is FILTER; a symbol list that stayed with the other file would not give that token.
    user.Undo();
    user.Start("|");
    user.PressInPalette("m_addSymbol");
    EXPECT_EQ(user.Read(), "<%FILTER>|");
}

TEST(SymbolLibraries, ASymbolThatCannotBeLoadedLeavesTheTextAlone)
{
    SymbolUser user;
    user.Choose(library, UICompTextWithSymbols::libraryUtilityDirectory);
    // Opening a path that does not exist takes the symbol file away behind the dialog's back. The
    // palette still lists its symbols, but loading one now fails.
    SBF_open("/nowhere.sbf");
    user.Start("A[B]");
    user.PressInPalette("m_addSymbol");
    EXPECT_EQ(TakeMessages(), Texts { "Unable to load the selected symbol from the sbf file." });
    EXPECT_EQ(user.Read(), "A[B]");
}

TEST(SymbolLibraries, ASymbolOfTheAssemblyCanStandInANoteOfItsComponent)
{
    const SymbolDirectory directory("10 5 VALVE\n");
    const Tag bracket = Headless::CreatePart("bracket"), assembly = Headless::CreatePart("machine");
    PART_set_displayed_part(assembly);
    Headless::CreateView();
    SBF_open(directory.GetPath() + "/own.sbf");
    SBF_load(assembly, "VALVE");
    // VALVE is already in the assembly; after this call no symbol file can supply it, so the
    // assembly is the one source left.
    SBF_open("/nowhere.sbf");

    CONTEXT_set_work_occ(Headless::AddComponent(assembly, bracket));
    NoteUser user("Quor::PMIUI::UICompPmiNote");
    user.Start("|");
    user.PressInPalette("m_addSymbol");
    EXPECT_EQ(user.Read(), "<%VALVE>|");
    // The work part is the component, so the symbol must have been carried over from the assembly
    // into the bracket.
    EXPECT_EQ(SBF_ask_names_of_part(bracket), Texts { "VALVE" });
}

TEST(SymbolLibraries, EachPairOfSizesFollowsFromTheOther)
{
    const SymbolDirectory directory("10 5 VALVE\n");
    SymbolUser user;
    user.Choose(library, UICompTextWithSymbols::libraryUtilityDirectory);
    user.Symbols().user_select({ 0 });

    user.Enter(scaleField, "2");
    // A negative ratio is refused and the former 1 stays. The symbol measures 10 by 5, so a scale
    // of 2 gives the length 20 and the height 10 expected below.
    EXPECT_FALSE(user.Enter(ratioField, "-2"));
    user.Choose(sizeMethod, UICompTextWithSymbols::sizeLengthAndHeight);
    EXPECT_TRUE(user.IsShown(lengthField));
    EXPECT_FALSE(user.IsShown(scaleField));
    EXPECT_EQ(user.ValueOf(lengthField), 20);
    EXPECT_EQ(user.ValueOf(heightField), 10);

    // The scale follows from the height, 5 / 5 = 1. The ratio is the stretch of the length over
    // that scale, (20 / 10) / 1 = 2.
    user.Enter(heightField, "5");
    user.Choose(sizeMethod, UICompTextWithSymbols::sizeScaleAndAspectRatio);
    EXPECT_EQ(user.ValueOf(scaleField), 1);
    EXPECT_EQ(user.ValueOf(ratioField), 2);

    double scale = 0, aspectRatio = 0;
    // The height misses 10 by the tolerance, yet the results must be exactly 2 and 1, without a
    // trace of the small gap.
    user.Block().CalcScaleAspectRatioForSelectedSymbol(20, 10 - EQ_ask_number_tolerance(), &scale, &aspectRatio);
    EXPECT_EQ(scale, 2);
    EXPECT_EQ(aspectRatio, 1);

    // The part has no symbol, and so no size.
    user.Choose(library, UICompTextWithSymbols::libraryDisplayedPart);
    // Without a size the call leaves its outputs alone, so the values of the former call are still
    // there.
    user.Block().CalcScaleAspectRatioForSelectedSymbol(30, 30, &scale, &aspectRatio);
    EXPECT_EQ(scale, 2);
    EXPECT_EQ(aspectRatio, 1);
}

TEST(SymbolLibraries, WhatCannotBeReadIsSaid)
{
    constexpr const char* noDirectory = "KZEN_UTIL directory does not exist";
    const struct {
        const char* name;
        // Runs after the directory and the user are set up, because the constructor of
        // SymbolDirectory sets the variable that some cases change.
        std::function<void(SymbolDirectory&)> spoil;
        Texts messages;
    } cases[] = {
        { "no symbol files", [](SymbolDirectory&) {}, {} },
        { "no variable", [](SymbolDirectory&) { Settings::Set(SettingKind::Environment, "KZEN_UTIL", ""); },
            { "KZEN_UTIL environment variable is not defined.", noDirectory } },
        { "a path too long",
            [](SymbolDirectory&) { Settings::Set(SettingKind::Environment, "KZEN_UTIL", std::string(4000, 'a')); },
            { noDirectory } },
        { "a missing directory",
            [](SymbolDirectory&) { Settings::Set(SettingKind::Environment, "KZEN_UTIL", "/nowhere"); },
            { "Error while opening UTIL directory" } },
        { "a damaged file",
            [](SymbolDirectory& directory) {
                // The second size is missing from the line. The sbd file is written all the same,
                // so that the sbf file is the one thing that can be reported.
                directory.Write("own.sbf", "10 VALVE\n");
                directory.Write("own.sbd", "");
            },
            { "Unable to access the selected sbf file." } },
        { "no curves", [](SymbolDirectory& directory) { directory.Write("own.sbf", "10 5 VALVE\n"); },
            { "Unable to open the selected sbd file." } },
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(row.name);
        // A new directory for each row keeps the files of one case out of the next. It is declared
        // before the user and so outlives it.
        SymbolDirectory directory;
        SymbolUser user;
        row.spoil(directory);
        user.Choose(library, UICompTextWithSymbols::libraryUtilityDirectory);
        EXPECT_EQ(TakeMessages(), row.messages);
        EXPECT_EQ(user.Symbols().ask_items(), Texts());
        EXPECT_FALSE(user.CanInsert());
        // Closes the dialog of this row before the next one opens its own.
        user.Cancel();
    }
}

}

}
