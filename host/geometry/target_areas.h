#pragma once

#include "host/automation/builder_values.h"
#include "host/geometry/shapes.h"

namespace Quor {

constexpr int RM_target_area = 248;

}

namespace Quor::Headless {

// The area of a tolerance feature, such as a datum target; it stands for that feature too. Its edges are the curves
// around it, the outer one first, and its shape is that one's.
class TargetArea : public GeometricEntity {
    OM_CLASS(TargetArea, GeometricEntity)
public:
    VALUE(bool, IsPlanar);
    VALUE(bool, IsShownAsX);
};

// A planar one, which takes the curves over.
Tag CreateTargetArea(const std::vector<Tag>& curves);

}

namespace Quor {

std::vector<Tag> TOL_FEAT_ask_area_curves(Tag area);

// Between two circles around one centre.
bool TOL_FEAT_is_annular_target(Tag area);

bool TOL_FEAT_is_planar_target(Tag area);
bool TOL_FEAT_is_target_an_x(Tag area);

}
