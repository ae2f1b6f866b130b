/*
 * Checks the text block as a whole: typed text, palettes, formatting keys and the choice of
 * categories. Most tests put a marked text into the field with Start, act as the user would, and
 * compare the field through Read and the builder through AskBuilderText. The two can differ, since
 * illegal text stays in the field and does not reach the builder. Messages are collected until
 * TakeMessages is called, so a test that counts them must empty the list at the right moment.
 */
#include "host/annotation/core/annotation_report.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/blocks/text/note_editor.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/drawing/parts_list.h"
#include "host/part/user_attributes.h"
#include "host/system/optional_libraries.h"
#include "host/system/settings.h"
#include "tests/text/note_user.h"

namespace Quor::AnnotUI {

namespace {

using Tests::control;
using Tests::controlAndShift;
using Tests::inBlock;
using Tests::NoteUser;
using Tests::TakeMessages;

constexpr const char* invalidText = "Invalid annotation specified in entry field.";
const std::vector<UString> toldByBothBlocks { invalidText, invalidText };  // The text's own, and its edit controls

constexpr const char* textEditor = "Quor::AnnotUI::UICompTextEditor";  // Its apply needs nothing but a legal text

// Text

TEST(TextBlock, WorksOnABuilderOfItsOwnWithoutOneFromTheDialog)
{
    ScriptedUser user;
    auto* block = OM::Cast<UICompTextWithSymbols>(user.Open("Quor::AnnotUI::UICompTextWithSymbols"));
    // No builder was handed over, so this default text comes from the one that the block made for
    // itself.
    EXPECT_EQ(block->GetText(), TEXT_lines_s { "Enter Text" });
    EXPECT_FALSE(block->IsWYSIWYGTextEditorAvailable());

    block->PopulateBuilderForSpawnedDialog({ "A", "B" });
    EXPECT_EQ(block->GetTextBuilder()->GetText(), (TEXT_lines_s { "A", "B" }));
    // The position counts the line break as well: A, the break and B make 3, so the cursor stands
    // at the end.
    EXPECT_EQ(block->GetCursorLocation(), 3);
}

TEST(TextBlock, WorksOnALentBuilderAndLeavesItAlive)
{
    auto* lent = OM::NewObject<Annot::TextWithSymbolsBuilder>();
    lent->SetText({ "A" });
    ScriptedUser user;
    auto* block = OM::Cast<UICompTextWithSymbols>(user.Open("Quor::AnnotUI::UICompTextWithSymbols"));
    // The builder is lent after the dialog has opened, and the block must switch to it and show
    // its text at once.
    block->SetTextWithSymbolsBuilder(lent);
    EXPECT_EQ(block->GetUncommittedText(), TEXT_lines_s { "A" });
    block->SetText({ "B" });
    EXPECT_EQ(lent->GetText(), TEXT_lines_s { "B" });
    user.Okay();
    EXPECT_FALSE(user.AskDialog());
    // The dialog is gone by now. A block that deleted a builder it does not own would leave this
    // pointer dangling.
    EXPECT_EQ(lent->GetText(), TEXT_lines_s { "B" });
}

TEST(TextBlock, TypedTextReachesTheBuilderKeyByKey)
{
    NoteUser user;
    user.Start("AB|\nCD");
    user.Type("12");
    EXPECT_EQ(user.Read(), "AB12|\nCD");
    EXPECT_EQ(user.AskBuilderText(), (TEXT_lines_s { "AB12", "CD" }));
    // Nothing has been applied, yet the note in the part already carries the text: the preview
    // follows each key.
    EXPECT_EQ(Headless::AskAnnotations().at(0)->GetTexts().at(0), user.AskBuilderText());
}

TEST(TextBlock, UndoTakesBackTheLastSymbolOrKeys)
{
    NoteUser user;
    user.Start("A|");
    user.PressInPalette("m_countersink");
    user.Type("B");
    ASSERT_EQ(user.AskBuilderText(), TEXT_lines_s { "A<#C>B" });
    // The symbol and the typed B are separate steps. The first undo leaves the symbol standing,
    // the second leaves just the A.
    for (const char* text : { "A<#C>", "A" }) {
        user.Undo();
        EXPECT_EQ(user.Block().GetUncommittedText(), TEXT_lines_s { text });
        EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { text });
    }
}

// Which is nothing to undo.
TEST(TextBlock, TheCursorStaysBehindATextThatIsTypedOnceMore)
{
    NoteUser user;
    user.Start("[12]");
    // Typing 12 over a selected 12 leaves the text equal, so no undo step is made, but the cursor
    // has to move behind it. If it did not, the degree sign would land in the wrong place.
    user.Type("12");
    user.PressInPalette("m_degree");
    EXPECT_EQ(user.Read(), "12<$s>|");
    // One undo removes the degree sign and leaves 12.
    user.Undo();
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "12" });
}

