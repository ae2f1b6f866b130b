#pragma once

#include <optional>

#include "host/automation/builder_values.h"

// The rows of a criteria builder. Each is declared with the names of its properties, to which the controls of a page
// are bound. A row that doesn't count holds for every PMI; one that counts holds for none that lacks the value.

namespace Quor::PMI {

class SearchCriteriaBuilder;

class SearchRow {
public:
    SearchRow(const SearchRow&) = delete;

    // It is switched on, and so is the row that it stands below.
    bool Counts() const { return m_isOn && (!m_above || m_above->Counts()); }

    // The property with which it is switched on.
    const char* GetFlag() const { return m_flag; }
    bool NeedsRowAbove() const { return m_above; }

protected:
    SearchRow(SearchCriteriaBuilder* builder, const char* flag, const SearchRow* above);

private:
    const char* m_flag;
    OM::Field<bool> m_isOn;
    const SearchRow* m_above;
};

// Wants one item of a choice.
class ChoiceRow : public SearchRow {
public:
    ChoiceRow(SearchCriteriaBuilder* builder, const char* flag, const char* choice, const SearchRow* above = nullptr);

    int GetItem() const { return m_item; }
    bool Holds(std::optional<int> item) const { return !Counts() || item == GetItem(); }

private:
    OM::Field<int> m_item;
};

// Wants something to be there, or to be missing: its choice is "Yes", "No".
class PresenceRow : public ChoiceRow {
public:
    enum Item { yes, no };

    using ChoiceRow::ChoiceRow;

    bool Holds(bool isPresent) const { return ChoiceRow::Holds(isPresent ? yes : no); }
};

// Compares a number.
class NumberRow : public SearchRow {
public:
    enum Comparison { less, atMost, equal, atLeast, greater };

    NumberRow(SearchCriteriaBuilder* builder, const char* flag, const char* comparison, const char* value,
        const SearchRow* above = nullptr);

    bool Holds(std::optional<double> number) const;

private:
    OM::Field<int> m_comparison;
    OM::Field<double> m_wanted;
};

// For a number that only some PMI have.
inline std::optional<double> NumberIf(bool hasIt, double number)
{
    return hasIt ? std::optional(number) : std::nullopt;
}

// Wants a whole label, letter for letter.
class LabelRow : public SearchRow {
public:
    LabelRow(SearchCriteriaBuilder* builder, const char* flag, const char* text);

    const UString& GetText() const { return m_wanted; }
    bool Holds(const UString& label) const { return !Counts() || (!label.empty() && label == GetText()); }

private:
    OM::Field<UString> m_wanted;
};

// Compares a text as the user reads it: without formatting, with the present values of its references, and with a blank
// between its lines. Of its symbols only those count that the wanted text has too.
class TextRow : public SearchRow {
public:
    enum Match { equals, contains };

    TextRow(SearchCriteriaBuilder* builder, const char* flag, const char* match, const char* text);

    // The text belongs to an annotation of the part.
    bool Holds(const UString& markup, Tag part) const;

private:
    UString Read(const UString& markup, Tag part) const;

    OM::Field<int> m_match;
    OM::Field<UString> m_wanted;
};

}
