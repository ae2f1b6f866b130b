/*
 * Estimates the space a text takes by counting characters instead of asking a font. Each line is
 * cut into tokens, whose characters widen the current row in units of the text's own letter size;
 * the rows are then combined and scaled by the lettering. The overload for a StyleBuilder only
 * gathers the lettering and the part for the other one.
 */
#include "host/annotation/text/text_size.h"

#include <algorithm>

#include "host/annotation/core/style_builder.h"
#include "host/annotation/text/text_check.h"
#include "host/annotation/text/text_markup.h"
#include "host/system/numbers.h"

namespace Quor::Annot {

namespace {

// In letters of the text's own size.
struct Row {
    double width = 0;
    double height = 1;
};

bool IsFrameEdge(const UString& token) { return FrameMarkup::OpensFrame(token) || token == FrameMarkup::frameEnd; }

// Declared ahead because the two overloads call each other: a text counts its tokens, and a
// fraction counts its two parts as texts.
int CountCharacters(const TC_PARSE_token_s& token, Tag part);

int CountCharacters(const UString& text, Tag part)
{
    int count = 0;
    TC_PARSE_search tokens(text, true);
    while (const TC_PARSE_token_s* token = tokens.Next())
        count += CountCharacters(*token, part);
    return count;
}

int CountCharacters(const TC_PARSE_token_s& token, Tag part)
{
    switch (token.type) {
    case TC_PARSE_none: return token.text.length();
    case TC_PARSE_plain_text: return TC_PARSE_unescape(token.text.utf8_str()).length();
    // The parts stand above each other, so the longer one decides: "1" over "16" counts 2.
    case TC_PARSE_fraction: return std::max(CountCharacters(token.name, part), CountCharacters(token.value, part));
    case TC_PARSE_reference: return AskReferenceValue(token, part).value_or("").length();
    // The bool becomes the count: 1 for a symbol, 0 for formatting and frame edges, which take no
    // width.
    default: return !TC_PARSE_is_formatting(token.type) && !IsFrameEdge(token.text);
    }
}

}

Math::Point2 MeasureText(const TEXT_lines_s& lines, const StyleBuilder& style)
{
    return MeasureText(lines,
        { .size = style.GetLetteringSize(),
            .aspect = style.GetLetteringAspect(),
            .spacing = style.GetLetteringSpacing() },
        style.ask_owning_part());
}

Math::Point2 MeasureText(const TEXT_lines_s& lines, const ANN_GBL_lettering_s& lettering, Tag part)
{
    std::vector<Row> rows;
    // Declared outside the loop so that a size still open at the end of a line goes on in the
    // next.
    OpenFormatting sizes;
    double size = 1;
    for (const UString& line : lines) {
        rows.emplace_back();
        TC_PARSE_search tokens(line, true);
        while (const TC_PARSE_token_s* token = tokens.Next()) {
            if (token->text == FrameMarkup::nextRow) {
                rows.emplace_back();
            } else if (token->type == TC_PARSE_character_size) {
                sizes.Take(*token);
                size = sizes.GetTokens().empty() ? 1 : *STR_read_number(sizes.GetTokens().back().value.utf8_str());
            } else if (const int characters = CountCharacters(*token, part)) {
                rows.back().width += characters * size;
                // Rows start at height 1, so smaller letters do not make a row lower, and a size
                // without characters after it has no effect.
                rows.back().height = std::max(rows.back().height, size);
            }
        }
    }

    double width = 0, height = 0;
    for (const Row& row : rows) {
        width = std::max(width, row.width);
        height += row.height;
    }
    // Half the spacing lies between two rows. Three rows of height 1 with spacing 1 have gaps of 1
    // in total, so size 5 gives (3 + 1) * 5 = 20. The maximum keeps a text without rows from
    // getting a negative gap.
    const double gaps = std::max<double>(0, static_cast<double>(rows.size()) - 1) * lettering.spacing / 2;
    return { width * lettering.size * lettering.aspect, (height + gaps) * lettering.size };
}

}
