#pragma once

#include "host/dialog/component.h"

namespace Quor {

// A coordinate system given by the user.
class UICOMP_coord_system : public UICOMP {
    OM_CLASS(UICOMP_coord_system, UICOMP)
public:
    // 0 for none; a given one satisfies the step.
    void set_csys_tag(Tag csys);
    Tag ask_csys_tag() const { return m_csys; }

    void set_label(const UString& text) { set_label_string(text); }

    // Accepted without effect: which ways of specifying the screen offers.
    void SetBaseMethod(int) {}
    void SetInterpartSelection(int) {}

    // Filters are asked with this block as client.
    bool user_pick(Tag csys);

protected:
    void show_bound_value(const Property::Value& value) override;
    bool holds_input() override { return m_csys != NULL_TAG; }

private:
    OM_TAG(m_csys);
};

}
