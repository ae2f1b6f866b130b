/*
 * Finds which PMI annotations stand on one another by following their origins. GetStack goes down
 * to the lowest annotation and from there climbs through the followers; the leader and object
 * queries go through its result. Each PMI is represented by its first display instance, and the
 * order is worked out from the links on every call.
 */
#include "host/pmi/stacks.h"

#include <algorithm>

#include "host/pmi/pmi_object.h"

namespace Quor::PMI {

namespace {

// None for what is no PMI.
ANNOT_annotation* FindInstance(Tag object)
{
    const PmiObject* pmi = PmiObject::Find(object);
    return pmi && !pmi->displayInstances.IsEmpty() ? pmi->displayInstances.GetNth(0) : nullptr;
}

const ANNOT_annotation* FindLower(const ANNOT_annotation& annotation)
{
    return FindInstance(OM_ask_object_tag(annotation.FindStackBase()));
}

// Of any of its PMI's instances.
std::vector<Tag> AskFollowers(Tag annotation)
{
    // Followers may hang on any instance, so all are asked. The same PMI can turn up twice, which
    // GetStack filters out.
    std::vector<Tag> instances, followers;
    PMI_ask_display_instances(annotation, instances);
    for (const Tag instance : instances)
        std::ranges::copy(
            OM::TagToTypedPointer<ANNOT_annotation>(instance)->GetFollowers(), std::back_inserter(followers));
    return followers;
}

const ANNOT_annotation* FindLowest(const ANNOT_annotation& annotation)
{
    // Origins that a builder has tied in a circle end where it closes.
    std::vector<const ANNOT_annotation*> way { &annotation };
    while (const ANNOT_annotation* lower = FindLower(*way.back())) {
        // With A on B and B on A, the way from A is A, B; the next would be A again, so B is the
        // answer.
        if (std::ranges::find(way, lower) != way.end())
            break;
        way.push_back(lower);
    }
    return way.back();
}

}

std::vector<Tag> PmiStackManager::GetStack(Tag annotation)
{
    const ANNOT_annotation* asked = FindInstance(annotation);
    if (!asked)
        return {};
    std::vector<Tag> stack { FindLowest(*asked)->GetTag() };
    // The stack grows while it is walked, so members are reached by index, and the followers of
    // new ones get their turn later.
    for (std::size_t i = 0; i < stack.size(); i++)
        for (const Tag follower : AskFollowers(stack[i])) {
            const ANNOT_annotation* upper = FindInstance(follower);
            // Following alone is not enough: the origin of the follower must also rest on this
            // very member.
            if (upper && FindLower(*upper) == FindInstance(stack[i])
                && std::ranges::find(stack, upper->GetTag()) == stack.end())
                stack.push_back(upper->GetTag());
        }
    return stack.size() > 1 ? stack : std::vector<Tag>();
}

bool PmiStackManager::IsStackWithLeader(Tag annotation)
{
    return std::ranges::any_of(GetStack(annotation),
        [](Tag member) { return OM::TagToTypedPointer<ANNOT_annotation>(member)->GetNumLeaders() > 0; });
}

bool PmiStackManager::IsPmiSymbolTopOfStack(Tag annotation)
{
    const ANNOT_annotation* asked = FindInstance(annotation);
    return asked && FindLower(*asked);
}

int PmiStackManager::GetStackAssociatedObjects(Tag annotation, std::vector<Tag>& objects, int)
{
    // An annotation that stands alone has an empty stack and so gives no objects, even if it has
    // some itself.
    objects.clear();
    for (Tag member : GetStack(annotation)) {
        PMI_associated_objects_s record;
        PMI_ask_associated_objects(member, record);
        for (Tag object : record.objects)
            if (std::ranges::find(objects, object) == objects.end())
                objects.push_back(object);
    }
    return static_cast<int>(objects.size());
}

void PmiStackManager::Stack(Tag annotation, Tag onto)
{
    ANNOT_annotation* upper = FindInstance(annotation);
    const ANNOT_annotation* lower = FindInstance(onto);
    // A common lowest member means that both are in one stack already, or are the same annotation;
    // tying them again could close a circle.
    if (!upper || !lower || FindLowest(*lower) == FindLowest(*upper))
        return;
    const std::vector<Tag> stack = GetStack(onto);
    // The new one goes on the last member, not on the one named: onto A in a stack of A, B, C, it
    // is tied to C.
    upper->SetOriginDefinition(
        { .type = originOffsetCharacter, .associatedObject = stack.empty() ? lower->GetTag() : stack.back() });
    upper->StandInStack();
}

}
