/*
 * Declares the page for surface finish criteria, with its controls in three groups: the symbol
 * type, the texts around the symbol, and the machining tolerance. Each toggle belongs to the menu
 * declared after it, and to the text or number after that where there is one. The rows themselves
 * are put together in AskTables, whose order decides over the order of the fields.
 */
#pragma once

#include "pmi/search/PMIUI_UICompSearchCriteriaDetail.h"

namespace Quor::PMIUI {

// The page of a criterion for surface finish symbols.
class UICompSearchCriteriaSurfaceFinish : public UICompSearchCriteriaDetail {
    OM_CLASS(UICompSearchCriteriaSurfaceFinish, UICompSearchCriteriaDetail)
public:
    void init(OM::MethodicObject* criterion) override;
    void set_default_configuration() override;

private:
    // Has to name each toggle below together with its menu and operand; a field that is only
    // declared here belongs to no row.
    std::vector<CriteriaTable> AskTables() const override;

    OM_CHILD(UICOMP_group, m_characteristicsGroup);
    OM_CHILD(UI::Comp::TableLayout, m_characteristicsTable);
    OM_CHILD(UICOMP_toggle, m_bySurfaceFinishType);
    // Offers the nine symbols, and has no operand beside it.
    OM_CHILD(UICOMP_enum, m_surfaceFinishType);

    // All ten rows of this group have the same shape: a toggle, a menu and a text.
    OM_CHILD(UICOMP_group, m_parametersGroup);
    OM_CHILD(UI::Comp::TableLayout, m_parametersTable);
    OM_CHILD(UICOMP_toggle, m_byUpperText);
    OM_CHILD(UICOMP_enum, m_upperTextType);
    OM_CHILD(UICOMP_string, m_upperTextText);
    OM_CHILD(UICOMP_toggle, m_byLowerText);
    OM_CHILD(UICOMP_enum, m_lowerTextType);
    OM_CHILD(UICOMP_string, m_lowerTextText);
    OM_CHILD(UICOMP_toggle, m_byWavinessText);
    OM_CHILD(UICOMP_enum, m_wavinessTextType);
    OM_CHILD(UICOMP_string, m_wavinessText);
    OM_CHILD(UICOMP_toggle, m_byCutoff);
    OM_CHILD(UICOMP_enum, m_cutoffType);
    OM_CHILD(UICOMP_string, m_cutoffText);
    OM_CHILD(UICOMP_toggle, m_byLaySymbol);
    OM_CHILD(UICOMP_enum, m_laySymbolType);
    OM_CHILD(UICOMP_string, m_laySymbolText);
    OM_CHILD(UICOMP_toggle, m_byMachining);
    OM_CHILD(UICOMP_enum, m_machiningType);
    OM_CHILD(UICOMP_string, m_machiningText);
    OM_CHILD(UICOMP_toggle, m_byProductionProcess);
    OM_CHILD(UICOMP_enum, m_productionProcessType);
    OM_CHILD(UICOMP_string, m_productionProcessText);
    // The secondary and tertiary roughness are declared before the roughness, but AskTables lists
    // the roughness first.
    OM_CHILD(UICOMP_toggle, m_bySecondaryRoughness);
    OM_CHILD(UICOMP_enum, m_secondaryRoughnessType);
    OM_CHILD(UICOMP_string, m_secondaryRoughnessText);
    OM_CHILD(UICOMP_toggle, m_byTertiaryRoughness);
    OM_CHILD(UICOMP_enum, m_tertiaryRoughnessType);
    OM_CHILD(UICOMP_string, m_tertiaryRoughnessText);
    OM_CHILD(UICOMP_toggle, m_byRoughness);
    OM_CHILD(UICOMP_enum, m_roughnessType);
    OM_CHILD(UICOMP_string, m_roughnessText);

    OM_CHILD(UICOMP_group, m_toleranceGroup);
    OM_CHILD(UI::Comp::TableLayout, m_toleranceTable);
    OM_CHILD(UICOMP_toggle, m_byMachiningToleranceType);
    OM_CHILD(UICOMP_enum, m_machiningToleranceType);
    // A second table for the rows with numbers, since the type above has only a menu.
    OM_CHILD(UI::Comp::TableLayout, m_toleranceTable2);
    OM_CHILD(UICOMP_toggle, m_byTolerance);
    OM_CHILD(UICOMP_enum, m_toleranceType);
    // The tolerances are number fields, while the parameters above, even roughness and cutoff, are
    // compared as text.
    OM_CHILD(UICOMP_double, m_toleranceValue);
    OM_CHILD(UICOMP_toggle, m_byUpperTolerance);
    OM_CHILD(UICOMP_enum, m_upperToleranceType);
    OM_CHILD(UICOMP_double, m_upperToleranceValue);
    OM_CHILD(UICOMP_toggle, m_byLowerTolerance);
    OM_CHILD(UICOMP_enum, m_lowerToleranceType);
    OM_CHILD(UICOMP_double, m_lowerToleranceValue);
};

}
