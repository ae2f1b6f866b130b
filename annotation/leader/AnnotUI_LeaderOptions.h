#pragma once

#include <iterator>

namespace Quor::AnnotUI {

// What a leader row offers, in the order of its controls.

struct LeaderArrowhead {
    const char* title;
    const char* bitmap;
    const char* boxBitmap;  // In the input box at the leader's end
};

enum LeaderArrowheadOption : int {
    dotArrowhead = 12,
    filledDotArrowhead = 13,
    datumArrowhead = 16,
    filledDatumArrowhead = 17,
};

inline constexpr LeaderArrowhead leaderArrowheads[] = {
    { "Closed Arrow", "ui_pref_left_closed_arrow", "ui_pref_left_closed_arrow_sc" },
    { "Closed Solid Arrow", "ui_pref_left_closed_solid_arrow", "ui_pref_left_closed_solid_arrow_sc" },
    { "Open Arrow", "ui_pref_left_open_arrow", "ui_pref_left_open_arrow_sc" },
    { "Filled Arrow", "ui_pref_left_filled_arrow", "ui_pref_left_filled_arrow_sc" },
    { "Closed Double Arrow", "ui_pref_left_closed_double_arrow", "ui_pref_left_closed_double_arrow_sc" },
    { "Closed Double Solid Arrow", "ui_pref_left_closed_double_solid_arrow",
        "ui_pref_left_closed_double_solid_arrow_sc" },
    { "Open Double Arrow", "ui_pref_left_open_double_arrow", "ui_pref_left_open_double_arrow_sc" },
    { "Filled Double Arrow", "ui_pref_left_filled_double_arrow", "ui_pref_left_filled_double_arrow_sc" },
    { "##11None", "ui_pref_left_none", "ui_pref_left_none_sc" },
    { "##36Origin", "ui_pref_left_origin", "ui_pref_left_origin_sc" },
    { "##01Cross", "ui_pref_left_crossed", "ui_pref_left_crossed_sc" },
    { "Integral", "ui_pref_left_integral", "ui_pref_left_integral_sc" },
    { "Dot", "ui_pref_left_dot", "ui_pref_left_dot_sc" },
    { "Filled Dot", "ui_pref_left_filled_dot", "ui_pref_left_filled_dot_sc" },
    { "##03Square", "ui_pref_left_box", "ui_pref_left_box_sc" },
    { "Filled Square", "ui_pref_left_filled_box", "ui_pref_left_filled_box_sc" },
    { "Datum", "ui_pref_left_datum", "ui_pref_left_datum_sc" },
    { "Filled Datum", "ui_pref_left_filled_datum", "ui_pref_left_filled_datum_sc" },
    { "Top Open Arrow", "ui_pref_left_top_open_arrow", "ui_pref_left_top_open_arrow_sc" },
    { "Bottom Open Arrow", "ui_pref_left_bot_open_arrow", "ui_pref_left_bot_open_arrow_sc" },
    { "Top Filled Arrow", "ui_pref_left_top_filled_arrow", "ui_pref_left_top_filled_arrow_sc" },
    { "Bottom Filled Arrow", "ui_pref_left_bot_filled_arrow", "ui_pref_left_bot_filled_arrow_sc" },
};

// Sets of arrowheads, one bit for each option.
enum LeaderArrowheadSet : int {
    noArrowheads = 0,
    datumArrowheads = 1 << datumArrowhead | 1 << filledDatumArrowhead,
    dotArrowheads = 0b1111 | 1 << dotArrowhead | 1 << filledDotArrowhead,  // With the four single arrows
    lineArrowheads = ((1 << std::size(leaderArrowheads)) - 1) & ~datumArrowheads,
};

// Bits of the property "AvailableLeaderTypes".
enum LeaderTypeBit : int {
    plainLeaders = 1,
    allAroundLeaders = 2,
    flagLeaders = 4,
    datumLeaders = 8,
    dotTerminatedLeaders = 16,
    leadersWithoutStub = 32,
    extensionLeaders = 64,
    allOverLeaders = 128,
};

struct LeaderTypeOption {
    const char* title;
    const char* bitmap;
    LeaderTypeBit bit;
    LeaderArrowheadSet arrowheads;
    bool hasStubSide, hasStubSize, hasVerticalAttachment;
};

inline constexpr LeaderTypeOption leaderTypes[] = {
    { "##04Plain", "leader_plain", plainLeaders, lineArrowheads, true, true, true },
    { "All Around", "leader_allaround", allAroundLeaders, lineArrowheads, true, true, true },
    { "Without Stub", "leader_nostub", leadersWithoutStub, lineArrowheads, false, false, false },
    { "Flag", "gdt_w_extline", flagLeaders, noArrowheads, true, false, false },
    { "Datum", "datum_toline", datumLeaders, datumArrowheads, true, true, true },
    { "Dot Terminated", "ui_pref_left_dot_terminated_arrow", dotTerminatedLeaders, dotArrowheads, true, true, false },
    { "Extension", "leader_extension", extensionLeaders, noArrowheads, true, false, false },
    { "All Over", "leader_allover", allOverLeaders, lineArrowheads, true, true, true },
};

}
