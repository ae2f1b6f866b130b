/*
 * Keeps a group's grid settings as named properties and passes other properties to the base class.
 */
#include "host/blocks/list/table_layout.h"

#include "host/object_model/schema.h"

namespace Quor::UI::Comp {

void TableLayout::SetAttachmentsWithOffset(int left, int right, int top)
{
    // Readers depend on this order: left, right, top.
    keep_property("Offsets", std::vector { left, right, top });
}

void TableLayout::set_property(const Property::Value* value)
{
    if (!keep_if_named(*value, { "NumberOfColumns", "HasColumnLabels" }))
        Base::set_property(value);
}

OM_SCHEMA(TableLayout, OM::Component);

}
