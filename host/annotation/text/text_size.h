#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"
#include "host/system/text.h"

namespace Quor {
struct ANN_GBL_lettering_s;
}

namespace Quor::Annot {

class StyleBuilder;

// Width and height of lines of text as they are shown: symbols for their tokens, values for references, rows of frames
// below each other.
Math::Point2 MeasureText(const TEXT_lines_s& lines, const StyleBuilder& style);
Math::Point2 MeasureText(const TEXT_lines_s& lines, const ANN_GBL_lettering_s& lettering, Tag part);

}
