#pragma once

#include <functional>
#include <optional>
#include <set>
#include <vector>

#include "host/object_model/objects.h"
#include "host/system/ustring.h"

// The markup of annotation text: plain text with tokens such as <#C>, <&70> or <D2>. "$" in front of "$", "<" and ">"
// makes them plain characters. Lines are read as one text with line breaks between them (TEXT_join_lines), so that its
// positions are those of a text field.

namespace Quor {

enum TC_PARSE_token_type_t : int {
    TC_PARSE_none = -1,  // A "<" without its ">", or a token that doesn't exist
    TC_PARSE_plain_text = 0,
    TC_PARSE_symbol = 1,  // Drafting symbol, piece of a frame or user-defined symbol
    TC_PARSE_fraction = 2,
    TC_PARSE_overline = 4,
    TC_PARSE_underline = 5,
    TC_PARSE_bold = 8,
    TC_PARSE_font = 9,
    TC_PARSE_character_size = 10,
    TC_PARSE_italic = 11,
    TC_PARSE_subscript = 15,
    TC_PARSE_superscript = 16,
    TC_PARSE_reference = 23,  // To an attribute or expression
    TC_PARSE_custom_symbol = 27,
    TC_PARSE_frame_placeholder = 28,
};

// What a reference refers to.
enum class ReferenceKind {
    none,
    expression,
    objectAttribute,
    partAttribute,
    typedAttribute,  // By a user who gave only the title
    keyword,         // Of the drawing, such as a sheet zone
};

// Whether tokens of the type format the text that follows them.
bool TC_PARSE_is_formatting(TC_PARSE_token_type_t type);

// A piece of a text, which goes from one position up to another.
struct TC_PARSE_token_s {
    TC_PARSE_token_type_t type = TC_PARSE_none;
    UString text {};   // As it is written
    UString name {};   // Of a symbol, attribute or expression; upper text of a fraction, as it is written
    UString value {};  // Of formatting, empty in the token that ends it; format of an expression, tag of an object,
                       // lower text of a fraction
    ReferenceKind reference = ReferenceKind::none;
    int first = 0, last = 0;
};

// Finds the tokens of a text one after the other, with the plain text between them.
class TC_PARSE_search {
public:
    // Ends at the first error unless it reads on.
    explicit TC_PARSE_search(const UString& text, bool readsOnAfterErrors = false);

    // None at the end.
    const TC_PARSE_token_s* Next();

    bool HasError() const { return m_hasError; }

private:
    std::string m_text;
    std::size_t m_position = 0;  // In bytes
    bool m_readsOnAfterErrors;
    bool m_hasError = false;
    TC_PARSE_token_s m_token;
};

// The plain text that stands in the markup.
UString TC_PARSE_unescape(std::string_view text);

// How the markup writes plain text, and a number in every locale: with these decimals, else with as many as it needs.
UString TC_PARSE_escape(const UString& plainText);
std::string TC_PARSE_format_number(double number, int decimals = -1);

}

namespace Quor::Annot {

// Stands for a feature control frame in the text around it.
constexpr const char* framePlaceholder = "<My Feature Control Frame>";

// The tokens of a frame itself. A separator stands before and behind each compartment of a row.
namespace FrameMarkup {

constexpr const char *singleStart = "<&70>", *compositeStart = "<&60>", *nextRow = "<&80>", *frameEnd = "<&90>";
constexpr const char* separator = "<+>";

// In the order of the dialog's choices.
constexpr const char* characteristics[] = { "<&1>", "<&2>", "<&3>", "<&4>", "<&5>", "<&6>", "<&7>", "<&8>", "<&9>",
    "<&10>", "<&11>", "<&12>", "<&13>", "<&15>", "<&20>" };

inline bool OpensFrame(const UString& token) { return token == singleStart || token == compositeStart; }

}

// One kind of formatting, followed through a text: the tokens whose end is still to come, innermost last.
class OpenFormatting {
public:
    const std::vector<TC_PARSE_token_s>& GetTokens() const { return m_tokens; }

    // Takes the next token of the kind; answers the one that it ends.
    std::optional<TC_PARSE_token_s> Take(const TC_PARSE_token_s& token);

private:
    std::vector<TC_PARSE_token_s> m_tokens;
};

// The start and end to which a token of the text belongs; twice itself when it stands alone.
std::pair<TC_PARSE_token_s, TC_PARSE_token_s> FindPair(const UString& text, const TC_PARSE_token_s& asked);

// Values of several kinds of formatting at a position; empty for what is off, "1" for toggles that are on.
std::vector<UString> ComputeTokenStates(
    const UString& text, int position, const std::vector<TC_PARSE_token_type_t>& types);

// Takes the formatting of one kind out of a part of the text, whose ends move along. The text around it keeps its own.
// Other types of tokens stay.
void RemoveTokens(UString& text, TC_PARSE_token_type_t type, int& start, int& end);

// Names of the custom symbols in a text; none for a text with errors.
std::optional<std::set<UString>> FindCustomSymbols(const UString& text);

// The text with some tokens replaced; a replacement of none leaves a token alone. None for a text with errors.
using TokenReplacement = std::function<std::optional<UString>(const TC_PARSE_token_s& token)>;
std::optional<UString> ReplaceTokens(const UString& text, const TokenReplacement& replace);

}
