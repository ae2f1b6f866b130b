/*
 * Reads and extends the list of views that an object keeps in its views field. An object with an
 * empty list depends on none, and the order of the list decides which view is the first. Tags of
 * other kinds of objects are answered with 0 or false, or ignored.
 */
#include "host/display/view_dependency.h"

#include "host/display/views.h"
#include "host/part/entity_records.h"
#include "host/part/occurrences.h"

namespace Quor {

Tag ES_VDG_ask_first_view(Tag object)
{
    if (const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object))
        for (const OM::TaggedObject* view : entity->views.GetRange())
            if (view)
                return view->GetTag();
    return NULL_TAG;
}

bool ES_VDE_is_showvw(Tag view)
{
    const auto* asked = OM::TagToTypedPointer<VIEW_base>(view);
    return asked && asked->showsEdits;
}

void ES_VDE_show_in_view(Tag object, Tag view)
{
    // The hidden flag holds for the object as a whole, so the dependence is what confines it to
    // this view once the flag is cleared.
    ES_VDG_make_dependent_in_view(object, view);
    if (auto* entity = OM::TagToTypedPointer<RM_entity>(object))
        entity->hidden = false;
}

bool ES_VDG_is_dependent_in_view(Tag object, Tag view)
{
    const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object);
    const auto* showing = OM::TagToTypedPointer<OM::TaggedObject>(view);
    return entity && showing && entity->views.Find(showing) >= 0;
}

bool ES_VDE_is_drafting_component(Tag object)
{
    return OCC_is_part_occurrence(object) && ES_VDG_ask_first_view(object);
}

void ES_VDG_make_dependent_in_view(Tag object, Tag view)
{
    auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object);
    auto* showing = OM::TagToTypedPointer<OM::TaggedObject>(view);
    // A view is listed once: adding it again changes neither the list nor its order.
    if (!entity || !showing || entity->views.Find(showing) >= 0)
        return;
    entity->views.Append(showing);
    entity->extent = entity->extent.Get();
}

}
