#pragma once

#include <set>
#include <vector>

#include "host/object_model/objects.h"

// The crosshatches with which a section view covers its cut faces, and the view's options for them.

namespace Quor {

// 0 for any other object.
Tag SX_ask_section_of_xhatch(Tag hatch);
inline bool SXE_is_xhatch_of_section(Tag hatch) { return SX_ask_section_of_xhatch(hatch) != NULL_TAG; }

Tag SXE_ask_view_of_section(Tag section);

// The view, or that of the hatch, makes its hatches anew with each update.
bool SXE_is_hatch_required(Tag viewOrHatch);

// Pattern and colour are the view's.
bool VIEW_ask_section_hatching(Tag view);

// With this representation a hatch of a section has a pattern of its own all the same.
constexpr int VIEW_exact_representation = 1;
int EncodeViewRepresentation(Tag view);

// Assembly crosshatching: the view gives each component an angle of its own.
bool VIEW_ask_clocking(Tag view);
void VIEW_set_clocking(Tag view, bool on);

// Those angles are diagonals.
bool VIEW_ask_restrict_crosshatch_angle(Tag view);
void VIEW_set_restrict_crosshatch_angle(Tag view, bool on);

}

namespace Quor::Drawing {

// Those of the same section and component, the given one included.
std::set<Tag> GetHatchTagListFromSameComponent(Tag hatch);

// A member view that shows a lightweight section view of the model, or that was made from one that does.
bool IsViewAnImportedPMILWSVOrDescendant(Tag view);

// That view of the model, 0 when it is gone.
Tag GetParentPMILWSV(Tag view);

bool IsInheritedPMILWSVCrosshatch(Tag hatch);

// Host side: a view gets a section, and the section a hatch within the outline of a component's cut face.
Tag AddSection(Tag view);
Tag AddSectionHatch(Tag section, Tag component, const std::vector<Tag>& outline);

}
