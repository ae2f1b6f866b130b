#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Quor {

// With a decimal point in every locale; none for a text that is no number as a whole.
std::optional<double> STR_read_number(std::string_view text);

// The same without its decimals, 0 for what is no number or too large for an int.
int STR_read_whole_number(std::string_view text);

// As people enter it: with a point or a comma, perhaps behind a plus sign.
std::optional<double> STR_read_entered_number(std::string text);

// As people write it: without the digits that a calculation has left behind.
std::string STR_write_number(double number);

// Rounded to exactly so many decimals, a half always away from 0.
std::string STR_write_decimals(double number, int decimals);

// The same without zeros at the end.
std::string STR_write_number(double number, int decimals);

// Rounded to so many decimals, or to so many digits where that keeps more of it.
std::string STR_write_number(double number, int decimals, int digits);

// How many a written number shows.
int STR_count_decimals(std::string_view written);

}
