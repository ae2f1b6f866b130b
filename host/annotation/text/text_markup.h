#pragma once

#include <functional>
#include <vector>

#include "host/object_model/objects.h"
#include "host/system/text.h"
#include "host/system/ustring.h"

// The markup of annotation text: plain text with tokens such as <#C>, <&70> or <D2>. "$" in front of "$", "<" and ">"
// makes them plain characters.

namespace Quor {

enum TC_PARSE_token_type_t : int {
    TC_PARSE_none = -1,
    TC_PARSE_plain_text = 0,
    TC_PARSE_symbol = 1,  // Drafting symbol, frame, fraction or user-defined symbol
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
};

// A piece of a text and where it stands: characters first to last of a line, last not included.
struct TC_PARSE_token_s {
    TC_PARSE_token_type_t type = TC_PARSE_none;
    UString text {};   // As written, with its brackets
    UString name {};   // What a reference or custom symbol names
    UString value {};  // Of formatting; empty where it ends, and for toggles
    int line = 0, first = 0, last = 0;
};

// Finds the tokens of a text one after the other, plain text between them included.
class TC_PARSE_search {
public:
    // Stops at the first error unless it may read on behind it.
    explicit TC_PARSE_search(const TEXT_lines_s& lines, bool readsOnAfterErrors = false);

    // None at the end.
    const TC_PARSE_token_s* Next();

    bool HasError() const { return m_hasError; }

private:
    const TEXT_lines_s& m_lines;
    bool m_readsOnAfterErrors;
    bool m_hasError = false;
    std::size_t m_position = 0;  // In bytes of the line
    TC_PARSE_token_s m_token;
};

}

namespace Quor::Annot {

// Changes tokens of the markup in whole texts.
class Parser {
public:
    // False leaves the token alone.
    using Replace = std::function<bool(const TC_PARSE_token_s& token, Tag part, UString& replacement)>;

    // False on a text with errors; out is then empty.
    static bool ReplaceTokens(const TEXT_lines_s& lines, Tag part, const Replace& replace, TEXT_lines_s& out);

    class TokenUtility {
    public:
        // Value of the token of each type that is in effect there; empty when none, "1" for a toggle that is on.
        static std::vector<UString> ComputeTokenStates(
            const TEXT_lines_s& lines, int line, int character, const std::vector<TC_PARSE_token_type_t>& types);

        // Takes the tokens of the type out between two places, which move along.
        static void RemoveTokens(TEXT_lines_s& lines, TC_PARSE_token_type_t type, int& startLine, int& startCharacter,
            int& endLine, int& endCharacter);
    };
};

}
