#pragma once

#include <vector>

#include "host/annotation/core/annotation_preferences.h"
#include "host/system/ustring.h"

// The tables of limits and fits.

namespace Quor {

enum LIM_FITS_standard_t : int { LIM_FITS_inch, LIM_FITS_metric };

// Only ANSI has a table in inches.
LIM_FITS_standard_t LIM_FITS_map_global_standard_to_fit_standard(
    Annot::GlobalPreference::FitStandard standard, ANN_GBL_linear_units_t units);

// The deviations of holes, A to ZC, then those of shafts, a to zc. Inches have none between two letters, such as CD.
std::vector<UString> LIM_FITS_ask_all_letters(LIM_FITS_standard_t standard);

// 01, 0 and 1 to 18; inches begin with 1.
std::vector<UString> LIM_FITS_ask_all_grades(LIM_FITS_standard_t standard);

}
