#pragma once

#include <optional>
#include <string_view>

namespace Quor {

// With a decimal point in every locale; none for a text that is no number as a whole.
std::optional<double> STR_read_number(std::string_view text);

}
