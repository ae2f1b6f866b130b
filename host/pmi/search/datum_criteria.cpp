#include "host/pmi/search/datum_criteria.h"

#include "host/annotation/tolerance/datum_feature_builder.h"
#include "host/annotation/tolerance/datum_target_builder.h"
#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(SearchCriteriaDatumFeatureSymbolBuilder, OM::ModelClass);
OM_SCHEMA(SearchCriteriaDatumTargetBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_symbolCreator("OrvoOpen.Annotations.SearchModelViewCollection",
    "CreateDatumFeatureSymbolCriteriaBuilder", &SearchCriteriaBuilder::Create<SearchCriteriaDatumFeatureSymbolBuilder>);
const JAM::CreatorRegistrant s_targetCreator("OrvoOpen.Annotations.SearchModelViewCollection",
    "CreateDatumTargetCriteriaBuilder", &SearchCriteriaBuilder::Create<SearchCriteriaDatumTargetBuilder>);

std::optional<double> SizeIf(bool hasIt, double size) { return hasIt ? std::optional(size) : std::nullopt; }

}

bool SearchCriteriaDatumFeatureSymbolBuilder::Matches(const ANNOT_annotation& annotation) const
{
    const auto* datum = OM::Cast<Annot::DraftDatum>(&annotation);
    return datum && (!m_ByDatumFeatureSymbolLabel || datum->GetDatumLabel() == GetDatumFeatureSymbolLabel());
}

bool SearchCriteriaDatumTargetBuilder::HasRowSwitchedOn() const
{
    return m_ByDatumTargetLabel || m_ByDatumTargetType || m_ByDatumMovable || m_ByWidth || m_ByHeight
        || m_ByOuterDiameter || m_ByInnerDiameter || m_ByText;
}

bool SearchCriteriaDatumTargetBuilder::Matches(const ANNOT_annotation& annotation) const
{
    const auto* target = OM::Cast<Annot::DraftDatumTarget>(&annotation);
    if (!target)
        return false;
    const Annot::DatumTargetValues& values = target->GetValues();
    return (!m_ByDatumTargetLabel || values.label == GetDatumTargetLabelText())
        && (!m_ByDatumTargetType || values.type == GetDatumTargetType())
        && (!m_ByDatumMovable || values.isMovable == (GetDatumMovable() != 0)) && SizesHold(values)
        && (!m_ByText || TextHolds(AskPlainText(annotation), m_TextType, m_Text));
}

bool SearchCriteriaDatumTargetBuilder::SizesHold(const Annot::DatumTargetValues& target) const
{
    const bool isRectangle = target.type == Annot::targetRectangular, isRing = target.type == Annot::targetAnnular;
    const bool isRound = isRing || target.type == Annot::targetCircular || target.type == Annot::targetSpherical;
    const Annot::TargetSizes& sizes = target.sizes;
    return (!m_ByWidth || NumberHolds(SizeIf(isRectangle, sizes.width), m_WidthType, m_WidthValue))
        && (!m_ByHeight || NumberHolds(SizeIf(isRectangle, sizes.height), m_HeightType, m_HeightValue))
        && (!m_ByOuterDiameter
            || NumberHolds(SizeIf(isRound, sizes.outerDiameter), m_OuterDiameterType, m_OuterDiameterValue))
        && (!m_ByInnerDiameter
            || NumberHolds(SizeIf(isRing, sizes.innerDiameter), m_InnerDiameterType, m_InnerDiameterValue));
}

}
