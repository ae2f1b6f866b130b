// For libFuzzer: whatever the bytes, the parser of annotation text survives them and loses none.

#include <cassert>

#include "host/annotation/text/text_markup.h"

namespace Quor {

namespace {

// Tokens have to cover the text without gap or overlap: each begins where the one before ended,
// and the last ends at the text's length. These checks are asserts, so they exist only in a build
// without NDEBUG.
void ReadAndWriteBack(const UString& text)
{
    std::string written;
    int position = 0;
    TC_PARSE_search tokens(text, true);
    while (const TC_PARSE_token_s* token = tokens.Next()) {
        assert(token->first == position);
        position = token->last;
        written += token->text.utf8_str();
    }
    assert(written == text.utf8_str());
    assert(position == text.length());

    // The callback replaces nothing, so the text must come back equal. If it has an error there
    // must be no result at all.
    const auto untouched = Annot::ReplaceTokens(text, [](const TC_PARSE_token_s&) { return std::nullopt; });
    assert(tokens.HasError() ? !untouched : untouched == text);
}

// Escaped text may hold nothing but plain text, and unescaping must give back every character.
void EscapeAsPlainText(const UString& text)
{
    const UString escaped = TC_PARSE_escape(text);
    TC_PARSE_search tokens(escaped, true);
    while (const TC_PARSE_token_s* token = tokens.Next())
        assert(token->type == TC_PARSE_plain_text);
    assert(TC_PARSE_unescape(escaped.utf8_str()) == text);
}

std::string JoinAllBut(TC_PARSE_token_type_t type, const UString& text)
{
    std::string joined;
    TC_PARSE_search tokens(text, true);
    while (const TC_PARSE_token_s* token = tokens.Next())
        if (token->type != type)
            joined += token->text.utf8_str();
    return joined;
}

void UnformatTheMiddle(UString text, TC_PARSE_token_type_t type)
{
    std::vector<int> borders { 0 };
    TC_PARSE_search tokens(text, true);
    while (const TC_PARSE_token_s* token = tokens.Next())
        borders.push_back(token->last);
    // Both are borders of tokens, so no token is cut. With 8 tokens there are 9 borders, and
    // numbers 3 and 6 enclose three tokens; an empty text gives 0 for both.
    int start = borders[borders.size() / 3], end = borders[borders.size() * 2 / 3];

    // Taken before RemoveTokens changes the text, to show afterwards that no other token was lost.
    const std::string others = JoinAllBut(type, text);
    Annot::ComputeTokenStates(text, start, { type });
    Annot::RemoveTokens(text, type, start, end);
    const UString middle(text.characters().substr(start, end - start));
    if (tokens.HasError())  // What is left of a "<" may be a token
        return;
    assert(JoinAllBut(type, middle) == middle.utf8_str());
    assert(JoinAllBut(type, text) == others);
}

}

}

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, std::size_t count)
{
    // The string ends at the first zero byte, so what follows one isn't tested.
    const Quor::UString raw(std::string(bytes, count).c_str());
    const Quor::UString text(raw.characters());  // What isn't UTF-8 is replaced
    Quor::ReadAndWriteBack(text);
    Quor::EscapeAsPlainText(text);
    Quor::UnformatTheMiddle(text, Quor::TC_PARSE_underline);
    Quor::UnformatTheMiddle(text, Quor::TC_PARSE_bold);
    return 0;
}
