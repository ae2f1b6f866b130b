// The program behind ./run, started as a user starts it.

#include <clocale>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/wait.h>

namespace {

const std::string programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();

struct Outcome {
    int exitCode;
    std::string output;

    bool Shows(const std::string& text) const { return output.find(text) != std::string::npos; }
};

Outcome RunProgram(const std::string& arguments)
{
    std::FILE* program = popen(("'" + programs + "/session' " + arguments).c_str(), "r");
    std::string output;
    for (int character; (character = std::fgetc(program)) != EOF;)
        output += static_cast<char>(character);
    const int status = pclose(program);
    return { WIFEXITED(status) ? WEXITSTATUS(status) : -1, output };
}

Outcome PlayFile(const std::string& file) { return RunProgram('\'' + file + "' 2>&1"); }

Outcome Play(const std::string& lines)
{
    const std::string file = programs + "/session.txt";
    std::ofstream(file) << lines;
    return PlayFile(file);
}

void ExpectShown(const Outcome& outcome, std::initializer_list<const char*> texts)
{
    for (const char* text : texts)
        EXPECT_TRUE(outcome.Shows(text)) << text << " is missing in\n" << outcome.output;
}

const std::string openNote = "open UICompDraftingNote\n";

TEST(Session, ExampleWritesANoteWithALeaderAndEditsIt)
{
    const Outcome outcome = PlayFile(programs + "/examples/note/drafting_note.txt");

    EXPECT_EQ(outcome.exitCode, 0);
    ExpectShown(outcome, { "text = [\"<O>12<#D>30\"]", "leader to = (56, 50, 0)" });
}

TEST(Session, PrintsTheOpenDialogButNotItsPreview)
{
    const Outcome outcome = Play(openNote
        + "type m_text/m_textblock/m_text OLD\n"
          "set m_text/m_textblock/m_text \"NEW  PART\" #5  # the fifth\n"
          "set m_origin/m_stackingAlignment off\n"
          "journal\n");

    ExpectShown(outcome,
        { " m_text/m_textblock/m_text = [\"NEW  PART #5\"]", "\"Stack Annotation\" = off", "[Origin]\n",
            "(or Top Left | ", "CreateDraftingNoteBuilder(" });
    EXPECT_FALSE(outcome.Shows("origin = ")) << outcome.output;
}

TEST(Session, NamesWhatADialogMadeAndTakesItBack)
{
    const std::string twoNotes = "box block  0 0 0  10 10 10\n" + openNote
        + "set m_text/m_textblock/m_text FIRST\n"
          "pick m_leader/m_leaders/m_rows[0]/m_leader block.edge1\n"
          "place 30 30 0\n"
          "set m_text/m_textblock/m_text SECOND\n"
          "pick m_leader/m_leaders/m_rows[0]/m_leader annotation1\n"
          "place 60 60 0\n"
          "cancel\n";
    ExpectShown(Play(twoNotes), { "SECOND\"]\n  leader to = (30, 30, 0)" });
    const Outcome outcome = Play(twoNotes + "name first annotation1\nundo\ndescribe first\n");

    ExpectShown(outcome, { " first\n", "FIRST", "leader to = (5, 0, 0)", "StubSize = " });
    EXPECT_FALSE(outcome.Shows("SECOND")) << outcome.output;
}

TEST(Session, OpensTheDialogOfAnAnnotationByADoubleClick)
{
    const std::string text = "set m_text/m_textblock/m_text ";
    ExpectShown(Play(openNote + text + "FIRST\nplace 0 0 0\n" + text + "SECOND\nplace 0 50 0\ncancel\n"
                    + "double-click annotation1\ndouble-click annotation2\n" + text + "CHANGED\nokay"),
        { "[\"FIRST\"]", "[\"CHANGED\"]" });
}

TEST(Session, OpensTheDialogThatEditsWhatAnotherOneHasMadeByADoubleClick)
{
    ExpectShown(Play("open UICompPmiNote\nset m_text/m_textblock/m_text SOURCE\nplace 0 0 0\ncancel\n"
                     "copy annotation\nopen UICompPasteSpecial\nokay\n"
                     "double-click annotation2\nset m_text/m_textblock/m_text PASTED\nokay"),
        { "annotation1\n  origin = (0, 0, 0)\n  text = [\"SOURCE\"]", "[\"PASTED\"]" });
    ExpectShown(Play("box a  0 0 0  9 9 9\nopen UICompUserDefinedAttribute\nset m_types coating_attribute\n"
                     "pick m_attributeDialog/m_associatedObjects/m_orvoobjects a.face1\n"
                     "click m_attributeDialog/m_origin/m_origin 0 0 0\nokay\n"
                     "double-click annotation\nset m_values[0]/m_stringValue RED\nokay"),
        { "Colour: RED" });
}

TEST(Session, ChoosesFromTheMenuOfAListsRow)
{
    const std::string text = "m_text/m_textblock/", list = text + "m_customSymbolList";
    ExpectShown(
        Play("sheet drawing  420 297\nlibrary-symbol /symbols/valve.prt Valve\n" + openNote + "set " + text
            + "m_category \"Custom Symbol\"\nselect " + text + "m_reuseLibraryBrowser /symbols/valve.prt Valve\n"
            + "press " + text + "m_insertCustomSymbol\nselect " + list + " 1\nrow-menu " + list
            + " \"Lock Symbol\"\nplace 0 0 0\ncancel\ndescribe newest:BaseUserSymbol"),
        { "locked = true" });
}

TEST(Session, PicksAnAnnotationWhereItsMemberViewShowsIt)
{
    const std::string text = "set m_text/m_textblock/m_text ";
    ExpectShown(Play("sheet drawing  420 297\ndrawing-view seen drawing top 0.5  200 100 0\nwork-in seen\n" + openNote
                    + text + "MEMBER\nplace 10 10 0\ncancel\nwork-in drawing\n" + openNote + text
                    + "PICKED\npick m_origin/m_origin annotation\ndescribe annotation2\ncancel"),
        { "origin = (205, 99.75, 0)\n  text = [\"PICKED\"]" });
}

TEST(Session, ReportsObjectsUnderTheNamesThatItTakes)
{
    ExpectShown(PlayFile(programs + "/examples/plate.txt"),
        { "BaseFcf annotation5\n", "compartments = [\"<&10>\", \"0.1\", \"A\"]", "island = [bore]" });
    ExpectShown(PlayFile(programs + "/examples/weld/weld.txt"), { "arrow side = \"" });
    ExpectShown(PlayFile(programs + "/examples/attribute/typed_notes.txt"), { "SMSP_ATT of annotation1\n" });
    ExpectShown(PlayFile(programs + "/examples/balloon/balloon.txt"), { "shape = \"hexagon\"" });
    ExpectShown(PlayFile(programs + "/examples/search/notes.txt"), { "\"Grinding\"\n  shows = [annotation1]" });
    ExpectShown(PlayFile(programs + "/examples/tools/suppress.txt"), { " note\n  suppressed = true" });
    ExpectShown(Play(openNote + "set m_text/m_textblock/m_text \"\\\" PART#1 PART#2\"\nplace 0 0 0\ncancel"),
        { " PART#1 PART#2\"]" });
}

TEST(Session, NamesTheStepThatALockedControlWaitsFor)
{
    ExpectShown(Play("open AnnotUI::UICompOrdinateDimension\nset m_baseline/m_activateBaseline on"),
        { "this one is locked\nThe dialog waits for\n    m_ordinateOrigin" });
}

TEST(Session, TellsWhatStandsInTheWay)
{
    const std::string text = "set m_text/m_textblock/m_text ", place = "\nplace 10 10 0";
    const std::pair<std::string, const char*> hints[] = {
        { openNote + text + "\"<O\"" + place, "The dialog says: Invalid annotation specified in entry field." },
        { openNote + text + "OLD\n" + text + "\"\"" + place, "The dialog says: No text in entry field." },
        { "open UICompDraftingSurfaceFinish\nset m_b Ground", "This unlocks it\n    set m_finish " },
        { "hole a 0 0 9  0 0 -9  9\nhole b 50 0 9  0 0 -9  9\nopen PMIUI::UICompLinearDimension\n"
          "pick m_firstAssociativity a\npick m_secondAssociativity b",
            "This unlocks it\n    set m_measurement/m_method " },
        { "open UICompLightweightSectionView\nset m_cuttingPlaneSymbol/m_viewNameFormat A-A",
            "This unlocks it\n    set m_cuttingPlaneSymbol/m_displayCuttingPlaneSymbol on" },
        { "sheet drawing  420 297\nopen UICompCrosshatch\nclick m_boundary/m_cursorLocation 50 50 0\nokay",
            "The dialog says: No closed boundary was found." },
        { "recipe when-new m_ancor", "a control instead of \"m_ancor\"" },
        { "point a 0 0 0\nline a 0 0 0  1 0 0", "a name that is still free instead of \"a\"" },
        { "box a 0 0 0 1 1 1\nopen UICompMaterialSpecification\npick m_associatedObjects/m_orvoobjects a" + place,
            "The dialog waits for\n    m_availableMaterial\n" },
        { "delete " + std::string(100'000, '/'), "instead of \"////" },
        { "line a 0 0 0  9 0 0\nline b 0 0 0  9 9 0\nopen PMIUI::UICompLinearDimension\n"
          "set m_measurement/m_method Horizontal\npick m_firstAssociativity a\npick m_secondAssociativity b",
            "It takes points, such as\n    snap m_secondAssociativity a end" },
        { "open UICompSearchModelView\ndelete newest:SearchModelView", "the name of an object" },
        { openNote, "The session ends in an open dialog" },
        { openNote + openNote, "The open dialog is cancelled" },
        { openNote + text + "OLD" + place + "\nokay", "To close it and keep what it has applied, cancel" },
        { "line edge 0 0 0  60 0 0\nopen PMIUI::UICompRapidDimension\npick m_firstAssociativity edge\nplace 30 9 0\n"
          "open PMIUI::UICompRapidDimension annotation",
            "expected an object that this dialog edits\nThese do\n    Quor::AnnotUI::UICompEditLeader\n"
            "    Quor::PMIUI::UICompLinearDimension" },
        { "box block 0 0 0  10 10 10\nopen PMIUI::UICompSurfaceFinish\n"
          "pick m_associatedObjects/m_orvoobjects block.face1"
                + place,
            "placed, but not applied" },
    };
    for (const auto& [lines, hint] : hints) {
        const Outcome outcome = Play(lines);
        EXPECT_LT(outcome.output.size(), 20'000);
        ExpectShown(outcome, { hint });
    }
}

TEST(Session, MeasuresBetweenTwoHolesAndFollowsThem)
{
    const Outcome outcome = Play("\uFEFFcircle first  0 0 0  5\n"
                                 "circle second  40 0 0  5\n"
                                 "open AnnotUI::UICompRapidDimension\n"
                                 "snap m_firstAssociativity first centre\n"
                                 "snap m_secondAssociativity second centre\n"
                                 "place 20 30 0\n"
                                 "cancel\n"
                                 "describe annotation\n"
                                 "move second 15 0 0\n"
                                 "delete first\n"
                                 "undo\n");

    EXPECT_EQ(outcome.exitCode, 0);
    ExpectShown(outcome, { "value = 40\n", "value = 55\n" });
}

TEST(Session, WorksOnAComponentWhereItsAssemblyShowsIt)
{
    ExpectShown(Play("part bracket\n"
                     "line edge  0 0 0  100 0 0\n"
                     "part machine\n"
                     "component right bracket  200 0 0\n"
                     "work-in right\n"
                     "open UICompPmiNote\n"
                     "set m_text/m_textblock/m_text BURRS\n"
                     "snap m_leader/m_leaders/m_rows[0]/m_leader right/edge end\n"
                     "place 250 70 0\n"
                     "cancel\n"),
        { "In part bracket\nLabel", "origin = (50, 70, 0)", "leader to = (100, 0, 0)" });
}

TEST(Session, PicksAnObjectOfAComponentThatTheScreenDoesntShow)
{
    ExpectShown(Play("part bracket\n"
                     "open UICompUrlBusinessModifier\n"
                     "set m_url https://www.example.com\n"
                     "okay\n"
                     "name link newest:BUS_MODFR\n"
                     "part machine\n"
                     "component shown bracket 0 0 0\n"
                     "open UICompPmiNote\n"
                     "pick m_origin/m_origin shown/link\n"),
        { "\"Specify Location\" = 1 picked" });
}

TEST(Session, MakesASheetInTheUnitsOfItsPart)
{
    ExpectShown(Play("part bracket inches\n"
                     "line edge  0 0 0  2 0 0\n"
                     "view front  0 0 1\n"
                     "sheet drawing  17 11\n"
                     "drawing-view plan drawing front 1  5 5 0\n"
                     "open UICompDraftingNote\n"
                     "set m_text/m_textblock/m_text BURRS\n"
                     "snap m_leader/m_leaders/m_rows[0]/m_leader edge end in plan\n"
                     "place 10 8 0\n"
                     "cancel\n"),
        { "leader to = (7, 5, 0)" });
}

TEST(Session, ShowsTheModelInItsSizeOnASheetInOtherUnits)
{
    ExpectShown(Play("sheet drawing  420 297\n"
                     "hole bore  50.8 0 0  0 0 -20  25.4\n"
                     "open UICompDrawingSheet drawing\n"
                     "set m_units Inches\n"
                     "okay\n"
                     "open AnnotUI::UICompRadialDimension\n"
                     "pick m_firstAssociativity bore\n"
                     "place 4 3 0\n"
                     "cancel\n"
                     "open UICompDraftingNote\n"
                     "set m_text/m_textblock/m_text BURRS\n"
                     "pick m_leader/m_leaders/m_rows[0]/m_leader bore.edge1 63.5 0 0\n"
                     "place 6 3 0\n"
                     "cancel\n"),
        { "text = [\"<O>25.4", "leader to = (2.5, 0, 0)" });
}

TEST(Session, PicksWhatAComponentShowsAfterTypingThatChangedNothing)
{
    const Outcome outcome = Play("part bracket\n"
                                 "line edge  0 0 0  100 0 0\n"
                                 "part machine\n"
                                 "component shown bracket  0 0 0\n"
                                 "open UICompPmiNote\n"
                                 "keys m_text/m_textblock/m_text \"A\\b\"\n"
                                 "pick m_leader/m_leaders/m_rows[0]/m_leader shown/edge\n");
    EXPECT_EQ(outcome.exitCode, 0) << outcome.output;
}

TEST(Session, MeasuresAPartInInchesWhereItIsShown)
{
    ExpectShown(Play("part bracket inches\n"
                     "line edge  0 0 0  2 0 0\n"
                     "part assembly\n"
                     "component shown bracket 0 0 0\n"
                     "open PMIUI::UICompLinearDimension\n"
                     "pick m_firstAssociativity shown/edge\n"
                     "place 25 30 0\n"
                     "cancel\n"),
        { "text = [\"50.8\"]" });
}

TEST(Session, ClicksIntoATableAndUsesTheMenuOfItsRows)
{
    const Outcome outcome = Play("open UICompPmiTrackingProperties\n"
                                 "click m_propertiesList 1 1\n"
                                 "select m_propertiesList 3\n"
                                 "row-menu m_propertiesList Disable\n"
                                 "journal\n");

    ExpectShown(outcome, { "\"CenterlineGapSize\", false)", "\"CenterlineExtensions\", false)" });
    EXPECT_FALSE(outcome.Shows("\"CenterlineCrossSize\", false)")) << outcome.output;
}

TEST(Session, NamesAWrongLineAndWhatWouldDo)
{
    const std::pair<std::string, const char*> wrongLines[] = {
        { "cansel", "an action instead of \"cansel\", such as\n    cancel" },
        { "move 0 0", "a place" },
        { "move 0 0 nan", "a place instead of \"nan\"" },
        { "move 0 0 2000000", "a place between -1000000 and 1000000" },
        { "circle hole 0 0 0  5", "okay or cancel first" },
        { "open UICompOrigin", "the class of a dialog" },
        { "open rapid",
            "the class of a dialog instead of \"rapid\", such as\n    Quor::AnnotUI::UICompRapidDimension" },
        { "open Note", "a name that only one dialog has" },
        { "open UICompDraftingNote nothing", "the name of an object instead of \"nothing\"" },
        { "press m_phi", "a control that takes \"press\" instead of \"m_phi\", such as\n    m_text/m_textblock/m_phi" },
        { "set m_leader/m_leaders/m_rows[0]/m_leader top",
            "an action that this control takes instead of \"set\", such as\n"
            "    pick m_leader/m_leaders/m_rows[0]/m_leader OBJECT" },
        { "set m_origin/m_anchor Nowhere", "the title of an entry instead of \"Nowhere\", such as\n    Top Left" },
        { "select m_leader/m_leaders 2", "a row from 1 to 1" },
        { "type m_text/m_textblock/m_text \"OPEN", "a closing quote" },
        { "place 10 10 0", "something to place" },
        { "okay", "input first for\n    m_origin/m_origin" },
        { "cancel now", "nothing more instead of \"now\"" },
    };
    for (const auto& [line, expected] : wrongLines) {
        const Outcome outcome = Play(openNote + line);
        EXPECT_EQ(outcome.exitCode, 1) << line;
        EXPECT_TRUE(outcome.Shows("session.txt:2: " + line + "\nexpected " + expected)) << outcome.output;
    }
}

TEST(Session, LooksTheSameToAUserWithADecimalComma)
{
    const std::string make = "localedef -i de_DE -f UTF-8 '" + programs + "/comma' > /dev/null 2>&1";
    ::setenv("LOCPATH", programs.c_str(), 1);
    if (std::system(make.c_str()) != 0 || !std::setlocale(LC_ALL, "comma"))
        GTEST_SKIP() << "localedef makes no German locale, for which Debian needs the package locales.";
    ::setenv("LC_ALL", "comma", 1);
    ExpectShown(Play("box block  0 0 0  60 40 20\n"
                     "open UICompCoordinateNote\n"
                     "pick m_trackingPoint block.edge1\n"
                     "place 80 60 0\n"
                     "cancel\n"
                     "sheet drawing  420 297\n"
                     "line joint  0 0 0  80.5 0 0\n"
                     "open AnnotUI::UICompRapidDimension\n"
                     "pick m_firstAssociativity joint\n"
                     "set m_style/m_dimensionSettings/m_tolerance/m_toleranceType \"Plus and Minus\"\n"
                     "place 40 30 0\n"
                     "cancel\n"
                     "open AnnotUI::UICompLineWeld\n"
                     "set m_arrowSideWeldData/m_weldSymbol Fillet\n"
                     "set m_arrowSideWeldData/m_weldSize 0.5\n"
                     "pick m_topSeamObject joint\n"
                     "place 40 60 0\n"
                     "cancel\n"),
        { "\"X 30.000\"", "[\"80.5<$t>0.1\"]", "[\"0.5\"]" });
    ::unsetenv("LC_ALL");
    ::unsetenv("LOCPATH");
}

TEST(Session, ExplainsItselfAndRefusesAFolder)
{
    const Outcome help = PlayFile("--help");
    EXPECT_EQ(help.exitCode, 0);
    ExpectShown(help, { "circle NAME", "Quor::AnnotUI::UICompDraftingNote", " Note\n" });
    EXPECT_EQ(PlayFile(".").exitCode, 2);
    for (const char* wrong : { "-h", "one.txt another.txt" })
        ExpectShown(RunProgram(wrong + std::string(" 2>&1")), { "Usage: ./run [FILE | --help]" });
}

TEST(Session, FailsWhenItsReportCantBeWritten)
{
    EXPECT_EQ(RunProgram("'" + programs + "/examples/plate.txt' 2>&1 >/dev/full").exitCode, 1);
}

}
