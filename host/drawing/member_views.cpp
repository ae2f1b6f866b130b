#include "host/drawing/member_views.h"

#include <unordered_map>

#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/object_model/schema.h"
#include "host/object_model/undo_log.h"
#include "host/part/entity_records.h"
#include "host/part/model_update.h"
#include "host/system/reset.h"

namespace Quor::Drawing::ViewMember {

namespace {

// Also of the views that undo has brought back since.
System::SessionState<std::unordered_map<Tag, Math::Matrix4>> s_lastMaps;

Math::Matrix4 FindMapToSheet(Tag view)
{
    const Math::Point3 origin = MAP_model_point_to_drawing_view(view, {});
    const auto axis = [&](const Math::Point3& unit) { return MAP_model_point_to_drawing_view(view, unit) - origin; };
    const Math::Vector3 x = axis({ 1, 0, 0 }), y = axis({ 0, 1, 0 }), z = axis({ 0, 0, 1 });
    return { { x.x, y.x, z.x, origin.x, x.y, y.y, z.y, origin.y, x.z, y.z, z.z, origin.z, 0, 0, 0, 1 } };
}

class ViewOnSheet : public VIEW_base {
    OM_CLASS(ViewOnSheet, VIEW_base)
public:
    void cascade_destroy() override
    {
        if (!OM::UndoLog::IsGoingBack()) {
            (*s_lastMaps)[GetTag()] = FindMapToSheet(GetTag());
            for (ViewOnSheet* view : OM::AskObjectsOfPart<ViewOnSheet>(GetOwningPart()))
                if (view->master == GetTag())
                    OM_delete_object(view);
            DeleteContents(*this);
        }
        Base::cascade_destroy();
    }
};

OM_SCHEMA(ViewOnSheet, OM::ModelClass);

}

VIEW_base* NewView() { return OM::NewObject<ViewOnSheet>(); }

void DeleteContents(const VIEW_base& view)
{
    std::vector<Tag> contents;
    for (const auto* entity : OM::AskObjectsOfPart<RM_displayable_entity>(view.GetOwningPart()))
        if (!entity->GetOwner() && entity->views.GetCount() == 1 && entity->views.GetNth(0) == &view)
            contents.push_back(entity->GetTag());
    UPDATE_delete_objects_immediately(contents);
}

const Math::Matrix4* FindMapOfDeletedView(Tag view)
{
    const auto map = s_lastMaps->find(view);
    return map == s_lastMaps->end() || TAG_ask_pointer_of_tag(view) ? nullptr : &map->second;
}

bool IsDeleted(Tag view) { return FindMapOfDeletedView(view); }

bool IsViewMemberLocked(Tag view)
{
    const auto* asked = OM::TagToTypedPointer<VIEW_base>(view);
    return asked && asked->locked;
}

bool IsViewDependentObjectInLockedView(Tag object) { return IsViewMemberLocked(ES_VDG_ask_first_view(object)); }

}
