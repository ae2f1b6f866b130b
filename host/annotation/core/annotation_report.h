#pragma once

#include <string>
#include <vector>

#include "host/object_model/objects.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Headless {

// Oldest first, without the pieces of others; those of the work part unless a part is given.
std::vector<ANNOT_annotation*> AskAnnotations(Tag part = NULL_TAG);

// Its class and its complete description, with each value that a builder of it reads back.
std::string DescribeAnnotation(ANNOT_annotation& annotation);

}
