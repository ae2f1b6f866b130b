#pragma once

#include <optional>
#include <vector>

#include "host/geometry/shapes.h"

// What is asked about the faces and curves that are to bound an area. Each object may be an occurrence.

namespace Quor::Headless {

// Places along a curve from its start to its end, close enough together to stand for it.
std::vector<Math::Point3> SampleCurve(const Shape& curve);

// The whole circle, in the xy plane of the axes.
Shape MakeCircle(const Math::Point3& centre, const Math::Matrix3& axes, double radius);

Shape Moved(Shape shape, const Math::Vector3& by);

// The curves at which a face ends; a sphere and a torus have none.
std::vector<Shape> FindBorder(const Shape& face);

// The axes of a face at the place nearest to a point; the third is its normal.
Math::Matrix3 FindAxesOfFace(const Shape& face, const Math::Point3& near);

// Of a plane in which all the curves lie; none when there is no such plane.
std::optional<Math::Vector3> FindCommonNormal(const std::vector<Tag>& curves);

// Wherever one of them ends, another one goes on.
bool AreCurvesClosed(const std::vector<Tag>& curves);

}

namespace Quor {

inline bool CMP_ask_curves_coplanar(const std::vector<Tag>& curves)
{
    return Headless::FindCommonNormal(curves).has_value();
}

// Both are cylindrical, with one axis and one radius.
bool CONSTRAINT_faces_are_cyl_wall(Tag first, Tag second);

}

namespace Quor::Annot::Geometry {

// Whether the faces hang together and join without a kink; a single one does.
bool AreFacesG1Continuous(const std::vector<Tag>& faces);

// Whether two point objects lie at the same height of the first face's axis.
bool ArePointsCoincidentOnAxis(const std::vector<Tag>& faces, Tag start, Tag end);

}