TEST(TextBlock, IllegalTextKeepsApplyAwayUntilItIsMended)
{
    NoteUser user(textEditor);
    user.Start("5 |");
    // A single bracket opens a token that never ends. The field shows it, while the builder keeps
    // the last legal text.
    user.Type("<");
    EXPECT_EQ(TakeMessages(), toldByBothBlocks);
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "5 " });
    EXPECT_FALSE(user.Apply());

    user.Type("\b");
    user.Apply();

    user.Start("5 |");
    user.Type("<");
    // Clearing is the second way out after the backspace: the verdict on the old text must go with
    // the text.
    user.Block().ClearAllText();
    user.Apply();
}

TEST(TextBlock, TextThatIsReplacedOrTakenBackIsJudgedAnew)
{
    NoteUser user(textEditor);
    user.Start("5 |");
    user.Type("<");
    user.Undo();
    user.Apply();

    user.Start("5 |");
    user.Type("<");
    // The text is replaced in the builder, past the field. The refresh makes the block take it
    // over and drop its verdict on the former text.
    user.Block().GetTextBuilder()->SetText({ "A" });
    user.AskDialog()->refresh_dialog();
    user.Apply();
}

TEST(TextBlock, EmptyTextIsRefusedOnlyWhereTheDialogSaysSo)
{
    NoteUser user(textEditor);
    user.Start("A|");
    user.Type("\b");
    user.Apply();

    // Set after the first apply, which shows that empty text is accepted by default.
    UI::FW::SetLogicalProperty(&user.Block(), "EmptyStringsAllowed", false);
    user.Start("A|");
    // Empties the list, so that the backspace alone accounts for the message below.
    TakeMessages();
    user.Type("\b");
    EXPECT_EQ(TakeMessages(), std::vector<UString> { "No text in entry field." });
    EXPECT_FALSE(user.Apply());
}

TEST(TextBlock, AttributesThatAreTypedBecomeTheirValues)
{
    NoteUser user;
    Headless::SetAttribute(user.Block().GetTextBuilder()->ask_owning_part(), "MATERIAL", "STEEL <37>");
    user.Start("OF <W@MATERIAL| END");
    // The closing bracket completes the token, and at that moment the value takes its place. The
    // value's own brackets are escaped, or <37> would be read as a token.
    user.Type(">");
    EXPECT_EQ(user.Read(), "OF STEEL $<37$>| END");
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "OF STEEL $<37$> END" });

    // The part has no such attribute, so the token stays as typed and makes the text invalid.
    user.Start("<W@COLOUR|");
    user.Type(">");
    EXPECT_EQ(user.Read(), "<W@COLOUR>|");
    EXPECT_EQ(TakeMessages().back(), invalidText);
}

TEST(TextBlock, AReferenceToAnAttributeStillToComeIsApplied)
{
    NoteUser user(textEditor);
    user.Start("OF |");
    // Unlike the W@ form above, the W$= form stays legal without its attribute and is kept as a
    // reference.
    user.Type("<W$=@MATERIAL>");
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "OF <W$=@MATERIAL>" });
    user.Apply();
}

