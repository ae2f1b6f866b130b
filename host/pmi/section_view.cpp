/*
 * Measures bodies against the axes of a section view and checks their materials. Components are
 * expanded to occurrences of their bodies, level by level. A body's reach comes from its edges,
 * flattened in a frame whose first axis is the one asked about, and a body counts as cut if the
 * section plane lies inside its reach along the plane's normal. Materials are stored per part
 * under the body itself, so occurrences are traced to their prototypes first.
 */
#include "host/pmi/section_view.h"

#include "host/display/views.h"
#include "host/geometry/curve_sections.h"
#include "host/geometry/dynamic_section.h"
#include "host/geometry/planar_curves.h"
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

MaterialStatus IsMaterialAndPatternAssignedToBodies(const std::vector<Tag>& bodies)
{
    // A missing pattern is only noted, as a later body may still lack its material, which is worse
    // and ends the search. An empty list is complete.
    MaterialStatus status = MaterialStatus::complete;
    for (const Tag shown : bodies) {
        const Tag body = OCC_ask_prototype_of_occ(shown);
        const auto& assignments = AskMaterialsAround(body).ofBody.Get();
        const auto found = assignments.find(body);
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

std::vector<Tag> AskBodiesOf(Tag object)
{
    if (!OCC_is_part_occurrence(object))
        return { object };
    std::vector<Tag> bodies;
    const Tag part = OCC_ask_part_of_part_occ(object);
    // Whatever has faces counts as a body, without regard to its entity type.
    for (const Headless::GeometricEntity* entity : OM::AskObjectsOfPart<Headless::GeometricEntity>(part))
        if (!Headless::FacesOf(entity->GetTag()).empty())
            bodies.push_back(OCC_ask_occ_of_proto_in_part_occ(entity->GetTag(), object));
    for (const Tag inner : Headless::ComponentsOf(part))
        std::ranges::copy(AskBodiesOf(OCC_ask_occ_of_proto_in_part_occ(inner, object)), std::back_inserter(bodies));
    // Entities or inner components without an occurrence in this component leave null tags, which
    // are dropped once both loops are through.
    std::erase(bodies, NULL_TAG);
    return bodies;
}

std::vector<Tag> AskBodiesOf(const std::vector<Tag>& objects)
{
    std::vector<Tag> bodies;
    for (const Tag object : objects)
        std::ranges::copy(AskBodiesOf(object), std::back_inserter(bodies));
    return bodies;
}

UString AskFreeViewName(Tag part)
{
    // Takes the lowest free number, so a gap left by a deleted view is used again.
    for (int number = 1;; number++)
        if (const UString name = STR_format("Section %d", number); !VIEW_ask_tag_of_view_name(part, name))
            return name;
}

Reach AskReach(const std::vector<Tag>& bodies, const Math::Matrix3& axes, int axis)
{
    // The axis asked about comes first and the others follow in turn, so axis 2 gives rows 2, 0,
    // 1. The reach is then always the x range of the box.
    const Planar::Frame frame { Math::FromRows(Row(axes, axis), Row(axes, (axis + 1) % 3), Row(axes, (axis + 2) % 3)) };
    Planar::Box box;
    for (const Tag body : bodies) {
        std::vector<Tag> edges = Headless::EdgesOf(OCC_ask_prototype_of_occ(body));
        // The edges come from the prototype, so for an occurrence they are exchanged for those in
        // its component, to be measured where the component places them.
        if (const Tag component = OCC_ask_parent_part_occ(body))
            for (Tag& edge : edges)
                edge = OCC_ask_occ_of_proto_in_part_occ(edge, component);
        for (const Planar::Stroke& stroke : frame.Flatten(edges))
            box = box.With(stroke.GetBox());
    }
    // A box that took in no stroke still has its low above its high, and gives the default reach.
    return box.low.x <= box.high.x ? Reach { box.low.x, box.high.x } : Reach {};
}

// The place must lie inside by more than the resolution at both ends: a reach from 0 to 10 spans
// 5, but not 10, where a plane merely touches the body.
bool Reach::Spans(double place) const { return low < place - Planar::resolution && high > place + Planar::resolution; }

bool IsBodyActuallyCut(Tag body, Tag sectionView)
{
    const auto* section = OM::TagToTypedPointer<Display::DynamicSection>(VIEW_ask_dynamic_section(sectionView));
    // A view without a section, or whose section has no plane, cuts nothing by this test.
    if (!section || !section->hasPlane)
        return false;
    const Math::Matrix3& axes = section->orientation;
    // Row 2 is the normal of the plane, and the plane's place is its origin measured along it.
    // With the normal (0, 0, 1) and the origin (3, 4, 5) the place is 5, so a body from 0 to 10 in
    // Z is cut.
    return AskReach({ body }, axes, 2).Spans(Dot(section->origin.Get() - Math::Point3 {}, Row(axes, 2)));
}

}
