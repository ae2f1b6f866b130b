#include "host/annotation/text/text_markup.h"

#include <algorithm>

#include "host/system/numbers.h"

namespace Quor {

namespace {

constexpr std::string_view symbols[] = { "#A", "#B", "#C", "#D", "#E", "#F", "#G", "#SF", "#h", "$2", "$AD", "$DT",
    "$LP", "$LT", "$OC", "$RP", "$RT", "$SP", "$s", "$t", "$u", "&1", "&10", "&11", "&12", "&13", "&15", "&2", "&20",
    "&3", "&4", "&5", "&6", "&60", "&7", "&70", "&8", "&80", "&9", "&90", "&A", "&C", "&CF", "&CP", "&CZ", "&DF", "&DP",
    "&E", "&F", "&F/F", "&G", "&I", "&IP", "&MAX", "&N", "&OP", "&R", "&S", "&S/C", "&T", "&U", "&UZ", "&X", "(", ")",
    "+", "E", "J", "M", "O", "P", "S" };
static_assert(std::ranges::is_sorted(symbols));

struct Format {
    char letter;
    TC_PARSE_token_type_t type;
    bool hasValue;
};
constexpr Format formats[] = {
    { 'A', TC_PARSE_overline, false },
    { 'C', TC_PARSE_character_size, true },
    { 'D', TC_PARSE_bold, true },
    { 'F', TC_PARSE_font, true },
    { 'H', TC_PARSE_superscript, false },
    { 'I', TC_PARSE_italic, true },
    { 'L', TC_PARSE_subscript, false },
    { 'U', TC_PARSE_underline, false },
};

constexpr std::string_view fractions = "QRTV";
constexpr std::string_view markers[] = { "!FCF", "!KEY=" };

bool IsSpecial(char character) { return character == '$' || character == '<' || character == '>'; }

// Most texts have no escape and fit where the last one stood.
void Assign(std::string_view text, bool keepsEscapes, UString& target)
{
    if (keepsEscapes || text.find('$') == text.npos)
        target.Assign(text);
    else
        target = TC_PARSE_unescape(text);
}

bool BeginsFraction(std::string_view body) { return !body.empty() && fractions.find(body[0]) != fractions.npos; }

// Bytes of the token or plain text that comes first; 0 for a "<" without its ">". Only a fraction holds other tokens.
std::size_t MeasureToken(std::string_view text, bool isInFraction = false)
{
    const bool isToken = text[0] == '<';
    const bool isFraction = isToken && !isInFraction && BeginsFraction(text.substr(1));
    for (std::size_t i = isToken; i < text.size(); i++) {
        if (text[i] == '$' && i + 1 < text.size() && IsSpecial(text[i + 1]))
            i++;
        else if (const std::size_t inner = isFraction && text[i] == '<' ? MeasureToken(text.substr(i), true) : 0)
            i += inner - 1;
        else if (text[i] == '<' || (isToken && text[i] == '\n'))
            return isToken ? 0 : i;
        else if (isToken && text[i] == '>')
            return i + 1;
    }
    return isToken ? 0 : text.size();
}

// What a token says between its brackets.
struct Meaning {
    TC_PARSE_token_type_t type = TC_PARSE_none;
    std::string_view name {}, value {};
    ReferenceKind reference = ReferenceKind::none;
};

// Tokens that name something, by how they begin.
struct NamingToken {
    std::string_view start;
    TC_PARSE_token_type_t type;
    ReferenceKind reference;
};
constexpr NamingToken namingTokens[] = {
    { "%", TC_PARSE_symbol, ReferenceKind::none },
    { "Y@", TC_PARSE_custom_symbol, ReferenceKind::none },
    { "X@", TC_PARSE_reference, ReferenceKind::expression },
    { "W$=@", TC_PARSE_reference, ReferenceKind::partAttribute },
    { "W@", TC_PARSE_reference, ReferenceKind::objectAttribute },
    { "W!", TC_PARSE_reference, ReferenceKind::keyword },
};

// "name@format" of an expression, "12@TITLE" of an object's attribute, else a name.
Meaning ReadName(const NamingToken& token, std::string_view text)
{
    const std::size_t end = std::min(text.find('@'), text.size());
    const std::string_view start = text.substr(0, end), rest = text.substr(std::min(end + 1, text.size()));
    if (token.reference == ReferenceKind::expression)
        return { token.type, start, rest, token.reference };
    if (token.reference != ReferenceKind::objectAttribute)
        return { token.type, text, {}, token.reference };
    if (start.find_first_not_of("0123456789") == start.npos && !rest.empty())
        return { token.type, rest, start, token.reference };
    return { token.type, text, {}, ReferenceKind::typedAttribute };
}

Meaning ReadFormat(const Format& format, std::string_view value)
{
    if (!value.empty() && !(format.hasValue && STR_read_number(value)))
        return {};
    return { format.type, {}, format.type == TC_PARSE_italic && value == "0" ? "" : value };
}

Meaning Read(std::string_view body);

// Upper and lower text with "!" between them, each of plain text and symbols.
Meaning ReadFraction(std::string_view texts)
{
    std::size_t bar = texts.npos;
    for (std::size_t at = 0, length = 0; at < texts.size(); at += length) {
        length = MeasureToken(texts.substr(at), true);
        const std::string_view piece = texts.substr(at, length);
        if (texts[at] == '<' && (length <= 2 || Read(piece.substr(1, length - 2)).type != TC_PARSE_symbol))
            return {};
        if (texts[at] != '<' && bar == texts.npos && piece.find('!') != piece.npos)
            bar = at + piece.find('!');
    }
    return bar == texts.npos ? Meaning() : Meaning { TC_PARSE_fraction, texts.substr(0, bar), texts.substr(bar + 1) };
}

Meaning Read(std::string_view body)
{
    const auto begins = [&](std::string_view start) { return body.starts_with(start); };
    if (BeginsFraction(body))
        return ReadFraction(body.substr(1));
    if (std::ranges::binary_search(symbols, body) || std::ranges::any_of(markers, begins))
        return { TC_PARSE_symbol };
    if (const auto* format = std::ranges::find(formats, body[0], &Format::letter); format != std::end(formats))
        return ReadFormat(*format, body.substr(1));
    const auto* naming = std::ranges::find_if(namingTokens, begins, &NamingToken::start);
    if (naming == std::end(namingTokens) || body.size() == naming->start.size())
        return {};
    return ReadName(*naming, body.substr(naming->start.size()));
}

}

bool TC_PARSE_is_formatting(TC_PARSE_token_type_t type)
{
    return std::ranges::find(formats, type, &Format::type) != std::end(formats);
}

UString TC_PARSE_unescape(std::string_view text)
{
    std::string plain;
    plain.reserve(text.size());
    for (std::size_t i = 0; i < text.size(); i++) {
        if (text[i] == '$' && i + 1 < text.size() && IsSpecial(text[i + 1]))
            i++;
        plain += text[i];
    }
    return plain;
}

UString TC_PARSE_escape(const UString& plainText)
{
    std::string text;
    for (const char character : std::string_view(plainText.utf8_str())) {
        if (IsSpecial(character))
            text += '$';
        text += character;
    }
    return text;
}

std::string TC_PARSE_format_number(double number, int decimals)
{
    constexpr int finest = 6;
    return decimals < 0 ? STR_write_number(number, finest, finest) : STR_write_decimals(number, decimals);
}

TC_PARSE_search::TC_PARSE_search(const UString& text, bool readsOnAfterErrors)
    : m_text(text.utf8_str()), m_readsOnAfterErrors(readsOnAfterErrors)
{}

const TC_PARSE_token_s* TC_PARSE_search::Next()
{
    const std::string_view rest = std::string_view(m_text).substr(m_position);
    if (rest.empty() || (m_hasError && !m_readsOnAfterErrors))
        return nullptr;

    const std::size_t length = MeasureToken(rest);
    const std::string_view text = rest.substr(0, std::max<std::size_t>(length, 1));
    Meaning meaning { TC_PARSE_plain_text };
    if (text == Annot::framePlaceholder)
        meaning.type = TC_PARSE_frame_placeholder;
    else if (text[0] == '<')
        meaning = length > 2 ? Read(text.substr(1, length - 2)) : Meaning();

    m_position += text.size();
    m_hasError |= meaning.type == TC_PARSE_none;
    if (m_hasError && !m_readsOnAfterErrors)
        return nullptr;
    m_token.type = meaning.type;
    m_token.reference = meaning.reference;
    m_token.text.Assign(text);
    const bool holdsMarkup = meaning.type == TC_PARSE_fraction;
    Assign(meaning.name, holdsMarkup, m_token.name);
    Assign(meaning.value, holdsMarkup, m_token.value);
    m_token.first = m_token.last;
    m_token.last += m_token.text.length();
    return &m_token;
}

}

