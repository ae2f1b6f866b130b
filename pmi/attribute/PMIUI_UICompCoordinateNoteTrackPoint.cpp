/*
 * Controls which point a coordinate note can follow. The setup chooses the selection scope and
 * forgets the last object, the filter then screens candidates by type and remembers the one it
 * accepts, and GetTrackedPointTag turns a snap in a component into an attachment point. For other
 * picks it returns a null tag, and the caller must find the point elsewhere.
 */
#include "pmi/attribute/PMIUI_UICompCoordinateNoteTrackPoint.h"

#include <algorithm>

#include "host/annotation/core/annotation_services.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/annotation/leader/attachment_points.h"
#include "host/part/entity_records.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"

namespace Quor::PMIUI {

namespace {

using Context = PMI::IPMIDesignInContextManager;

constexpr int followsItsObject = 2;

bool CanBeTracked(Tag object, int type)
{
    constexpr int oldSpline = 8;
    constexpr int types[] { RM_solid, RM_point, RM_line, RM_arc, RM_conic, oldSpline, RM_spline };
    // A routing point passes whatever its type is.
    return std::ranges::count(types, type) > 0 || Annot::Utils::IsRoutingPoint(object);
}

bool LiesInComponent(const INFER_PT_data_s& snap)
{
    const Tag object = snap.first.tag;
    // Only a snap on a face is refused for an object associated to a PSM body; other kinds of snap
    // on the same object still count.
    return object && CanBeTracked(object, snap.first.type) && OCC_is_occurrence(object)
        && !(snap.snapType == INFER_PT_on_face && Annot::PSMUtility::IsObjectAssociatedToPSMBody(object));
}

}

void UICompCoordinateNoteTrackPoint::SetGetTrackedPointSelection()
{
    if (Context::IsDesignInContext()) {
        set_scope(SEL_scope_work_part_in_context);
    } else {
        SetReferencePrototype(false);
        set_scope(SEL_scope_work_part_only);
    }
    m_trackingGeometry = NULL_TAG;
    DisableSelectionIntent(true);
    set_update_option(followsItsObject);
}

void UICompCoordinateNoteTrackPoint::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(object, type, subtype);
    *accept = *accept && object && CanBeTracked(object, type);
    // Set from this class's own test, before the base has been asked; a refusal clears what was
    // remembered.
    m_trackingGeometry = *accept ? object : NULL_TAG;
    Base::filter(client, object, accept);
}

Tag UICompCoordinateNoteTrackPoint::GetTrackedPointTag()
{
    KZUI_selection_s* selection = GetActiveGit()->ask_context();
    const INFER_PT_data_s* snap = selection->state == KZUI_snap_pick ? GIT_ask_snap_data(selection) : nullptr;
    if (!snap || !LiesInComponent(*snap))
        return NULL_TAG;

    Tag object = snap->first.tag;
    Math::Point3 point = snap->modelPosition;  // In context, the block's own point is the work part's already
    // Point and object must be mapped together, or the attachment point would join a place in one
    // part to an object of another.
    if (Context::IsDesignInContext()) {
        Context::TransformPointToWorkPart(point, point);
        Context::MapObjectToWorkPart(object, object);
    }
    return LEADER_create_attachment_point(object, point);
}

}
