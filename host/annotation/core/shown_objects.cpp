#include "host/annotation/core/shown_objects.h"

#include <functional>

#include "host/automation/picks.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor::Annot {

using Math::Displacement;

namespace {

using Change = std::function<void(SELECT_OBJECT_pick_s&)>;

void ChangeTag(const BuilderProperty& property, const Change& change)
{
    SELECT_OBJECT_pick_s pick { .object = property.Get().GetTag() };
    const Tag former = pick.object;
    change(pick);
    if (pick.object != former)
        property.Set(pick.object);
}

// With those of its parts and lists.
void ChangePicks(JAX_BASE_BUILDER& builder, const Change& change)
{
    if (auto* selection = OM::Cast<SELECT_OBJECT>(&builder)) {
        SELECT_OBJECT_pick_s pick = selection->GetLastPick();
        change(pick);
        selection->SetPick(pick);
    }
    if (auto* selection = OM::Cast<SELECT_OBJECT_LIST>(&builder))
        selection->ChangePicks(change);
    if (const auto* list = OM::Cast<OBJECT_LIST>(&builder))
        for (int i = 0; i < list->GetCount(); i++)
            if (auto* element = OM::Cast<JAX_BASE_BUILDER>(list->GetNth(i)))
                ChangePicks(*element, change);
    for (const BuilderProperty& property : builder.GetProperties()) {
        if (property.IsPart()) {
            if (auto* part = OM::Cast<JAX_BASE_BUILDER>(property.Get().GetObject()))
                ChangePicks(*part, change);
        } else if (property.Get().GetKind() == Property::Value::TagValue) {
            ChangeTag(property, change);
        }
    }
}

bool LeadAlike(const Displacement& a, const Displacement& b)
{
    using Math::Point3;
    return std::ranges::all_of(std::initializer_list<Point3> { {}, { 1, 0, 0 }, { 0, 1, 0 }, { 0, 0, 1 } },
        [&](const Point3& place) { return Coincide(a(place), b(place)); });
}

// 0 for an object that the part doesn't show there, and for what is no geometry.
Tag FindShown(Tag object, Tag part, const Displacement& displacement)
{
    if (!OM::TagToTypedPointer<Headless::GeometricEntity>(OCC_ask_original_of_occ(object)))
        return NULL_TAG;
    for (const Tag shown : OCC_ask_occs_of_entity_in_part(object, part))
        if (LeadAlike(Displacement(OCC_ask_transform_of_occ(OCC_ask_parent_part_occ(shown))), displacement))
            return shown;
    return NULL_TAG;
}

}

bool GoOverToShownObjects(JAX_BASE_BUILDER& builder, Tag part, const Displacement& displacement)
{
    const auto isForeign = [=](Tag object) {
        return OCC_ask_original_of_occ(object) && PART_ask_part_of_object(object) != part
            && !OM::TagToTypedPointer<VIEW_base>(object);
    };
    bool areShown = true;
    ChangePicks(builder, [&](const SELECT_OBJECT_pick_s& pick) {
        for (const Tag object : { pick.object, pick.object2 })
            areShown &= !isForeign(object) || FindShown(object, part, displacement);
    });
    if (!areShown)
        return false;
    ChangePicks(builder, [&](SELECT_OBJECT_pick_s& pick) {
        for (const auto& [object, point] : { std::pair(&pick.object, &pick.point), { &pick.object2, &pick.point2 } })
            if (isForeign(*object)) {
                *object = FindShown(*object, part, displacement);
                *point = displacement(*point);
            }
    });
    return true;
}

}
