#pragma once

#include "host/object_model/objects.h"

namespace Quor {

class ANNOT_annotation;

namespace Math {
struct Point3;
}

// A record of the text of a note. Records count from 1, from top to bottom.
struct TextRecord {
    Tag note = NULL_TAG;
    int number = 1;

    bool operator==(const TextRecord&) const = default;
};

// The record nearest to a place in the annotation's space.
int ANN_TEXT_find_nearest_text_to_edit(const ANNOT_annotation& annotation, const Math::Point3& place);

// Shows the user which record he would edit, in place of the one shown before.
void ANN_TEXT_highlight_text_for_edit(const TextRecord& record);

}

namespace Quor::Headless {

TextRecord AskHighlightedRecord();

}
