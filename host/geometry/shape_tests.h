#pragma once

#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {

// Centre and radius of a circle or circular arc, edges included; false for anything else.
bool CONSTRAINT_ask_circle_data(Tag object, Math::Point3& centre, double& radius);

// Each also of an occurrence
bool CONSTRAINT_is_face(Tag object);
bool CONSTRAINT_is_face_cylindrical(Tag object);
bool CONSTRAINT_is_face_spherical(Tag object);
bool CONSTRAINT_is_face_toroidal(Tag object);
bool CONSTRAINT_is_circular(Tag object);
bool CONSTRAINT_is_curve_closed(Tag object);

// A cylinder that is seen end-on, in a member view or else along the third of the axes.
bool CONSTRAINT_is_face_perpendicular_to_view(Tag face, Tag view, const Math::Matrix3& axes);

// Of a cylinder: the point of its axis that is nearest to a place, and its direction.
void CONSTRAINT_ask_defining_axis(Tag face, const Math::Point3& near, Math::Point3& onAxis, Math::Vector3& axis);

// The body of a face or an edge, for an occurrence as its component shows it; 0 for other objects.
Tag ES_solid_ask_parent_body(Tag object);

}

namespace Quor::Headless {

// The other curves of its part or view that end where a curve does; the faces that share an edge with a face. Of an
// occurrence, as its component shows them.
std::vector<Tag> FindNeighbours(Tag object);

// The faces of its body on which an edge lies; none for other objects.
std::vector<Tag> FindFacesOfEdge(Tag edge);

}

namespace Quor::ModlUtils {

// The preference "HybridModeling", on at start.
bool IsHybridModelingEnabled();

// Such geometry gives no helplines while the mode is off.
bool DoesInputTagBelongToHybridBody(Tag object);

}
