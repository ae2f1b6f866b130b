#include "host/annotation/leader/leader_definition.h"

#include "host/annotation/core/annotation_object.h"
#include "host/drawing/drawing_maps.h"

namespace Quor::Annot {

Math::Point3 LeaderDefinition::GetTerminatorPointOnDrawing() const
{
    const bool isElsewhere = GetTerminatorView() != annotationView;
    return isElsewhere ? MAP_model_point_to_drawing_view(GetTerminatorView(), GetTerminatorPoint())
                       : GetTerminatorPoint();
}

LeaderList::LeaderList(const ANNOT_annotation* annotation)
{
    for (int i = 0; annotation && i < annotation->GetNumLeaders(); i++)
        m_leaders.push_back(annotation->GetLeaderDefinition(i));
}

}
