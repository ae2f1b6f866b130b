#pragma once

#include <string>
#include <vector>

#include "host/object_model/objects.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Headless {

// Oldest first; those of the work part unless a part is given.
std::vector<ANNOT_annotation*> AskAnnotations(Tag part = NULL_TAG);

// Class, place and leaders, and a line for each value that a builder of it reads back: what a dialog would show.
std::string DescribeAnnotation(ANNOT_annotation& annotation);

}
