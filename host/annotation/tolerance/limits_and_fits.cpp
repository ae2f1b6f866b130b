/*
 * Picks one of two tables from the drafting standard and the unit, and lists as texts the letters
 * and grades which that table offers.
 */
#include "host/annotation/tolerance/limits_and_fits.h"

#include <algorithm>

namespace Quor {

LIM_FITS_standard_t LIM_FITS_map_global_standard_to_fit_standard(
    Annot::GlobalPreference::FitStandard standard, ANN_GBL_linear_units_t units)
{
    // ANSI in a unit other than inches falls to the metric table, as does every other standard in
    // inches.
    const bool isInch = standard == Annot::GlobalPreference::FitStandard::ansi && units == ANN_GBL_inches;
    return isInch ? LIM_FITS_inch : LIM_FITS_metric;
}

std::vector<UString> LIM_FITS_ask_all_letters(LIM_FITS_standard_t standard)
{
    std::vector<std::string> holes { "A", "B", "C", "CD", "D", "E", "EF", "F", "FG", "G", "H", "J", "JS", "K", "M", "N",
        "P", "R", "S", "T", "U", "V", "X", "Y", "Z", "ZA", "ZB", "ZC" };
    // Takes 3 of the 28 names away, so inches give 50 letters in all and metric 56.
    if (standard == LIM_FITS_inch)
        for (const char* between : { "CD", "EF", "FG" })
            std::erase(holes, between);

    std::vector<UString> letters(holes.begin(), holes.end());
    // A copy of the name, since the transform works in place: "ZA" becomes "za".
    for (std::string shaft : holes) {
        std::ranges::transform(
            shaft, shaft.begin(), [](char capital) { return static_cast<char>(capital - 'A' + 'a'); });
        letters.emplace_back(shaft);
    }
    return letters;
}

std::vector<UString> LIM_FITS_ask_all_grades(LIM_FITS_standard_t standard)
{
    constexpr int coarsest = 18;
    std::vector<UString> grades;
    // These two precede 1, which makes 20 grades against the 18 of inches.
    if (standard == LIM_FITS_metric)
        grades = { UString("01"), UString("0") };
    for (int grade = 1; grade <= coarsest; grade++)
        grades.emplace_back(std::to_string(grade));
    return grades;
}

}
