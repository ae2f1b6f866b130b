/*
 * Declares the criteria for surface finish symbols as one row for each value that can be searched.
 * A symbol matches only when all the rows hold, so a new row has no effect until one of the tests
 * behind Matches asks it.
 */
#pragma once

#include "host/pmi/search/criteria.h"

namespace Quor::Annot {
struct SurfaceFinishData;
}

namespace Quor::PMI {

// Finds surface finish symbols, each text by what it means in the standard of its symbol.
class SearchCriteriaSurfaceFinishBuilder : public SearchCriteriaBuilder {
    OM_CLASS(SearchCriteriaSurfaceFinishBuilder, SearchCriteriaBuilder)
public:
    static constexpr PMI_type_t pmiType = PMI_TYPE_surface_finish;

    bool Matches(const ANNOT_annotation& annotation) const override;

private:
    // The part is the one that owns the annotation; each row gets it together with the text.
    bool TextsHold(const Annot::SurfaceFinishData& symbol, Tag part) const;
    bool ToleranceHolds(const Annot::SurfaceFinishData& symbol) const;

    ChoiceRow m_type { this, "BySurfaceFinishType", "SurfaceFinishType" };
    TextRow m_upperText { this, "ByUpperText", "UpperTextType", "UpperTextText" };
    TextRow m_lowerText { this, "ByLowerText", "LowerTextType", "LowerTextText" };
    TextRow m_waviness { this, "ByWavinessText", "WavinessTextType", "WavinessText" };
    TextRow m_cutoff { this, "ByCutoff", "CutoffType", "CutoffText" };
    TextRow m_laySymbol { this, "ByLaySymbol", "LaySymbolType", "LaySymbolText" };
    TextRow m_machining { this, "ByMachining", "MachiningType", "MachiningText" };
    TextRow m_process { this, "ByProductionProcess", "ProductionProcessType", "ProductionProcessText" };
    TextRow m_roughness { this, "ByRoughness", "RoughnessType", "RoughnessText" };
    TextRow m_secondaryRoughness { this, "BySecondaryRoughness", "SecondaryRoughnessType", "SecondaryRoughnessText" };
    TextRow m_tertiaryRoughness { this, "ByTertiaryRoughness", "TertiaryRoughnessType", "TertiaryRoughnessText" };
    // Compared with the type as the dialog numbers it, not with the annotation's own type value.
    ChoiceRow m_toleranceType { this, "ByMachiningToleranceType", "MachiningToleranceType" };
    // For equal bilateral tolerances. The two rows below take the sides of the other types, so no
    // symbol has a value both here and there.
    NumberRow m_tolerance { this, "ByTolerance", "ToleranceType", "ToleranceValue" };
    NumberRow m_upperTolerance { this, "ByUpperTolerance", "UpperToleranceType", "UpperToleranceValue" };
    NumberRow m_lowerTolerance { this, "ByLowerTolerance", "LowerToleranceType", "LowerToleranceValue" };
};

}
