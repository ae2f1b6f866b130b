#include "host/controls/number_fields.h"

#include "host/automation/journal.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"
#include "host/system/numbers.h"

namespace Quor {

void UICOMP_value::set_value(double value, int) { SetByCode(value); }

void UICOMP_value::show_bound_value(const Property::Value& value)
{
    m_value = value.GetReal();
    EndTyping();
}

UString UICOMP_value::ask_text() const { return JAM::DescribeNumber(m_value); }

UIFW_observer* UICOMP_value::ask_observer()
{
    if (!m_observer)
        m_observer = OM::NewObject<UIFW_observer>();
    return m_observer;
}

bool UICOMP_value::IsInRange(double value) const
{
    return value > m_lowerLimit || (m_isMinInclusive && value == m_lowerLimit);
}

bool UICOMP_value::IsAcceptedByOwners(double& value)
{
    for (UICOMP* owner = ask_parent(); owner; owner = owner->ask_parent())
        if (!owner->value_changed(ask_observer(), &value, 1, UIFW_EVENT_changed))
            return false;
    return true;
}

bool UICOMP_value::enter_text(const UString& text)
{
    std::optional<double> value = STR_read_number(text.utf8_str());
    if (!value || !is_valid(*value)) {
        UIFW_ask_uifw()->error(this, 0, "This is not a number that the field can take.");
        return false;
    }
    if (!IsInRange(*value)) {
        const std::string limit = JAM::DescribeNumber(m_lowerLimit);
        const char* format = m_isMinInclusive ? "The value must be at least %s." : "The value must be greater than %s.";
        UIFW_ask_uifw()->error(this, 0, STR_format(format, limit.c_str()).c_str());
        return false;
    }
    return IsAcceptedByOwners(*value) && TakeEntry(*value);
}

void UICOMP_value::set_property(const Property::Value* value)
{
    if (value->IsNamed("MinimumValue"))
        set_lower_limit(value->GetReal());
    else if (value->IsNamed("MinInclusive"))
        set_min_inclusive(value->GetLogical());
    else
        Base::set_property(value);
}

bool UICOMP_integer::is_valid(double value) const
{
    return value == std::trunc(value) && std::abs(value) <= std::numeric_limits<int>::max();
}

OM_SCHEMA(UICOMP_value, OM::AbstractComponent, OM_ATTRIBUTE(0, m_value), OM_ATTRIBUTE(1, m_lowerLimit),
    OM_ATTRIBUTE(2, m_isMinInclusive), OM_ATTRIBUTE(3, m_observer));
OM_SCHEMA(UICOMP_integer, OM::Component);
OM_SCHEMA(UICOMP_double, OM::Component);

}
