#pragma once

#include "host/drawing/sheets.h"
#include "host/math/displacement.h"

namespace Quor::Drawing {

// The drawing looks as before: all that stands on the sheet is scaled.
void ChangeUnits(DrawingSheet& sheet, int units);

// Static in the file of a kind of object that knows places on its sheet, and scales them. Views and geometry have been
// scaled by then, and the sheet has its new units.
struct SheetScaler {
    using Function = void (*)(const DrawingSheet& sheet, const Math::Displacement& scaling);

    explicit SheetScaler(Function scale);
};

}
