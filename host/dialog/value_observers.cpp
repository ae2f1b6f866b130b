#include "host/dialog/value_observers.h"

#include "host/object_model/schema.h"

namespace Quor {

int UIFW_observer::set_value(double*, int, UIFW_EVENT_t) { return 1; }

void UIFW_double_observer::InitCreate(const UString&, double value) { m_value = value; }

int UIFW_double_observer::set_value(double* values, int, UIFW_EVENT_t)
{
    m_value = values[0];
    return 1;
}

OM_SCHEMA(UIFW_observer, OM::Component);
OM_SCHEMA(UIFW_double_observer, OM::Component, OM_ATTRIBUTE(0, m_value));
OM_SCHEMA(UIFW_n_values_observer, OM::Component);

}
