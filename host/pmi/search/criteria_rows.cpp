/*
 * Implements the rows from which criteria builders are put together. Each row binds its fields to
 * named properties and enters itself in its builder's list, which the builder later asks for rows
 * that are on. The tests let a row that doesn't count hold first, and then turn down a missing
 * value.
 */
#include "host/pmi/search/criteria_rows.h"

#include <algorithm>
#include <cmath>

#include "host/annotation/text/text_check.h"
#include "host/annotation/text/text_markup.h"
#include "host/pmi/search/criteria.h"

namespace Quor::PMI {

using Property::valueAccessor;

namespace {

UString Trim(std::string text)
{
    // For a text of blanks alone the search finds nothing, and npos + 1 wraps to 0, so that
    // everything is erased.
    text.erase(text.find_last_not_of(' ') + 1);
    return text.erase(0, text.find_first_not_of(' '));
}

}

SearchRow::SearchRow(SearchCriteriaBuilder* builder, const char* flag, const SearchRow* above)
    : m_flag(flag), m_isOn(builder, {}, flag, &valueAccessor<bool>), m_above(above)
{
    // The list keeps a plain pointer, so the row must live as long as the builder, as a member
    // does. The list belongs to the base class and thus exists before the rows of a derived
    // builder.
    builder->m_rows.push_back(this);
}

ChoiceRow::ChoiceRow(SearchCriteriaBuilder* builder, const char* flag, const char* choice, const SearchRow* above)
    : SearchRow(builder, flag, above), m_item(builder, {}, choice, &valueAccessor<int>)
{}

NumberRow::NumberRow(
    SearchCriteriaBuilder* builder, const char* flag, const char* comparison, const char* value, const SearchRow* above)
    : SearchRow(builder, flag, above),
      m_comparison(builder, {}, comparison, &valueAccessor<int>),
      m_wanted(builder, {}, value, &valueAccessor<double>)
{}

bool NumberRow::Holds(std::optional<double> number) const
{
    if (!Counts())
        return true;
    if (!number)
        return false;
    // Within the tolerance the numbers count as equal, so "less" and "greater" fail there.
    if (std::abs(*number - m_wanted) <= EQ_ask_number_tolerance())
        return m_comparison == atMost || m_comparison == equal || m_comparison == atLeast;
    // Relies on the order of Comparison. With 5 wanted, 4 holds for less and atMost, which come
    // before equal, and 6 for atLeast and greater, which come after it.
    return *number < m_wanted ? m_comparison < equal : m_comparison > equal;
}

LabelRow::LabelRow(SearchCriteriaBuilder* builder, const char* flag, const char* text)
    : SearchRow(builder, flag, nullptr), m_wanted(builder, {}, text, &valueAccessor<UString>)
{}

TextRow::TextRow(SearchCriteriaBuilder* builder, const char* flag, const char* match, const char* text)
    : SearchRow(builder, flag, nullptr),
      m_match(builder, {}, match, &valueAccessor<int>),
      m_wanted(builder, {}, text, &valueAccessor<UString>)
{}

bool TextRow::Holds(const UString& markup, Tag part) const
{
    if (!Counts())
        return true;
    // An empty text is turned down first, since looking for an empty wanted text would succeed in
    // it. For equality the wanted text is trimmed like the one read; for "contains" its outer
    // blanks count.
    const UString text = Read(markup, part);
    return !text.empty()
        && (m_match == contains ? text.find(m_wanted, 0) != UString::npos : text == Trim(m_wanted->utf8_str()));
}

UString TextRow::Read(const UString& markup, Tag part) const
{
    std::string text;
    TC_PARSE_search search(markup, true);
    while (const TC_PARSE_token_s* token = search.Next()) {
        if (token->type == TC_PARSE_plain_text)
            text += TC_PARSE_unescape(token->text.utf8_str()).utf8_str();
        else if (token->type == TC_PARSE_fraction)
            text += TC_PARSE_unescape((token->name + "/" + token->value).utf8_str()).utf8_str();
        else if (token->type == TC_PARSE_reference)
            text += Annot::AskReferenceValue(*token, part).value_or("").utf8_str();
        else if (token->type == TC_PARSE_symbol && m_wanted->find(token->text, 0) != UString::npos)
            text += token->text.utf8_str();
    }
    // Done before trimming, so that line breaks at either end vanish too.
    std::ranges::replace(text, '\n', ' ');
    return Trim(std::move(text));
}

}
