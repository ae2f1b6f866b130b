#include "host/controls/number_fields.h"

#include "host/automation/journal.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"
#include "host/system/numbers.h"

namespace Quor {

void UICOMP_value::show_bound_value(const Property::Value& value)
{
    if (value.GetReal() != ask_uncommitted_value())
        EndTyping();
    m_value = value.GetReal();
}

std::optional<double> UICOMP_value::ask_typed_number() const
{
    return IsBeingTypedIn() ? STR_read_number(AskShownText().utf8_str()) : std::nullopt;
}

double UICOMP_value::ask_uncommitted_value() const
{
    const std::optional<double> typed = ask_typed_number();
    return typed && is_valid(*typed) && IsInRange(*typed) ? *typed : m_value.Get();
}

UString UICOMP_value::ask_text() const { return STR_write_number(m_value); }

UIFW_observer* UICOMP_value::ask_observer()
{
    if (!m_observer)
        m_observer = OM::NewObject<UIFW_observer>();
    return m_observer;
}

bool UICOMP_value::IsAcceptedByOwners(double& value, UIFW_EVENT_t event)
{
    for (UICOMP* owner = ask_parent(); owner; owner = owner->ask_parent())
        if (!owner->value_changed(ask_observer(), &value, 1, event))
            return false;
    return true;
}

std::optional<Property::Value> UICOMP_value::read_entry(const UString& text)
{
    std::optional<double> value = STR_read_number(text.utf8_str());
    if (!value || !is_valid(*value))
        UIFW_ask_uifw()->error(this, 0, "This is not a number that the field can take.");
    else if (!IsInRange(*value))
        UIFW_ask_uifw()->error(this, 0, DescribeLimitMissedBy(*value).c_str());
    else if (IsAcceptedByOwners(*value, UIFW_EVENT_changed))
        return *value;
    return std::nullopt;
}

std::string UICOMP_value::DescribeLimitMissedBy(double value)
{
    const Range& range = m_range;
    const char* lowerRelation = range.includesLower ? "at least" : "greater than";
    const char* upperRelation = range.includesUpper ? "at most" : "less than";
    const bool isBelow = range.IsBelow(value);
    const std::optional<Property::Value> title = ask_property("ErrorTitle");
    const UString subject = title ? title->GetString() : "The value";
    return STR_format("%s must be %s %s.", subject.utf8_str(), isBelow ? lowerRelation : upperRelation,
        STR_write_number(isBelow ? range.lower : range.upper).c_str());
}

void UICOMP_value::set_property(const Property::Value* value)
{
    if (value->IsNamed("MinimumValue"))
        set_lower_limit(value->GetReal());
    else if (value->IsNamed("MaximumValue"))
        set_upper_limit(value->GetReal());
    else if (value->IsNamed("MinInclusive"))
        set_min_inclusive(value->GetLogical());
    else if (value->IsNamed("MaxInclusive"))
        set_max_inclusive(value->GetLogical());
    else if (!value->IsNamed("Value") || IsInRange(value->GetReal()))  // Else remembered under other limits
        Base::set_property(value);
}

bool UICOMP_integer::is_valid(double value) const
{
    return value == std::trunc(value) && std::abs(value) <= std::numeric_limits<int>::max();
}

OM_SCHEMA(UICOMP_value, OM::AbstractComponent, OM_ATTRIBUTE(0, m_value), OM_ATTRIBUTE(1, m_range),
    OM_ATTRIBUTE(2, m_observer));
OM_SCHEMA(UICOMP_integer, OM::Component);
OM_SCHEMA(UICOMP_double, OM::Component);

}