TEST(TextBlock, ReferencesOfTheEditedTableCellCountWithTheirValues)
{
    // The registry takes a plain function pointer, and a lambda converts to one only if it
    // captures nothing. The cell is therefore static.
    static PLIST_cell* cell;
    NoteUser user;
    cell = OM::NewObject<PLIST_cell>();
    // The reference stands for a lone bracket. Typing Q completes it, and the text is judged with
    // that value put in, which makes it illegal.
    cell->references.Edit()["$~Q"] = "<";
    LibraryCallbackRegistry::Register(tabularNoteLibrary, reinterpret_cast<void*>(+[] { return cell; }));
    user.Start("$~|");
    user.Type("Q");
    EXPECT_EQ(TakeMessages(), toldByBothBlocks);
    // The doubled $ stands for the character itself, so what follows is no reference and nothing
    // is reported.
    user.Start("$$~|");
    user.Type("Q");
    EXPECT_EQ(TakeMessages(), std::vector<UString>());
    // Takes the callback away again, so that later tests do not find a cell being edited.
    LibraryCallbackRegistry::Register(tabularNoteLibrary, nullptr);
}

TEST(TextBlock, TokensOfForeignSymbolsLeaveTheText)
{
    NoteUser user;
    // The builder knows Hole and no other symbol. The token of Weld is therefore dropped, while
    // the rest of its line stays.
    user.Block().GetTextBuilder()->AddSymbol(NULL_TAG, "Hole", 1, 1);
    user.Start("A<Y@Hole>B\n<Y@Weld>C|");
    EXPECT_EQ(user.Block().GetText(), (TEXT_lines_s { "A<Y@Hole>B", "C" }));
    EXPECT_EQ(user.Block().GetUncommittedText(), (TEXT_lines_s { "A<Y@Hole>B", "C" }));
}

// Symbols

