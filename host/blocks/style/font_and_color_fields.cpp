#include "host/blocks/style/font_and_color_fields.h"

#include "host/object_model/schema.h"

namespace Quor {

unsigned int Part::GetLineStyleOptions_5(bool all)
{
    using Font = UI::Comp::LineFont;
    unsigned int options = 0;
    for (int font = Font::solid; font <= (all ? Font::longDashedDoubleDotted : Font::dottedDashed); font++)
        options |= 1U << font;
    return options;
}

UString DisplayUI::ILineFontUI::GetSimpleTitle() { return "Font"; }

}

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
    if (keep_if_named(*value, { "Available Options" }))
        for (int font = 0; font < ask_num_items(); font++)
            set_enum_visibility(font, value->GetInteger() & 1 << font);
    else if (!keep_if_named(*value, { "Show Option Labels" }))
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
