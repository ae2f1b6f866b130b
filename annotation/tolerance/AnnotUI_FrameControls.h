#pragma once

#include <vector>

#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/toggles.h"

// What the blocks of the feature control frame dialogs have in common.

namespace Quor::AnnotUI {

// A toggle that shows only its icon.
void ConfigureModifier(UICOMP_toggle& toggle, const UString& title, const char* icon);

// A choice that shows only icons, and no title.
void ShowOnlyIcons(UICOMP_enum& choice);

// Each of these choices has a "None" of its own for the translators.
void ConfigureMaterialConditions(UICOMP_enum& choice, const char* none);

// Refuses a text that would go on in another compartment of the frame. Existing frames may have such a text.
struct CompartmentValidator : UI::FW::IValidator {
    bool Validate(UICOMP* field) override;
};
inline CompartmentValidator keepsInCompartment;

// The rows of a class, without the empty slots that deleted ones have left.
template <class Row> std::vector<Row*> AskRows(const UICOMP_list& list)
{
    std::vector<Row*> rows;
    for (UICOMP* item : list.ask_comps())
        if (auto* row = OM::Cast<Row>(item))
            rows.push_back(row);
    return rows;
}

inline int CountListItems(const UICOMP_list& list) { return static_cast<int>(AskRows<UICOMP>(list).size()); }

// Selects the row and shows its fields below the list.
void ShowRow(UICOMP_list& list, UICOMP* row);

// The text of a translated format such as "Frame %d".
UString Numbered(const UString& format, int number);

}
