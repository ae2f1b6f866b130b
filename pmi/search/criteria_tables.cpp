/*
 * Lays out the rows of a criteria page in tables and ties the fields of a row to its toggle.
 * LayOutTables puts the controls into the table layouts and sets titles, choices and widths from
 * one CriteriaLook. LetTogglesFreeTheirRows defines two dialog states per toggle and attaches the
 * effects that make fields insensitive. Both collect the controls through AskControls, which drops
 * those a row does not have.
 */
#include "pmi/search/criteria_tables.h"

#include "host/dialog/dialog_states.h"
#include "host/dialog/named_properties.h"
#include "host/pmi/search/criteria.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

constexpr Choice toleranceTypes[] {
    { "No Tolerance", "notolerance" },
    { "Equal Bilateral Tolerance", "absolutetol" },
    { "Bilateral Tolerance", "plusminustol" },
    { "Unilateral +", "postolerance" },
    { "Unilateral -", "negtolerance" },
    { "+ Limit, 2 Lines", "poslimit" },
    { "- Limit, 2 Lines", "neglimit" },
    { "+ Limit, 1 Line", "posneglimit" },
    { "- Limit, 1 Line", "negposlimit" },
    { "Limits and Fits", "limitsfitstol" },
    { "##05Basic", "triplex_inbox" },
    { "Reference", "reference" },
    { "Diameter Reference", "diameter_reference" },
    { "Not to Scale", "nottoscale" },
    { "Basic, Not to Scale", "dimension_basic_nottoscale" },
};
// Counts from the top of toleranceTypes, down to "- Limit, 1 Line". An entry inserted above that
// point pushes this one out of the machining types unless the count is raised.
constexpr int machiningToleranceTypeCount = 9;

// The toggle first.
std::vector<UICOMP*> AskControls(const CriteriaRow& row)
{
    std::vector<UICOMP*> controls { row.toggle, row.choice, row.text, row.number };
    std::erase(controls, nullptr);
    return controls;
}

void OfferMatches(UICOMP_enum& choice, const CriteriaLook& look)
{
    if (look.translatedMatches.empty())
        choice.set_titles({ "Equals", "Contains" });
    else
        choice.set_translated_titles(look.translatedMatches);
}

void LayOutRow(const CriteriaRow& row, const CriteriaLook& look)
{
    SetStringProperty(row.toggle, "Title", row.title);
    if (row.choice)
        SetStringProperty(row.choice, "Title", look.blank);
    if (row.text) {
        if (row.choice)
            OfferMatches(*row.choice, look);
        SetStringProperty(row.text, "Title", look.textTitle);
        SetLogicalProperty(row.text, "IsIti", true);
        row.text->set_width(look.textWidth);
    }
    if (row.number) {
        // A row with a number must also have a choice to hold the comparisons; it is used here
        // without a test for null.
        row.choice->set_titles({ "<", "<=", "=", ">=", ">" });
        SetStringProperty(row.number, "Title", look.numberTitle);
        row.number->set_width(look.numberWidth);
    }
}

void LayOutTable(const CriteriaTable& table, const CriteriaLook& look)
{
    std::vector<UICOMP*> members;
    // The members form one flat sequence, and no filler stands in for a control that a row lacks.
    // With three columns, a toggle, a choice and a text fill one line.
    for (const CriteriaRow& row : table.rows)
        std::ranges::copy(AskControls(row), std::back_inserter(members));
    table.layout->set_members(members);
    SetStringProperty(table.layout, "Title", look.blank);
    SetIntProperty(table.layout, "NumberOfColumns", table.columns);
    SetLogicalProperty(table.layout, "HasColumnLabels", false);
}

}

void LayOutTables(const std::vector<CriteriaTable>& tables, const CriteriaLook& look)
{
    for (const CriteriaTable& table : tables) {
        // Rows without a layout still get their titles and choices below.
        if (table.layout)
            LayOutTable(table, look);
        for (const CriteriaRow& row : table.rows)
            LayOutRow(row, look);
    }
}

void LayOutGroup(UICOMP_group* group, const UString& title, const std::vector<UICOMP*>& members)
{
    group->set_members(members);
    SetStringProperty(group, "Title", title);
}

void LetTogglesFreeTheirRows(const UICOMP& owner, const std::vector<CriteriaTable>& tables)
{
    UIFW_dialog_states* states = owner.ask_dialog_states();
    const auto* builder = OM::Cast<PMI::SearchCriteriaBuilder>(owner.ask_builder());
    std::vector<UIFW_state_effect_s> effects;
    // Holds the off state of the last row that has one, even across tables. A row with state 0 is
    // passed over and does not count as the row above.
    int offAbove = 0;
    for (const CriteriaTable& table : tables)
        for (const CriteriaRow& row : table.rows) {
            const auto [off, name] = row.state;
            if (!off)
                continue;
            // A row takes up two numbers, so those of different rows must not overlap: 10 and 11
            // for one, 12 and 13 for the next.
            states->DefineState(off, name, row.toggle, false);
            states->DefineState(off + 1, name, row.toggle, true);
            const bool needsRowAbove = builder && builder->NeedsRowAbove(row.toggle->ask_builder_property());
            for (UICOMP* control : AskControls(row)) {
                // The toggle stays sensitive in its own off state, otherwise the user could not
                // switch it on again.
                if (control != row.toggle)
                    effects.push_back({ control, off, UIFW_state_effect_s::makesInsensitive });
                // Here the toggle is included. If two rows have the states 10 and 12 and the
                // second needs the first, its toggle is insensitive in state 10 and its fields in
                // both 10 and 12.
                if (needsRowAbove)
                    effects.push_back({ control, offAbove, UIFW_state_effect_s::makesInsensitive });
            }
            offAbove = off;
        }
    states->AttachEffects(effects);
}

// Both spans look into the static table without copying it, so they stay valid while the program
// runs.
std::span<const Choice> AskDimensionToleranceTypes() { return toleranceTypes; }
std::span<const Choice> AskMachiningToleranceTypes() { return { toleranceTypes, machiningToleranceTypeCount }; }

}
