#pragma once

#include <optional>
#include <vector>

#include "host/geometry/shapes.h"

// What is asked about the faces and curves that are to bound an area. Objects may be occurrences, and are taken as the
// work part sees them.

namespace Quor::Headless {

// An object of the assembly that shows a component, in the space of that component's part. Other objects are where
// their own part shows them.
Shape ShapeSeenFrom(Tag component, Tag object);
std::vector<Shape> ShapesInWorkPart(const std::vector<Tag>& objects);

// Places along a curve from its start to its end, close enough together to stand for it.
std::vector<Math::Point3> SampleCurve(const Shape& curve);

// The curves at which a face ends; a sphere and a torus have none.
std::vector<Shape> FindBorder(const Shape& face);

// The axes of a face at the place nearest to a point; the third is its normal.
Math::Matrix3 FindAxesOfFace(const Shape& face, const Math::Point3& near);

// Of a plane in which all the curves lie; none when there is no such plane.
std::optional<Math::Vector3> FindCommonNormal(const std::vector<Shape>& curves);

// The curves that hang together, loop by loop; none unless wherever one of them ends, another one goes on.
std::vector<std::vector<Shape>> FindLoops(std::vector<Shape> curves);

// Whether the faces hang together and join without a kink; a single one does.
bool AreFacesSmooth(std::vector<Shape> faces);

// Both are cylindrical, with one axis and one radius.
bool AreOneWall(const Shape& first, const Shape& second);

// Whether two places lie at the same height of a wall's axis.
bool AreLevel(const Shape& wall, const Math::Point3& first, const Math::Point3& second);

}

namespace Quor {

bool CMP_ask_curves_coplanar(const std::vector<Tag>& curves);
bool CONSTRAINT_faces_are_cyl_wall(Tag first, Tag second);

}

namespace Quor::Annot::Geometry {

bool AreFacesG1Continuous(const std::vector<Tag>& faces);

// Two point objects, on the axis of the first face.
bool ArePointsCoincidentOnAxis(const std::vector<Tag>& faces, Tag start, Tag end);

}
