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

}
