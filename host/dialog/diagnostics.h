#pragma once

#include <vector>

#include "host/system/ustring.h"

namespace Quor {

class UICOMP;

// Whether the dialog runs in the host's dialog designer, which the headless host has not.
constexpr bool STYLER_in_styler() { return false; }

constexpr bool STYLER_is_customer_version() { return true; }

}

// Takes warnings and errors off the display; they stay in the message log, marked as cleared.
namespace Quor::DiagnosticUI {

void RemoveDiagnosticsForComponent(const UICOMP* component);

// Only those with one of the texts.
void RemoveDiagnosticsFromDisplay(const UICOMP* component, const std::vector<UString>& texts);

// Those of all components of the dialog, and those that name none.
void ClearDiagnosticsDisplayImmediately(UICOMP* dialog);

}
