#pragma once

#include <optional>
#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {
struct KZUI_selection_s;
struct RUBBERBAND_rubberband_data_s;
class UString;
}

namespace Quor::DraftingUI::Helpline {

// One helpline that an object gives.
struct Reference {
    Tag object;
    int bit;
    Math::Point3 point;
};

// Helplines on this context; 507 for placing, 371 for press-drag.
void SetUp(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context, int inferredMask);

// Helpline that the object gives under the mask.
std::optional<Reference> ProcessSelection(RUBBERBAND_rubberband_data_s* data, Tag object);

// Alignment is locked to the view.
bool IsLockedToView(const RUBBERBAND_rubberband_data_s* data);

// Flips that lock; itemId 10001.
void LockedToViewCb(int itemId, RUBBERBAND_rubberband_data_s* data, void* menuData);

// Reference for bit 32 at the start of a drag, 0 = none.
void UpdateRelativeToGeomOriginForInferFromLeader(RUBBERBAND_rubberband_data_s* data, Tag object);

// Names of the bits in "VisibleHelplines" and "EnabledHelplines": "Horizontal", "Vertical", "Other" (4), "View",
// "DimensionLine", "Geometry", "Stack", "SnapPoint", "Margin".
void GetPropertyMaskInfo(std::vector<UString>& names, std::vector<int>& bits);

}

namespace Quor {

void HELPLINE_enable_helper_lines(RUBBERBAND_rubberband_data_s* data, bool on);
void HELPLINE_set_inferred_mask(RUBBERBAND_rubberband_data_s* data, int mask);

// An inferred alignment also becomes the associative origin.
void HELPLINE_set_associative_origins_on_compute(RUBBERBAND_rubberband_data_s* data, bool on);

// Forgets the recent references.
void HELPLINE_reset_short_list(RUBBERBAND_rubberband_data_s* data);

// 0 refused: dead, or the moving annotation itself; 1 gives a helpline; 2 undecided: helplines off, or no bit of the
// mask fits.
int HELPLINE_filter_cb(Tag object, RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context);

}
