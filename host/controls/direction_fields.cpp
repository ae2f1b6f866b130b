#include "host/controls/direction_fields.h"

#include "host/automation/property_values.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/graphics_interpreter.h"
#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_coord_system::set_csys_tag(Tag csys)
{
    m_csys = csys;
    write_bound_value(csys, false);
}

void UICOMP_coord_system::show_bound_value(const Property::Value& value) { m_csys = value.GetTag(); }

bool UICOMP_coord_system::user_pick(Tag csys)
{
    return PerformAction([=, this] {
        if (!CanTakeInput() || !PassesFilters(*this, csys))
            return false;
        write_bound_value(csys, true);
        m_csys = csys;
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

OM_SCHEMA(UICOMP_coord_system, OM::Component, OM_ATTRIBUTE(0, m_csys));

}
