/*
 * Remembers for the session which bodies were loaded as pictures only, and answers for objects,
 * occurrences and whole parts. An occurrence is first resolved to its prototype, again and again
 * if need be.
 */
#include "host/geometry/lightweight_bodies.h"

#include <algorithm>
#include <unordered_set>

#include "host/geometry/shapes.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

namespace Quor {

using Headless::GeometricEntity;

namespace {

System::SessionState<std::unordered_set<Tag>> s_lightweightBodies;

bool IsLightweight(const GeometricEntity* entity)
{
    // Climbs from an edge or a face through its bodies until a marked one turns up; a null entity
    // ends the climb with false.
    return entity && (s_lightweightBodies->contains(entity->GetTag()) || IsLightweight(entity->GetBody()));
}

bool HasOnlyLightweightBodies(Tag part)
{
    std::vector<GeometricEntity*> bodies = OM::AskObjectsOfPart<GeometricEntity>(part);
    std::erase_if(bodies, [](const GeometricEntity* entity) { return entity->detail != RM_any_body; });
    // all_of holds for an empty list, so a part without bodies needs the first test.
    return !bodies.empty() && std::ranges::all_of(bodies, IsLightweight);
}

}

bool PART_is_lightweight_only(Tag objectOrPart)
{
    if (OCC_is_entity_occurrence(objectOrPart))
        return PART_is_lightweight_only(OCC_ask_prototype_of_occ(objectOrPart));
    return OM::TagToTypedPointer<PART_part>(objectOrPart)
        ? HasOnlyLightweightBodies(objectOrPart)
        : IsLightweight(OM::TagToTypedPointer<GeometricEntity>(objectOrPart));
}

void Headless::LoadOnlyPictureOf(Tag body) { s_lightweightBodies->insert(body); }

}
