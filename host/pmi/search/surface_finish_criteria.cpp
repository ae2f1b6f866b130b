/*
 * Decides whether an annotation is a surface finish symbol that fits the rows of a search. Matches
 * casts the annotation, then asks the type row, the ten text rows and the tolerance rows in turn,
 * and stops at the first that doesn't hold.
 */
#include "host/pmi/search/surface_finish_criteria.h"

#include "host/interfaces/pmi_search.h"
#include "host/object_model/schema.h"
#include "host/pmi/symbol/surface_finish_builder.h"

namespace Quor::PMI {

OM_SCHEMA(SearchCriteriaSurfaceFinishBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(JA::SearchModelViewCollection::interfaceName,
    "CreateSurfaceFinishCriteriaBuilder", &SearchCriteriaBuilder::Create<SearchCriteriaSurfaceFinishBuilder>);

}

bool SearchCriteriaSurfaceFinishBuilder::Matches(const ANNOT_annotation& annotation) const
{
    const auto* found = OM::Cast<SMSP_INST_combined_base>(&annotation);
    // Another kind of annotation never matches, whatever the rows hold.
    if (!found)
        return false;
    const Annot::SurfaceFinishData& symbol = found->GetValues();
    return m_type.Holds(SurfaceFinish::AskOptionOfType(symbol.symbolType))
        && TextsHold(symbol, annotation.GetOwningPart()) && ToleranceHolds(symbol);
}

bool SearchCriteriaSurfaceFinishBuilder::TextsHold(const Annot::SurfaceFinishData& symbol, Tag part) const
{
    using enum SurfaceFinish::Meaning;
    const auto holds = [&](const TextRow& row, SurfaceFinish::Meaning meaning) {
        return row.Holds(symbol.AskText(meaning), part);
    };
    return holds(m_upperText, upperText) && holds(m_lowerText, lowerText) && holds(m_waviness, waviness)
        && holds(m_cutoff, cutoff) && holds(m_laySymbol, laySymbol) && holds(m_machining, machining)
        && holds(m_process, productionProcess) && holds(m_roughness, roughness)
        && holds(m_secondaryRoughness, secondaryRoughness) && holds(m_tertiaryRoughness, tertiaryRoughness);
}

// A symbol has the values that its dialog shows under the same titles.
bool SearchCriteriaSurfaceFinishBuilder::ToleranceHolds(const Annot::SurfaceFinishData& symbol) const
{
    const ANN_GBL_tolerance_type_t type = symbol.AskShownTolerance();
    // The three value rows share two stored numbers. An equal bilateral tolerance uses
    // upperTolerance for the single value, and neither side. With toleranceUpperOnly, isEqual is
    // false and hasSides is true, so only the condition of the upper row is true. With
    // toleranceNone all three are false.
    const bool isEqual = type == toleranceEqualBilateral, hasSides = type != toleranceNone && !isEqual;
    return m_toleranceType.Holds(BaseSurfaceFinishBuilder::MapToleranceTypeToDialog(type))
        && m_tolerance.Holds(NumberIf(isEqual, symbol.upperTolerance))
        && m_upperTolerance.Holds(NumberIf(hasSides && type != toleranceLowerOnly, symbol.upperTolerance))
        && m_lowerTolerance.Holds(NumberIf(hasSides && type != toleranceUpperOnly, symbol.lowerTolerance));
}

}
