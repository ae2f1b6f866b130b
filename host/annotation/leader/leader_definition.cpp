/*
 * Maps a leader's end to the sheet, tells whether its association is retained, and collects the
 * leaders of an annotation.
 */
#include "host/annotation/leader/leader_definition.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/associativity.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/member_views.h"

namespace Quor::Annot {

Math::Point3 LeaderDefinition::GetTerminatorPointOnDrawing() const
{
    // Without a space the point already lies in the annotation's view, so only the step onto the
    // sheet remains.
    const Tag view = MAP_ask_space_of_object(GetTerminatorObject(), GetTerminatorView());
    return MAP_onto_sheet(
        annotationView, view ? MAP_between_views(view, annotationView, GetTerminatorPoint()) : GetTerminatorPoint());
}

bool LeaderDefinition::IsAssocRetained() const
{
    // A deleted view settles the answer before the object is asked.
    if (Drawing::ViewMember::IsDeleted(m_terminator.view))
        return true;
    return m_terminator.object && AssociativityUtils::GetAssociativityStatus(m_terminator.object, 0) != 0;
}

LeaderList::LeaderList(const ANNOT_annotation* annotation)
{
    // A null annotation gives an empty list.
    for (int i = 0; annotation && i < annotation->GetNumLeaders(); i++)
        m_leaders.push_back(annotation->GetLeaderDefinition(i));
}

}
