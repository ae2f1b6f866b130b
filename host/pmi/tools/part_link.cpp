/*
 * Keeps a PMI in one part showing what a PMI of another part shows. The builder's commit checks
 * each chosen PMI and makes a link for it; the link creates the copy, gives it an empty instance
 * and then fills that from the source's first instance. Recompute takes over content and
 * appearance again, using the placement that was found when the link was made. When the link is
 * deleted, the copy stays as an independent PMI. The KOVA functions tell other code whether a PMI
 * is linked and which one it takes its content from.
 */
#include "host/pmi/tools/part_link.h"

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/core/passing_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/annotation/text/text_symbols.h"
#include "host/automation/description.h"
#include "host/automation/interface_registry.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/pmi/pmi_views.h"
#include "host/pmi/tools/copies.h"
#include "host/pmi/tools/suppression.h"

namespace Quor::PMI {

using Math::Displacement;

OM_SCHEMA(KovaLink, OM::ModelClass);
OM_SCHEMA(KovaLinkBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    "OrvoOpen.Annotations.PmiKovaCollection", "CreateKovaLinkBuilder", &CreateInPart<KovaLinkBuilder>);

const Headless::Describer<KovaLink> s_describer([](const KovaLink& link, Headless::Description& text) {
    text.Show("source", OM_ask_object_tag(link.source));
    text.Show("copy", OM_ask_object_tag(link.copy));
    text.Add("geometry type", link.geometryType.Get());
});

// From the source's part to the target's.
Displacement FindPlacement(Tag source, Tag target)
{
    // Goes through the assembly: with the source's component at x = 100 and the target's at x =
    // 30, a point at x = 10 lies at 110 in the assembly and at 80 in the target's part.
    return Displacement(OCC_ask_transform_of_occ(source))
        .Then(Displacement(OCC_ask_transform_of_occ(target)).GetInverse());
}

// Its place and leaders hang on nothing of the other part: the link moves them. It lies in a plane of its own part, the
// same one wherever the source moves in its plane.
Annot::GlueBuilderData Displace(const ANNOT_annotation& source, const Displacement& placement, Tag part)
{
    Annot::GlueBuilderData data = source.GetData();
    data.origin = placement(data.origin);
    data.originDefinition = {};
    Annot::AssociativityUtils::KeepAngle(data, source.GetLentAngle());
    // A view of the source's part means nothing in this one; ShowSource puts in the view that the
    // copy's instance already has.
    data.view = NULL_TAG;
    data.displacement = data.displacement.Then(placement);
    const Math::Matrix3 axes = placement(source.GetOrientation());
    const Math::Vector3 normal = Row(axes, 2);
    // The plane's point is the foot of the perpendicular from the zero point, not the annotation's
    // origin. With the normal along z, origins (5, 7, 3) and (9, 2, 3) both give (0, 0, 3), so a
    // move within the plane asks for the same plane.
    data.plane = Annot::GetRoot(part)->GetPlane(ToPoint(normal * Dot(normal, ToVector(data.origin))), axes);
    data.planeMethod = Annot::PlaneBuilder::userDefined;
    for (Annot::LeaderDefinition& leader : data.leaders.GetLeaderList()) {
        std::vector<Math::Point3> jogs;
        std::ranges::transform(leader.GetJogs(), std::back_inserter(jogs), placement);
        leader.SetJogs(std::move(jogs));
        leader.SetTerminator({ .point = placement(leader.GetTerminatorPoint()) });
        leader.annotationView = NULL_TAG;
    }
    return data;
}

// The custom symbols in its texts.
std::vector<Tag> AskCarriedSymbols(const PmiObject& pmi)
{
    std::vector<Tag> symbols;
    std::ranges::copy_if(pmi.GetFollowers(), std::back_inserter(symbols), OM::TagToTypedPointer<Annot::BaseUserSymbol>);
    return symbols;
}

void CopyAppendedSymbols(Annot::BaseDimension& dimension)
{
    Annot::AppendedText appended = dimension.GetAppendedText();
    for (Annot::AppendedText::Text& text : appended.texts) {
        text.symbols = Annot::CopySymbolInstances(text.symbols, dimension.GetOwningPart());
        Annot::AttachSymbolInstances(text.symbols, dimension);
    }
    // The loop changed a local copy of the text, so the new symbols count only once it is written
    // back.
    dimension.SetAppendedText(appended);
}

// The symbols in its texts become its own, so that they outlive the source. A commit would count as an edit.
void CopySymbols(ANNOT_annotation& instance)
{
    // Dimensions hold their symbols in the appended text, other annotations in the values of their
    // builder.
    if (auto* dimension = OM::Cast<Annot::BaseDimension>(&instance))
        return CopyAppendedSymbols(*dimension);
    const auto builder = Annot::StartPassingBuilder(instance);
    // Nothing is written when the class has no such builder or no symbol was copied.
    if (!builder || !Annot::CopySymbolInstances(*builder))
        return;
    Annot::AttachSymbolInstances(*builder, instance);
    Annot::GlueBuilderData data = instance.GetData();
    // Only the values come from the builder; place, plane and leaders stay as the link has set
    // them.
    data.values = builder->GetGlueBuilderData().values;
    instance.SetData(data);
}

}

