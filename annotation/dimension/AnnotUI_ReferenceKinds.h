#pragma once

#include <vector>

#include "host/geometry/features.h"
#include "host/geometry/target_areas.h"
#include "host/part/entity_records.h"
#include "host/selection/type_filters.h"

namespace Quor {
class UICOMP_selection;
}

namespace Quor::AnnotUI {
class UICompDrivingValue;
}

// The kinds of objects that dimensions refer to, as selection filters know them.
namespace Quor::AnnotUI::ReferenceKinds {

using Kind = SEL_filter_triple_s;
using Kinds = std::vector<Kind>;
constexpr int any = RM_any;

constexpr Kind point { RM_point, any, any };
constexpr Kind line { RM_line, any, any };
constexpr Kind arc { RM_arc, any, any };
constexpr Kind conic { RM_conic, any, any };
constexpr Kind spline { RM_spline, any, any };
constexpr Kind pattern { 10, any, any };

// By their form.
constexpr Kind Edge(int form) { return { RM_solid, RM_edge, form }; }
constexpr Kind anyEdge = Edge(RM_any_edge);
constexpr Kind linearEdge = Edge(RM_linear_edge);
constexpr Kind planarFace { RM_solid, RM_face, RM_planar_face };
constexpr Kind cylindricalFace { RM_solid, RM_face, RM_cylindrical_face };
constexpr Kind sphericalFace { RM_solid, RM_face, RM_spherical_face };
constexpr Kind toroidalFace { RM_solid, RM_face, RM_toroidal_face };
constexpr Kind facet { RM_annotation, RM_facet, any };

constexpr Kind datumAxis { RM_datum_axis, any, any };
constexpr Kind datumPlane { RM_datum_plane, any, any };
constexpr Kind targetArea { RM_target_area, any, any };

// What the views of a drawing make of the model.
constexpr Kind sectionEdge { 199, any, any };
constexpr Kind sectionLine { 200, any, any };
constexpr Kind silhouette { 201, any, any };

constexpr Kind Centerline(int subtype) { return { RM_annotation, subtype, any }; }

// Centerlines that stored drawings may hold, although no dialog here makes them. The names say what dimensions find in
// them; those with a direction can make an angle.
constexpr Kind circleCenterline = Centerline(14);
constexpr Kind partialCircleCenterline = Centerline(15);
constexpr Kind lineCenterline = Centerline(20);
constexpr Kind otherAxisCenterline = Centerline(21);
constexpr Kind pointCenterline = Centerline(9);
constexpr Kind directedPointCenterline = Centerline(8);
constexpr Kind otherDirectedPointCenterline = Centerline(18);

constexpr Kind dimension { RM_dimension, any, any };

// What a hole callout describes.
inline const Kinds holeFeatures { { RM_feature, FEAT_hole, 0 }, { RM_feature, FEAT_thread, 0 } };

// Value of the preference for splines that a view shows as arcs.
constexpr int splineArcsRefused = 2;

void Enable(UICOMP_selection& selection, const Kinds& kinds);

// The cursor snaps to the points of all usual objects.
void ConfigureDefaultSnapFilter(UICOMP_selection& selection);

// Where the user has chosen to select the facets of views.
void EnableFacets(SEL_filter_s* filter);

// Nothing can be picked or snapped to until kinds are enabled again.
void DisableAll(UICOMP_selection& selection);

// Objects of the work part, and of the assembly around it while the user works in there. A driving value on a sketch
// keeps the scope as it is.
void ConfigureScope(UICOMP_selection& selection, const UICompDrivingValue* drivingValue);

}
