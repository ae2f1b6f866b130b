#pragma once

#include "common/choices.h"

namespace Quor::AnnotUI {

// Which place of an annotation lies at its origin.
inline constexpr Choice anchors[] = {
    { "Top Left", "align_pos_topleft" },
    { "Top Center", "align_pos_topcenter" },
    { "Top Right", "align_pos_topright" },
    { "Middle Left", "align_pos_midleft" },
    { "Middle Center", "align_pos_midcenter" },
    { "Middle Right", "align_pos_midright" },
    { "Bottom Left", "align_pos_bottomleft" },
    { "Bottom Center", "align_pos_bottomcenter" },
    { "Bottom Right", "align_pos_bottomright" },
};

}
