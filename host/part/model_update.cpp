#include "host/part/model_update.h"

#include <optional>
#include <set>
#include <unordered_set>
#include <utility>

#include "host/object_model/schema.h"
#include "host/part/entity_records.h"
#include "host/system/errors.h"
#include "host/system/failing_calls.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

// What waits for the next update. An object of the model, so that undo takes back what was logged.
class UpdateList : public OM::TaggedObject {
    OM_CLASS(UpdateList, OM::TaggedObject)
public:
    static UpdateList& Get();

    OM::Field<std::set<Tag>> condemned { this };
    OM::Field<std::set<Tag>> changed { this };
};

OM_SCHEMA(UpdateList, OM::ModelClass);

System::SessionState<Tag> s_updateList;
System::SessionState<bool> s_running;
System::SessionState<bool> s_locked;
System::SessionState<bool> s_frozen;

UpdateList& UpdateList::Get()
{
    if (auto* list = OM::TagToTypedPointer<UpdateList>(*s_updateList))
        return *list;
    auto* list = OM::NewObject<UpdateList>();
    *s_updateList = list->GetTag();
    return *list;
}

// Takes everything out of a part of the list.
std::set<Tag> Take(OM::Field<std::set<Tag>>& waiting)
{
    return waiting->empty() ? std::set<Tag>() : std::exchange(waiting.Edit(), {});
}

std::vector<Tag> FollowersOf(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<RM_entity>(object);
    return entity ? entity->GetFollowers() : std::vector<Tag>();
}

void AddWithFollowers(Tag object, std::set<Tag>& entities)
{
    if (entities.insert(object).second)
        for (Tag follower : FollowersOf(object))
            AddWithFollowers(follower, entities);
}

// What an object was part of, and what followed it, is brought up to date by the next update.
void Delete(OM::Object* object)
{
    const auto* tagged = OM::Cast<OM::TaggedObject>(object);
    const Tag owner = tagged ? OM_ask_object_tag(tagged->GetOwner()) : NULL_TAG;
    const std::vector<Tag> followers = FollowersOf(OM_ask_object_tag(object));
    OM_delete_object(object);
    for (Tag follower : followers)
        UPDATE_log_entity_to_update(follower);
    UPDATE_log_entity_to_update(owner);
}

// Recomputes what waits, each entity once and after those that it refers to.
class RunningUpdate {
public:
    RunningUpdate() { *s_running = true; }
    ~RunningUpdate() { *s_running = false; }

    void Run()
    {
        while (true) {
            UPDATE_do_delete_no_update();
            m_waiting.clear();
            for (Tag tag : Take(UpdateList::Get().changed))
                AddWithFollowers(tag, m_waiting);
            if (m_waiting.empty())
                break;
            for (Tag tag : m_waiting)
                Recompute(tag);
        }
        if (m_firstError)
            m_firstError->Rethrow();
    }

private:
    void Recompute(Tag tag)
    {
        auto* entity = OM::TagToTypedPointer<RM_entity>(tag);
        if (!entity || !m_waiting.contains(tag) || !m_visited.insert(tag).second)
            return;
        RecomputeReferencedBy(entity);
        try {
            entity->Recompute();
        } catch (...) {
            if (!m_firstError)
                m_firstError = Error::Severe::Convert();
        }
        if (auto* displayed = OM::TagToTypedPointer<RM_displayable_entity>(tag))
            displayed->redraws++;
    }

    // An entity refers to others also through the objects that it consists of.
    void RecomputeReferencedBy(OM::Object* object)
    {
        OM_for_all_referenced_objects(object, [this](OM::Object* referenced) {
            if (OM::Cast<OM::TaggedObject>(referenced))
                Recompute(referenced->GetTag());
            else if (m_visited.insert(referenced->GetTag()).second)
                RecomputeReferencedBy(referenced);
            return 0;
        });
    }

    std::set<Tag> m_waiting;
    std::unordered_set<Tag> m_visited;
    std::optional<Error::Severe> m_firstError;
};

}

bool RM_ask_condemned_state(Tag object) { return UpdateList::Get().condemned->contains(object); }

void UPDATE_log_entity_to_update(Tag object)
{
    if (OM::TagToTypedPointer<RM_entity>(object))
        UpdateList::Get().changed.Edit().insert(object);
}

void UPDATE_log_entity_to_delete(Tag object) { UPDATE_log_object_to_delete(TAG_ask_pointer_of_tag(object)); }

void UPDATE_log_object_to_delete(OM::Object* object)
{
    if (object)
        UpdateList::Get().condemned.Edit().insert(object->GetTag());
}

void UPDATE_unlog_object_from_delete(OM::Object* object)
{
    if (object)
        UpdateList::Get().condemned.Edit().erase(object->GetTag());
}

bool UPDATE_is_entity_logged(Tag object)
{
    return UpdateList::Get().changed->contains(object) || RM_ask_condemned_state(object);
}

bool UPDATE_is_list_empty() { return UpdateList::Get().changed->empty() && UpdateList::Get().condemned->empty(); }

int UPDATE_lock() { return std::exchange(*s_locked, true); }
void UPDATE_set_lock_state(int state) { *s_locked = state != 0; }

bool PN_is_update_frozen() { return *s_frozen; }
void PN_freeze_update() { *s_frozen = true; }
void PN_unfreeze_update() { *s_frozen = false; }

int UPDATE_do_update_no_message()
{
    if (*s_running || *s_locked || *s_frozen)
        return 0;
    if (const std::optional<int> code = Headless::TakeFailure("RunningUpdate", "Run"))
        ERROR_raise(*code);
    RunningUpdate().Run();
    return 0;
}

void UPDATE_do_delete_no_update()
{
    for (Tag tag : Take(UpdateList::Get().condemned))
        Delete(TAG_ask_pointer_of_tag(tag));
}

void UPDATE_delete_objects_immediately(const std::vector<Tag>& objects)
{
    for (Tag tag : objects)
        Delete(TAG_ask_pointer_of_tag(tag));
}

}
