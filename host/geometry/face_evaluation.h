#pragma once

#include <optional>

#include "host/math/points_and_matrices.h"

// Places on faces and datum planes by two parameters from 0 to 1: along the x and y direction of a plane, around and
// along the axis of a cylinder, around the axis and around the tube of a torus.

namespace Quor::Headless {

struct Shape;

struct FaceParameters {
    double u, v;
};

bool IsFace(const Shape& shape);

Math::Point3 PointOnFace(const Shape& face, const FaceParameters& parameters);

// Away from the inside of a body, of length 1.
Math::Vector3 NormalOfFace(const Shape& face, const FaceParameters& parameters);

// Where the line first enters the face, looking against the direction; none beside the face.
std::optional<FaceParameters> PierceFace(
    const Shape& face, const Math::Point3& linePoint, const Math::Vector3& direction);

// Closest to the point.
FaceParameters ClosestOnFace(const Shape& face, const Math::Point3& point);

}