// The rows of the palettes as the user sees them, each below what stands above it: its buttons and what they write.
struct PaletteRow {
    const char* below;  // None for the top of the block
    std::vector<std::pair<const char*, const char*>> buttons;
    int standard = UICompTextWithSymbols::standardNone;
};
// The order of buttons matters: each stands to the right of the one before it. The two rows below
// m_datumSeparator share one place, because the dashed datum letters belong to the 1982 standard
// and the plain ones to the others.
const PaletteRow paletteRows[] = {
    { nullptr,
        { { "m_countersink", "<#C>" }, { "m_counterbore", "<#B>" }, { "m_spotFace", "<#SF>" }, { "m_depth", "<#D>" },
            { "m_conicalTaper", "<#E>" }, { "m_slope", "<#G>" }, { "m_square", "<#F>" } } },
    { "m_counterbore",
        { { "m_between", "<#h>" }, { "m_plusminus", "<$t>" }, { "m_degree", "<$s>" }, { "m_arclength", "<J>" },
            { "m_leftparen", "<(>" }, { "m_rightparen", "<)>" }, { "m_fitFunction", "<&F/F>" } } },
    { "m_plusminus",
        { { "m_safetyCompliance", "<&S/C>" }, { "m_phi", "<O>" }, { "m_sphericalPhi", "S<O>" },
            { "m_quantity", "<#A>" }, { "m_centerline", "<$u>" }, { "m_ohm", "<$2>" },
            { "m_approximateDimension", "<$AD>" } } },
    { "m_safetyCompliance",
        { { "m_sphere", "<$SP>" }, { "m_leftPitch", "<$LP>" }, { "m_rightPitch", "<$RP>" }, { "m_leftTaper", "<$LT>" },
            { "m_rightTaper", "<$RT>" } } },
    { nullptr,
        { { "m_singleFrame", "<&70><+><+><&90>" }, { "m_compositeFrame", "<&60><+><+><&90>" },
            { "m_nextFrame", "<+><&80><+>" }, { "m_frameSeparator", "<+>" } } },
    { "m_insertFrameGroup",
        { { "m_straightness", "<&1><+>" }, { "m_flatness", "<&2><+>" }, { "m_circularity", "<&3><+>" },
            { "m_cylindricity", "<&4><+>" }, { "m_lineProfile", "<&5><+>" }, { "m_surfaceProfile", "<&6><+>" } } },
    { "m_straightness",
        { { "m_angularity", "<&7><+>" }, { "m_perpendicularity", "<&8><+>" }, { "m_parallel", "<&9><+>" },
            { "m_position", "<&10><+>" }, { "m_concentricity", "<&11><+>" }, { "m_symmetrical", "<&12><+>" } } },
    { "m_symmetrical",
        { { "m_circularRunout", "<&13><+>" }, { "m_totalRunout", "<&15><+>" }, { "m_axisIntersection", "<&20><+>" } } },
    { "m_modifierSeparator",
        { { "m_diameter", "<O>" }, { "m_sphericalDiameter", "S<O>" }, { "m_mmc", "<M>" }, { "m_lmc", "<E>" },
            { "m_rfs", "<S>" }, { "m_unequallyDisposedProfile", "<&U>" } } },
    { "m_diameter",
        { { "m_ptz", "<P>" }, { "m_freeState", "<&F>" }, { "m_tangent", "<&T>" }, { "m_independency", "<&I>" },
            { "m_continuousFeature", "<&CF>" }, { "m_statistical", "<&S>" }, { "m_envelope", "<&E>" } } },
    { "m_datumSeparator",
        { { "m_datumA", "<&70><+>A<+><&90>" }, { "m_datumB", "<&70><+>B<+><&90>" }, { "m_datumC", "<&70><+>C<+><&90>" },
            { "m_datumD", "<&70><+>D<+><&90>" }, { "m_datumE", "<&70><+>E<+><&90>" },
            { "m_datumF", "<&70><+>F<+><&90>" }, { "m_orientationConstraint", "<$OC>" },
            { "m_datumTranslation", "<$DT>" } } },
    { "m_datumSeparator",
        { { "m_datumA82", "<&70><+>-A-<+><&90>" }, { "m_datumB82", "<&70><+>-B-<+><&90>" },
            { "m_datumC82", "<&70><+>-C-<+><&90>" }, { "m_datumD82", "<&70><+>-D-<+><&90>" },
            { "m_datumE82", "<&70><+>-E-<+><&90>" }, { "m_datumF82", "<&70><+>-F-<+><&90>" } },
        UICompTextWithSymbols::standardAnsi1982 },
    { nullptr, { { "m_memberName", "$=" } } },
    { nullptr, { { "m_calloutText", "$~C" } } },
    { nullptr, { { "m_quantityText", "$~Q" } } },
};

TEST(Palettes, EachSymbolReplacesTheSelectionByLegalText)
{
    NoteUser user;
    for (const PaletteRow& row : paletteRows) {
        // Pressing a button may have changed the category, so each row goes back to GD&T before it
        // sets its standard.
        user.Choose(inBlock + "m_category", UICompTextWithSymbols::categoryGdt);
        user.Choose(inBlock + "m_standard", row.standard);
        for (const auto& [button, symbol] : row.buttons) {
            // Some buttons are switched off in this dialog. They are enabled here, because the
            // test is about what they write and not about when they are offered.
            user.Control(inBlock + button).set_sensitivity(true);
            user.Start("[A]B");
            user.PressInPalette(button);
            EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { symbol + UString("B") }) << button;
            EXPECT_TRUE(user.Block().GetTextBuilder()->GetTextValid()) << button;
        }
    }
    user.Start("|");
    // The symbols replaced a selected A, and that A is still there to be pasted.
    user.Block().Paste();
    EXPECT_EQ(user.Read(), "A|");
}

