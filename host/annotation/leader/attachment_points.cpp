/*
 * Makes a hidden smart point that follows an object, for a leader to end at.
 */
#include "host/annotation/leader/attachment_points.h"

#include "host/annotation/core/attachment.h"
#include "host/geometry/smart_points.h"
#include "host/part/part_context.h"

namespace Quor {

Tag LEADER_create_attachment_point(Tag object, const Math::Point3& point)
{
    const Annot::Attachment atFirst(object, point);
    // TakeMotion works on a fresh copy, so the captured attachment stays as it was and the motion
    // is added to the first point.
    Headless::SmartPoint* attached = Headless::CreateSmartPoint(CONTEXT_ask_work_part(), { object },
        [=] { return atFirst.GetTouchedPoint() + Annot::Attachment(atFirst).TakeMotion(); });
    if (attached)
        attached->hidden = true;
    return OM_ask_object_tag(attached);
}

}
