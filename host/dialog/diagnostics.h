#pragma once

namespace Quor {

// Whether the dialog runs in the host's dialog designer, which the headless host has not.
constexpr bool STYLER_in_styler() { return false; }

constexpr bool STYLER_is_customer_version() { return true; }

}
