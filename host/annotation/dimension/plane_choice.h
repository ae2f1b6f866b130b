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
// unit vectors in space. For somebody who has chosen to measure along the plane, it is the one that faces him most.
void KeepBestPlanes(std::vector<PlaneOption>& options, const std::vector<Math::Vector3>& edges, bool isAlongPlane);

}
