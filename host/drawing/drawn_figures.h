#pragma once

#include <vector>

#include "host/math/boxes_and_planes.h"
#include "host/object_model/object_tags.h"

namespace Quor::Drawing {

class DrawingSheet;

// Around the figure to which objects on a sheet belong: all that hangs together with them, and what lies around that. A
// border is no figure, with all that hangs together with it; what belongs to one stands for itself.
BOX3_box FindFigure(const DrawingSheet& sheet, const std::vector<Tag>& objects);

// Empty when a border fills the sheet, so that no side has a margin on it.
BOX3_box FindAllDrawn(const DrawingSheet& sheet);

}
