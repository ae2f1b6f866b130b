/*
 * Matches datum feature symbols and datum targets against their rows, and registers the functions
 * that create the two builders under the names by which the search collection offers them. An
 * annotation of another class never matches, even with all rows switched off.
 */
#include "host/pmi/search/datum_criteria.h"

#include "host/annotation/tolerance/datum_feature_builder.h"
#include "host/annotation/tolerance/datum_target_builder.h"
#include "host/interfaces/pmi_search.h"
#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(SearchCriteriaDatumFeatureSymbolBuilder, OM::ModelClass);
OM_SCHEMA(SearchCriteriaDatumTargetBuilder, OM::ModelClass);

namespace {

// Create is instantiated for each builder class and brings along its class and PMI type, so a
// criterion of another type is refused.
const JAM::CreatorRegistrant s_symbolCreator(JA::SearchModelViewCollection::interfaceName,
    "CreateDatumFeatureSymbolCriteriaBuilder", &SearchCriteriaBuilder::Create<SearchCriteriaDatumFeatureSymbolBuilder>);
const JAM::CreatorRegistrant s_targetCreator(JA::SearchModelViewCollection::interfaceName,
    "CreateDatumTargetCriteriaBuilder", &SearchCriteriaBuilder::Create<SearchCriteriaDatumTargetBuilder>);

}

bool SearchCriteriaDatumFeatureSymbolBuilder::Matches(const ANNOT_annotation& annotation) const
{
    const auto* datum = OM::Cast<Annot::DraftDatum>(&annotation);
    return datum && m_label.Holds(datum->GetDatumLabel());
}

bool SearchCriteriaDatumTargetBuilder::Matches(const ANNOT_annotation& annotation) const
{
    const auto* target = OM::Cast<Annot::DraftDatumTarget>(&annotation);
    if (!target)
        return false;
    const Annot::DatumTargetValues& values = target->GetValues();
    // All rows must hold, and those that don't count hold by themselves. The text comes last,
    // after the cheaper comparisons.
    return m_label.Holds(values.label) && m_type.Holds(values.type) && m_movable.Holds(values.isMovable ? 1 : 0)
        && SizesHold(values) && WholeTextHolds(m_text, annotation);
}

bool SearchCriteriaDatumTargetBuilder::SizesHold(const Annot::DatumTargetValues& target) const
{
    // A size that the type lacks is passed as no number, whatever is stored for it. A row that
    // wants a width thus turns down a circular target, while a spherical one can still match by
    // its outer diameter.
    const bool isRectangle = target.type == Annot::targetRectangular, isRing = target.type == Annot::targetAnnular;
    const bool isRound = isRing || target.type == Annot::targetCircular || target.type == Annot::targetSpherical;
    const Annot::TargetSizes& sizes = target.sizes;
    return m_width.Holds(NumberIf(isRectangle, sizes.width)) && m_height.Holds(NumberIf(isRectangle, sizes.height))
        && m_outerDiameter.Holds(NumberIf(isRound, sizes.outerDiameter))
        && m_innerDiameter.Holds(NumberIf(isRing, sizes.innerDiameter));
}

}
