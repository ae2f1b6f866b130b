#pragma once

#include <limits>

#include "host/controls/entry_field.h"
#include "host/dialog/value_observers.h"

namespace Quor {

// Base of the number fields. Every owner may refuse an entry through value_changed.
class UICOMP_value : public UICOMP_typed_field {
    OM_CLASS(UICOMP_value, UICOMP_typed_field)
public:
    // The committed number; the mode has no effect.
    double ask_value() const { return m_value; }
    void set_value(double value, int mode = 0);

    // Least number that the user may enter; also "MinimumValue".
    void set_lower_limit(double limit) { m_lowerLimit = limit; }

    // Whether the limit itself may be entered; also "MinInclusive", true at first.
    void set_min_inclusive(bool inclusive) { m_isMinInclusive = inclusive; }

    // What the owners' value_changed receives; its owner is this field.
    UIFW_observer* ask_observer();

    void set_property(const Property::Value* value) override;

protected:
    Property::Value ask_bound_value() const override { return m_value.Get(); }
    void show_bound_value(const Property::Value& value) override;
    UString ask_text() const override;
    bool enter_text(const UString& text) override;

    // Whether the number has the form that the field takes.
    virtual bool is_valid(double) const { return true; }

private:
    bool IsInRange(double value) const;
    bool IsAcceptedByOwners(double& value);

    OM_MEMBER(double, m_value) = 0.0;
    OM_MEMBER(double, m_lowerLimit) = -std::numeric_limits<double>::infinity();
    OM_MEMBER(bool, m_isMinInclusive) = true;
    OM_CHILD(UIFW_observer, m_observer);
};

// A whole number.
class UICOMP_integer : public UICOMP_value {
    OM_CLASS(UICOMP_integer, UICOMP_value)
public:
    int ask_value() const { return static_cast<int>(Base::ask_value()); }

protected:
    Property::Value ask_bound_value() const override { return ask_value(); }
    bool is_valid(double value) const override;
};

// A real number.
class UICOMP_double : public UICOMP_value {
    OM_CLASS(UICOMP_double, UICOMP_value)
};

}
