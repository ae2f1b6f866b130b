#pragma once

#include <vector>

#include "host/system/ustring.h"

namespace Quor {

class UICOMP;

// Whether the dialog runs in the host's dialog designer, and whether that is the one that customers get: the logical
// preferences "Styler_Running", off at first, and "Styler_CustomerVersion", on.
bool STYLER_in_styler();
bool STYLER_is_customer_version();

}

// Takes warnings and errors off the display; they stay in the message log, marked as cleared.
namespace Quor::DiagnosticUI {

void RemoveDiagnosticsForComponent(const UICOMP* component);

// Only those with one of the texts.
void RemoveDiagnosticsFromDisplay(const UICOMP* component, const std::vector<UString>& texts);

// Those of all components of the dialog, and those that name none.
void ClearDiagnosticsDisplayImmediately(UICOMP* dialog);

}
