#pragma once

#include <functional>

#include "host/display/temporary_display.h"
#include "host/object_model/managed_members.h"

namespace Quor {

// A temporary object of the display that its client draws. It belongs to no part, and undo doesn't bring it back.
class DISP_OBJ_callback_object : public OM::SubObject, public DISP_OBJ_drawable {
    OM_CLASS(DISP_OBJ_callback_object, OM::SubObject)
public:
    // Drawing answers false when there was nothing to draw.
    static Tag Create(Tag view, std::function<bool()> draw, std::function<BOX3_box()> askBox);

    Tag GetView() const { return m_view; }
    BOX3_box GetBox() const { return m_askBox(); }
    bool Draw(Tag) override { return m_draw(); }

private:
    Tag m_view = NULL_TAG;
    std::function<bool()> m_draw;
    std::function<BOX3_box()> m_askBox;
};

}
