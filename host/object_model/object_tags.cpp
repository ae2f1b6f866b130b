#include "host/object_model/object_tags.h"

#include "host/object_model/object_life.h"

namespace Quor {

namespace {

// Visits what the members of an object refer to, until the visitor answers other than 0.
int VisitReferences(const OM::Object& object, const std::function<int(OM::Object*)>& visitor)
{
    int answer = 0;
    for (const OM::MemberPlace& member : OM::AskMembers(object.GetClassId())) {
        if (!member.type->visit)
            continue;
        member.type->visit(reinterpret_cast<const std::byte*>(&object) + member.offset, [&](Tag tag, bool) {
            if (OM::Object* target = answer == 0 ? TAG_ask_pointer_of_tag(tag) : nullptr)
                answer = visitor(target);
        });
    }
    return answer;
}

}

int OM_for_all_referenced_objects(OM::Object* owner, const std::function<int(OM::Object*)>& visitor)
{
    return owner ? VisitReferences(*owner, visitor) : 0;
}

std::vector<OM::Object*> OM_ask_top_objects_referencing(const OM::Object* referenced, int classId)
{
    std::vector<OM::Object*> referencing;
    for (Tag tag = 1; tag < OM::g_tags.count; tag++) {
        OM::Object* object = TAG_ask_pointer_of_tag(tag);
        if (object && object->IsOfClass(classId)
            && VisitReferences(*object, [=](const OM::Object* target) { return target == referenced ? 1 : 0; }))
            referencing.push_back(object);
    }
    return referencing;
}

}
