/*
 * Numbers the weld types and contours of a side and sorts the types into groups. The order carries
 * meaning, as the group tests compare ranges and other code uses a type as an index.
 */
#pragma once

#include <initializer_list>

// What a side of a weld symbol can have; the numbers are the positions in the lists of the dialog.
namespace Quor::Annot::WeldOptions {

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

constexpr bool IsOneOf(int value, std::initializer_list<int> values)
{
    for (const int one : values)
        if (one == value)
            return true;
    return false;
}

// Holds for 18 to 21, so spot, spot2, seam and seam2 must stay next to each other.
constexpr bool IsSpotOrSeam(int type) { return type >= spot && type <= seam2; }

constexpr bool IsGroove(int type)
{
    // The run from 1 to 12 includes raisedEdges and singleFlange; the steep grooves, 22 and 23,
    // lie outside it.
    return (type >= raisedEdges && type <= kGroove) || IsOneOf(type, { steepVGroove, steepBevelGroove });
}

}
