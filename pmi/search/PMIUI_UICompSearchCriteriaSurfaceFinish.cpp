/*
 * Builds the page on which a surface finish criterion is edited, with groups for the symbol, its
 * texts and the machining tolerance. The setup lays out the page, then each group, and adjusts
 * single controls only after their group is laid out. AskTables ties each toggle to its menu and
 * operand. No control here depends on another, so the page needs no update of its own.
 */
#include "pmi/search/PMIUI_UICompSearchCriteriaSurfaceFinish.h"

#include "common/choices.h"
#include "host/dialog/named_properties.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

// The entries run through open, required and prohibited material removal, each plain, with a
// modifier and with a modifier all around. Counted from 0, "Required, Modifier" is entry 1 * 3 + 1
// = 4. A new variant would have to go into all three blocks to keep this pattern.
constexpr Choice symbolTypes[] {
    { "##40Open", "surfinsym" },
    { "Open, Modifier", "surfinsym_wmodifier" },
    { "Open, Modifier, All Around", "surfinsym_allaround" },
    { "Required", "surfinsym_matrem" },
    { "Required, Modifier", "surfinsym_matrem_wmodifier" },
    { "Required, Modifier, All Around", "surfinsym_matrem_allaround" },
    { "Prohibited", "surfinsym_nomatrem" },
    { "Prohibited, Modifier", "surfinsym_nomatrem_wmodifier" },
    { "Prohibited, Modifier, All Around", "surfinsym_nomatrem_allaround" },
};

}

void UICompSearchCriteriaSurfaceFinish::init(OM::MethodicObject* criterion)
{
    // The base is set up first, then the page is started with the function that creates the
    // builder for this type and the message for a failure.
    Base::init(criterion);
    StartPage(criterion, &JA::SearchModelViewCollection::CreateSurfaceFinishCriteriaBuilder,
        "Create search_criteria_surface_finish Feature Builder Failed");
}

void UICompSearchCriteriaSurfaceFinish::set_default_configuration()
{
    LayOutPage("Surface Finish Details", "Specify surface finish search criteria");
    SetEnumProperty(this, "DockPolicy", 0);

    LayOutGroup(m_characteristicsGroup, "Characteristics", { m_characteristicsTable });
    SetChoices(*m_surfaceFinishType, symbolTypes);
    SetLogicalProperty(m_surfaceFinishType, "HQBitmap", true);

    LayOutGroup(m_parametersGroup, "Parameters", { m_parametersTable });
    // Ties the right edge of this toggle to its menu; the other rows of the table keep the layout
    // they were given.
    m_byProductionProcess->ask_dialog_layout()->set_right_attachment(m_productionProcessType);

    LayOutGroup(m_toleranceGroup, "Tolerance", { m_toleranceTable, m_toleranceTable2 });
    // The choices come from a shared function instead of a table in this file, and the menu shows
    // them as icons alone.
    SetChoices(*m_machiningToleranceType, AskMachiningToleranceTypes());
    SetLogicalProperty(m_machiningToleranceType, "IconsOnly", true);
}

// The tolerance group is split into two tables because its first row has only a menu, while the
// rows of the second also have a number field.
std::vector<CriteriaTable> UICompSearchCriteriaSurfaceFinish::AskTables() const
{
    // The numbers are unique within the page but don't follow the order of the rows: Roughness has
    // 518 and stands above Secondary Roughness with 516, and Tertiary Roughness has 528, beyond
    // the 526 of the last tolerance row. A new row therefore needs a look at all four tables to
    // find a free number. The tolerance rows pass nullptr for the text, as their operand is a
    // number.
    return {
        { m_characteristicsTable, 2,
            { { { 500, "bySurfaceFinishType" }, "Symbol Type", m_bySurfaceFinishType, m_surfaceFinishType } } },
        { m_parametersTable, 3,
            {
                { { 502, "byUpperText" }, "Upper Text", m_byUpperText, m_upperTextType, m_upperTextText },
                { { 504, "byLowerText" }, "Lower Text", m_byLowerText, m_lowerTextType, m_lowerTextText },
                { { 506, "byWavinessText" }, "Waviness", m_byWavinessText, m_wavinessTextType, m_wavinessText },
                { { 508, "byCutoff" }, "Cutoff", m_byCutoff, m_cutoffType, m_cutoffText },
                { { 510, "byLaySymbol" }, "Lay Symbol", m_byLaySymbol, m_laySymbolType, m_laySymbolText },
                { { 512, "byMachining" }, "Machining", m_byMachining, m_machiningType, m_machiningText },
                { { 514, "byProductionProcess" }, "Production Process", m_byProductionProcess, m_productionProcessType,
                    m_productionProcessText },
                { { 518, "byRoughness" }, "Roughness", m_byRoughness, m_roughnessType, m_roughnessText },
                { { 516, "bySecondaryRoughness" }, "Secondary Roughness", m_bySecondaryRoughness,
                    m_secondaryRoughnessType, m_secondaryRoughnessText },
                { { 528, "byTertiaryRoughness" }, "Tertiary Roughness", m_byTertiaryRoughness, m_tertiaryRoughnessType,
                    m_tertiaryRoughnessText },
            } },
        { m_toleranceTable, 2,
            { { { 520, "byMachiningToleranceType" }, "Machining Tolerance Type", m_byMachiningToleranceType,
                m_machiningToleranceType } } },
        { m_toleranceTable2, 3,
            {
                { { 522, "byTolerance" }, "Tolerance", m_byTolerance, m_toleranceType, nullptr, m_toleranceValue },
                { { 524, "byUpperTolerance" }, "Upper Tolerance", m_byUpperTolerance, m_upperToleranceType, nullptr,
                    m_upperToleranceValue },
                { { 526, "byLowerTolerance" }, "Lower Tolerance", m_byLowerTolerance, m_lowerToleranceType, nullptr,
                    m_lowerToleranceValue },
            } },
    };
}

}
