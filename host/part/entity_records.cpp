/*
 * Keeps the lists by which entities follow one another, and answers questions about entities by
 * tag. Followers are stored as tags, so a list may name dead objects or the same one twice, and
 * its readers have to sort that out. A tag without a fitting object gives 0 or false in the
 * queries, and the functions that change something then do nothing.
 */
#include "host/part/entity_records.h"

#include <algorithm>
#include <set>

#include "host/automation/description.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"

namespace Quor {

OM_SCHEMA(RM_entity, OM::AbstractModelClass);
OM_SCHEMA(RM_displayable_entity, OM::AbstractModelClass);

static const Headless::Describer<RM_entity> s_entityDescriber([](const RM_entity& entity, Headless::Description& text) {
    text.Add("layer", entity.layer);
    text.Add("hidden", entity.hidden);
});

static const Headless::Describer<RM_displayable_entity> s_displayDescriber(
    [](const RM_displayable_entity& entity, Headless::Description& text) { text.Add("views", entity.views); });

// The last one, because undo runs backwards and takes out the newest entry: 7 from 7, 3, 7 leaves
// 7, 3. The base of a reverse iterator lies one past its element, hence std::prev.
static void RemoveLast(std::vector<Tag>& tags, Tag tag)
{
    if (const auto last = std::find(tags.rbegin(), tags.rend(), tag); last != tags.rend())
        tags.erase(std::prev(last.base()));
}

// Compares with the last follower alone, so a tag can recur further up the list. For an occurrence
// it goes on to the prototype and the parent component, and through theirs if those are
// occurrences too.
void RM_entity::Follow(RM_entity& entity)
{
    // An annotation that follows the cursor comes back to the same object again and again.
    if (entity.m_followers->empty() || entity.m_followers->back() != GetTag()) {
        // Thousands may follow a view: undo only takes this one out again, instead of keeping what the list was before.
        OM::UndoLog::AddHandler([followed = entity.GetTag(), follower = GetTag()] {
            // Looked up by tag, since the followed entity may be gone when undo gets here.
            if (auto* left = OM::TagToTypedPointer<RM_entity>(followed))
                RemoveLast(left->m_followers.Edit(), follower);
        });
        // Stands after AddHandler and ends with this block, so that just the new entry goes
        // unrecorded.
        const OM::UndoLog::Unrecorded recordedAbove;
        entity.m_followers.Edit().push_back(GetTag());
    }

    // An occurrence changes with what it shows, and dies with the component that shows it.
    if (OCC_is_occurrence(entity.GetTag()))
        for (const Tag tag : { OCC_ask_prototype_of_occ(entity.GetTag()), OCC_ask_parent_part_occ(entity.GetTag()) })
            if (auto* source = OM::TagToTypedPointer<RM_entity>(tag))
                Follow(*source);
}

void RM_displayable_entity::cascade_destroy()
{
    // Emptied before the base class does its share, as the extent stands in the index of the part
    // or its views.
    extent = Headless::Extent();
    Base::cascade_destroy();
}

void RM_ask_entity_type_and_subtype(Tag object, int& type, int& subtype)
{
    const auto* entity = OM::TagToTypedPointer<OM::TaggedObject>(object);
    type = entity ? entity->GetEntityType() : 0;
    subtype = entity ? entity->GetEntitySubtype() : 0;
}

int RM_ask_entity_type(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<OM::TaggedObject>(object);
    return entity ? entity->GetEntityType() : 0;
}

int RM_ask_entity_subtype(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<OM::TaggedObject>(object);
    return entity ? entity->GetEntitySubtype() : 0;
}

static bool IsLivingOfClass(Tag object, int classId)
{
    const OM::Object* found = TAG_ask_pointer_of_tag(object);
    return found && found->IsOfClass(classId);
}

int RM_ask_relationship_count(Tag object, int classId)
{
    // A set, because a follower can be listed more than once: 8, 9, 8 counts as 2.
    std::set<Tag> related;
    if (const auto* entity = OM::TagToTypedPointer<RM_entity>(object))
        for (const Tag follower : entity->GetFollowers())
            if (IsLivingOfClass(follower, classId))
                related.insert(follower);
    return static_cast<int>(related.size());
}

void RM_delete_all_relationships(Tag object, int classId)
{
    auto* entity = OM::TagToTypedPointer<RM_entity>(object);
    if (!entity)
        return;
    // Works on a copy and writes it back as one change, which undo can reverse. Dead followers and
    // those of other classes stay in the list; the removed ones aren't destroyed.
    std::vector<Tag> followers = entity->GetFollowers();
    std::erase_if(followers, [=](Tag follower) { return IsLivingOfClass(follower, classId); });
    entity->SetFollowers(std::move(followers));
}

bool RM_is_hidden(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<RM_entity>(object);
    return entity && entity->hidden;
}

bool OM_is_stub(const OM::Object* object)
{
    const auto* entity = OM::Cast<const RM_entity>(object);
    return entity && entity->isStub;
}

void RM_set_got_dumb_state(Tag object, bool state)
{
    if (auto* entity = OM::TagToTypedPointer<RM_entity>(object))
        entity->gotDumb = state;
}

Tag ES_cycle_entities_by_layer(Tag part, int layer, Tag previous)
{
    // Goes on from previous until the layer fits or the part ends with 0. With entities on layers
    // 1 and 5, asking for layer 5 from 0 skips the first and answers the second. The pointer needs
    // no test, as the search yields just objects of RM_entity.
    while ((previous = OM::AskNextObjectOfPart(part, RM_entity::ThisClassId, previous)))
        if (!layer || OM::TagToTypedPointer<RM_entity>(previous)->layer == layer)
            break;
    return previous;
}

}
