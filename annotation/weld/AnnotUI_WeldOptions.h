#pragma once

#include <initializer_list>
#include <vector>

#include "host/annotation/symbol/symbol_style_builder.h"
#include "host/controls/choice_field.h"

// What the lists of a weld symbol offer; the numbers are their positions, and what builders store.
namespace Quor::AnnotUI::WeldOptions {

enum Type : int {
    noWeld,
    raisedEdges,
    singleFlange,
    squareButt,
    vGroove,
    broadVGroove,
    bevelGroove,
    broadBevelGroove,
    uGroove,
    jGroove,
    flaredVGroove,
    flaredBevelGroove,
    kGroove,
    fillet,
    stake,
    plugSlot,
    edge,
    edge2,
    spot,
    spot2,
    seam,
    seam2,
    steepVGroove,
    steepBevelGroove,
    backing,
    surfaceJoint,
    solderedJoint,
    inclinedJoint,
    foldJoint,
    stud,
    surfacing,
    intermittent,
    backingPlate,
    notSpecified,
};

enum Contour : int {
    noContour,
    convex,
    flat,
    concave,
    blendedToes,
    permanentBacking,
    removableBacking,
    meltThrough,
    flush,
    gradedJunction,
};

enum IdLine : int { plainLine, idLineAbove, idLineBelow, centeredSpot, centeredSeam, centered };

constexpr bool IsOneOf(int value, std::initializer_list<int> values)
{
    for (const int one : values)
        if (one == value)
            return true;
    return false;
}

constexpr bool IsIsoFamily(int standard)
{
    return IsOneOf(standard, { ANN_GBL_ISO, ANN_GBL_DIN, ANN_GBL_ESKD, ANN_GBL_GB });
}
constexpr bool HasMeltThrough(int standard) { return IsOneOf(standard, { ANN_GBL_ANSI, ANN_GBL_ISO, ANN_GBL_JIS }); }
constexpr bool IsSpotOrSeam(int type) { return type >= spot && type <= seam2; }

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