TEST(Palettes, ButtonsStandInRows)
{
    NoteUser user;
    for (const PaletteRow& row : paletteRows) {
        UICOMP* left = nullptr;
        for (const auto& [name, symbol] : row.buttons) {
            const UIFW_dialog_layout& place = *user.Control(inBlock + name).ask_dialog_layout();
            // In a row with a neighbour above, all buttons hang from that neighbour. In a row at
            // the top the first button has no attachment, and those after it hang from the block.
            const UICOMP* top = row.below ? &user.Control(inBlock + row.below) : left ? &user.Block() : nullptr;
            EXPECT_EQ(place.AskAttachment(UIFW_dialog_layout::top), top) << name;
            EXPECT_EQ(place.AskAttachment(UIFW_dialog_layout::left), left) << name;
            left = &user.Control(inBlock + name);
        }
    }

    const std::vector<UICOMP*> drafting = user.Control<UICOMP_group>(inBlock + "m_draftingGroup").ask_members();
    // The four drafting rows hold 7 + 7 + 7 + 5 = 26 buttons. The group does not follow the rows
    // entirely: by its place m_approximateDimension would have index 20, but it is the last
    // member, and m_sphere moves up to 20.
    ASSERT_EQ(drafting.size(), 26u);
    EXPECT_EQ(drafting[20], &user.Control(inBlock + "m_sphere"));
    EXPECT_EQ(drafting[25], &user.Control(inBlock + "m_approximateDimension"));
    EXPECT_EQ(user.Control<UICOMP_group>(inBlock + "m_gdtGroup").ask_members().size(), 46u);
    // Title and tooltip are separate strings. They are compared letter by letter, down to the
    // blank at the end of the last title.
    EXPECT_STREQ(user.Control(inBlock + "m_symmetrical").ask_title(), "Insert Symmertry");
    EXPECT_EQ(user.Control(inBlock + "m_symmetrical").ask_property("Tooltip")->GetString(), "Insert Symmetry");
    EXPECT_STREQ(user.Control(inBlock + "m_relationshipsSheetZoneReference").ask_title(), "Insert Sheet Zone ");
}

TEST(Palettes, FramesAreFilledCellByCell)
{
    NoteUser user;
    user.Start("AB|CD");
    // After a frame is inserted the cursor goes into its first cell, not behind the frame. The
    // next symbol is thus written inside and brings its own separator.
    user.PressInPalette("m_compositeFrame");
    EXPECT_EQ(user.Read(), "AB<&60><+>|<+><&90>CD");
    user.PressInPalette("m_totalRunout");
    EXPECT_EQ(user.Read(), "AB<&60><+><&15><+>|<+><&90>CD");

    // The button writes <+><&80><+>, but leaves out the last <+> at the first new row of an open
    // <&60> frame. The second row shows that an <&80> already there ends this exception. A <&60>
    // that is closed, as in the third row, or that stands behind the cursor, as in the fourth,
    // does not count.
    const std::pair<const char*, const char*> nextFrames[] = {
        { "<&60><+><&5><+>|", "<&60><+><&5><+><+><&80>|" },
        { "<&60><+><&5><+><+><&80>|", "<&60><+><&5><+><+><&80><+><&80><+>|" },
        { "<&60><+><&90><&70><+>|", "<&60><+><&90><&70><+><+><&80><+>|" },
        { "<&70><+>|<&60>", "<&70><+><+><&80><+>|<&60>" },
    };
    for (const auto& [before, after] : nextFrames) {
        user.Start(before);
        user.PressInPalette("m_nextFrame");
        EXPECT_EQ(user.Read(), after);
    }
}

TEST(Palettes, FractionsHaveFourForms)
{
    NoteUser user(textEditor);
    user.Choose(inBlock + "m_category", "Fractions");
    user.Enter(inBlock + "m_upperFractionText", "1");
    user.Enter(inBlock + "m_lowerFractionText", "2");
    // The index is the value of the fraction type. Types 3 and 4 both write the T form.
    const char* const fractions[] = { "<R1!2>|", "<Q1!2>|", "<V1!2>|", "<T1!2>|", "<T1!2>|" };
    for (int i = 0; i < 5; i++) {
        user.Control<UICOMP_enum>(inBlock + "m_fractionType").set_value(i);
        user.Start("|");
        user.PressInPalette("m_insertFraction");
        EXPECT_EQ(user.Read(), fractions[i]);
    }

    // The escaped bracket is passed into the token unchanged, and the apply at the end shows that
    // the result is legal text.
    user.Enter(inBlock + "m_upperFractionText", "$<5");
    user.Enter(inBlock + "m_lowerFractionText", "A");
    user.Start("|");
    user.PressInPalette("m_insertFraction");
    EXPECT_EQ(user.Read(), "<T$<5!A>|");
    user.Apply();
}

