/*
 * Gathers the bodies that a view or a component shows and answers questions about them: their
 * materials, their reach and whether a section cuts them. A component is expanded by walking down
 * its part and mapping each entity found back to an occurrence in the component above. Materials
 * are kept per part, in a map keyed by the body itself, so an occurrence is traced to its original
 * before the lookup.
 */
#include "host/pmi/section/section_view.h"

#include "host/display/views.h"
#include "host/geometry/dynamic_section.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/system/text.h"

namespace Quor::PMI {

// Those of the bodies of a part.
class BodyMaterials : public OM::TaggedObject {
    OM_CLASS(BodyMaterials, OM::TaggedObject)
public:
    struct Assignment {
        Tag material;
        bool hasPattern;
    };
    OM::Field<std::map<Tag, Assignment>> ofBody { this };
};

OM_SCHEMA(BodyMaterials, OM::ModelClass);

static BodyMaterials& AskMaterialsAround(Tag body)
{
    return *OM::AskRootOfPart<BodyMaterials>(OM::TagToTypedPointer<OM::TaggedObject>(body)->GetOwningPart());
}

void AssignMaterial(Tag body, Tag material, bool hasPattern)
{
    AskMaterialsAround(body).ofBody.Edit()[body] = { material, hasPattern };
}

// Those of the part itself.
static std::vector<Tag> AskEntitiesOfType(Tag part, int type)
{
    std::vector<Tag> entities;
    // A solid is told by its faces, whatever its entity type, while other types must match
    // exactly.
    for (const Headless::GeometricEntity* entity : OM::AskObjectsOfPart<Headless::GeometricEntity>(part))
        if (type == RM_solid ? !entity->faces.IsEmpty() : entity->GetEntityType() == type)
            entities.push_back(entity->GetTag());
    return entities;
}

static std::vector<Tag> AskBodiesInView(Tag view)
{
    const Tag part = PART_ask_part_of_object(view);
    std::vector<Tag> objects = AskEntitiesOfType(part, RM_solid);
    std::ranges::copy(Headless::ComponentsOf(part), std::back_inserter(objects));
    // Display is tested on the part's own bodies and its direct components; what is left is then
    // expanded to bodies.
    std::erase_if(objects, [=](Tag object) { return !DSS_IIF_is_displayed_in_a_view(object, view); });
    return AskBodiesOf(objects);
}

MaterialStatus IsMaterialAndPatternAssignedToBodies(Tag view)
{
    // A missing material ends the search, as nothing is worse. A missing pattern is only noted,
    // since a later body may still lack its material. A view without bodies counts as complete.
    MaterialStatus status = MaterialStatus::complete;
    for (const Tag shown : AskBodiesInView(view)) {
        const Tag body = OCC_ask_original_of_occ(shown);
        const auto& assignments = AskMaterialsAround(body).ofBody.Get();
        const auto found = assignments.find(body);
        // An entry whose material tag no longer leads to an object counts as no material.
        if (found == assignments.end() || !TAG_ask_pointer_of_tag(found->second.material))
            return MaterialStatus::materialIsMissing;
        if (!found->second.hasPattern)
            status = MaterialStatus::patternIsMissing;
    }
    return status;
}

UString DecodeLWSVCrosshatchErrorMessage(MaterialStatus status)
{
    switch (status) {
    case MaterialStatus::materialIsMissing: return "A body has no material.";
    case MaterialStatus::patternIsMissing: return "The material of a body has no crosshatch pattern.";
    default: return {};
    }
}

bool IsLightweightSectionView(Tag view) { return VIEW_is_modeling_type(view) && VIEW_ask_dynamic_section(view); }

void ExtractEntitiesOfTypeFromPartOcc(Tag component, int type, std::vector<Tag>& entities)
{
    const Tag part = OCC_ask_part_of_part_occ(component);
    for (const Tag entity : AskEntitiesOfType(part, type))
        entities.push_back(OCC_ask_occ_of_proto_in_part_occ(entity, component));
    // An inner component is listed in terms of its own part, so it is mapped into the component
    // above first, and the next level builds on that occurrence.
    for (const Tag inner : Headless::ComponentsOf(part))
        ExtractEntitiesOfTypeFromPartOcc(OCC_ask_occ_of_proto_in_part_occ(inner, component), type, entities);
}

std::vector<Tag> AskBodiesOf(Tag object)
{
    if (!OCC_is_part_occurrence(object))
        return { object };
    std::vector<Tag> bodies;
    ExtractEntitiesOfTypeFromPartOcc(object, RM_solid, bodies);
    return bodies;
}

std::vector<Tag> AskBodiesOf(const std::vector<Tag>& objects)
{
    std::vector<Tag> bodies;
    // Insertion fails for a tag seen before, so {7, 9, 7} gives {7, 9}, in the order of first
    // appearance.
    std::set<Tag> found;
    for (const Tag object : objects)
        std::ranges::copy_if(
            AskBodiesOf(object), std::back_inserter(bodies), [&](Tag body) { return found.insert(body).second; });
    return bodies;
}

UString AskFreeViewName(Tag part)
{
    // Gaps are filled first: with "Section 1" and "Section 3" taken, the answer is "Section 2".
    for (int number = 1;; number++)
        if (const UString name = STR_format("Section %d", number); !VIEW_ask_tag_of_view_name(part, name))
            return name;
}

Reach AskReach(const std::vector<Tag>& bodies, const Math::Matrix3& axes, int axis)
{
    return Headless::ReachOf(bodies, Row(axes, axis));
}

bool IsBodyActuallyCut(Tag body, Tag sectionView)
{
    const auto* section = OM::TagToTypedPointer<Display::DynamicSection>(VIEW_ask_dynamic_section(sectionView));
    return section && section->volume->Cuts(body);
}

}
