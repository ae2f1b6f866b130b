#pragma once

#include <tuple>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {

// What of its object a reference means.
enum ANNOT_assoc_point_type_e {
    assocObject = 0,
    assocSnapPoint = 1,  // An end, the middle or another place on it
    assocCentre = 2,
    assocTangent = 3,  // On the side of the pick
    assocIntersection = 4,
    assocEndOfPickedLine = 5,  // The line was picked as a whole, and stands for its two ends while it is alone
    assocScreenPoint = 6,      // Of no object
};

enum ANNOT_assoc_line_type_e {
    assocNoLine = 0,
    assocAxisLine = 1,

    // Of an object with a circle and straight lines: the circle, or the nearest straight one, wherever it was picked
    assocCircleLine = 2,
    assocStraightLine = 3,
};

// How a dimension is attached to one reference.
struct ANNOT_associativity_s {
    Tag assoc_object_1 = NULL_TAG;
    Tag assoc_object_2 = NULL_TAG;  // The other curve of an intersection
    Tag view = NULL_TAG;            // In which it was picked
    Tag partOccurrence = NULL_TAG;
    ANNOT_assoc_point_type_e pointType = assocObject;
    ANNOT_assoc_line_type_e lineType = assocNoLine;
    Math::Point3 point {};  // Absolute

    bool IsSet() const { return assoc_object_1 || pointType == assocScreenPoint; }

    bool operator==(const ANNOT_associativity_s&) const = default;
    auto GetJournalParts() const { return std::tuple(assoc_object_1, assoc_object_2, view, pointType, point); }
};

}
