#include "host/system/numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iterator>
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

std::optional<double> STR_read_entered_number(std::string text)
{
    std::ranges::replace(text, ',', '.');
    if (text.starts_with("+-"))
        return std::nullopt;
    return STR_read_number(std::string_view(text).substr(text.starts_with('+') ? 1 : 0));
}

std::string STR_write_number(double number)
{
    constexpr double noise = 1e-13;
    constexpr int digits = 12;
    constexpr double longest = 1e15;
    char text[40];
    const auto write = [&](auto... format) {
        return std::string(text, std::to_chars(text, std::end(text), number + 0.0, format...).ptr);
    };
    const double limit = noise * std::max(std::abs(number), 1.0);
    if (std::abs(number) <= limit)
        return "0";
    const double rounded = *STR_read_number(write(std::chars_format::general, digits));
    if (std::abs(rounded - number) <= limit)
        number = rounded;
    return std::abs(number) < longest ? write(std::chars_format::fixed) : write();
}

std::string STR_write_decimals(double number, int decimals)
{
    constexpr double noise = 1e-5;  // Of the last decimal; a calculation may leave that much less than a half
    number += std::copysign(noise * std::pow(10, -decimals), number);
    char digits[400];
    std::string text(digits, std::to_chars(digits, std::end(digits), number, std::chars_format::fixed, decimals).ptr);
    const bool isNegativeZero = text.front() == '-' && text.find_first_not_of("-0.") == text.npos;
    return isNegativeZero ? text.substr(1) : text;
}

std::string STR_write_number(double number, int decimals)
{
    constexpr int mostDecimals = 12;
    std::string text = STR_write_decimals(number, std::clamp(decimals, 0, mostDecimals));
    if (text.find('.') != std::string::npos)
        text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.'))
        text.pop_back();
    return text;
}

std::string STR_write_number(double number, int decimals, int digits)
{
    const int magnitude = number == 0 ? 0 : static_cast<int>(std::floor(std::log10(std::abs(number)))) + 1;
    return STR_write_number(number, std::max(decimals, digits - magnitude));
}

int STR_count_decimals(std::string_view written)
{
    const std::size_t point = written.find('.');
    return point == written.npos ? 0 : static_cast<int>(written.size() - point - 1);
}

}
