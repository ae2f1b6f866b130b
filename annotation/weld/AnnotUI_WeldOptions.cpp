/*
 * Builds the entries that the type, contour and size prefix lists of a weld symbol offer, from
 * constant tables. ListTypes and ListContours copy their table, change the copy for the drafting
 * standard and pass it to Show, which picks a title and a bitmap for each entry by the side its
 * block stands on. An entry's position in its table is the number that lists and builders work
 * with, so the tables must keep the order of the enumerations that index them. Offer stands apart:
 * it hides or shows entries of an existing list by that same number.
 */
#include "annotation/weld/AnnotUI_WeldOptions.h"

#include "host/system/localisation.h"

namespace Quor::AnnotUI::WeldOptions {

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompLineWeldData" };

// A title is translated by its key, of which there is one for each side; without keys it is a label.
struct Keys {
    // Each key may be null by itself; Show then falls back to the plain title for that side alone.
    const char *undecided = nullptr, *other = nullptr, *arrow = nullptr;
};

struct Option {
    const char* title;
    // Serves the other side, and also a block whose side is undecided.
    const char* bitmap;
    // Null means that the bitmap above serves the arrow side too.
    const char* arrowSideBitmap = nullptr;  // Where it differs
    Keys keys {};
};

// Indexed by values such as stake and spot, so a row put in the middle would shift all later
// numbers. The endings _top and _bot don't tell the side: V-Groove has weld_v_groove_top for the
// other side, but Butt Weld with Raised Edges has weld_flare_v_bot there.
constexpr Option types[] = {
    { "##15None", "" },
    { "Butt Weld with Raised Edges", "weld_flare_v_bot", "weld_flare_v_top" },
    { "Single Flange", "weld_flare_bevel_bot", "weld_flare_bevel_top" },
    { "Square Butt", "weld_square" },
    { "V-Groove", "weld_v_groove_top", "weld_v_groove_bot" },
    { "V-Groove with Broad Root Face", "weld_v_groove_wroot_top", "weld_v_groove_wroot_bot" },
    { "Bevel Groove", "weld_bevel_top", "weld_bevel_bot" },
    { "Bevel Groove with Broad Root Face", "weld_bevel_wroot_top", "weld_bevel_wroot_bot" },
    { "U-Groove", "weld_u_groove_top", "weld_u_groove_bot" },
    { "J-Groove", "weld_j_groove_top", "weld_j_groove_bot" },
    { "Flared V-Groove", "weld_flare_v_top", "weld_flare_v_bot" },
    { "Flared Bevel Groove", "weld_flare_bevel_top", "weld_flare_bevel_bot" },
    { "K-Groove", "weld_fillet_bot", "weld_fillet_top",
        { "K-GrooveWeldSymbolDef", "K-GrooveWeldSymbolTop", "K-GrooveWeldSymbolBot" } },
    { "##01Fillet", "weld_fillet_top", "weld_fillet_bot" },
    { "Stake", "weld_stake_top", "weld_stake_bot",
        { "StakeWeldSymbolDef", "StakeWeldSymbolTop", "StakeWeldSymbolBot" } },
    { "Plug-Slot", "weld_plug_slot_top", "weld_plug_slot_bot" },
    { "##01Edge", "weld_edge_top", "weld_edge_bot" },
    { "Edge2", "weld_edge_top", "weld_edge_bot", { "Edge2WeldSymbolDef", "Edge2WeldSymbolTop", "Edge2WeldSymbolBot" } },
    { "##01Spot", "weld_spot" },
    { "Spot2", "weld_spot", nullptr, { "Spot2WeldSymbolDef", "Spot2WeldSymbolTop", "Spot2WeldSymbolBot" } },
    { "##02Seam", "weld_seam" },
    { "Seam2", "weld_seam", nullptr, { "Seam2WeldSymbolDef", "Seam2WeldSymbolTop", "Seam2WeldSymbolBot" } },
    { "Steep Flanked V-Groove", "weld_v_groove_steep_top", "weld_v_groove_steep_bot" },
    { "Steep Flanked Bevel Groove", "weld_bevel_steep_top", "weld_bevel_steep_bot" },
    { "Backing", "weld_backing_top", "weld_backing_bot" },
    { "Surface Joint", "weld_surface_joint" },
    { "Soldered Joint", "weld_soldered_joint", nullptr,
        { "SolderedWeldSymbolDC", "SolderedWeldSymbolTDC", "SolderedWeldSymbolBDC" } },
    { "Inclined Joint", "weld_inclined_joint_top", "weld_inclined_joint_bot" },
    { "Fold Joint", "weld_fold_joint" },
    { "Stud", "weld_stud" },
    { "Surfacing", "weld_surfacing" },
    { "Intermittent", "weld_intermittent" },
    { "Backing Plate", "weld_backing_plate" },
    { "Not Specified", "blank" },
};

// These types have no keys in the table above, so replacing the title is enough to change what the
// list shows.
constexpr std::pair<Type, const char*> isoTitles[] = {
    { vGroove, "V-Butt" },
    { broadVGroove, "V-Butt with Broad Root Face" },
    { bevelGroove, "Bevel Butt" },
    { broadBevelGroove, "Bevel Butt with Broad Root Face" },
    { uGroove, "U-Butt" },
    { jGroove, "J-Butt" },
    { flaredVGroove, "Flare V" },
    { flaredBevelGroove, "Flare Bevel" },
    { steepVGroove, "Steep Flanked V-Butt" },
    { steepBevelGroove, "Steep Flanked Bevel Butt" },
};

// Leaves the other two keys null, so that Show translates the title on the arrow side only.
constexpr Keys OfArrowSide(const char* key) { return { nullptr, nullptr, key }; }

// Indexed by values such as flat and meltThrough. Convex and Concave trade bitmaps on the arrow
// side, where Convex shows weld_concave. Melt Through is the one row with a key for each side.
constexpr Option contours[] = {
    { "Contour", "blank_sc", nullptr, OfArrowSide("ContourContourSymbol") },
    { "Convex", "weld_convex", "weld_concave", OfArrowSide("ConvexContourSymbol") },
    { "##02Flat", "weld_flush", nullptr, OfArrowSide("FlatContourSymbol") },
    { "Concave", "weld_concave", "weld_convex", OfArrowSide("ConcaveContourSymbol") },
    { "Blended Toes (ISO, DIN, GB, and ESKD only)", "weld_toes_blend_sm_top", "weld_toes_blend_sm_bot",
        OfArrowSide("BlendedToesContourSymbol") },
    { "Backing Strip Permanent (ISO, DIN, GB, and ESKD only)", "weld_backing_m_top", "weld_backing_m_bot",
        OfArrowSide("BackingStripPermanantContourSymbol") },
    { "Backing Strip Removable (ISO, DIN, GB, and ESKD only)", "weld_backing_mr_top", "weld_backing_mr_bot",
        OfArrowSide("BackingStripRemovableContourSymbol") },
    { "Melt Through (ANSI / AWS, ISO and JIS only)", "weld_melt_through_bot", "weld_melt_through_top",
        { "MeltThroughContourSymbolDef_String2", "MeltThroughContourSymbolTop_String2",
            "MeltThroughContourSymbolBot_String2" } },
    { "Flush (ESKD only)", "weld_flush_top", nullptr, OfArrowSide("FlushContourSymbol") },
    { "Machining for Graded Junction (ESKD only)", "weld_machine_top", nullptr,
        OfArrowSide("GradedJunctionContourSymbol") },
};

// Title and keys change together because Show passes both to Localize; a new title under an old
// key would still look up the old name.
void Rename(Option& option, const char* title, const Keys& keys)
{
    option.title = title;
    option.keys = keys;
}

// Keeps the order and number of the options, so that an entry's position stays its value.
std::vector<Entry> Show(const std::vector<Option>& options, Side side)
{
    std::vector<Entry> entries;
    for (const auto& [title, bitmap, arrowSideBitmap, keys] : options) {
        // Flat has only an arrow key: on the arrow side FlatContourSymbol is looked up, on the
        // other side the key is null and the title passes as it is.
        const char* key = side == Side::arrow ? keys.arrow : side == Side::other ? keys.other : keys.undecided;
        entries.push_back({ key ? Localize(key, title, "Weld Symbol Dialog -> Weld Type") : UString(title),
            side == Side::arrow && arrowSideBitmap ? arrowSideBitmap : bitmap });
    }
    return entries;
}

}

