#pragma once

#include "host/system/text.h"

namespace Quor {

class ANNOT_annotation;

namespace Math {
struct Point3;
}

// The record of text nearest to a place in the annotation's space. Records count from 1, from top to bottom.
int ANN_TEXT_find_nearest_text_to_edit(const ANNOT_annotation& annotation, const Math::Point3& place);

}
