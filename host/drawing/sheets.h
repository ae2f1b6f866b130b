#pragma once

#include "host/object_model/objects.h"

namespace Quor {
class UString;
}

namespace Quor::Math {
struct Point3;
}

namespace Quor::Drafting::ContextUtils {

// Open drawing of the part, 0 none.
Tag GetActiveDrawing(Tag rootPart);

}

namespace Quor::Drawing {

// The part has a drawing.
bool ExistsInLayout(Tag part);

// Host side: makes a sheet, which becomes the active drawing.
Tag AddSheet(Tag part, const UString& name, int units, double height, double length);

// Host side: shows the model on the sheet as the model view does, its origin at the place.
Tag AddMemberView(Tag sheet, Tag modelView, double scale, const Math::Point3& place);

}

namespace Quor {

// View of the sheet itself.
Tag DWG_ask_own_view(Tag drawing);

// Part units to drawing units: 1, 25.4 or 1/25.4.
double DWG_ask_part_to_drawing_factor(Tag drawing);

}
