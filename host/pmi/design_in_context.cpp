/*
 * Translates objects, points and directions between an assembly and the component that is worked
 * on inside it. A session switch turns this on, and AskShownWorkPart then gives the work
 * occurrence on which the maps rest; while it is off, objects and picks pass through unchanged.
 * Picks go down into the work part, results come back up, and a target view can stand in for the
 * work view.
 */
#include "host/pmi/design_in_context.h"

#include "host/automation/picks.h"
#include "host/display/views.h"
#include "host/math/displacement.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

namespace Quor::PMI {

using namespace Math;

namespace {

System::SessionState<bool> s_designInContext;
System::SessionState<Tag> s_targetView;

// 0 unless the object lies in the component or in one below it.
Tag AsShownPartHasIt(Tag object, Tag component)
{
    // Ends the recursion: the object is already in the component's own part.
    if (PART_ask_part_of_object(object) == OCC_ask_part_of_part_occ(component))
        return object;
    const Tag parent = OCC_ask_parent_part_occ(object);
    if (!parent)
        return NULL_TAG;
    const Tag prototype = OCC_ask_prototype_of_occ(object);
    // Climbs until the parent is the component, then rebuilds the path from there. For a face f in
    // D, with D below component C, the parent D is first mapped to its occurrence in C's part, and
    // then f is looked up in that occurrence.
    return parent == component ? prototype
                               : OCC_ask_occ_of_proto_in_part_occ(prototype, AsShownPartHasIt(parent, component));
}

}

bool IPMIDesignInContextManager::IsDesignInContext() { return *s_designInContext; }

void IPMIDesignInContextManager::SetDesignInContext(bool on) { *s_designInContext = on; }

Tag IPMIDesignInContextManager::AskShownWorkPart() { return *s_designInContext ? CONTEXT_ask_work_occ() : NULL_TAG; }

int IPMIDesignInContextManager::MapObjectToWorkPart(Tag object, Tag& inWorkPart)
{
    const Tag shownWorkPart = AskShownWorkPart();
    inWorkPart = shownWorkPart ? AsShownPartHasIt(object, shownWorkPart) : object;
    return inWorkPart ? usable : unusable;
}

Tag IPMIDesignInContextManager::AsWorkPartHasIt(Tag object)
{
    Tag own = NULL_TAG;
    return MapObjectToWorkPart(object, own) == usable ? own : object;
}

SELECT_OBJECT_pick_s IPMIDesignInContextManager::MapPickToWorkPart(SELECT_OBJECT_pick_s pick)
{
    if (!IsDesignInContext() || pick == SELECT_OBJECT_pick_s {})
        return pick;
    // The tag is passed by value, so the same variable can take the result. One unusable object
    // empties the whole pick, as half a pick would mix two parts.
    for (Tag* object : { &pick.object, &pick.object2 })
        if (*object && MapObjectToWorkPart(*object, *object) == unusable)
            return {};
    TransformPointToWorkPart(pick.point, pick.point);
    if (pick.object2)
        TransformPointToWorkPart(pick.point2, pick.point2);
    return pick;
}

int IPMIDesignInContextManager::MapObjectToAssembly(Tag object, Tag& inAssembly)
{
    const Tag occurrence = OCC_ask_occ_of_proto_in_part_occ(object, AskShownWorkPart());
    // An object without an occurrence there is answered as it is, so just a 0 tag comes out
    // unusable.
    inAssembly = occurrence ? occurrence : object;
    return inAssembly ? usable : unusable;
}

void IPMIDesignInContextManager::TransformPointToWorkPart(const Point3& point, Point3& mapped)
{
    mapped = OCC_map_to_prototype(AskShownWorkPart(), point);
}

void IPMIDesignInContextManager::TransformPointToAssembly(const Point3& point, Point3& mapped)
{
    mapped = Transform(OCC_ask_transform_of_occ(AskShownWorkPart()), point);
}

void IPMIDesignInContextManager::TransformVectorToAssembly(const Vector3& vector, Vector3& mapped)
{
    const Math::Displacement toAssembly(OCC_ask_transform_of_occ(AskShownWorkPart()));
    // A transform that scales would change the length. With a scale of 2, a vector of length 3
    // becomes 6 long; its unit vector times 3 restores the length.
    mapped = Unit(toAssembly(vector)) * Length(vector);
}

void IPMIDesignInContextManager::SetTargetView(Tag view) { *s_targetView = view; }

Tag IPMIDesignInContextManager::GetTargetView()
{
    // The tag is looked up anew at each call, so a view deleted in the meantime gives way to the
    // work view just as 0 does.
    return TAG_ask_pointer_of_tag(*s_targetView) ? *s_targetView : DSS_VIEW_ask_work_view();
}

}
