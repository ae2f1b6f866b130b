/*
 * Turns annotation text into HTML and JSON and answers which fonts a site allows. For HTML the
 * lines are joined and cut into tokens; formatting tokens only update the open formatting, and
 * each other token is written inside spans for whatever is open at that point. Text from the
 * annotation is escaped before it enters the markup. Font numbers are looked up in the work part,
 * so results depend on which part that is at the time of the call.
 */
#include "host/annotation/text/text_translator.h"

#include "host/annotation/text/text_check.h"
#include "host/part/customer_defaults.h"
#include "host/part/fonts.h"
#include "host/part/part_context.h"
#include "host/system/numbers.h"
#include "host/system/settings.h"

namespace Quor::Annot {

namespace {

constexpr const char* s_allowedFonts = "Drafting_AllowedFonts";
const System::SettingDefault s_default(System::SettingKind::CustomerDefault, s_allowedFonts, Font::allFonts);

Tag AskFonts() { return KZFONT_ask_fte_tag_of_part(CONTEXT_ask_work_part()); }

std::string EscapeForHtml(std::string_view text)
{
    // Quotes are replaced too, because the result also goes into attribute values in double
    // quotes. Bytes of multibyte UTF-8 characters match no case and pass unchanged.
    std::string html;
    for (const char character : text) {
        switch (character) {
        case '<': html += "&lt;"; break;
        case '>': html += "&gt;"; break;
        case '&': html += "&amp;"; break;
        case '"': html += "&quot;"; break;
        case '\'': html += "&#39;"; break;
        default: html += character;
        }
    }
    return html;
}

std::string DescribeFont(int font)
{
    return "font-family:" + EscapeForHtml(KZFONT_ask_font_name(AskFonts(), font).utf8_str());
}

// Empty for what looks like other text.
std::string DescribeStyle(const TC_PARSE_token_s& token)
{
    // A value that is missing or not a number counts as 0, which leaves bold as bold but makes
    // italic normal.
    const double value = STR_read_number(token.value.utf8_str()).value_or(0);
    switch (token.type) {
    case TC_PARSE_overline: return "text-decoration:overline";
    case TC_PARSE_underline: return "text-decoration:underline";
    case TC_PARSE_superscript: return "vertical-align:super";
    case TC_PARSE_subscript: return "vertical-align:sub";
    case TC_PARSE_bold: return value == 3 ? "font-weight:normal" : "font-weight:bold";
    case TC_PARSE_italic: return value == 0 ? "font-style:normal" : "font-style:italic";
    // An em is relative to the surrounding element. ConvertToHtml writes only the last open size,
    // so sizes do not multiply.
    case TC_PARSE_character_size: return "font-size:" + TC_PARSE_format_number(value) + "em";
    case TC_PARSE_font: return DescribeFont(STR_read_whole_number(token.value.utf8_str()));
    default: return {};
    }
}

}

int Font::GetFontTypeAllowed()
{
    const int type = PMAN_ask_int(s_allowedFonts);
    // A setting outside the known values falls back to allFonts, so callers can rely on one of the
    // three.
    return type == drawingFonts || type == standardFonts ? type : allFonts;
}

bool Font::IsStandardFont(int font) { return KZFONT_ask_font_type(AskFonts(), font) == 1; }

bool TextTranslator::CanTranslate(TEXT_lines_s lines)
{
    // The lines are a copy, so whatever the preprocessing does to them stays out of the caller's
    // text. Text with a frame is turned down before that.
    return !HasFrame(lines) && ANN_TEXT_preprocess_text(lines, CONTEXT_ask_work_part(), textAlgorithmVersion);
}

const char* TextTranslator::GetElementClass(ReferenceKind kind)
{
    switch (kind) {
    case ReferenceKind::expression: return "Expression";
    case ReferenceKind::objectAttribute: return "ObjectAttribute";
    case ReferenceKind::partAttribute: return "PartAttribute";
    case ReferenceKind::keyword: return "DratingKeyWord";
    default: return "";
    }
}

UString TextTranslator::ConvertToHtml(const TEXT_lines_s& lines, int font)
{
    const std::string paragraph = "<p style=\"" + DescribeFont(font) + "\">";
    // One stack for each kind of formatting, so the end of an underline leaves bold or a size
    // open. It lives across lines, as the formatting does.
    std::map<TC_PARSE_token_type_t, OpenFormatting> formatting;
    std::string html = paragraph;
    TC_PARSE_search tokens(TEXT_join_lines(lines), true);
    while (const TC_PARSE_token_s* token = tokens.Next()) {
        if (TC_PARSE_is_formatting(token->type)) {
            formatting[token->type].Take(*token);
            continue;
        }
        // Spans are opened and closed around each token. Annotation formatting may overlap, as
        // when bold ends inside an underline, while HTML elements must nest. The closing tags are
        // all alike, so their order does not matter.
        std::string open, close;
        for (const auto& [type, started] : formatting) {
            if (!started.GetTokens().empty()) {
                open += "<span style=\"" + DescribeStyle(started.GetTokens().back()) + "\">";
                close += "</span>";
            }
        }
        html += open;
        if (token->type == TC_PARSE_plain_text) {
            const UString text = TC_PARSE_unescape(token->text.utf8_str());
            // A line break has to close the spans before the paragraph and open them again in the
            // next one. Going by bytes is possible because no byte of a multibyte UTF-8 character
            // equals a line break or an escaped character.
            for (const char character : std::string_view(text.utf8_str()))
                html += character == '\n' ? close + "</p>" + paragraph + open : EscapeForHtml({ &character, 1 });
        } else {
            // A reference without a value shows its name, as do symbols. The token as written goes
            // into data-text.
            const UString shown = AskReferenceValue(*token, CONTEXT_ask_work_part()).value_or(token->name);
            html += STR_format("<span class=\"%s\" data-name=\"%s\" data-text=\"%s\">%s</span>",
                GetElementClass(token->reference), EscapeForHtml(token->name.utf8_str()).c_str(),
                EscapeForHtml(token->text.utf8_str()).c_str(), EscapeForHtml(shown.utf8_str()).c_str());
        }
        html += close;
    }
    return html + "</p>";
}

UString TextTranslator::ConvertToJson(const TEXT_lines_s& lines)
{
    std::string json;
    for (const UString& line : lines) {
        // Each line adds at least its quotes, so json is empty only before the first line, even if
        // that line is blank: a blank line and "a" become two strings with one comma.
        json += json.empty() ? "\"" : ",\"";
        for (const char character : std::string_view(line.utf8_str())) {
            if (character == '"' || character == '\\')
                json += '\\';
            if (0 <= character && character < ' ')
                json += STR_format("\\u%04x", character);
            else
                json += character;
        }
        json += '"';
    }
    return "[" + json + "]";
}

}
