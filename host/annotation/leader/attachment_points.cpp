#include "host/annotation/leader/attachment_points.h"

#include "host/annotation/core/attachment.h"
#include "host/geometry/smart_points.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"

namespace Quor {

Tag LEADER_create_attachment_point(Tag object, const Math::Point3& point)
{
    const Tag prototype = OCC_ask_original_of_occ(object);
    const std::vector<Tag> parents = prototype == object ? std::vector { object } : std::vector { object, prototype };

    const Annot::Attachment atFirst(prototype, OCC_map_to_prototype(object, point));
    Headless::SmartPoint* attached = Headless::CreateSmartPoint(CONTEXT_ask_work_part(), parents, [=] {
        const Math::Point3 place = atFirst.GetTouchedPoint() + Annot::Attachment(atFirst).TakeMotion();
        return Transform(OCC_ask_transform_of_occ(object), place);
    });
    if (attached)
        attached->hidden = true;
    return OM_ask_object_tag(attached);
}

}
