#include "host/part/occurrences.h"

#include <unordered_map>

#include "host/object_model/schema.h"
#include "host/part/component_index.h"
#include "host/part/entity_records.h"
#include "host/part/lengths.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"

namespace Quor {

namespace {

// Shows an object of a part inside an assembly; a component shows a whole part.
class Occurrence : public RM_displayable_entity {
    OM_CLASS(Occurrence, RM_displayable_entity)
public:
    template <class Kind> static Occurrence* Create(const OM::TaggedObject& prototype, Tag part)
    {
        Occurrence* occurrence = OM::NewObject<Kind>();
        occurrence->prototype = prototype.GetTag();
        occurrence->SetOwningPart(part);
        occurrence->SetEntityType(prototype.GetEntityType(), prototype.GetEntitySubtype());
        if (const auto* entity = OM::Cast<RM_entity>(&prototype))
            occurrence->detail = entity->detail.Get();
        return occurrence;
    }

    bool IsPmiDisplay() const override
    {
        const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(prototype);
        return entity && entity->IsPmiDisplay();
    }

    void cascade_destroy() override
    {
        for (const auto& [shownPrototype, occurrence] : shown)
            OM_delete_object(TAG_ask_pointer_of_tag(occurrence));
        Base::cascade_destroy();
    }

    OM::TagField prototype { this };

    // Of an object inside a component.
    OM::ReferenceField<Occurrence> component { this };

    // Of a component: from the part shown to the part that shows it, in its units.
    OM::Field<Math::Matrix4> map { this };

    // What this component shows of its part, made when first asked for.
    std::unordered_map<Tag, Tag> shown;
};

OM_SCHEMA(Occurrence, OM::ModelClass);

// A component that its assembly holds itself. A class of its own, so that finding them doesn't visit what they show.
class TopComponent : public Occurrence {
    OM_CLASS(TopComponent, Occurrence)
public:
    // The members of the base stand before: they say where it is.
    OM::Field<Headless::ComponentPlace> place { this, Headless::ComponentPlace::Of(GetTag()) };
};

OM_SCHEMA(TopComponent, OM::ModelClass);

Occurrence* FindOccurrence(Tag object) { return OM::TagToTypedPointer<Occurrence>(object); }

// At every depth. From the part upwards, so that the other parts of the assembly cost nothing.
std::vector<Tag> ComponentsShowing(Tag part, Tag assembly)
{
    std::vector<Tag> topmost, nested;
    for (const Tag use : Headless::FindUsesOf(part)) {
        const Tag holder = PART_ask_part_of_object(use);
        if (holder == assembly)
            topmost.push_back(use);
        else
            for (const Tag outer : ComponentsShowing(holder, assembly))
                nested.push_back(OCC_ask_occ_of_proto_in_part_occ(use, outer));
    }
    topmost.insert(topmost.end(), nested.begin(), nested.end());
    return topmost;
}

Math::Matrix4 operator*(const Math::Matrix4& a, const Math::Matrix4& b)
{
    Math::Matrix4 product;
    for (int row = 0; row < 4; row++)
        for (int column = 0; column < 4; column++) {
            double& element = product.m[4 * row + column] = 0;
            for (int i = 0; i < 4; i++)
                element += a.m[4 * row + i] * b.m[4 * i + column];
        }
    return product;
}

}

bool OCC_is_occurrence(Tag object) { return FindOccurrence(object) != nullptr; }

bool OCC_is_entity_occurrence(Tag object) { return OCC_is_occurrence(object) && !OCC_is_part_occurrence(object); }

bool OCC_is_part_occurrence(Tag object) { return OCC_ask_part_of_part_occ(object) != NULL_TAG; }

Tag OCC_ask_prototype_of_occ(Tag occurrence)
{
    const Occurrence* asked = FindOccurrence(occurrence);
    return asked ? asked->prototype.Get() : OM_ask_object_tag(TAG_ask_pointer_of_tag(occurrence));
}

Tag OCC_ask_original_of_occ(Tag occurrence)
{
    // It is gone with any component on its way.
    if (const Tag component = OCC_ask_parent_part_occ(occurrence); component && !OCC_ask_original_of_occ(component))
        return NULL_TAG;
    const Tag prototype = OCC_ask_prototype_of_occ(occurrence);
    return OCC_is_occurrence(prototype) ? OCC_ask_original_of_occ(prototype) : prototype;
}

Tag OCC_ask_part_of_part_occ(Tag component)
{
    const Occurrence* asked = FindOccurrence(component);
    if (!asked)
        return NULL_TAG;
    return OM::TagToTypedPointer<PART_part>(asked->prototype) ? asked->prototype
                                                              : OCC_ask_part_of_part_occ(asked->prototype);
}

Math::Matrix4 OCC_ask_transform_of_occ(Tag occurrence)
{
    const Occurrence* asked = FindOccurrence(occurrence);
    if (!asked)
        return {};
    return OCC_ask_transform_of_occ(OM_ask_object_tag(asked->component)) * asked->map
        * OCC_ask_transform_of_occ(asked->prototype);
}

Math::Point3 OCC_map_to_prototype(Tag occurrence, const Math::Point3& place)
{
    const Math::Matrix4 map = OCC_ask_transform_of_occ(occurrence);
    const Math::Point3 origin = Transform(map, {});

    // As long as a unit of the prototype's part is in the root part.
    const Math::Vector3 x = Transform(map, { 1, 0, 0 }) - origin, y = Transform(map, { 0, 1, 0 }) - origin,
                        z = Transform(map, { 0, 0, 1 }) - origin;
    const Math::Vector3 distance = (place - origin) * (1 / Dot(x, x));
    return { Dot(distance, x), Dot(distance, y), Dot(distance, z) };
}

Tag OCC_ask_parent_part_occ(Tag occurrence)
{
    const Occurrence* asked = FindOccurrence(occurrence);
    return asked ? OM_ask_object_tag(asked->component) : NULL_TAG;
}

std::vector<Tag> OCC_ask_occs_of_entity_in_part(Tag object, Tag assembly)
{
    std::vector<Tag> occurrences;
    for (const Tag component : ComponentsShowing(PART_ask_part_of_object(object), assembly))
        if (const Tag occurrence = OCC_ask_occ_of_proto_in_part_occ(object, component))
            occurrences.push_back(occurrence);
    return occurrences;
}

std::vector<Tag> OCC_ask_occurrences_of_entity(Tag object)
{
    return OCC_ask_occs_of_entity_in_part(object, Part::Context::GetCoreRootPartTag());
}

Tag OCC_ask_occ_of_proto_in_part_occ(Tag prototype, Tag component)
{
    const auto* object = OM::TagToTypedPointer<OM::TaggedObject>(prototype);
    Occurrence* showing = FindOccurrence(component);
    if (!object || !showing || !object->GetOwningPart()
        || object->GetOwningPart() != OCC_ask_part_of_part_occ(component))
        return NULL_TAG;

    Tag& shown = showing->shown[prototype];
    if (!FindOccurrence(shown)) {
        const OM::UndoLog::Unrecorded besideTheStep;  // Which may end up as nothing, while the cursor stands on it
        Occurrence* occurrence = Occurrence::Create<Occurrence>(*object, showing->GetOwningPart());
        occurrence->component = showing;
        shown = occurrence->GetTag();
    }
    return shown;
}

bool ASSY_is_piece_part(Tag part) { return !OM::AskNextObjectOfPart(part, TopComponent::ThisClassId, NULL_TAG); }

}

