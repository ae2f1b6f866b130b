/*
 * Holds the builders for one row of a feature control frame and its parts: datum references, plain
 * or compound, and indicators. FeatureControlFrameDataBuilder::GetRow reads them all into an
 * FcfRow and leaves out what the characteristic, the frame style or a switched-off control doesn't
 * allow. The builders themselves keep such values, so they return when the choice is changed back.
 */
#include "host/annotation/tolerance/frame_row_builder.h"

#include "host/annotation/core/glue_builder.h"
#include "host/interfaces/builder_collections.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/system/settings.h"

namespace Quor::Annot {

OM_SCHEMA(DatumReferenceBuilder, OM::ModelClass);
OM_SCHEMA(CompoundDatumReferenceBuilder, OM::ModelClass);
OM_SCHEMA(FcfIndicatorBuilder, OM::ModelClass);
OM_SCHEMA(FeatureControlFrameDataBuilder, OM::ModelClass);

namespace {

// These builders stand for no object of their own, so there is none to edit.
template <class Builder> int CreatePiece(Tag part, Tag edited, JAX_BASE_BUILDER** builder)
{
    *builder = nullptr;
    // The pointer was cleared first, so a caller who passes an object to edit gets the error code
    // and no builder.
    return edited ? objectIsForeign : CreateInPart<Builder>(part, NULL_TAG, builder);
}

constexpr const char* manager = JA::AnnotationManager::interfaceName;
// Compound references have no creator here, since each row makes its own three.
const JAM::CreatorRegistrant s_creators[] {
    { manager, "CreateDatumReferenceBuilder", &CreatePiece<DatumReferenceBuilder> },
    { manager, "CreateFcfIndicatorBuilder", &CreatePiece<FcfIndicatorBuilder> },
    { manager, "CreateFeatureControlFrameDataBuilder", &CreatePiece<FeatureControlFrameDataBuilder> },
};

// These properties are texts that hold lengths. FeatureControlFrameBuilder::Inherit scales them
// when it copies a row, so a new length of the row belongs in this list.
const Headless::LengthProperties s_lengths(&FeatureControlFrameDataBuilder::ThisClassId,
    { "ToleranceValue", "UnitBasisValue1", "UnitBasisValue2", "ProjectedValue", "CircleUValue",
        "MaximumToleranceValue" });

const System::SettingDefault s_showsIndicators(
    System::SettingKind::CustomerDefault, "Drafting_DisplayIndicatorGroup", true);

// A compound reference that is in use replaces the plain one of the same rank; the two are never
// mixed.
FcfCompartment ReadCompartment(
    const DatumReferenceBuilder& plain, const CompoundDatumReferenceBuilder& compound, const UString& extendedText)
{
    std::vector<FcfDatum> datums = compound.IsCompound() ? compound.GetDatums() : std::vector { plain.GetDatum() };
    // A reference without a letter counts as not set. Letters A, none and B so give "A-B" in the
    // markup rather than "A--B", and a compartment left alone stays empty.
    std::erase_if(datums, [](const FcfDatum& datum) { return datum.letter.empty(); });
    return { std::move(datums), extendedText };
}

}

FcfDatum DatumReferenceBuilder::GetDatum() const
{
    // The order is that of the members of FcfDatum. The last two are both bool, so swapping them
    // would still compile. A new member is needed here and in SetDatum.
    return { GetLetter(), GetMaterialCondition(), GetFreeState(), GetProjected() };
}

void DatumReferenceBuilder::SetDatum(const FcfDatum& datum)
{
    m_Letter = datum.letter;
    m_MaterialCondition = datum.materialCondition;
    m_FreeState = datum.freeState;
    m_Projected = datum.projected;
}

CompoundDatumReferenceBuilder::CompoundDatumReferenceBuilder()
{
    m_CompoundDatumReferenceSetList = OM::NewObject<OBJECT_LIST>();
}

DatumReferenceBuilder* CompoundDatumReferenceBuilder::GetDatumReference(int index) const
{
    return OM::Cast<DatumReferenceBuilder>(m_CompoundDatumReferenceSetList->GetNth(index));
}

std::vector<FcfDatum> CompoundDatumReferenceBuilder::GetDatums() const
{
    std::vector<FcfDatum> datums;
    // Ends at the first index that gives no datum reference, so no count is needed.
    for (int i = 0; const DatumReferenceBuilder* datum = GetDatumReference(i); i++)
        datums.push_back(datum->GetDatum());
    return datums;
}

FcfIndicatorBuilder::FcfIndicatorBuilder() { m_Label = OM::NewObject<DatumReferenceBuilder>(); }

FcfIndicator FcfIndicatorBuilder::GetIndicator() const
{
    // The direction matters for a direction feature only: with direction 1 that one stands in
    // front of the frame, while an intersection plane with the same direction stays behind it.
    const bool standsBefore = GetIndicatorType() == directionFeature && GetDirection() != 0;
    // Of the label only the letter is used; its material condition and modifiers don't show.
    return { GetIndicatorType(), GetSymbol(), m_Label->GetLetter(), standsBefore };
}

FeatureControlFrameDataBuilder::FeatureControlFrameDataBuilder()
{
    m_ToleranceValue = UString(zero);
    // The second unit value isn't set here, and GetRow takes an empty one as no second size.
    m_UnitBasisValue1 = UString(zero);
    // Each rank gets a plain and a compound reference at once, because GetRow dereferences all six
    // without a check.
    for (auto* datum : { &m_PrimaryDatumReference, &m_SecondaryDatumReference, &m_TertiaryDatumReference })
        *datum = OM::NewObject<DatumReferenceBuilder>();
    for (auto* compound :
        { &m_PrimaryCompoundDatumReference, &m_SecondaryCompoundDatumReference, &m_TertiaryCompoundDatumReference })
        *compound = OM::NewObject<CompoundDatumReferenceBuilder>();
    m_Indicators = OM::NewObject<OBJECT_LIST>();
}

bool FeatureControlFrameDataBuilder::IsEdited() const
{
    // A row that stands in no frame builder counts as not edited, as does one whose frame builder
    // has no object yet.
    const GlueBuilder* frame = GlueBuilder::FindAbove(*this);
    return frame && frame->AskObject();
}

FcfRow FeatureControlFrameDataBuilder::GetRow(int characteristic, int frameStyle) const
{
    // Members that aren't named here keep their defaults: a rectangular area, no unit sizes and no
    // indicators. The code below fills them only where they apply.
    FcfRow row { .zoneShape = GetZoneShape(),
        .tolerance = GetToleranceValue(),
        .materialModifier = GetMaterialModifier(),
        .modifiers = GetModifiers(),
        .compartments = {
            ReadCompartment(*m_PrimaryDatumReference, *m_PrimaryCompoundDatumReference, m_PrimaryDatumExtendedText),
            ReadCompartment(
                *m_SecondaryDatumReference, *m_SecondaryCompoundDatumReference, m_SecondaryDatumExtendedText),
            ReadCompartment(*m_TertiaryDatumReference, *m_TertiaryCompoundDatumReference, m_TertiaryDatumExtendedText),
        } };

    // With the unit basis on and values 10 and 20, straightness gets the size 10 alone, flatness
    // with a rectangular area gets 10 and 20, and flatness with a circular area gets 10. A
    // characteristic that is neither per length nor per area gets none.
    if (GetUnitBasis() && (IsPerLength(characteristic) || IsPerArea(characteristic)))
        row.unitSizes.push_back(GetUnitBasisValue1());
    if (GetUnitBasis() && IsPerArea(characteristic)) {
        row.areaSymbol = GetAreaSymbol();
        if (row.areaSymbol == rectangularArea && !GetUnitBasisValue2().empty())
            row.unitSizes.push_back(GetUnitBasisValue2());
    }
    // In a composite frame the indicators stay in the list but aren't read.
    if (frameStyle == singleFrame)
        for (int i = 0; const auto* indicator = OM::Cast<FcfIndicatorBuilder>(m_Indicators->GetNth(i)); i++)
            row.indicators.push_back(indicator->GetIndicator());
    return row;
}

std::map<FcfModifier, UString> FeatureControlFrameDataBuilder::GetModifiers() const
{
    using enum FcfModifier;
    std::map<FcfModifier, UString> modifiers;
    // A modifier that is off gets no entry, so a text left in its field, such as a projected
    // value, doesn't reach the frame.
    const auto add = [&](bool isOn, FcfModifier modifier, const UString& text = {}) {
        if (isOn)
            modifiers.emplace(modifier, text);
    };
    // The switch itself isn't changed: after a change to a material condition without reciprocity
    // the modifier disappears, and it comes back with the maximum or least one.
    add(GetReciprocityRequirement() && AllowsReciprocity(GetMaterialModifier()), reciprocity);
    add(GetMinimaxFeature(), minimax);
    add(GetLeastSquaresFeature(), leastSquares);
    add(GetMinCircumscribedFeature(), minCircumscribed);
    add(GetMaxInscribedFeature(), maxInscribed);
    add(GetFreeState(), freeState);
    add(GetTangentPlane(), tangentPlane);
    add(GetProjected(), projected, GetProjectedValue());
    add(GetCircleU(), circleU, GetCircleUValue());
    // Takes its text from the same property as circleU, so a change of CircleUValue shows behind
    // whichever of the two is on.
    add(GetUz(), uz, GetCircleUValue());
    add(GetStatisticalTolerance(), statistical);
    add(GetCommonZone(), commonZone);
    add(GetDerivedFeature(), derivedFeature);
    add(GetDynamicProfile(), dynamicProfile);
    add(GetMaximumTolerance(), maximum, GetMaximumToleranceValue());
    return modifiers;
}

}
