// For libFuzzer: whatever the bytes, the parser of annotation text survives them and loses none.

#include <cassert>

#include "host/annotation/text/text_markup.h"

namespace Quor {

namespace {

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

    const auto untouched = Annot::ReplaceTokens(text, [](const TC_PARSE_token_s&) { return std::nullopt; });
    assert(tokens.HasError() ? !untouched : untouched == text);
}

void EscapeAsPlainText(const UString& text)
{
    const UString escaped = TC_PARSE_escape(text);
    TC_PARSE_search tokens(escaped, true);
    while (const TC_PARSE_token_s* token = tokens.Next())
        assert(token->type == TC_PARSE_plain_text);
    assert(TC_PARSE_unescape(escaped.utf8_str()) == text);
}

void UnformatTheMiddle(UString text)
{
    for (const TC_PARSE_token_type_t type : { TC_PARSE_underline, TC_PARSE_bold }) {
        int start = text.length() / 3, end = 2 * start;
        Annot::ComputeTokenStates(text, start, { type });
        Annot::RemoveTokens(text, type, start, end);
        assert(0 <= start && start <= end);
    }
}

}

}

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, std::size_t count)
{
    const Quor::UString text(std::string(bytes, count).c_str());
    Quor::ReadAndWriteBack(text);
    Quor::EscapeAsPlainText(text);
    Quor::UnformatTheMiddle(text);
    return 0;
}