namespace Quor::Headless {

Tag AddComponent(Tag parentPart, Tag part, const Math::Matrix4& map)
{
    const double scale = UnitFactor(PART_ask_units(part), PART_ask_units(parentPart));
    const auto* shown = OM::TagToTypedPointer<PART_part>(part);
    if (!shown || !OM::TagToTypedPointer<PART_part>(parentPart))
        return NULL_TAG;
    if (part == parentPart || !ComponentsShowing(parentPart, part).empty())
        return NULL_TAG;
    auto* component = static_cast<TopComponent*>(Occurrence::Create<TopComponent>(*shown, parentPart));
    component->SetEntityType(RM_component, 0);
    component->map = map * Math::Matrix4 { { scale, 0, 0, 0, 0, scale, 0, 0, 0, 0, scale, 0, 0, 0, 0, 1 } };
    component->place = ComponentPlace::InIndex();
    return component->GetTag();
}

std::vector<Tag> ComponentsOf(Tag part)
{
    std::vector<Tag> components;
    for (const TopComponent* component : OM::AskObjectsOfPart<TopComponent>(part))
        components.push_back(component->GetTag());
    return components;
}

std::vector<Tag> AllComponentsOf(Tag part)
{
    std::vector<Tag> components = ComponentsOf(part);
    for (std::size_t i = 0; i < components.size(); i++)
        for (const Tag inner : ComponentsOf(OCC_ask_part_of_part_occ(components[i])))
            components.push_back(OCC_ask_occ_of_proto_in_part_occ(inner, components[i]));
    return components;
}

}
