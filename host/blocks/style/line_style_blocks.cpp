#include "host/blocks/style/line_style_blocks.h"

#include "host/object_model/schema.h"

namespace Quor::UI::Comp {

OM_SCHEMA(LineStyleBuilder, OM::ModelClass);
OM_SCHEMA(LineColorFontWidth, OM::Component, OM_ATTRIBUTE(0, m_color), OM_ATTRIBUTE(1, m_font), OM_ATTRIBUTE(2, m_width));

void LineColorFontWidth::init(OM::MethodicObject* style)
{
    Base::init(style);
    create_tree(style, true);
}

void LineColorFontWidth::set_default_configuration()
{
    constexpr int lastColor = 216;
    m_color->set_title("Color");
    m_color->set_lower_limit(0);
    m_color->set_upper_limit(lastColor);
    m_font->set_title("Font");
    m_font->set_titles({ "Solid", "Dashed", "Phantom", "Centerline", "Dotted", "Long Dashed", "Dotted Dashed" });
    m_width->set_title("Width");
    m_width->set_titles({ "Normal", "Thin", "Thick" });
}

void LineColorFontWidth::set_property(const Property::Value* value)
{
    if (value->IsNamed("Color Value"))
        m_color->set_value(value->Get<std::vector<int>>().at(0));
    else if (!keep_if_named(*value,
                 { "Layout", "Available Options", "AllowDefaultWidth", "ShowDefaultAsOriginal", "AllowNoChangeWidth",
                     "Show Option Labels" }))
        Base::set_property(value);
}

}
