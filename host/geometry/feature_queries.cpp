/*
 * Keeps two sets of tags for the session, one for each origin; marking inserts a tag, asking looks
 * it up, and an object never marked answers false.
 */
#include "host/geometry/feature_queries.h"

#include <set>

#include "host/system/reset.h"

namespace Quor {

namespace {

System::SessionState<std::set<Tag>> s_instantiated, s_componentMembers;

}

bool KLINK_is_object_instantiated(Tag object) { return s_instantiated->contains(object); }
bool Layout2d::IComponentAPI::IsComponentMember(Tag object) { return s_componentMembers->contains(object); }

void Headless::MarkAsInstantiated(Tag object) { s_instantiated->insert(object); }
void Headless::MarkAsComponentMember(Tag object) { s_componentMembers->insert(object); }

}
