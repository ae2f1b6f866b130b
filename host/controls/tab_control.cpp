#include "host/controls/tab_control.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(UICOMP_tab_control, OM::Component);

void UICOMP_tab_control::set_property(const Property::Value* value)
{
    if (value->IsNamed("ActivePage"))
        set_value(value->GetInteger());
    else
        Base::set_property(value);
}

}
