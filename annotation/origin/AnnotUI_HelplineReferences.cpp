/*
 * Chooses the object by which a helpline is judged, and moves the rubberband's cursor onto the
 * helpline that an object gives.
 */
#include "annotation/origin/AnnotUI_HelplineReferences.h"

#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/rubberband.h"
#include "host/part/entity_records.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"

namespace Quor::AnnotUI {

Tag AskHelplineReference(Tag object)
{
    if (!OCC_is_occurrence(object))
        return object;
    const Tag prototype = OCC_ask_prototype_of_occ(object);
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(prototype, type, subtype);
    // Occurrences of other types are judged as themselves, not by their prototype.
    switch (type) {
    case RM_point:
    case RM_line:
    case RM_arc:
    case RM_conic:
    case RM_spline:
    case RM_solid: return prototype;
    default: return object;
    }
}

void AlignTo(RUBBERBAND_rubberband_data_s* rubberband, Tag object)
{
    // Without a helpline the cursor isn't updated.
    if (const auto helpline = DraftingUI::Helpline::ProcessSelection(
            rubberband, PMI::IPMIDesignInContextManager::AsWorkPartHasIt(object)))
        RUBBERBAND_update_cursor(rubberband, *helpline);
}

}
