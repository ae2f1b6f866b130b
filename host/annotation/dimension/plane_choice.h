#pragma once

#include "host/annotation/dimension/plane_readings.h"

// Where a new dimension of the model lies by itself.

namespace Quor::Annot {

// A plane that the user is offered.
struct PlaneOption {
    std::pair<Tag, int> plane;  // With its type
    Math::Matrix3 axes;
    ClassType classType;  // Of the dimension that it would get there
    Reading reading;
};

// Leaves those in which a new dimension lies by itself, which are parallel. The edges are those among the picks, as
// unit vectors in space. For a chosen width or height it is the plane that faces the user most, and otherwise the one
// that comes nearest to the true size.
void KeepBestPlanes(std::vector<PlaneOption>& options, const std::vector<Math::Vector3>& edges, ClassType chosen);

}
