#pragma once

#include <vector>

#include "host/annotation/symbol/symbol_style_builder.h"
#include "host/annotation/symbol/weld_options.h"
#include "host/controls/choice_field.h"

// What the lists of a weld symbol offer; the numbers are their positions, and what builders store.
namespace Quor::AnnotUI::WeldOptions {

using namespace Annot::WeldOptions;

enum IdLine : int { plainLine, idLineAbove, idLineBelow, centeredSpot, centeredSeam, centered };

constexpr bool IsIsoFamily(int standard)
{
    return IsOneOf(standard, { ANN_GBL_ISO, ANN_GBL_DIN, ANN_GBL_ESKD, ANN_GBL_GB });
}
constexpr bool HasMeltThrough(int standard) { return IsOneOf(standard, { ANN_GBL_ANSI, ANN_GBL_ISO, ANN_GBL_JIS }); }

// Where a block stands: nowhere yet, above the reference line, or below it.
enum class Side { undecided, other, arrow };

// Shows or hides entries; a list that stands on a hidden one goes to its first.
void Offer(UICOMP_enum& list, std::initializer_list<int> entries, bool isOffered);

struct Entry {
    UString title;
    const char* bitmap;
};

std::vector<Entry> ListTypes(Side side, int standard);
std::vector<Entry> ListContours(Side side, int standard);
std::vector<UString> ListSizePrefixes();

}
