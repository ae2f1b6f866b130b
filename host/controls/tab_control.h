#pragma once

#include "host/controls/choice_field.h"

namespace Quor {

// A row of tabs. Its titles are those of the pages, and its value is the active page, also "ActivePage". The owner
// shows what belongs to that.
class UICOMP_tab_control : public UICOMP_enum {
    OM_CLASS(UICOMP_tab_control, UICOMP_enum)
public:
    void set_property(const Property::Value* value) override;
};

}
