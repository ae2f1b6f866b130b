#include "host/blocks/style/font_and_color_fields.h"

#include "host/object_model/schema.h"

namespace Quor::UI::Comp {

OM_SCHEMA(LineFont, OM::Component);
OM_SCHEMA(ColorPicker, OM::Component);

void LineFont::set_default_configuration()
{
    Base::set_default_configuration();
    set_titles({ "Original", "Solid", "Dashed", "Phantom", "Centerline", "Dotted", "Long Dashed", "Dotted Dashed",
        "Long Dashed Dotted", "Long Dashed Double Dotted" });
}

void LineFont::set_property(const Property::Value* value)
{
    if (!keep_if_named(*value, { "Show Option Labels" }))
        Base::set_property(value);
}

void ColorPicker::set_default_configuration()
{
    constexpr int lastColor = 216;
    Base::set_default_configuration();
    set_lower_limit(0);
    set_upper_limit(lastColor);
}

}
