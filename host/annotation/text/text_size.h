#pragma once

#include "host/math/points_and_matrices.h"
#include "host/system/text.h"

namespace Quor::Annot {

class StyleBuilder;

// Width and height of lines of text as they are shown: symbols for their tokens, values for references, rows of frames
// below each other.
Math::Point2 MeasureText(const TEXT_lines_s& lines, const StyleBuilder& style);

}
