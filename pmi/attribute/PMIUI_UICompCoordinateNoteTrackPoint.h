#pragma once

#include "host/controls/point_field.h"

namespace Quor::PMIUI {

// The point that a coordinate note tracks: on a body, a curve or a point, also in a component.
class UICompCoordinateNoteTrackPoint : public UICOMP_point {
    OM_CLASS(UICompCoordinateNoteTrackPoint, UICOMP_point)
public:
    // Sets the selection up for tracking.
    void SetGetTrackedPointSelection();

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;

    // A new point on the object of a component to which the pick has snapped; 0 for any other pick.
    virtual Tag GetTrackedPointTag();

    // What the filter was asked about last, if it accepted that.
    Tag GetTrackingGeometry() const { return m_trackingGeometry; }
    void SetTrackingGeometry(Tag object) { m_trackingGeometry = object; }

private:
    OM_TAG(m_trackingGeometry);
};

}
