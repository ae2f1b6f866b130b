#include "host/pmi/part_link.h"

#include "host/annotation/core/glue_builder.h"
#include "host/automation/description.h"
#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/pmi/copies.h"

namespace Quor::PMI {

using namespace Math;

OM_SCHEMA(KovaLink, OM::ModelClass);
OM_SCHEMA(KovaLinkBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    "OrvoOpen.Annotations.PmiKovaCollection", "CreateKovaLinkBuilder", &KovaLinkBuilder::Create);

const Headless::Describer<KovaLink> s_describer([](const KovaLink& link, Headless::Description& text) {
    text.Show("source", OM_ask_object_tag(link.source));
    text.Show("copy", OM_ask_object_tag(link.copy));
    text.Add("geometry type", link.geometryType.Get());
});

// From the source's part to the target's.
Matrix4 FindPlacement(Tag source, Tag target)
{
    const auto map = [&](const Point3& place) {
        return OCC_map_to_prototype(target, Transform(OCC_ask_transform_of_occ(source), place));
    };
    const Point3 o = map({});
    const Vector3 x = map({ 1, 0, 0 }) - o, y = map({ 0, 1, 0 }) - o, z = map({ 0, 0, 1 }) - o;
    return { { x.x, y.x, z.x, o.x, x.y, y.y, z.y, o.y, x.z, y.z, z.z, o.z, 0, 0, 0, 1 } };
}

// The copy hangs on nothing of the other part: the link moves it.
void ShowAt(const Matrix4& placement, const ANNOT_annotation& source, ANNOT_annotation& copy)
{
    Annot::GlueBuilderData data = source.GetData();
    data.origin = Transform(placement, data.origin);
    data.originDefinition = {};
    data.view = data.plane = NULL_TAG;
    for (Annot::LeaderDefinition& leader : data.leaders.GetLeaderList())
        leader.SetTerminator({ .point = Transform(placement, leader.GetTerminatorPoint()) });
    ANNOT_annotation& shown = TakeOver(copy, data);

    const auto axis = [&](int row) {
        return Transform(placement, ToPoint(Row(source.GetOrientation(), row))) - Transform(placement, {});
    };
    shown.SetOrientation(FromRows(axis(0), axis(1), axis(2)));
}

}

KovaLink* KovaLink::Create(PmiObject& source, Tag targetPart, const Matrix4& placement, int geometryType)
{
    auto* link = OM::NewObject<KovaLink>();
    link->SetOwningPart(targetPart);
    link->source = &source;
    link->copy = CopyPmi(source, targetPart, { source.displayInstances.GetNth(0) });
    link->copy->inherited = true;
    link->geometryType = geometryType;
    link->m_placement = placement;
    for (RM_entity* followed :
        std::initializer_list<RM_entity*> { &source, source.displayInstances.GetNth(0), link->copy })
        link->Follow(*followed);
    link->Recompute();
    return link;
}

void KovaLink::Recompute()
{
    if (!source || !copy || source->displayInstances.IsEmpty() || copy->displayInstances.IsEmpty()) {
        OM_delete_object(this);
        return;
    }
    copy->TakeContentOf(*source);
    ShowAt(m_placement, *source->displayInstances.GetNth(0), *copy->displayInstances.GetNth(0));
}

int KovaLinkBuilder::Create(Tag part, Tag, JAX_BASE_BUILDER** builder)
{
    *builder = OM::NewObject<KovaLinkBuilder>();
    (*builder)->SetOwningPart(part);
    return 0;
}

bool KovaLinkBuilder::ArePartsDifferent(Tag source, Tag target)
{
    return KOVA::AskPart(source) != KOVA::AskPart(target);
}

bool KovaLinkBuilder::DoUnitsAgree(Tag source, Tag target)
{
    return PART_ask_units(KOVA::AskPart(source)) == PART_ask_units(KOVA::AskPart(target));
}

bool KovaLinkBuilder::CanLink(Tag pmi) const
{
    return !KOVA::IsKOVALinked(pmi) && KOVA::ValidateForKOVALinking(m_source, pmi, m_target);
}

int KovaLinkBuilder::Commit()
{
    const std::vector<Tag> chosen = m_SelectedPMI->GetObjects();
    if (chosen.empty() || !IsPairToBeChecked(m_source, m_target))
        return Annot::inputIsMissing;
    for (const Tag pmi : chosen)
        if (CanLink(pmi))
            KovaLink::Create(
                *PmiObject::Find(pmi), KOVA::AskPart(m_target), FindPlacement(m_source, m_target), m_geometryType);
    return 0;
}

Tag KOVA::AskPart(Tag partOrComponent)
{
    return OCC_is_part_occurrence(partOrComponent) ? OCC_ask_part_of_part_occ(partOrComponent) : partOrComponent;
}

bool KOVA::IsKOVALinked(Tag pmi)
{
    const PmiObject* asked = PmiObject::Find(pmi);
    return asked && std::ranges::any_of(asked->GetFollowers(), OM::TagToTypedPointer<KovaLink>);
}

bool KOVA::ValidateForKOVALinking(Tag source, Tag pmi, Tag target)
{
    const PmiObject* asked = PmiObject::Find(pmi);
    return asked && !asked->inherited && !asked->displayInstances.IsEmpty() && asked->GetOwningPart() == AskPart(source)
        && target && KovaLinkBuilder::ArePartsDifferent(source, target)
        && KovaLinkBuilder::DoUnitsAgree(source, target);
}

}
