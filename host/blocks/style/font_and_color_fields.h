#pragma once

#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"

namespace Quor::Part {

// For "Available Options": a bit for the code of each line font; without all, only for the first seven.
unsigned int GetLineStyleOptions_5(bool all);

}

namespace Quor::DisplayUI::ILineFontUI {

// Of a field that chooses a line font.
UString GetSimpleTitle();

}

namespace Quor::UI::Comp {

// Chooses a line font; its value is the font's code.
class LineFont : public UICOMP_enum {
    OM_CLASS(LineFont, UICOMP_enum)
public:
    enum Font { original = 0, solid = 1, dotted = 5, dottedDashed = 7, longDashedDoubleDotted = 9 };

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
