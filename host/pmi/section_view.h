#pragma once

#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor::PMI {

// A model view with a section of its own.
bool IsLightweightSectionView(Tag view);

// A body itself, or those that a component shows, at every depth.
std::vector<Tag> AskBodiesOf(Tag object);

// How far the edges of bodies reach along one of three axes.
struct Reach {
    double low, high;

    // To both sides of the place.
    bool Spans(double place) const;
};
Reach AskReach(const std::vector<Tag>& bodies, const Math::Matrix3& axes, int axis);

// Whether the plane of such a view passes through a body, or through its occurrence.
bool IsBodyActuallyCut(Tag body, Tag sectionView);

}
