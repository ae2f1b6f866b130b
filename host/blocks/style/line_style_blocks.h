#pragma once

#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"

namespace Quor::UI::Comp {

// How a curve is drawn.
class LineStyleBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(LineStyleBuilder, JAX_BASE_BUILDER)
public:
    VALUE(int, Color);
    VALUE(int, Font);
    VALUE(int, Width);
};

// The block that is bound to it. The property "Color Value" is a list of one colour.
class LineColorFontWidth : public UICOMP {
    OM_CLASS(LineColorFontWidth, UICOMP)
public:
    void init(OM::MethodicObject* style) override;
    void set_default_configuration() override;
    void set_property(const Property::Value* value) override;

    void SetLineFontValue(int font) { m_font->set_value(font); }
    void SetLineWidthValue(int width) { m_width->set_value(width); }

private:
    OM_CHILD(UICOMP_integer, m_color);
    OM_CHILD(UICOMP_enum, m_font);
    OM_CHILD(UICOMP_enum, m_width);
};

}
