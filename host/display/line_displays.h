#pragma once

#include <vector>

#include "host/display/temporary_display.h"
#include "host/object_model/managed_members.h"
#include "host/object_model/tagged_object.h"

namespace Quor {

// A line of a fixed length around a place.
class DISP_OBJ_fixed_line : public OM::TaggedObject {
    OM_CLASS(DISP_OBJ_fixed_line, OM::TaggedObject)
public:
    OM::Field<Math::Point3> location { this };
    OM::Field<Math::Vector3> direction { this };
    OM::Field<double> length { this };
};

// Shows such a line. It belongs to no part, but undo brings it back.
class DISP_OBJ_line_display : public OM::TaggedObject, public DISP_OBJ_drawable {
    OM_CLASS(DISP_OBJ_line_display, OM::TaggedObject)
public:
    DISP_OBJ_line_display();

    DISP_OBJ_fixed_line* GetLine() const { return m_line; }
    bool Draw(Tag view) override;

    OM::Field<int> colour { this };
    OM::Field<int> lineFont { this };
    OM::Field<bool> hidden { this };

private:
    OM::OwnedField<DISP_OBJ_fixed_line> m_line { this };
};

void DISP_OBJ_delete_objects(const std::vector<Tag>& objects);

int DISPLAY_ask_handle_color();
int DISPLAY_ask_handle_active_color();

}
