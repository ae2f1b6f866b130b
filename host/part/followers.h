#pragma once

#include <unordered_set>

#include "host/part/entity_records.h"

namespace Quor {

// The living followers of a kind that pass a test, each once: an entity may follow another one more than once.
template <class Kind, class Test> std::vector<Tag> FindFollowers(const RM_entity& entity, Test belongs)
{
    std::vector<Tag> found;
    std::unordered_set<Tag> known;
    for (const Tag tag : entity.GetFollowers())
        if (const auto* follower = OM::TagToTypedPointer<Kind>(tag);
            follower && !RM_ask_condemned_state(tag) && belongs(*follower) && known.insert(tag).second)
            found.push_back(tag);
    return found;
}

}
