#pragma once

#include "host/display/views.h"

namespace Quor::Drafting::ContextUtils {

// Open drawing of the part, 0 none.
Tag GetActiveDrawing(Tag rootPart);

// The same of the top of the assembly.
Tag GetActiveDrawingQuiet();

// One member view fills the screen.
bool IsInViewExpandState(Tag rootPart);

// Host side: lets a member view of the open drawing fill the screen, or none for 0, and tells those who listen.
void SetViewExpandState(Tag rootPart, Tag memberView);

}

namespace Quor::Drawing {

// A drawing sheet, which is a view too. Its member views and all that stands on it go with it.
class DrawingSheet : public VIEW_base {
    OM_CLASS(DrawingSheet, VIEW_base)
public:
    void cascade_destroy() override;

    OM::Field<int> units { this };  // PART_units
    OM::Field<double> height { this };
    OM::Field<double> length { this };

    // What new views start with.
    OM::Field<double> scaleNumerator { this, 1.0 };
    OM::Field<double> scaleDenominator { this, 1.0 };

    OM::Field<int> projectionAngle { this };  // 0 first, 1 third angle
    OM::Field<UString> number { this };
    OM::Field<UString> secondaryNumber { this };
    OM::Field<UString> revision { this };

    OM::TagField expandedView { this };
};

// Oldest first.
std::vector<Tag> GetDrawingsInPart(Tag part);

// Views are updated only when the user asks for it; a preference, off at first.
bool GetDelayDrawingUpdate(Tag part);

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

// A PART_units; millimetres for anything that is no drawing.
int DWG_ask_units(Tag drawing);

// Its member views.
std::vector<Tag> DWG_ask_views_of_drawing(Tag drawing);

// On which a view-dependent object lies, itself or in a member view; 0 for an object of the model.
Tag DWG_ask_drawing_of_object(Tag object);

// Such a view fixes the projection of its sheet.
bool JAUTL_DRAWING_SHEET_current_dwg_has_ortho_or_aux_view(Tag drawing);

// Part units to drawing units: 1, 25.4 or 1/25.4.
double DWG_ask_part_to_drawing_factor(Tag drawing);

}