TEST(Palettes, AFieldThatIsLeftWithoutEnterCounts)
{
    NoteUser user;
    user.Start("|");
    user.Choose(inBlock + "m_category", "Fractions");
    // Type leaves the value uncommitted, where Enter would commit it. The press must still pick up
    // both fields.
    user.Type(inBlock + "m_upperFractionText", "1");
    user.Type(inBlock + "m_lowerFractionText", "2");
    user.PressInPalette("m_insertFraction");
    EXPECT_EQ(user.Read(), "<R1!2>|");
    // The undo is meant for the inserted fraction; the text typed into the fields stays.
    user.Undo();
    EXPECT_EQ(user.Control<UICOMP_string>(inBlock + "m_lowerFractionText").ask_value(), "2");
}

TEST(Palettes, TheFrameCheckTakesNothingButOneFrame)
{
    NoteUser user;
    // A frame has to stand alone on one line: a single blank behind it already counts as not
    // valid. Each press gives exactly one message, so the check ends at the first objection.
    const std::pair<const char*, const char*> texts[] = {
        { "|", "Create a GD&T control frame before invoking the checker" },
        { "A\nB|", "The GD&T symbol to be checked must be specified on only one line" },
        { "<&70><+>Ä<+><&90>|", "GD&T symbols with language-specific text cannot be checked" },
        { "<&70><+>A<+><&90> |", "Not a valid stand-alone GD&T symbol" },
        { "<&70>x<&90>|", "Not a valid stand-alone GD&T symbol" },
        { "<&70><+><&14><+><&90>|", "Could not check the GD&T symbol" },
        { "<&70><+><&10><+>0.1<+><&90>|", "The GD&T symbol is valid" },
    };
    for (const auto& [text, message] : texts) {
        user.Start(text);
        user.PressInPalette("m_syntaxCheckFrame");
        EXPECT_EQ(TakeMessages(), std::vector<UString> { message });
    }

    // What a dialog hands over in place of the text
    const std::pair<TEXT_lines_s, const char*> frames[] = {
        { {}, "Create a GD&T control frame before invoking the checker" },
        { { "A\nB" }, "The GD&T symbol must not contain any embedded carriage returns" },
        { { "<!FCF><&70><+><&2><+>0.1<+><&90>" }, "The GD&T symbol is valid" },
    };
    for (const auto& row : frames) {
        user.Block().SetValidationStringQueryCb([&](UICompTextWithSymbols&, TEXT_lines_s& lines) {
            lines.insert(lines.end(), row.first.begin(), row.first.end());
        });
        user.PressInPalette("m_syntaxCheckFrame");
        EXPECT_EQ(TakeMessages(), std::vector<UString> { row.second });
    }
}

TEST(Palettes, TheNoteEditorGivesItsTextBack)
{
    NoteUser user;
    EXPECT_FALSE(user.Control(inBlock + "m_textEditor").CanTakeInput());
    // The button is off while this property is on, so the property is cleared before the editor
    // can be opened.
    UI::FW::SetLogicalProperty(&user.Block(), "TextEditor", false);
    user.Start("A|");
    MessageLog::Get().Queue(NoteEditorAnswer { { "B", "C" } });
    user.PressInPalette("m_textEditor");
    EXPECT_EQ(user.AskBuilderText(), (TEXT_lines_s { "B", "C" }));
    // No answer is queued for this press, so the editor returns nothing and the text must stay as
    // it is.
    user.PressInPalette("m_textEditor");
    EXPECT_EQ(user.AskBuilderText(), (TEXT_lines_s { "B", "C" }));
}

// Keys

