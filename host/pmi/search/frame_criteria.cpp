/*
 * Decides whether an annotation is a feature control frame that meets a criterion, and registers
 * the function that creates such criteria. Matches tests the style and characteristic once for the
 * frame, then looks for a single row that passes four checks: tolerance, indicators, modifiers and
 * datums. Each check hands the facts of that row to the criterion's own rows, which judge them.
 * The owning part goes along wherever a text is compared.
 */
#include "host/pmi/search/frame_criteria.h"

#include <algorithm>

#include "host/annotation/tolerance/frame_builder.h"
#include "host/interfaces/pmi_search.h"
#include "host/object_model/schema.h"
#include "host/system/numbers.h"

namespace Quor::PMI {

using namespace Annot;

OM_SCHEMA(SearchCriteriaFeatureControlFrameBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(JA::SearchModelViewCollection::interfaceName,
    "CreateFeatureControlFrameCriteriaBuilder",
    &SearchCriteriaBuilder::Create<SearchCriteriaFeatureControlFrameBuilder>);

}

bool SearchCriteriaFeatureControlFrameBuilder::Matches(const ANNOT_annotation& annotation) const
{
    // Any other kind of annotation ends here as no match, so one list of criteria can be tried on
    // PMI of all types.
    const auto* found = OM::Cast<BaseFcf>(&annotation);
    if (!found)
        return false;
    const FcfData& frame = found->GetFcfData();
    const Tag part = annotation.GetOwningPart();
    // The four checks are joined inside any_of so that they apply to the same row. If the first
    // row has the tolerance asked for and only the second has the datum, the frame doesn't match.
    return frame.frameStyle == GetFrameStyleType() && m_characteristic.Holds(frame.characteristic)
        && std::ranges::any_of(frame.rows, [&](const FcfRow& row) {
               return ToleranceHolds(row, part) && IndicatorsHold(row) && ModifiersHold(row, part)
                   && DatumsHold(row, part);
           });
}

bool SearchCriteriaFeatureControlFrameBuilder::ToleranceHolds(const FcfRow& row, Tag part) const
{
    return m_tolerance.Holds(row.tolerance, part) && m_materialCondition.Holds(row.materialModifier)
        && m_zoneShape.Holds(row.zoneShape);
}

bool SearchCriteriaFeatureControlFrameBuilder::IndicatorsHold(const FcfRow& row) const
{
    // One frame row can carry several indicators, so each plane is looked up by type among all of
    // them, while m_indicator only asks whether there is any.
    const auto has = [&](int type) { return std::ranges::count(row.indicators, type, &FcfIndicator::type) > 0; };
    return m_indicator.Holds(!row.indicators.empty()) && m_intersectionPlane.Holds(has(intersectionPlane))
        && m_orientationPlane.Holds(has(orientationPlane)) && m_collectionPlane.Holds(has(collectionPlane))
        && m_directionFeature.Holds(has(directionFeature));
}

bool SearchCriteriaFeatureControlFrameBuilder::ModifiersHold(const FcfRow& row, Tag part) const
{
    using enum FcfModifier;
    const auto has = [&](FcfModifier modifier) { return row.modifiers.contains(modifier); };
    // An absent modifier gives an empty text and never reaches at; number then reads that empty
    // text.
    const auto text = [&](FcfModifier modifier) { return has(modifier) ? row.modifiers.at(modifier) : UString(); };
    const auto number = [&](FcfModifier modifier) { return STR_read_entered_number(text(modifier).utf8_str()); };
    // Both modifiers share one pair of criterion rows, and uz goes first if a frame row has both.
    // With uz and the text 0.2, m_circleU is told that it is present and m_circleUValue gets 0.2;
    // with neither, circleU is looked up and found absent.
    const FcfModifier unequal = has(uz) ? uz : circleU;
    return m_statistical.Holds(has(statistical)) && m_tangentPlane.Holds(has(tangentPlane))
        && m_freeState.Holds(has(freeState)) && m_circleU.Holds(has(unequal)) && m_circleUValue.Holds(number(unequal))
        && m_projected.Holds(has(projected)) && m_projectedValue.Holds(number(projected))
        && m_maximum.Holds(text(maximum), part);
}

// The material condition is that of the datum which is asked for; the extended text may stand in any compartment.
bool SearchCriteriaFeatureControlFrameBuilder::DatumsHold(const FcfRow& row, Tag part) const
{
    // Letter and condition must fit the same datum: if B is asked for at a condition that only A
    // has, the compartment fails. The condition is ignored unless m_datum counts.
    const auto hasDatum = [this](const FcfCompartment& compartment) {
        return !m_datum.Counts() || std::ranges::any_of(compartment.datums, [this](const FcfDatum& datum) {
            return m_datum.Holds(datum.letter) && m_datumCondition.Holds(datum.materialCondition);
        });
    };
    const auto hasText = [&](const FcfCompartment& compartment) {
        return m_extendedText.Holds(compartment.extendedText, part);
    };
    return std::ranges::any_of(row.compartments, hasDatum) && std::ranges::any_of(row.compartments, hasText);
}

}
