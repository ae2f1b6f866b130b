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

// What an annotation aligns to while it follows the cursor. The objects that the cursor met last give the helplines.
namespace Quor::DraftingUI::Helpline {

// Bits of the masks.
enum Kind : int {
    horizontal = 1,
    vertical = 2,
    other = 4,
    relativeToView = 8,
    dimensionLine = 16,
    relativeToGeometry = 32,
    stacking = 64,
    snapPoint = 128,
    margin = 256,

    // What the dialogs of texts and symbols switch on, and what they offer in the model and on a drawing.
    usual = horizontal | vertical | relativeToView | relativeToGeometry | stacking | snapPoint,
    offeredOnDrawing = usual | margin,
    offeredInModel = offeredOnDrawing & ~relativeToView,
};

// One helpline that an object gives.
struct Reference {
    Tag object;
    int bit;
    Math::Point3 point;  // In the space of the moving annotation
    Tag view;            // In which the cursor met the object
};

// Helplines on this context.
void SetUp(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context, int inferredMask);

// The helpline that the object gives under the mask; none for an object that follows the moving annotation.
std::optional<Reference> ProcessSelection(RUBBERBAND_rubberband_data_s* data, Tag object);

// The annotation keeps its place in the view, whatever else it comes near.
bool IsLockedToView(const RUBBERBAND_rubberband_data_s* data);

// Ends that lock, or locks the annotation to the view that holds it now.
void LockedToViewCb(RUBBERBAND_rubberband_data_s* data);

// Geometry that a dragged annotation stays relative to until it is placed; other objects are passed over.
void UpdateRelativeToGeomOriginForInferFromLeader(RUBBERBAND_rubberband_data_s* data, Tag object);

// Names of the bits in the properties "VisibleHelplines" and "EnabledHelplines".
void GetPropertyMaskInfo(std::vector<UString>& names, std::vector<int>& bits);

}

namespace Quor {

void HELPLINE_enable_helper_lines(RUBBERBAND_rubberband_data_s* data, bool on);
void HELPLINE_set_inferred_mask(RUBBERBAND_rubberband_data_s* data, int mask);

// An inferred alignment also becomes the associative origin.
void HELPLINE_set_associative_origins_on_compute(RUBBERBAND_rubberband_data_s* data, bool on);

// Forgets the recent references.
void HELPLINE_reset_short_list(RUBBERBAND_rubberband_data_s* data);

enum HELPLINE_verdict_t : int {
    HELPLINE_refused = 0,  // Dead, or the moving annotation itself
    HELPLINE_given = 1,
    HELPLINE_undecided = 2,  // Helplines are off, or no bit of the mask fits
};
HELPLINE_verdict_t HELPLINE_filter_cb(Tag object, RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context);

}
