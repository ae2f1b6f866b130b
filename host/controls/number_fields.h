#pragma once

#include <cmath>
#include <limits>

#include "host/controls/entry_field.h"
#include "host/dialog/value_observers.h"

namespace Quor {

// Base of the number fields. Every owner may refuse an entry through value_changed.
class UICOMP_value : public UICOMP_typed_field {
    OM_CLASS(UICOMP_value, UICOMP_typed_field)
public:
    // The committed number.
    double ask_value() const { return m_value; }
    void set_value(double value) { SetByCode(value); }

    // As typed so far; the committed number while that is none yet, or out of range.
    double ask_uncommitted_value() const;

    // What is being typed, also out of range; none while that is no number.
    std::optional<double> ask_typed_number() const;

    // Range of what the user may enter; also "MinimumValue" and "MaximumValue".
    void set_lower_limit(double limit) { m_range.Edit().lower = limit; }
    void set_upper_limit(double limit) { m_range.Edit().upper = limit; }

    // Whether the limit itself may be entered; also "MinInclusive" and "MaxInclusive", true at first.
    void set_min_inclusive(bool inclusive) { m_range.Edit().includesLower = inclusive; }
    void set_max_inclusive(bool inclusive) { m_range.Edit().includesUpper = inclusive; }

    // What messages about the range call the number.
    void SetErrorTitle(const UString& title) { keep_property("ErrorTitle", title); }

    // What the owners' value_changed receives; its owner is this field.
    UIFW_observer* ask_observer();

    void set_property(const Property::Value* value) override;

protected:
    Property::Value ask_bound_value() const override { return m_value.Get(); }
    void show_bound_value(const Property::Value& value) override;
    UString ask_text() const override;
    std::optional<Property::Value> read_entry(const UString& text) override;

    // Whether the number has the form that the field takes.
    virtual bool is_valid(double value) const { return std::isfinite(value); }

    bool IsInRange(double value) const { return !m_range->IsBelow(value) && !m_range->IsAbove(value); }

    // They may correct the number.
    bool IsAcceptedByOwners(double& value, UIFW_EVENT_t event);

private:
    struct Range {
        double lower = -std::numeric_limits<double>::infinity();
        double upper = std::numeric_limits<double>::infinity();
        bool includesLower = true, includesUpper = true;

        bool IsBelow(double value) const { return includesLower ? value < lower : value <= lower; }
        bool IsAbove(double value) const { return includesUpper ? value > upper : value >= upper; }
    };

    std::string DescribeLimitMissedBy(double value);

    OM_MEMBER(double, m_value) = 0.0;
    OM_MEMBER(Range, m_range);
    OM_CHILD(UIFW_observer, m_observer);
};

// A whole number.
class UICOMP_integer : public UICOMP_value {
    OM_CLASS(UICOMP_integer, UICOMP_value)
public:
    int ask_value() const { return static_cast<int>(Base::ask_value()); }
    int ask_uncommitted_value() const { return static_cast<int>(Base::ask_uncommitted_value()); }

protected:
    Property::Value ask_bound_value() const override { return ask_value(); }
    bool is_valid(double value) const override;
};

// A real number.
class UICOMP_double : public UICOMP_value {
    OM_CLASS(UICOMP_double, UICOMP_value)
};

}
