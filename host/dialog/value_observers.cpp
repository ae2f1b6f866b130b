/*
 * Observers receive numbers through set_value and answer 1 to take them or 0 to refuse. The single
 * one stores the first number; the composite one hands its numbers on to single ones, in order.
 * The factories create them as managed objects and fill them before handing them out.
 */
#include "host/dialog/value_observers.h"

#include "host/object_model/schema.h"
#include "host/system/ustring.h"

namespace Quor {

int UIFW_observer::set_value(double*, int, UIFW_EVENT_t) { return 1; }

void UIFW_double_observer::InitCreate(const UString&, double value) { m_value = value; }

int UIFW_double_observer::set_value(double* values, int, UIFW_EVENT_t)
{
    m_value = values[0];
    return 1;
}

UIFW_double_observer* UIFW_double_observerFactory::Create(const char* name, double value)
{
    auto* observer = OM::NewObject<UIFW_double_observer>();
    observer->InitCreate(name, value);
    return observer;
}

// The shorter of the two lengths counts: with three observers and a count of 2, the third keeps
// its value. Observers get addresses within the caller's array, so a change in place reaches the
// caller. A refusal ends the loop, and numbers already stored stay.
int UIFW_n_values_observer::set_value(double* values, int count, UIFW_EVENT_t event)
{
    for (int i = 0; i < std::min(count, m_observers.GetCount()); i++)
        if (m_observers.GetNth(i)->set_value(&values[i], 1, event) == 0)
            return 0;
    return 1;
}

std::vector<double> UIFW_n_values_observer::ask_values() const
{
    std::vector<double> values;
    for (const UIFW_double_observer* observer : m_observers.GetRange())
        values.push_back(observer->ask_value());
    return values;
}

UIFW_n_values_observer* UIFW_n_values_observerFactory::Create(const std::vector<UIFW_double_observer*>& observers)
{
    auto* observer = OM::NewObject<UIFW_n_values_observer>();
    for (UIFW_double_observer* each : observers)
        observer->m_observers.Append(each);
    return observer;
}

OM_SCHEMA(UIFW_observer, OM::Component);
OM_SCHEMA(UIFW_double_observer, OM::Component, OM_ATTRIBUTE(0, m_value));
OM_SCHEMA(UIFW_n_values_observer, OM::Component, OM_ATTRIBUTE(0, m_observers));

}
