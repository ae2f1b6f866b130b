/*
 * Lists the arrowheads and the kinds of leader as constant tables, so that titles, bitmaps and
 * rules stand in one place. Each leader kind names the set of arrowheads it can take, a bit mask
 * built with BitOf(), and has a bit of its own for the property "AvailableLeaderTypes". The two
 * kinds of bits are separate: one comes from the value of ArrowheadOption, the other is written
 * out by hand. Both tables are checked at compile time.
 */
#pragma once

#include "host/annotation/leader/leader_options.h"

namespace Quor::AnnotUI {

// What a leader row offers, with all in which its options differ.

using Annot::ArrowheadOption;
using Annot::LeaderOption;

struct LeaderArrowhead {
    ArrowheadOption option;
    const char* title;
    const char* bitmap;
    // In each row this is the bitmap's name with "_sc" at its end.
    const char* boxBitmap;  // In the input box at the leader's end
};

inline constexpr LeaderArrowhead leaderArrowheads[] = {
    { ArrowheadOption::closedArrow, "Closed Arrow", "ui_pref_left_closed_arrow", "ui_pref_left_closed_arrow_sc" },
    { ArrowheadOption::closedSolidArrow, "Closed Solid Arrow", "ui_pref_left_closed_solid_arrow",
        "ui_pref_left_closed_solid_arrow_sc" },
    { ArrowheadOption::openArrow, "Open Arrow", "ui_pref_left_open_arrow", "ui_pref_left_open_arrow_sc" },
    { ArrowheadOption::filledArrow, "Filled Arrow", "ui_pref_left_filled_arrow", "ui_pref_left_filled_arrow_sc" },
    { ArrowheadOption::closedDoubleArrow, "Closed Double Arrow", "ui_pref_left_closed_double_arrow",
        "ui_pref_left_closed_double_arrow_sc" },
    { ArrowheadOption::closedDoubleSolidArrow, "Closed Double Solid Arrow", "ui_pref_left_closed_double_solid_arrow",
        "ui_pref_left_closed_double_solid_arrow_sc" },
    { ArrowheadOption::openDoubleArrow, "Open Double Arrow", "ui_pref_left_open_double_arrow",
        "ui_pref_left_open_double_arrow_sc" },
    { ArrowheadOption::filledDoubleArrow, "Filled Double Arrow", "ui_pref_left_filled_double_arrow",
        "ui_pref_left_filled_double_arrow_sc" },
    { ArrowheadOption::none, "##11None", "ui_pref_left_none", "ui_pref_left_none_sc" },
    { ArrowheadOption::origin, "##36Origin", "ui_pref_left_origin", "ui_pref_left_origin_sc" },
    { ArrowheadOption::cross, "##01Cross", "ui_pref_left_crossed", "ui_pref_left_crossed_sc" },
    { ArrowheadOption::integral, "Integral", "ui_pref_left_integral", "ui_pref_left_integral_sc" },
    { ArrowheadOption::dot, "Dot", "ui_pref_left_dot", "ui_pref_left_dot_sc" },
    { ArrowheadOption::filledDot, "Filled Dot", "ui_pref_left_filled_dot", "ui_pref_left_filled_dot_sc" },
    { ArrowheadOption::square, "##03Square", "ui_pref_left_box", "ui_pref_left_box_sc" },
    { ArrowheadOption::filledSquare, "Filled Square", "ui_pref_left_filled_box", "ui_pref_left_filled_box_sc" },
    { ArrowheadOption::datum, "Datum", "ui_pref_left_datum", "ui_pref_left_datum_sc" },
    { ArrowheadOption::filledDatum, "Filled Datum", "ui_pref_left_filled_datum", "ui_pref_left_filled_datum_sc" },
    { ArrowheadOption::topOpenArrow, "Top Open Arrow", "ui_pref_left_top_open_arrow",
        "ui_pref_left_top_open_arrow_sc" },
    { ArrowheadOption::bottomOpenArrow, "Bottom Open Arrow", "ui_pref_left_bot_open_arrow",
        "ui_pref_left_bot_open_arrow_sc" },
    { ArrowheadOption::topFilledArrow, "Top Filled Arrow", "ui_pref_left_top_filled_arrow",
        "ui_pref_left_top_filled_arrow_sc" },
    { ArrowheadOption::bottomFilledArrow, "Bottom Filled Arrow", "ui_pref_left_bot_filled_arrow",
        "ui_pref_left_bot_filled_arrow_sc" },
};
// A new arrowhead needs a row above, or the build stops here.
static_assert(Annot::HasRowForEach(leaderArrowheads));

// An option with the value 3 gives 1 << 3 = 8. The mask is an int, so the values, count included,
// must stay below 31 to keep it positive.
constexpr int BitOf(ArrowheadOption option) { return 1 << static_cast<int>(option); }

// Sets of arrowheads, one bit for each option.
enum LeaderArrowheadSet : int {
    noArrowheads = 0,
    datumArrowheads = BitOf(ArrowheadOption::datum) | BitOf(ArrowheadOption::filledDatum),
    // These six are also in lineArrowheads, so a set is tested with &, and an arrowhead alone
    // doesn't tell the kind of leader.
    dotArrowheads = BitOf(ArrowheadOption::closedArrow) | BitOf(ArrowheadOption::closedSolidArrow)
        | BitOf(ArrowheadOption::openArrow) | BitOf(ArrowheadOption::filledArrow) | BitOf(ArrowheadOption::dot)
        | BitOf(ArrowheadOption::filledDot),
    // BitOf(count) - 1 sets every bit below count: with a count of 4 it is 16 - 1 = 15, bits 0 to
    // 3. Then the two datum bits are cleared. This needs count to be the last option and the
    // others to run from 0 without gaps.
    lineArrowheads = (BitOf(ArrowheadOption::count) - 1) & ~datumArrowheads,
};

// Bits of the property "AvailableLeaderTypes".
enum LeaderTypeBit : int {
    // Powers of two, to be joined with |: plainLeaders | allAroundLeaders is 1 | 2 = 3.
    plainLeaders = 1,
    allAroundLeaders = 2,
    flagLeaders = 4,
    datumLeaders = 8,
    dotTerminatedLeaders = 16,
    leadersWithoutStub = 32,
    extensionLeaders = 64,
    allOverLeaders = 128,
};

// Leaders of the same group can stand beside each other; datum and plain ones only where the dialog combines them.
enum class LeaderGroup { plain, datum, single };

struct LeaderTypeOption {
    LeaderOption option;
    // Can differ from the title, as "Dot Terminated Datum" does from "Dot Terminated", so one
    // can't stand in for the other.
    const char* name;  // As a value of properties
    const char* title;
    const char* bitmap;
    LeaderTypeBit bit;
    LeaderGroup group;
    LeaderArrowheadSet arrowheads;
    // Plain leaders have all three, leaders without stub none, flags and extensions only the side,
    // and dot-terminated ones the side and the size.
    bool hasStubSide, hasStubSize, hasVerticalAttachment;
};

// The rows don't follow the order of the bits: withoutStub is third and has 32, flag is fourth and
// has 4. A row must be found by its option or bit, not by shifting with its index.
inline constexpr LeaderTypeOption leaderTypes[] = {
    { LeaderOption::plain, "Plain", "##04Plain", "leader_plain", plainLeaders, LeaderGroup::plain, lineArrowheads, true,
        true, true },
    { LeaderOption::allAround, "All Around", "All Around", "leader_allaround", allAroundLeaders, LeaderGroup::plain,
        lineArrowheads, true, true, true },
    { LeaderOption::withoutStub, "Without Stub", "Without Stub", "leader_nostub", leadersWithoutStub,
        LeaderGroup::plain, lineArrowheads, false, false, false },
    { LeaderOption::flag, "Flag", "Flag", "gdt_w_extline", flagLeaders, LeaderGroup::single, noArrowheads, true, false,
        false },
    { LeaderOption::datum, "Datum", "Datum", "datum_toline", datumLeaders, LeaderGroup::datum, datumArrowheads, true,
        true, true },
    { LeaderOption::dotTerminated, "Dot Terminated Datum", "Dot Terminated", "ui_pref_left_dot_terminated_arrow",
        dotTerminatedLeaders, LeaderGroup::single, dotArrowheads, true, true, false },
    { LeaderOption::extension, "Extension", "Extension", "leader_extension", extensionLeaders, LeaderGroup::single,
        noArrowheads, true, false, false },
    { LeaderOption::allOver, "All Over", "All Over", "leader_allover", allOverLeaders, LeaderGroup::plain,
        lineArrowheads, true, true, true },
};
static_assert(Annot::HasRowForEach(leaderTypes));

}
