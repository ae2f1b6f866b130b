#include "host/object_model/object_tags.h"

#include "host/object_model/object_life.h"

namespace Quor {

int OM_for_all_referenced_objects(OM::Object* owner, const std::function<int(OM::Object*)>& visitor)
{
    if (!owner)
        return 0;
    int answer = 0;
    for (const OM::MemberPlace& member : OM::AskMembers(owner->GetClassId())) {
        if (!member.type->visit)
            continue;
        member.type->visit(reinterpret_cast<const std::byte*>(owner) + member.offset, [&](Tag tag, bool) {
            if (OM::Object* target = answer == 0 ? TAG_ask_pointer_of_tag(tag) : nullptr)
                answer = visitor(target);
        });
    }
    return answer;
}

}