void Offer(UICOMP_enum& list, std::initializer_list<int> entries, bool isOffered)
{
    for (const int entry : entries)
        list.set_enum_visibility(entry, isOffered);
    // Only hiding can leave the list on an entry that is no longer offered. A value outside the
    // given entries stays. Going to 0 relies on the first entry being one that is still shown.
    if (!isOffered && IsOneOf(list.ask_value(), entries))
        list.set_value(0);
}

std::vector<Entry> ListTypes(Side side, int standard)
{
    // Changes go into a copy, so one standard's names don't reach the next call. Standards that
    // are neither JIS nor of the ISO family get the table as it stands.
    std::vector<Option> options(std::begin(types), std::end(types));
    if (standard == ANN_GBL_JIS) {
        Rename(options[stake], "Key Hole", { "KeyHoleWeldSymbolDef", "KeyHoleWeldSymbolTop", "KeyHoleWeldSymbolBot" });
        // Spot and seam have no bitmap of their own for the arrow side, so this one change holds
        // for both sides.
        options[spot].bitmap = "weld_spot_jis";
        options[seam].bitmap = "weld_seam_jis";
    } else if (IsIsoFamily(standard)) {
        // Replaces the whole row: the arrow side bitmap becomes null, and weld_edge_iso shows on
        // both sides.
        options[edge] = { types[edge].title, "weld_edge_iso" };
        for (const auto& [type, title] : isoTitles)
            options[type].title = title;
        // The title stays; only the keys it is looked up by differ from those of the other
        // standards.
        options[stake].keys = { "StakeWeldSymbolDefExc", "StakeWeldSymbolTopExc", "StakeWeldSymbolBotExc" };
        options[kGroove].keys = { "K-GrooveWeldSymbolDefExc", "K-GrooveWeldSymbolExc", "K-GrooveWeldSymbolBotExc" };
    }
    return Show(options, side);
}

