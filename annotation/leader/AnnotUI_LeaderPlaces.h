#pragma once

#include "host/drawing/drawing_maps.h"
#include "host/pmi/design_in_context.h"

// The user sees and touches a leader in a view: on the sheet also one that lies in a view of that sheet, and in the
// assembly one that belongs to a component. Its places are kept in the annotation's own view and part.

namespace Quor::AnnotUI {

inline Math::Point3 ToView(Tag view, Tag ownView, Math::Point3 place)
{
    PMI::IPMIDesignInContextManager::TransformPointToAssembly(place, place);
    return MAP_between_views(ownView, view, place);
}

inline Math::Point3 FromView(Tag view, Tag ownView, const Math::Point3& seen)
{
    Math::Point3 place = MAP_between_views(view, ownView, seen);
    PMI::IPMIDesignInContextManager::TransformPointToWorkPart(place, place);
    return place;
}

}
