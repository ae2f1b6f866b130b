#include "host/controls/text_field.h"

#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_string::show_bound_value(const Property::Value& value)
{
    m_text = value.GetString();
    m_showsTyped = false;
    EndTyping();
}

OM_SCHEMA(UICOMP_string, OM::Component, OM_ATTRIBUTE(0, m_text), OM_ATTRIBUTE(1, m_showsTyped));

}
