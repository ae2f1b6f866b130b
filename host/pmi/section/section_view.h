#pragma once

#include <vector>

#include "host/geometry/body_sections.h"
#include "host/system/ustring.h"

namespace Quor::PMI {

// A model view with a section of its own.
bool IsLightweightSectionView(Tag view);

// The bodies, curves or points that a component shows, at every depth. Facet bodies count as solids.
void ExtractEntitiesOfTypeFromPartOcc(Tag component, int type, std::vector<Tag>& entities);

// A body itself, or those that a component shows, at every depth; each once.
std::vector<Tag> AskBodiesOf(Tag object);
std::vector<Tag> AskBodiesOf(const std::vector<Tag>& objects);

// The first of "Section 1", "Section 2", ... that no view of the part has.
UString AskFreeViewName(Tag part);

// How far bodies reach along one of three axes.
using Headless::Reach;
Reach AskReach(const std::vector<Tag>& bodies, const Math::Matrix3& axes, int axis);

// Host side: gives a body a material, which may have a crosshatch pattern.
void AssignMaterial(Tag body, Tag material, bool hasPattern);

// The worst that holds for one of the bodies that a view shows.
enum class MaterialStatus { complete, patternIsMissing, materialIsMissing };
MaterialStatus IsMaterialAndPatternAssignedToBodies(Tag view);

// Empty when nothing is missing.
UString DecodeLWSVCrosshatchErrorMessage(MaterialStatus status);

// Whether the section of such a view passes through a body, or through its occurrence.
bool IsBodyActuallyCut(Tag body, Tag sectionView);

}
