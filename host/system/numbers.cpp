#include "host/system/numbers.h"

#include <charconv>
#include <cmath>

namespace Quor {

std::optional<double> STR_read_number(std::string_view text)
{
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    const bool isNumber = error == std::errc() && end == text.data() + text.size() && std::isfinite(number);
    return isNumber ? std::optional(number) : std::nullopt;
}

}
