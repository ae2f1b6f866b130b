#pragma once

#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"
#include "host/system/ustring.h"

namespace Quor::PMI {

// A model view with a section of its own.
bool IsLightweightSectionView(Tag view);

// A body itself, or those that a component shows, at every depth.
std::vector<Tag> AskBodiesOf(Tag object);
std::vector<Tag> AskBodiesOf(const std::vector<Tag>& objects);

// The first of "Section 1", "Section 2", ... that no view of the part has.
UString AskFreeViewName(Tag part);

// How far the edges of bodies reach along one of three axes; from 0 to 0 without edges.
struct Reach {
    double low, high;

    // To both sides of the place.
    bool Spans(double place) const;
};
Reach AskReach(const std::vector<Tag>& bodies, const Math::Matrix3& axes, int axis);

// Host side: gives a body a material, which may have a crosshatch pattern.
void AssignMaterial(Tag body, Tag material, bool hasPattern);

// The worst that holds for one of the bodies.
enum class MaterialStatus { complete, patternIsMissing, materialIsMissing };
MaterialStatus IsMaterialAndPatternAssignedToBodies(const std::vector<Tag>& bodies);

// Empty when nothing is missing.
UString DecodeLWSVCrosshatchErrorMessage(MaterialStatus status);

// Whether the plane of such a view passes through a body, or through its occurrence.
bool IsBodyActuallyCut(Tag body, Tag sectionView);

}
