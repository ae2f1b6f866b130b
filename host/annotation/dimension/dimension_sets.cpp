#include "host/annotation/dimension/dimension_sets.h"

#include "host/annotation/core/class_conversion.h"
#include "host/annotation/dimension/dimension_layout.h"
#include "host/automation/description.h"
#include "host/display/view_dependency.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"

namespace Quor::Annot {

using namespace Math;

OM_SCHEMA(DimensionSet, OM::AbstractModelClass);
OM_SCHEMA(ChainDimension, OM::ModelClass);
OM_SCHEMA(BaselineDimension, OM::ModelClass);
OM_SCHEMA(DimensionSetBuilder, OM::ModelClass);

namespace {

const Headless::Describer<DimensionSet> s_describer([](const DimensionSet& set, Headless::Description& text) {
    text.Show("members", set.GetMembers());
    text.Show("offset", set.GetOffset());
});

void TakeEntityType(DimensionSet& set)
{
    set.SetEntityType(RM_dimension_set, set.GetMethod() == chainSet ? chainSetSubtype : baselineSetSubtype);
}

// Of a whole line, the end that is nearer to where the next member ends.
ANNOT_associativity_s FindEndTowards(const MeasurementDimension& member, const MeasurementDimension& next)
{
    const std::optional<Layout> line = member.GetLayout(), further = next.GetLayout();
    if (!line || !further || !member.IsOfWholeLine())
        return member.GetAssociativity(2);
    const auto distanceTo = [&](const Point3& end) {
        return std::abs(Dot(further->terminators[1] - end, line->along));
    };
    return member.GetAssociativity(distanceTo(line->terminators[0]) < distanceTo(line->terminators[1]) ? 1 : 2);
}

// What a member measures in a set of this method.
Measurand MeasurandIn(
    DimensionSetMethod method, const std::vector<MeasurementDimension*>& members, std::size_t position)
{
    Measurand measurand = members[position]->GetDefinition().measurand;
    ANNOT_associativity_s& start = measurand.references[0];
    start = method == chainSet ? FindEndTowards(*members[position - 1], *members[position])
                               : members[0]->GetAssociativity(1);
    if (start.pointType == assocEndOfPickedLine)
        start.pointType = assocSnapPoint;
    return measurand;
}

}

bool DimensionSet::Takes(DimensionSetMethod method, ClassType classType)
{
    return method != noSet && classType >= horizontalClass
        && classType <= (method == chainSet ? parallelClass : perpendicularClass);
}

DimensionSet* DimensionSet::FindOrFound(Tag dimensionOrSet, DimensionSetMethod method, double offset)
{
    auto* first = OM::TagToTypedPointer<MeasurementDimension>(dimensionOrSet);
    if (!first)
        return OM::TagToTypedPointer<DimensionSet>(dimensionOrSet);
    if (first->GetSet() || !Takes(method, first->GetClassType()))
        return first->GetSet();

    DimensionSet* set = method == chainSet ? static_cast<DimensionSet*>(OM::NewObject<ChainDimension>())
                                           : OM::NewObject<BaselineDimension>();
    set->SetOwningPart(first->GetOwningPart());
    TakeEntityType(*set);
    first->SetSetOffset(offset);
    set->Add(*first);
    return set;
}

DimensionSetMethod DimensionSet::GetMethod() const
{
    return OM::Cast<const ChainDimension>(this) ? chainSet : baselineSet;
}

std::vector<MeasurementDimension*> DimensionSet::FindMembers() const
{
    std::vector<MeasurementDimension*> members = m_members.GetRange();
    std::erase(members, nullptr);
    return members;
}

std::vector<Tag> DimensionSet::GetMembers() const
{
    std::vector<Tag> tags;
    for (const MeasurementDimension* member : FindMembers())
        tags.push_back(member->GetTag());
    return tags;
}

MeasurementDimension* DimensionSet::FindDesignatedMember() const
{
    for (int i = 0; i < m_members.GetCount(); i++)
        if (MeasurementDimension* member = m_members.GetNth(i))
            return member;
    return nullptr;
}

Tag DimensionSet::GetDesignatedMember() const { return OM_ask_object_tag(FindDesignatedMember()); }

void DimensionSet::Add(MeasurementDimension& member, Tag next)
{
    const auto* behind = OM::TagToTypedPointer<MeasurementDimension>(next);
    const bool isBetween = behind && behind->GetSet() == this;
    m_members.Insert(isBetween ? m_members.Find(behind) : m_members.GetCount(), &member);
    member.m_set = GetTag();
    Follow(member);
    if (const auto members = FindMembers(); members.size() == 2 && members[1] == &member && members[0]->IsOfWholeLine())
        member.Remeasure(MeasurandIn(GetMethod(), members, 1));
    PlaceMembers();
}

void DimensionSet::Remove(MeasurementDimension& member)
{
    m_members.Remove(m_members.Find(&member), 1);
    member.m_set = NULL_TAG;
    UPDATE_log_entity_to_update(GetTag());
}

double DimensionSet::GetOffset() const { return FindDesignatedMember() ? FindDesignatedMember()->GetSetOffset() : 0; }

void DimensionSet::SetOffset(double offset)
{
    for (MeasurementDimension* member : FindMembers())
        member->SetSetOffset(offset);
    UPDATE_log_entity_to_update(GetTag());
}

bool DimensionSet::CanConvert(DimensionSetMethod method) const
{
    const std::vector<MeasurementDimension*> members = FindMembers();
    for (std::size_t i = 0; i < members.size(); i++)
        if (!Takes(method, members[i]->GetClassType()) || members[i]->IsRetained()
            || (i > 0 && !members[i]->CanRemeasure(MeasurandIn(method, members, i))))
            return false;
    return true;
}

DimensionSet* DimensionSet::Convert(DimensionSet* set, DimensionSetMethod method)
{
    const std::vector<MeasurementDimension*> members = set->FindMembers();
    for (std::size_t i = 1; i < members.size(); i++)
        members[i]->Remeasure(MeasurandIn(method, members, i));
    if (set->GetMethod() != method)
        set = static_cast<DimensionSet*>(
            ConvertClass(set, method == chainSet ? ChainDimension::ThisClassId : BaselineDimension::ThisClassId));
    TakeEntityType(*set);
    return set;
}

void DimensionSet::MoveToPlane(Tag plane)
{
    const std::vector<MeasurementDimension*> members = FindMembers();
    if (!members.empty() && members.front()->AcceptsPlane(plane))
        for (MeasurementDimension* member : members)
            member->SetPlane(plane);
}

bool DimensionSet::IsPmiDisplay() const { return std::ranges::any_of(FindMembers(), &ANNOT_annotation::IsPmiDisplay); }

void DimensionSet::Recompute()
{
    const std::vector<MeasurementDimension*> members = FindMembers();
    if (members.size() > 1)
        return PlaceMembers();
    for (MeasurementDimension* member : members)
        member->m_set = NULL_TAG;
    OM_delete_object(this);
}

void DimensionSet::PlaceMembers()
{
    const std::vector<MeasurementDimension*> members = FindMembers();
    const MeasurementDimension& first = *members.front();
    const std::optional<Layout> leading = first.GetLayout();
    if (!leading)
        return;
    const Point3 line = first.ToPlane(first.GetOrigin());
    const Vector3 outwards =
        Left(leading->along) * std::copysign(1, Turn(leading->along, line - leading->terminators[0]));

    double offset = 0;
    for (MeasurementDimension* member : std::span(members).subspan(1)) {
        offset += member->GetSetOffset() * member->GetScale();
        const std::array<Point3, 2> ends = member->GetLayout().value_or(Layout()).terminators;
        const Point3 middle = Middle(ends[0], ends[1]);
        const Point3 origin = member->FromPlane(middle + outwards * (Dot(line - middle, outwards) + offset));
        if (Distance(origin, member->GetOrigin()) > EQ_ask_number_tolerance()) {
            member->SetOrigin(origin);
            member->UpdateExtent();
        }
    }
}

DimensionSetBuilder::DimensionSetBuilder() { m_DimensionOrSet = OM::NewObject<SELECT_OBJECT>(); }

DimensionSet* DimensionSetBuilder::FindSet() const
{
    const Tag picked = m_DimensionOrSet->GetPick().object;
    return OM::TagToTypedPointer<DimensionSet>(DIM_is_dimension(picked) ? AskDimensionSetFromMember(picked) : picked);
}

Tag AskDimensionSetFromMember(Tag dimension)
{
    const auto* member = OM::TagToTypedPointer<MeasurementDimension>(dimension);
    return member ? OM_ask_object_tag(member->GetSet()) : NULL_TAG;
}

}

namespace Quor {

using namespace Annot;

bool DIM_SET_is_dimension_set(Tag object) { return OM::TagToTypedPointer<DimensionSet>(object); }
bool DIM_CHAIN_is_chain_dimension(Tag set) { return OM::TagToTypedPointer<ChainDimension>(set); }
bool DIM_BASELINE_is_baseline_dimension(Tag set) { return OM::TagToTypedPointer<BaselineDimension>(set); }
bool DIM_SET_is_member_of_chain_or_baseline(Tag dimension) { return AskDimensionSetFromMember(dimension); }

double DIM_SET_ask_offset_prefs(Tag member)
{
    const auto* dimension = OM::TagToTypedPointer<MeasurementDimension>(member);
    return dimension ? dimension->GetSetOffset() : 0;
}

void DIM_SET_set_offset_prefs_no_update(Tag member, double offset)
{
    if (auto* dimension = OM::TagToTypedPointer<MeasurementDimension>(member))
        dimension->SetSetOffset(offset);
}

}
