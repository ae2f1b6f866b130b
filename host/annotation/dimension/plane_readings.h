#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/dimension/dimension_layout.h"

// What a dimension reads in a plane, compared with the length, distance or angle in space.

namespace Quor::Annot {

struct Reading {
    PlaneFit fit = PlaneFit::none;
    double error = 0;  // How far the value is from the real one
};

// Of a subject and its layout in a plane with these axes, for each kind of dimension. Also real is a distance along an
// axis of the part, or across an edge that lies flat in a principal plane, however much higher the other place lies.

Reading ReadLength(const Subject& subject, const Layout& layout, const Math::Matrix3& axes);
Reading ReadDistance(const Subject& subject, const Layout& layout, const Math::Matrix3& axes);
Reading ReadAngle(const Subject& subject, const Layout& layout, const Math::Matrix3& axes);
Reading ReadWall(const Subject& subject, const Layout& layout, const Math::Matrix3& axes);
Reading ReadOrdinate(const Subject& subject, const Layout& layout, const Math::Matrix3& axes);

// Nothing can be measured round that is seen at a slant.
Reading ReadSize(const Subject& subject, const Layout& layout, const Math::Matrix3& axes);

}
