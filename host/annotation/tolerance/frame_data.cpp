/*
 * Writes the values of a feature control frame as markup and as a description, and checks the
 * texts that users typed into it. WriteTolerance and WriteCompartment make the cells from tokens
 * and typed texts, and WriteRow sets the separators between them. GetTextLines joins the rows to
 * one frame, around which GetMarkup puts the indicators. The describer uses the same cell writers,
 * so both outputs show a cell alike.
 */
#include "host/annotation/tolerance/frame_data.h"

#include <algorithm>
#include <utility>

#include "host/annotation/text/text_check.h"
#include "host/annotation/text/text_markup.h"
#include "host/annotation/tolerance/frame_builder.h"
#include "host/automation/description.h"

namespace Quor::Annot {

using namespace FrameMarkup;

namespace {

// The position in these tables is the number of the choice, so their order must not change. This
// one serves both the zone shapes and FcfAreaSymbol.
constexpr const char* shapes[] = { "", "<O>", "S<O>", "<#F>" };  // Of zones and of unit areas
constexpr const char* materialConditions[] = { "", "<E>", "<M>", "<S>" };
// One token for each FcfModifier, in the order of the enumeration: freeState is 5 and gives
// "<&F>".
constexpr const char* modifiers[] = { "<&R>", "<&C>", "<&G>", "<&N>", "<&X>", "<&F>", "<&T>", "<P>", "<&U>", "<&UZ>",
    "<&S>", "<&CZ>", "<&A>", "<&DP>", "<&MAX>" };
constexpr const char* indicatorTypes[] = { "<&IP>", "<&OP>", "<&CP>", "<&DF>" };
constexpr const char* indicatorSymbols[] = { "<&9>", "<&8>", "<&7>", "<&12>" };

// Nothing for a number that is no choice.
template <std::size_t count, class Choice> std::string Token(const char* const (&tokens)[count], Choice choice)
{
    // A negative number becomes a huge one here, so a single comparison rejects both -1 and a
    // number past the end.
    const auto index = static_cast<std::size_t>(choice);
    return index < count ? tokens[index] : "";
}

// A "$" at the end of a user's text must not escape the token that follows.
std::string Closed(const UString& text)
{
    const std::string typed = text.utf8_str();
    // Only an odd run of "$" leaves one open: "5$" becomes "5$$", while "5$$" stays. If the text
    // is empty or all "$", the search gives npos, which plus one is 0, so the whole length counts.
    const std::size_t dollars = typed.size() - (typed.find_last_not_of('$') + 1);
    return dollars % 2 ? typed + '$' : typed;
}

std::string WriteTolerance(const FcfRow& row)
{
    // A diameter zone of 0.1 per 10 by 20 at maximum material becomes "<O>0.1/10X20<M>".
    std::string cell = Token(shapes, row.zoneShape) + Closed(row.tolerance);
    const std::string perUnit = std::string("/") + Token(shapes, row.areaSymbol);
    // Comparing addresses finds the first size even if both are equal, so 10 and 10 give "/10X10".
    for (const UString& size : row.unitSizes)
        cell += (&size == &row.unitSizes.front() ? perUnit : "X") + Closed(size);
    cell += Token(materialConditions, row.materialModifier);
    // The map is sorted by FcfModifier, so the tokens follow the enumeration, however the entries
    // were added.
    for (const auto& [modifier, text] : row.modifiers)
        cell += Token(modifiers, modifier) + Closed(text);
    return cell;
}

// Datums A at maximum material and B give "A<M>-B". Without datums and extended text the cell is
// empty, which WriteRow relies on.
std::string WriteCompartment(const FcfCompartment& compartment)
{
    std::string cell;
    for (const FcfDatum& datum : compartment.datums) {
        if (&datum != &compartment.datums.front())
            cell += '-';
        cell += Closed(datum.letter) + Token(materialConditions, datum.materialCondition);
        if (datum.freeState)
            cell += Token(modifiers, FcfModifier::freeState);
        if (datum.projected)
            cell += Token(modifiers, FcfModifier::projected);
    }
    return cell + Closed(compartment.extendedText);
}

// An empty compartment is drawn only in front of a filled one, which so keeps its rank.
std::string WriteRow(const FcfRow& row)
{
    // With | for the separator, tolerance 0.1 and datums A, none, C give "|0.1|A||C|"; with A
    // alone the two empty cells stay in waiting and the row ends as "|0.1|A|".
    std::string written = separator + WriteTolerance(row) + separator, waiting;
    for (const FcfCompartment& compartment : row.compartments) {
        const std::string cell = WriteCompartment(compartment);
        waiting += cell + separator;
        if (!cell.empty())
            written += std::exchange(waiting, {});
    }
    return written;
}

const Headless::Describer<BaseFcf> s_describer([](const BaseFcf& frame, Headless::Description& text) {
    // GetFcfData dereferences the details, so a frame without them must leave first.
    if (!frame.GetData().details)
        return;
    const FcfData& data = frame.GetFcfData();
    for (const FcfRow& row : data.rows) {
        TEXT_lines_s cells { UString(Token(characteristics, data.characteristic)), UString(WriteTolerance(row)) };
        for (const FcfCompartment& compartment : row.compartments)
            cells.emplace_back(WriteCompartment(compartment));
        // Drops empty cells at the end only, so a gap between two datums stays visible; the
        // characteristic's cell is always kept.
        while (cells.size() > 1 && cells.back().empty())
            cells.pop_back();
        text.Show("compartments", cells);
    }
});

// Goes through the indicators of all rows and picks those of one side; GetMarkup calls it once for
// each side.
std::string WriteIndicators(const std::vector<FcfRow>& rows, bool before)
{
    std::string written;
    for (const FcfRow& row : rows)
        for (const FcfIndicator& indicator : row.indicators)
            if (indicator.standsBefore == before)
                written += Token(indicatorTypes, indicator.type) + Token(indicatorSymbols, indicator.symbol) + separator
                    + Closed(indicator.letter) + separator;
    return written;
}

bool IsLegal(const FcfCompartment& compartment)
{
    return IsLegalInFrame(compartment.extendedText)
        && std::ranges::all_of(compartment.datums, IsLegalInFrame, &FcfDatum::letter);
}

// Must cover every typed text that the writers put into the markup; a new one in FcfRow has to be
// added here too.
bool HasOnlyLegalTexts(const FcfRow& row)
{
    return IsLegalInFrame(row.tolerance) && std::ranges::all_of(row.unitSizes, IsLegalInFrame)
        && std::ranges::all_of(row.modifiers, [](const auto& modifier) { return IsLegalInFrame(modifier.second); })
        && std::ranges::all_of(row.compartments, IsLegal)
        && std::ranges::all_of(row.indicators, IsLegalInFrame, &FcfIndicator::letter);
}

}

bool IsPerLength(int characteristic) { return characteristic == straightness || characteristic == profileOfALine; }
bool IsPerArea(int characteristic) { return characteristic == flatness || characteristic == profileOfASurface; }

bool AllowsReciprocity(int materialCondition)
{
    return materialCondition == leastMaterial || materialCondition == maximumMaterial;
}

bool IsLegalInFrame(const UString& text)
{
    // Most letters and values of a frame may be unset, so an empty text is legal.
    if (text.empty())
        return true;
    TEXT_lines_s lines { text };
    return ANN_TEXT_preprocess_text(lines, NULL_TAG, textAlgorithmVersion) && !HasFrame(lines);
}

bool OpensCompartment(const UString& text)
{
    // Compares whole tokens with the separator, not parts of the text.
    TC_PARSE_search tokens(text, true);
    while (const TC_PARSE_token_s* token = tokens.Next())
        if (token->text == separator)
            return true;
    return false;
}

// The characteristic is written once, ahead of the first row, and nextRow stands only between
// rows. The result has exactly one line, which GetMarkup takes with front().
TEXT_lines_s FcfData::GetTextLines() const
{
    std::string frame = frameStyle == singleFrame ? singleStart : compositeStart;
    frame += separator + Token(characteristics, characteristic);
    for (const FcfRow& row : rows)
        frame += (&row == &rows.front() ? "" : nextRow) + WriteRow(row);
    return { UString(frame + frameEnd) };
}

UString FcfData::GetMarkup() const
{
    return WriteIndicators(rows, true) + GetTextLines().front().utf8_str() + WriteIndicators(rows, false);
}

bool FcfData::HasLegalTexts() const { return std::ranges::all_of(rows, HasOnlyLegalTexts); }

}
