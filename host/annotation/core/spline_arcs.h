#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

// Splines and ellipses that annotations take for arcs where a view shows them as such.

namespace Quor {

enum ANN_SPLARC_curve_type_t { ANN_SPLARC_no_arc = 0, ANN_SPLARC_arc = 1, ANN_SPLARC_possible_arc = 2 };

ANN_SPLARC_curve_type_t ANN_SPLARC_ask_curve_type(Tag object);

// A curve that the view shows round.
bool ANN_SPLARC_is_object_a_valid_arc(Tag object, Tag view);

// The axes along which a view sees arcs.
Math::Matrix3 ANN_ask_arc_projection_matrix(Tag view);

}
