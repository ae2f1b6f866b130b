/*
 * Tells which views are standard ones, by name, and which belong to a set. A set is an object of
 * its own in the part of its views; the views don't know about it, so membership is found by a
 * search through the sets of the part.
 */
#include "host/display/view_sets.h"

#include <algorithm>

#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/part/parts.h"

namespace Quor {

namespace {

class ViewSet : public OM::TaggedObject {
    OM_CLASS(ViewSet, OM::TaggedObject)
public:
    OM::Field<std::vector<Tag>> views { this };
};

OM_SCHEMA(ViewSet, OM::ModelClass);

}

bool VIEW_is_canned(Tag view)
{
    constexpr std::string_view names[] { "Top", "Bottom", "Front", "Back", "Left", "Right", "Isometric", "Trimetric" };
    const auto* found = OM::TagToTypedPointer<VIEW_base>(view);
    // The whole name must match, in the same case: "Top" does, "top" or "Top 2" doesn't.
    return found && std::ranges::count(names, std::string_view(found->GetUserName().utf8_str())) > 0;
}

bool VIEW_is_member_of_view_set(Tag view)
{
    return std::ranges::any_of(OM::AskObjectsOfPart<ViewSet>(PART_ask_part_of_object(view)),
        [=](const ViewSet* set) { return std::ranges::count(set->views.Get(), view) > 0; });
}

Tag Headless::CreateViewSet(const std::vector<Tag>& views)
{
    auto* set = OM::NewObject<ViewSet>();
    // The first view decides the part. Membership is looked up in a view's own part, so views of
    // another part would not be found.
    set->SetOwningPart(PART_ask_part_of_object(views.at(0)));
    set->views = views;
    return set->GetTag();
}

}