TEST(FormattingKeys, WrapTheSelectedTextAndKeepItSelected)
{
    struct Row {
        const char* key;
        int modifier;
        const char* after;
    };
    const Row rows[] = {
        { "b", control, "x<D2>[ab]<D>y" },
        { "i", control, "x<I20>[ab]<I>y" },
        { "u", control, "x<U>[ab]<U>y" },
        { "o", control, "x<A>[ab]<A>y" },
        { "=", controlAndShift, "x<H>[ab]<H>y" },
        { "=", control, "x<L>[ab]<L>y" },
    };
    NoteUser user;
    // The shortcuts act on the text while it has the focus; the end of the test shows the opposite
    // case.
    user.Block().PutFocusInTextWindow();
    // The number in the bold token is the thickness plus one: 1 gives D2 here, and 0 gives D1
    // further down.
    user.Block().SetBoldThickness(1);
    for (const Row& row : rows) {
        user.Start("x[ab]y");
        user.PressKey(row.key, row.modifier);
        EXPECT_EQ(user.Read(), row.after);
    }
    EXPECT_FALSE(user.PressKey("b", controlAndShift));

    user.Block().SetBoldThickness(0);
    // The selection contains bold text already. Its inner tokens are removed, and a single pair
    // encloses the whole selection.
    user.Start("x[a<D2>b<D>]y");
    user.PressKey("b", control);
    EXPECT_EQ(user.Read(), "x<D1>[ab]<D>y");

    // With the focus in another field the key must not underline the text.
    UIFW_ask_uifw()->SetKeyboardFocus(&user.Control(inBlock + "m_upperFractionText"));
    user.PressKey("u", control);
    EXPECT_EQ(user.Read(), "x<D1>[ab]<D>y");
}

// Which palettes and symbols the user sees

TEST(Categories, EachShowsOnePalette)
{
    NoteUser user;
    // The order is that of the category numbers, so that index i names the one palette that
    // category i may show.
    const char* const palettes[] = { "m_draftingGroup", "m_gdtGroup", "m_fractionGroup", "m_customSymbolGroup",
        "m_userDefinedGroup", "m_relationshipsGroup", "m_partslistGroup" };
    for (int i = 0; i < 7; i++) {
        user.Choose(inBlock + "m_category", i);
        for (int palette = 0; palette < 7; palette++)
            EXPECT_EQ(user.IsShown(inBlock + palettes[palette]), palette == i);
    }
}

// Letters of the symbols that a standard offers.
std::string AskSymbols(NoteUser& user)
{
    // The order of this table is the order of the letters in the result, and expected strings have
    // to follow it. With the datum letters, statistical, translation and frames on offer, for
    // instance, the result would be Atdf.
    const std::pair<char, const char*> symbols[] = { { 'A', "m_datumA" }, { '-', "m_datumA82" },
        { 's', "m_symmetrical" }, { 'i', "m_independency" }, { 't', "m_statistical" }, { 'e', "m_envelope" },
        { 'c', "m_syntaxCheckFrame" }, { 'o', "m_orientationConstraint" }, { 'd', "m_datumTranslation" },
        { 'f', "m_singleFrame" } };
    std::string offered;
    for (const auto& [letter, button] : symbols)
        if (user.Control(inBlock + button).CanTakeInput())
            offered += letter;
    return offered;
}

TEST(Categories, EachStandardOffersItsSymbols)
{
    // Set before the dialog opens, because the block takes its first standard from the preference;
    // this value leads to standardNone.
    System::Settings::Set(System::SettingKind::Preference, "GetGdtStandard", 7);
    NoteUser user;
    user.Choose(inBlock + "m_category", UICompTextWithSymbols::categoryGdt);
    EXPECT_EQ(user.Control<UICOMP_enum>(inBlock + "m_standard").ask_value(), UICompTextWithSymbols::standardNone);

    const std::pair<int, const char*> rows[] = {
        { UICompTextWithSymbols::standardAnsi1982, "-cf" },
        { UICompTextWithSymbols::standardAsme1994, "Astdf" },
        { UICompTextWithSymbols::standardIso1983, "Asecof" },
        { UICompTextWithSymbols::standardNone, "Asitef" },
        { UICompTextWithSymbols::standardAsme2009, "Asitdf" },
    };
    for (const auto& [standard, offered] : rows) {
        user.Choose(inBlock + "m_standard", standard);
        EXPECT_EQ(AskSymbols(user), offered);
    }

    // The last standard above offered Asitdf. Without the text editor the frames and the datum
    // translation go and the envelope comes in. The row of m_straightness loses the row above it
    // and moves up to the edge of the block.
    UI::FW::SetLogicalProperty(&user.Block(), "TextEditor", false);
    EXPECT_EQ(AskSymbols(user), "Asite");
    EXPECT_EQ(user.Control(inBlock + "m_straightness").ask_dialog_layout()->AskAttachment(UIFW_dialog_layout::top),
        &user.Block());
}

