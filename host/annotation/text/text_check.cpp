#include "host/annotation/text/text_check.h"

#include <algorithm>
#include <cstring>
#include <utility>

#include "host/annotation/text/text_markup.h"
#include "host/part/expressions.h"
#include "host/part/user_attributes.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"

namespace Quor {

using namespace Annot::FrameMarkup;

namespace {

// Tabs stay: they part words.
bool RemoveControlCharacters(UString& line)
{
    const auto isPrintableAscii = [](char byte) { return byte >= ' ' && byte <= '~'; };
    if (std::ranges::all_of(std::string_view(line.utf8_str()), isPrintableAscii))
        return false;

    const auto isControl = [](char32_t character) {
        return (character < U' ' && character != U'\t') || (character >= 0x7F && character < 0xA0);
    };
    std::u32string characters = line.characters();
    if (std::erase_if(characters, isControl) == 0)
        return false;
    line = UString(characters);
    return true;
}

// One cell of a frame, as far as the check looks at it.
struct Cell {
    int characteristics = 0;
    bool hasDigit = false;
    bool hasLetter = false;
    bool isEmpty = true;
};
using Row = std::vector<Cell>;

void Add(const TC_PARSE_token_s& token, Cell& cell)
{
    cell.isEmpty = false;
    cell.characteristics += std::ranges::count(characteristics, token.text) > 0;
    if (token.type != TC_PARSE_plain_text)
        return;
    for (const char32_t character : token.text.characters()) {
        cell.hasDigit |= '0' <= character && character <= '9';
        cell.hasLetter |= TEXT_isalpha(character);
    }
}

// Separators also stand at both ends of a row.
void DropBorders(Row& row)
{
    if (!row.empty() && row.back().isEmpty)
        row.pop_back();
    if (!row.empty() && row.front().isEmpty)
        row.erase(row.begin());
}

// Why a row is wrong, none when it is well formed. Further rows of a composite frame share its characteristic.
const char* FindFault(const Row& row, bool sharesCharacteristic)
{
    constexpr int maximumDatums = 3;
    auto cell = row.begin();
    if (cell != row.end() && cell->characteristics == 1)
        cell++;
    else if (!sharesCharacteristic)
        return "A geometric characteristic must come first";
    if (cell == row.end() || !cell->hasDigit)
        return "A tolerance must follow the characteristic";
    if (row.end() - ++cell > maximumDatums)
        return "A frame refers to three datums at most";
    if (!std::all_of(cell, row.end(), [](const Cell& datum) { return datum.hasLetter; }))
        return "A datum reference needs a letter";
    return nullptr;
}

// With the decimals of a format such as "%.2f".
UString FormatValue(double value, std::string_view format)
{
    const std::size_t decimals = format.find('.') + 1;
    const bool hasDecimals =
        decimals > 0 && decimals < format.size() && '0' <= format[decimals] && format[decimals] <= '9';
    return TC_PARSE_format_number(value, hasDecimals ? format[decimals] - '0' : -1);
}

}

bool ANN_TEXT_preprocess_text(TEXT_lines_s& lines, Tag /*part*/, int /*version*/, bool* removed, bool surroundsFrame)
{
    bool hadControlCharacters = false;
    for (UString& line : lines)
        hadControlCharacters |= RemoveControlCharacters(line);
    if (removed)
        *removed = hadControlCharacters;

    bool isInFrame = false, mayHoldPlaceholder = surroundsFrame;
    TC_PARSE_search tokens(TEXT_join_lines(lines));
    while (const TC_PARSE_token_s* token = tokens.Next()) {
        const bool opens = OpensFrame(token->text), closes = token->text == frameEnd;
        if ((opens && isInFrame) || (closes && !isInFrame) || token->reference == ReferenceKind::typedAttribute)
            return false;
        if (token->type == TC_PARSE_frame_placeholder && (isInFrame || !std::exchange(mayHoldPlaceholder, false)))
            return false;
        isInFrame = opens || (isInFrame && !closes);
    }
    return !tokens.HasError() && !isInFrame;
}

int VCHECK_check_gdt(const UString& text, int standard)
{
    constexpr int standard1982 = 1;
    std::vector<Row> rows;
    bool isComposite = false, isTooNew = false;
    TC_PARSE_search tokens(text);
    while (const TC_PARSE_token_s* token = tokens.Next()) {
        isComposite |= token->text == compositeStart;
        isTooNew |= standard == standard1982 && (token->text == "<&U>" || token->text == "<&E>");
        if (OpensFrame(token->text) || token->text == nextRow)
            rows.push_back({ {} });
        else if (token->text == separator && !rows.empty())
            rows.back().emplace_back();
        else if (token->text != frameEnd && !rows.empty())
            Add(*token, rows.back().back());
    }
    if (tokens.HasError() || rows.empty())
        return 1;

    const char* fault = isTooNew ? "The standard doesn't know one of the modifiers" : nullptr;
    for (Row& row : rows) {
        DropBorders(row);
        if (!fault)
            fault = FindFault(row, isComposite && &row != &rows.front());
    }
    mtInformationDialog(nat110("GD&T Syntax"), { nat110(fault ? fault : "The GD&T symbol is valid") });
    return 0;
}

void Annot::CheckTexts(std::vector<TEXT_lines_s> texts)
{
    for (TEXT_lines_s& lines : texts)
        if (!ANN_TEXT_preprocess_text(lines, NULL_TAG, textAlgorithmVersion))
            ERROR_raise(illegalText);
}

bool Annot::HasFrame(const TEXT_lines_s& lines)
{
    for (const UString& line : lines) {
        if (!std::strstr(line.utf8_str(), "<&"))
            continue;
        TC_PARSE_search tokens(line, true);
        while (const TC_PARSE_token_s* token = tokens.Next())
            if (OpensFrame(token->text))
                return true;
    }
    return false;
}

std::optional<UString> Annot::AskReferenceValue(const TC_PARSE_token_s& token, Tag part)
{
    switch (token.reference) {
    case ReferenceKind::expression: {
        const EXP_expression* expression = EXP_expression::Find(part, token.name);
        return expression ? std::optional(FormatValue(expression->value, token.value.utf8_str())) : std::nullopt;
    }
    case ReferenceKind::objectAttribute:
        return Part::AskAttribute(static_cast<Tag>(std::strtoul(token.value.utf8_str(), nullptr, 10)), token.name);
    case ReferenceKind::partAttribute:
    case ReferenceKind::typedAttribute: return Part::AskAttribute(part, token.name);
    default: return token.name;
    }
}

}
