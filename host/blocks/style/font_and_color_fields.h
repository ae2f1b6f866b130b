#pragma once

#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"

namespace Quor::UI::Comp {

// Chooses a line font; its value is the font's code.
class LineFont : public UICOMP_enum {
    OM_CLASS(LineFont, UICOMP_enum)
public:
    enum Font { original = 0, dotted = 5, longDashedDoubleDotted = 9 };

    void set_default_configuration() override;
    void set_property(const Property::Value* value) override;
};

// Chooses a colour by its number.
class ColorPicker : public UICOMP_integer {
    OM_CLASS(ColorPicker, UICOMP_integer)
public:
    void set_default_configuration() override;
};

}