std::vector<Entry> ListContours(Side side, int standard)
{
    std::vector<Option> options(std::begin(contours), std::end(contours));
    // Flat has no key for this side, so the title set here is shown without translation.
    if (side == Side::undecided)
        options[flat].title = "##01Flat";
    // Tests for ISO itself and not for its family: DIN, GB and ESKD keep the Melt Through row of
    // the table.
    if (standard == ANN_GBL_ISO)
        Rename(options[meltThrough], "Root Reinforcement (ANSI/AWS, ISO, and JIS only)",
            { "RootReinforcementContourSymbolDef", "RootReinforcementContourSymbolTop",
                "RootReinforcementContourSymbolBot" });
    else if (standard == ANN_GBL_JIS)
        Rename(options[meltThrough], "Penetration (ANSI/AWS, ISO, and JIS only)",
            { "PenetrationContourSymbolDef", "PenetrationContourSymbolTop", "PenetrationContourSymbolBot" });
    return Show(options, side);
}

std::vector<UString> ListSizePrefixes()
{
    // The same for each standard and side, so there is no table to adapt. The order gives the
    // positions in the list, with None at 0.
    constexpr std::pair<const char*, const char*> prefixes[] = { { "weldsizecode-None", "None" },
        { "weldsizecode-a", "a" }, { "weldsizecode-c", "c" }, { "weldsizecode-d", "d" }, { "weldsizecode-s", "s" },
        { "weldsizecode-z", "z" }, { "weldsizecode-p", "p" } };
    std::vector<UString> titles;
    for (const auto& [key, text] : prefixes)
        titles.push_back(Localize(key, text, "Weld Symbol Dialog -> Weld size code"));
    return titles;
}

}
