#pragma once

namespace Quor::Annot {

// The place of something's box that stands at its origin, row by row.
enum AnchorPlace : int {
    anchorTopLeft = 0,
    anchorTopCenter,
    anchorTopRight,
    anchorMiddleLeft,
    anchorMiddleCenter,
    anchorMiddleRight,
    anchorBottomLeft,
    anchorBottomCenter,
    anchorBottomRight,
};

// From 0 at the left to 2, and from 0 at the top to 2.
constexpr int ColumnOfAnchor(int anchor) { return anchor % 3; }
constexpr int RowOfAnchor(int anchor) { return anchor / 3; }

}