TEST(Categories, AreOfferedAsDialogAndSiteAllow)
{
    NoteUser user;
    EXPECT_EQ(
        user.AskCategories(), "Drafting, GD&T, Fractions, Custom Symbol, User Defined, Relationships, Parts List");
    UI::FW::SetLogicalProperty(&user.Block(), "TextEditor", false);
    EXPECT_EQ(user.AskCategories(), "Drafting, GD&T, Custom Symbol, Parts List");
    EXPECT_FALSE(user.Block().ask_property("TextEditor")->GetLogical());

    // These two settings hold for the site and not for one dialog, so a new dialog is opened to
    // see their effect.
    Annot::CustomSymbolUtil::AllowInsertCustomSymbolInTextEditor(false);
    System::Settings::Set(System::SettingKind::Preference, "Annotation_PartsListSymbolsInText", false);
    EXPECT_EQ(NoteUser().AskCategories(), "Drafting, GD&T, Fractions, User Defined, Relationships");
}

TEST(Categories, DialogsCanDoWithoutDraftingSymbols)
{
    NoteUser user;
    // The palette shown at the start is among those hidden, so the block moves on to fractions,
    // the next category that is left.
    user.Block().HideDraftingAndGDTSymbols();
    EXPECT_TRUE(user.IsShown(inBlock + "m_fractionGroup"));
    EXPECT_FALSE(user.Choose(inBlock + "m_category", UICompTextWithSymbols::categoryGdt));

    NoteUser reduced;
    // The other categories have to be hidden first. Hiding the remaining two then leaves nothing
    // to choose, and the category field itself disappears.
    for (int category = UICompTextWithSymbols::categoryFractions; category < 7; category++)
        reduced.Control<UICOMP_enum>(inBlock + "m_category").set_enum_visibility(category, false);
    reduced.Block().HideDraftingAndGDTSymbols();
    EXPECT_FALSE(reduced.IsShown(inBlock + "m_category"));
}

TEST(Categories, PartAttributesCanStandAlone)
{
    NoteUser user;
    // This leaves the button for part attributes usable without a category being chosen, and takes
    // the choice of categories away.
    user.Block().SetComponentVisibilityForTDP(false);
    EXPECT_TRUE(user.Control(inBlock + "m_relationshipsPartAttribute").CanTakeInput());
    EXPECT_FALSE(user.Control(inBlock + "m_relationshipsExpressions").CanTakeInput());
    EXPECT_FALSE(user.IsShown(inBlock + "m_category"));
}

TEST(TextBlock, TheScaleOfCustomSymbolsHasARange)
{
    NoteUser user;
    user.Choose(inBlock + "m_category", UICompTextWithSymbols::categoryCustomSymbol);
    const std::string scale = inBlock + "m_customSymbolScale";
    // The upper limit itself is allowed, while 0 and anything above 10000 are refused. A refused
    // entry puts the last good value back, which is why 10000 is expected after both.
    user.Enter(scale, "10000");
    for (const char* refused : { "0", "10000.5" }) {
        EXPECT_FALSE(user.Enter(scale, refused));
        EXPECT_EQ(user.Control<UICOMP_double>(scale).ask_value(), 10000);
        EXPECT_EQ(TakeMessages(), std::vector<UString> { "Invalid Scale" });
    }
    user.Enter(scale, "2");
    EXPECT_EQ(user.Control<UICOMP_double>(scale).ask_value(), 2);
}

}

}
