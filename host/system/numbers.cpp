#include "host/system/numbers.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace Quor {

std::optional<double> STR_read_number(std::string_view text)
{
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    const bool isNumber = error == std::errc() && end == text.data() + text.size() && std::isfinite(number);
    return isNumber ? std::optional(number) : std::nullopt;
}

int STR_read_whole_number(std::string_view text)
{
    const double number = STR_read_number(text).value_or(0);
    return std::abs(number) <= std::numeric_limits<int>::max() ? static_cast<int>(number) : 0;
}

}
