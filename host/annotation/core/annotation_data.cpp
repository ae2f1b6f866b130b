#include "host/annotation/core/annotation_data.h"

namespace Quor::OM {

void HeldObjects<Annot::GlueBuilderData>::Visit(
    const Annot::GlueBuilderData& data, const std::function<void(Tag, bool)>& visitor)
{
    const auto refer = [&](Tag object) { visitor(object, false); };
    refer(data.originDefinition.relativePoint);
    refer(data.originDefinition.associatedObject);
    refer(data.plane);
    for (const Annot::LeaderDefinition& leader : data.leaders.GetLeaderList()) {
        refer(leader.GetTerminator().object);
        refer(leader.GetTerminator().object2);
    }
    for (Tag object : data.associatedObjects)
        refer(object);
    if (data.details)
        data.details->VisitObjects(refer);
}

}
