#pragma once

#include <span>

#include "common/choices.h"
#include "host/blocks/list/table_layout.h"
#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"

// The rows in which the user enters a criterion, and the tables in which they stand.

namespace Quor::PMIUI {

// A toggle that frees what follows it. A choice goes with a text or a number, or stands alone; so may a text.
struct CriteriaRow {
    // The number while the toggle is off, and the next one while it is on. 0 where the page itself frees the row.
    struct State {
        int off = 0;
        const char* name = "";
    };

    State state;
    UString title;
    UICOMP_toggle* toggle;
    UICOMP_enum* choice = nullptr;
    UICOMP_string* text = nullptr;
    UICOMP_double* number = nullptr;
};

struct CriteriaTable {
    UI::Comp::TableLayout* layout;  // None for rows that stand by themselves
    int columns;
    std::vector<CriteriaRow> rows;
};

// In which the rows of one page differ from those of another.
struct CriteriaLook {
    UString blank = " ";  // The title of tables and choices
    UString textTitle {}, numberTitle {};
    int textWidth = 0, numberWidth = 0;
    std::vector<UString> translatedMatches {};  // In place of "Equals" and "Contains"
};

// Fills the tables, and gives the rows their titles, matches and comparisons.
void LayOutTables(const std::vector<CriteriaTable>& tables, const CriteriaLook& look);

void LayOutGroup(UICOMP_group* group, const UString& title, const std::vector<UICOMP*>& members);

// From now on the fields of a row are insensitive while its toggle is off, and a row that needs the one above it while
// that one's is.
void LetTogglesFreeTheirRows(const UICOMP& owner, const std::vector<CriteriaTable>& tables);

// Those of a machining tolerance are the first of a dimension's.
std::span<const Choice> AskDimensionToleranceTypes();
std::span<const Choice> AskMachiningToleranceTypes();

}
