#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"
#include "host/system/text.h"
#include "host/system/ustring.h"

namespace Quor {

// A text of a custom symbol: what its master allows, and what an instance has made of it.
struct ANN_SYMBOL_option_text_s {
    // A note of another kind is fixed.
    enum Kind { fixed = 0, partiallyControlled = 1, controlled = 2, arbitrary = 3, integer = 4, real = 5 };

    template <class Number> struct Limited {
        Number value = 0;
        Number lower = 0, upper = 0;  // Both 0 for any number
    };

    Kind kind = arbitrary;
    UString title {};
    Math::Point2 place {};  // Of its middle, among the curves of the master
    TEXT_lines_s texts {};  // Its lines; of a controlled or partially controlled note, the choices
    int currentChoice = 0;  // Of a controlled note
    UString ownText {};     // Of a partially controlled note
    Limited<int> integerNumber {};
    Limited<double> realNumber {};
    Tag note = NULL_TAG;  // The piece that shows it, only in what a builder hands out

    TEXT_lines_s GetShownText() const;
};

}
