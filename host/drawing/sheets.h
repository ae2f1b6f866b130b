#pragma once

#include "host/display/views.h"

namespace Quor::Drafting::ContextUtils {

// Open drawing of the part, 0 none.
Tag GetActiveDrawing(Tag rootPart);

}

namespace Quor::Drawing {

// A drawing sheet, which is a view too.
class DrawingSheet : public VIEW_base {
    OM_CLASS(DrawingSheet, VIEW_base)
public:
    OM::Field<int> units { this };  // PART_units
    OM::Field<double> height { this };
    OM::Field<double> length { this };
};

// The part has a drawing.
bool ExistsInLayout(Tag part);

// Host side: makes a sheet, which becomes the active drawing.
Tag AddSheet(Tag part, const UString& name, int units, double height, double length);

// Host side: shows the model as the model view does. Its origin stands at the place, and at scale 1 it has its size
// also on a sheet with other units.
Tag AddMemberView(Tag sheet, Tag modelView, double scale, const Math::Point3& place);

}

namespace Quor {

// View of the sheet itself.
Tag DWG_ask_own_view(Tag drawing);

// Part units to drawing units: 1, 25.4 or 1/25.4.
double DWG_ask_part_to_drawing_factor(Tag drawing);

}