// The source must have an instance, which ValidateForKOVALinking has checked for the builder.
KovaLink* KovaLink::Create(PmiObject& source, Tag targetPart, const Displacement& placement, int geometryType)
{
    auto* link = OM::NewObject<KovaLink>();
    link->SetOwningPart(targetPart);
    link->source = &source;
    link->copy = &CopyWithoutInstances(source, targetPart);
    // Marks the PMI as a copy: AskSource looks for a link only with this set, and a copy cannot
    // become the source of another link.
    link->copy->inherited = true;
    link->geometryType = geometryType;
    link->m_placement = placement;
    link->Follow(source);
    link->Follow(*link->copy);
    // ShowSource fills the instances that are there and makes none, so this one has to come first.
    AddEmptyInstance(*link->copy, *source.displayInstances.GetNth(0));
    link->ShowSource();
    return link;
}

void KovaLink::Recompute()
{
    // With either PMI gone or left without instances there is nothing to keep in step. The link is
    // deleted at once, so no member may be used after that call.
    if (!source || !copy || source->displayInstances.IsEmpty() || copy->displayInstances.IsEmpty()) {
        OM_delete_object(this);
        return;
    }
    copy->TakeContentOf(*source);
    ShowSource();
}

void KovaLink::cascade_destroy()
{
    // While the undo log goes back, the flags are left alone. Otherwise the copy becomes
    // independent and keeps the source's present suppression, or none if the source is gone.
    if (!OM::UndoLog::IsGoingBack() && copy) {
        copy->suppressed = source && SuppressPmiUtils::IsPmiSuppressed(source->GetTag());
        copy->inherited = false;
    }
    // Comes last, as source and copy are still read above.
    Base::cascade_destroy();
}

// By its first instance, which is another one when the user has deleted the first.
void KovaLink::ShowSource()
{
    ANNOT_annotation& shown = *source->displayInstances.GetNth(0);
    // A new instance is followed once, not again at every recompute.
    if (m_followedInstance != shown.GetTag()) {
        m_followedInstance = shown.GetTag();
        Follow(shown);
    }
    const Displacement& placement = m_placement;
    for (ANNOT_annotation* instance : copy->displayInstances.GetRange()) {
        Annot::GlueBuilderData data = Displace(shown, placement, GetOwningPart());
        // Each instance of the copy stays in its own view, whatever view the source is in.
        data.view = instance->GetData().view;
        instance->SetOrientation(placement(shown.GetOrientation()));
        instance->SetOrigin(data.origin);  // An edit may have put it into another plane
        TakeOver(*instance, shown, data);
    }
    // The former symbols are gathered before new ones are attached; later they could not be told
    // apart.
    for (const Tag former : AskCarriedSymbols(*copy))
        UPDATE_log_entity_to_delete(former);
    if (!AskCarriedSymbols(*source).empty())
        for (ANNOT_annotation* instance : copy->displayInstances.GetRange())
            CopySymbols(*instance);
}

KovaLinkBuilder::KovaLinkBuilder()
{
    m_SelectedPMI = OM::NewObject<SELECT_OBJECT_LIST>();
    // Remembered at the start, so that the copies appear in this view even if the work view
    // changes before the commit.
    m_usersView = DSS_VIEW_ask_work_view();
}

bool KovaLinkBuilder::ArePartsDifferent(Tag source, Tag target)
{
    // Components are traced to their parts first, so two components of the same part do not count
    // as different.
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
    for (const Tag pmi : chosen) {
        // A PMI that cannot be linked is passed over and the commit still succeeds. One that was
        // chosen twice is linked once, since the first link already follows it.
        if (!CanLink(pmi))
            continue;
        const KovaLink* link = KovaLink::Create(
            *PmiObject::Find(pmi), KOVA::AskPart(m_target), FindPlacement(m_source, m_target), m_geometryType);
        ShowInView(m_usersView, *link->copy->displayInstances.GetNth(0), m_target);
    }
    return 0;
}

Tag KOVA::AskPart(Tag partOrComponent)
{
    return OCC_is_part_occurrence(partOrComponent) ? OCC_ask_part_of_part_occ(partOrComponent) : partOrComponent;
}

bool KOVA::IsKOVALinked(Tag pmi)
{
    const PmiObject* asked = PmiObject::Find(pmi);
    // True for both ends, because the link follows the source as well as the copy.
    return asked && std::ranges::any_of(asked->GetFollowers(), OM::TagToTypedPointer<KovaLink>);
}

const PmiObject& KOVA::AskSource(const PmiObject& pmi)
{
    // Gives back the PMI itself when it is no linked copy, so callers can compare addresses to
    // tell the two cases apart.
    if (pmi.inherited)
        for (const Tag follower : pmi.GetFollowers())
            if (const auto* link = OM::TagToTypedPointer<KovaLink>(follower); link && link->source)
                return *link->source;
    return pmi;
}

void KOVA::CheckMayChange(const PmiObject& pmi)
{
    if (&AskSource(pmi) != &pmi)
        ERROR_raise(Annot::followsSource);
}

void KOVA::ReleaseCopiesOf(const PmiObject& source)
{
    // Goes through a copy of the list, since deleting a link can change the followers. A link in
    // which this PMI is the copy is left alone.
    for (const Tag follower : std::vector(source.GetFollowers()))
        if (auto* link = OM::TagToTypedPointer<KovaLink>(follower); link && link->source == &source)
            OM_delete_object(link);
}

bool KOVA::ValidateForKOVALinking(Tag source, Tag pmi, Tag target)
{
    const PmiObject* asked = PmiObject::Find(pmi);
    // The test for instances has to stand before the first one is used.
    return asked && !asked->inherited && !SuppressPmiUtils::IsPmiSuppressed(pmi) && !asked->displayInstances.IsEmpty()
        && asked->displayInstances.GetNth(0)->IsPmiDisplay() && asked->GetOwningPart() == AskPart(source) && target
        && KovaLinkBuilder::ArePartsDifferent(source, target) && KovaLinkBuilder::DoUnitsAgree(source, target);
}

}