namespace Quor::Annot {

namespace {

bool IsToggle(TC_PARSE_token_type_t type)
{
    const auto* format = std::ranges::find(formats, type, &Format::type);
    return format != std::end(formats) && !format->hasValue;
}

}

std::optional<TC_PARSE_token_s> OpenFormatting::Take(const TC_PARSE_token_s& token)
{
    if (IsToggle(token.type) ? m_tokens.empty() : !token.value.empty()) {
        m_tokens.push_back(token);
        return std::nullopt;
    }
    if (m_tokens.empty())
        return std::nullopt;
    const TC_PARSE_token_s start = m_tokens.back();
    m_tokens.pop_back();
    return start;
}

std::pair<TC_PARSE_token_s, TC_PARSE_token_s> FindPair(const UString& text, const TC_PARSE_token_s& asked)
{
    OpenFormatting open;
    TC_PARSE_search tokens(text, true);
    while (const TC_PARSE_token_s* token = tokens.Next()) {
        const std::optional<TC_PARSE_token_s> start = token->type == asked.type ? open.Take(*token) : std::nullopt;
        if (start && (start->first == asked.first || token->first == asked.first))
            return { *start, *token };
    }
    return { asked, asked };
}

std::vector<UString> ComputeTokenStates(
    const UString& text, int position, const std::vector<TC_PARSE_token_type_t>& types)
{
    std::vector<OpenFormatting> formatting(types.size());
    TC_PARSE_search tokens(text, true);
    for (const TC_PARSE_token_s* token; (token = tokens.Next()) && token->last <= position;)
        if (const auto type = std::ranges::find(types, token->type); type != types.end())
            formatting[type - types.begin()].Take(*token);

    std::vector<UString> states;
    for (const OpenFormatting& open : formatting) {
        if (open.GetTokens().empty())
            states.emplace_back();
        else
            states.push_back(IsToggle(open.GetTokens().back().type) ? "1" : open.GetTokens().back().value);
    }
    return states;
}

void RemoveTokens(UString& text, TC_PARSE_token_type_t type, int& start, int& end)
{
    if (!TC_PARSE_is_formatting(type))
        return;
    const std::u32string characters = text.characters();
    const UString before(characters.substr(0, start)), after(characters.substr(end));

    OpenFormatting open;
    TC_PARSE_search outer(before, true);
    while (const TC_PARSE_token_s* token = outer.Next())
        if (token->type == type)
            open.Take(*token);

    // Tokens whose partner stands outside go to the border, so that the text there stays as it is.
    std::string ends, selected, starts;
    std::size_t startedBefore = open.GetTokens().size();
    TC_PARSE_search inner(UString(characters.substr(start, end - start)), true);
    while (const TC_PARSE_token_s* token = inner.Next()) {
        if (token->type != type) {
            selected += token->text.utf8_str();
            continue;
        }
        open.Take(*token);
        if (open.GetTokens().size() < startedBefore) {
            ends += token->text.utf8_str();
            startedBefore--;
        }
    }
    for (std::size_t i = startedBefore; i < open.GetTokens().size(); i++)
        starts += open.GetTokens()[i].text.utf8_str();

    text = before + ends + selected + starts + after;
    start += UString(ends).length();
    end = start + UString(selected).length();
}

std::optional<std::set<UString>> FindCustomSymbols(const UString& text)
{
    std::set<UString> names;
    TC_PARSE_search tokens(text);
    while (const TC_PARSE_token_s* token = tokens.Next())
        if (token->type == TC_PARSE_custom_symbol)
            names.insert(token->name);
    return tokens.HasError() ? std::nullopt : std::optional(names);
}

std::optional<UString> ReplaceTokens(const UString& text, const TokenReplacement& replace)
{
    std::string result;
    TC_PARSE_search tokens(text);
    while (const TC_PARSE_token_s* token = tokens.Next())
        result += replace(*token).value_or(token->text).utf8_str();
    return tokens.HasError() ? std::nullopt : std::optional<UString>(result);
}

}
