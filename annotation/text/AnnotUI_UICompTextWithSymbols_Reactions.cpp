/*
 * Answers changes in the child controls of the text block. Control enters through update(), which
 * first offers the event to the pressed-symbol handling and otherwise finds the first changed
 * child in a table, runs its reaction and returns the answer stored beside it. Reactions that
 * insert work at the cursor, while the text editor replaces the whole text. The next frame, the
 * editor and, without a validation callback, the syntax check start from the uncommitted text, so
 * they see what the user has typed so far.
 */
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/annotation/text/text_check.h"
#include "host/annotation/text/text_markup.h"
#include "host/blocks/text/note_editor.h"
#include "host/dialog/framework.h"
#include "host/system/localisation.h"
#include "host/system/main_window.h"

namespace Quor::AnnotUI {

using namespace Annot::FrameMarkup;

namespace {

// Whether a further frame in front of the cursor continues the first row of a composite frame.
bool StartsSecondRow(std::string_view textBeforeCursor)
{
    // Searching backwards finds the frame start nearest to the cursor, and the frame counts as
    // composite when no single start comes after it. A row mark before the cursor means that the
    // first row has already ended.
    const std::size_t composite = textBeforeCursor.rfind(compositeStart), single = textBeforeCursor.rfind(singleStart);
    return composite != textBeforeCursor.npos && (single == textBeforeCursor.npos || single < composite)
        && textBeforeCursor.find(nextRow) == textBeforeCursor.npos;
}

// Whether the text is one frame and nothing else.
bool IsStandAloneFrame(std::string_view line)
{
    // Finding the first end mark exactly at the end of the line rules out a second frame or
    // trailing text. The length test comes first because the subtraction is unsigned: a line one
    // character shorter than the end mark would give npos, which equals a failed search.
    constexpr std::string_view end = frameEnd;
    constexpr std::size_t shortestFrame = 16;
    // This mark is accepted anywhere in the line, without the tests on start, end and length.
    if (line.find("<!FCF") != line.npos)
        return true;
    return line.size() >= shortestFrame && (line.starts_with(compositeStart) || line.starts_with(singleStart))
        && line.find(end) == line.size() - end.size();
}

// Why the syntax checker can't take the text; none when it can.
const char* FindObstacleToCheck(const TEXT_lines_s& lines)
{
    // The order matters: once several lines and no lines are ruled out, front() is the whole text
    // for the tests that follow.
    if (lines.size() > 1)
        return "The GD&T symbol to be checked must be specified on only one line";
    if (lines.empty() || lines.front().empty())
        return "Create a GD&T control frame before invoking the checker";
    const std::string_view line = lines.front().utf8_str();
    if (line.find('\n') != line.npos)
        return "The GD&T symbol must not contain any embedded carriage returns";
    // The byte is taken as unsigned because a signed char would make the bytes of non-ASCII
    // characters negative, and they would pass the comparison.
    if (std::ranges::any_of(line, [](unsigned char byte) { return byte > 0x7F; }))
        return "GD&T symbols with language-specific text cannot be checked";
    return IsStandAloneFrame(line) ? nullptr : "Not a valid stand-alone GD&T symbol";
}

}

// Handles one changed child per call. The order of the table decides which one when several have
// changed.
OM::UpdateResult UICompTextWithSymbols::update()
{
    using Block = UICompTextWithSymbols;
    using enum OM::UpdateResult;
    struct Reaction {
        const OM::AttributeId* child;
        void (*react)(Block& block);
        OM::UpdateResult answer;
    };
    // The rows hold addresses of the ids, so an id is read when update() runs and not when the
    // table is built. The lambdas capture nothing, which lets them convert to plain function
    // pointers.
    static constexpr Reaction reactions[] = {
        { &m_textAttId, [](Block& block) { block.ReviewText(); }, tellOwner },
        { &m_wysiwygTextAttId, [](Block& block) { block.ReviewText(); }, tellOwner },
        { &m_categoryAttId, [](Block& block) { block.UpdateFromSymbolCategory(); }, handled },
        { &m_textEditorAttId, [](Block& block) { block.OpenTextEditor(); }, tellOwner },
        { &m_nextFrameAttId, [](Block& block) { block.InsertNextFrame(); }, tellOwner },
        { &m_standardAttId, [](Block& block) { block.UpdateFromGdtStandard(); }, handled },
        { &m_syntaxCheckFrameAttId, [](Block& block) { block.SyntaxCheckFrame(); }, handled },
        { &m_symbolLibraryAttId, [](Block& block) { block.UpdateFromSymbolLibraryLocation(); }, handled },
        { &m_symbolFileAttId, [](Block& block) { block.UpdateSymbolListFromLibrary(block.m_symbolLibraryLocation); },
            handled },
        { &m_symbolNameAttId,
            [](Block& block) {
                block.UpdateSelectedUDSymbolParameters();
                block.UpdateInsertSymbolSensitivity();
            },
            handled },
        { &m_addSymbolAttId,
            [](Block& block) {
                // Brings scale and aspect ratio in line with the length and height the user may
                // have typed, since the insertion passes on the scale pair alone.
                block.CalculateUDSParameters(false);
                block.InsertUserDefinedSymbol();
            },
            tellOwner },
        { &m_symbolSizeMethodAttId,
            [](Block& block) {
                // The method field already holds the new choice here, hence true: the pair about
                // to appear is calculated from the one shown before, and then the visibility is
                // switched.
                block.CalculateUDSParameters(true);
                block.UpdateFromSymbolSizeMethod();
            },
            handled },
        { &m_reuseLibraryBrowserAttId, [](Block& block) { block.OnLibrarySelectionChanged(); }, tellOwner },
        { &m_insertCustomSymbolAttId, [](Block& block) { block.OnInsertCustomSymbol(); }, tellOwner },
        { &m_customSymbolListAttId, [](Block& block) { block.UpdateOnSymbolAlignmentChange(); }, tellOwner },
        { &m_insertFractionAttId, [](Block& block) { block.InsertFraction(); }, tellOwner },
        { &m_relationshipsExpressionsAttId, [](Block& block) { block.InsertEmbeddedExpression(); }, tellOwner },
        { &m_relationshipsObjectAttributeAttId, [](Block& block) { block.InsertEmbeddedObjectAttribute(); },
            tellOwner },
        { &m_relationshipsPartAttributeAttId, [](Block& block) { block.InsertEmbeddedPartAttribute(); }, tellOwner },
        { &m_relationshipsSheetZoneReferenceAttId,
            [](Block& block) { block.InsertEmbeddedSheetZoneReferenceAttribute(); }, tellOwner },
    };

    // A pressed symbol ends the update before any row of the table is looked at.
    if (InsertPressedSymbol())
        return tellOwner;
    for (const auto& [key, react, answer] : reactions) {
        const UICOMP* child = ask_child(*key);
        // A child that the block doesn't have is skipped like an unchanged one.
        if (!child || !child->HasChanged())
            continue;
        react(*this);
        return answer;
    }
    return tellOwner;
}

void UICompTextWithSymbols::OpenTextEditor()
{
    // The editor works on a local copy, so the block's text stays as it is unless the editor
    // reports success.
    TEXT_lines_s lines = GetUncommittedText();
    if (UI_NLE_note_label_editor_as_da2(nat110("Specify text for annotation"), lines))
        SetText(lines);
}

void UICompTextWithSymbols::InsertNextFrame()
{
    // The text is cut as UTF-32 because the cursor location counts characters; cutting UTF-8 at
    // that number would go wrong after the first non-ASCII character.
    const std::u32string text = TEXT_join_lines(GetUncommittedText()).characters();
    const UString beforeCursor(text.substr(0, GetCursorLocation()));
    InsertCharactersAtCursorLocation(StartsSecondRow(beforeCursor.utf8_str()) ? "<+><&80>" : "<+><&80><+>");
}

void UICompTextWithSymbols::InsertFraction()
{
    constexpr char kinds[] = { 'R', 'Q', 'V', 'T' };
    // Values outside the table are pulled to its ends, so -1 gives R and 7 gives T. Type 1 with
    // the texts 1 and 2 inserts <Q1!2>.
    const char kind = kinds[std::clamp(m_fractionType->ask_value(), 0, 3)];
    InsertCharactersAtCursorLocation(STR_format(
        "<%c%s!%s>", kind, m_upperFractionText->ask_value().utf8_str(), m_lowerFractionText->ask_value().utf8_str()));
}

void UICompTextWithSymbols::SyntaxCheckFrame()
{
    TEXT_lines_s lines;
    // A registered callback supplies the text in place of the block's own. If it leaves the lines
    // empty, the test below reports that there is no frame.
    if (const ValidationStringQuery& query = m_validationStringQueryCb)
        query(*this, lines);
    else
        lines = GetUncommittedText();
    if (const char* obstacle = FindObstacleToCheck(lines)) {
        UIFW_ask_uifw()->alert(nat110(obstacle));
        return;
    }

    constexpr int checksFor1982 = 1, checksForAll = 3;
    MT_set_working_indicator(true);
    // front() is valid because the obstacle test lets through exactly one line that isn't empty.
    // The result tells whether the check could be run; a failure is reported here, and the working
    // indicator is switched off afterwards in both cases.
    if (VCHECK_check_gdt(lines.front(), m_gdtStandard == standardAnsi1982 ? checksFor1982 : checksForAll) != 0)
        UIFW_ask_uifw()->alert(nat110("Could not check the GD&T symbol"));
    MT_set_working_indicator(false);
}

}
