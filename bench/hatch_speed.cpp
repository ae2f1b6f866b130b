/*
 * Draws a region or a grid, puts other objects at a distance, and times actions of the crosshatch
 * dialog. StartHatching draws and opens the dialog; MeasureAlone then times one action for each
 * batch and undoes it outside the timing, so that the next batch can repeat it. CompareBothWays
 * registers an action twice, once for more curves nearby and once for more objects far away.
 */
#include "bench/measure.h"
#include "host/controls/selection.h"
#include "host/controls/text_list_box.h"
#include "host/dialog/scripted_user.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "host/system/reset.h"
#include "tests/support/text_annotation.h"

// What a click inside a region and the search for its gaps cost, by the number of curves around the click and far away.

namespace Quor::Bench {

namespace {

// One by one, as a user would.
void CreateLine(const Math::Point3& start, const Math::Point3& end)
{
    Headless::CreateLine(start, end);
    UPDATE_do_update_no_message();
}

// A round outline of half the curves, with a gap after every tenth where asked, and square islands of the others.
void DrawRegion(std::int64_t curves, double gap)
{
    constexpr double radius = 1000;
    const std::int64_t sides = curves / 2, islands = curves / 8;
    // Answers the start of side i, moved back along the circle by the length in before: a gap of
    // 0.1 at a radius of 1,000 is an angle of 0.0001.
    const auto corner = [&](std::int64_t i, double before) {
        const double angle =
            2 * std::numbers::pi * static_cast<double>(i) / static_cast<double>(sides) - before / radius;
        return Math::Point3 { radius * std::cos(angle), radius * std::sin(angle), 0 };
    };
    for (std::int64_t i = 0; i < sides; i++)
        CreateLine(corner(i, 0), corner(i + 1, i % 10 ? 0 : gap));
    // 1,000 curves give 125 islands of four lines each, in rows of 12 with a step of about 83.
    const auto inRow = static_cast<std::int64_t>(std::ceil(std::sqrt(islands)));
    const double step = radius / static_cast<double>(inRow);
    for (std::int64_t i = 0; i < islands; i++) {
        // In a row of 12 the index runs from -6 to 5, which centres the islands in the outline.
        // The 2 that is added keeps the origin outside the squares, as the nearest one begins at
        // (2, 2).
        const double x = step * static_cast<double>(i % inRow - inRow / 2) + 2;
        const double y = step * static_cast<double>(i / inRow - inRow / 2) + 2;
        const Math::Point3 corners[] = { { x, y, 0 }, { x + 9, y, 0 }, { x + 9, y + 9, 0 }, { x, y + 9, 0 } };
        for (int side = 0; side < 4; side++)
            CreateLine(corners[side], corners[(side + 1) % 4]);
    }
}

void DrawGrid(std::int64_t lines)
{
    // For 200 lines the reach is 500, which gives 100 places from -495 to 495 with two lines at
    // each. The lines next to the origin are at -5 and 5, so it lies in the middle of a cell.
    const double reach = 2.5 * static_cast<double>(lines);
    for (double at = 5 - reach; at < reach; at += 10) {
        CreateLine({ at, -reach, 0 }, { at, reach, 0 });
        CreateLine({ -reach, at, 0 }, { reach, at, 0 });
    }
}

void DrawFarAway(std::int64_t objects)
{
    for (std::int64_t i = 0; i < objects / 2; i++) {
        // Rows of 300 that begin at x = 10,000, well beyond the outline's radius of 1,000 and the
        // 5,000 that a grid of 2,000 lines reaches.
        const Math::Point3 place { 10'000 + 50 * static_cast<double>(i % 300), 50 * static_cast<double>(i / 300), 0 };
        CreateLine(place, place + Math::Vector3 { 20, 10, 0 });
        Headless::CreateText("NOTE", place);
    }
}

struct Drawn {
    std::int64_t curves, farAway;
};

template <class Drawing> ScriptedUser StartHatching(Drawn drawn, const Drawing& draw)
{
    System::ResetAll();
    // The template parameter Drawing hides the namespace of the same name, so the namespace has to
    // be written in full.
    Quor::Drawing::AddSheet(Headless::CreatePart("plate"), "Sheet 1", PART_millimetres, 297, 420);
    draw(drawn.curves);
    DrawFarAway(drawn.farAway);
    // The last text of DrawFarAway has no line after it that would bring an update, so this one
    // takes care of it before anything is timed.
    UPDATE_do_update_no_message();
    ScriptedUser user;
    user.Open("Quor::AnnotUI::UICompCrosshatch");
    return user;
}

void Click(ScriptedUser& user) { user.Find<UICOMP_selection>("m_boundary/m_cursorLocation")->user_pick({}); }

// Taking the action back isn't counted.
template <class Action> void MeasureAlone(benchmark::State& state, ScriptedUser& user, const Action& act)
{
    const auto step = [&](int) {
        if (!act())
            state.SkipWithError("Nothing was found");
    };
    Measure(state, 1, step, [&] { user.Undo(); });
}

void MeasureClick(benchmark::State& state, ScriptedUser user)
{
    // The comma runs the click first and then hands on the result of okay, by which MeasureAlone
    // tells success.
    MeasureAlone(state, user, [&] { return Click(user), user.AskDialog()->okay(); });
}

void ClickInRegion(benchmark::State& state, Drawn drawn)
{
    MeasureClick(state, StartHatching(drawn, [](std::int64_t curves) { DrawRegion(curves, 0); }));
}

void ClickInGridCell(benchmark::State& state, Drawn drawn) { MeasureClick(state, StartHatching(drawn, DrawGrid)); }

void IdentifyGaps(benchmark::State& state, Drawn drawn)
{
    ScriptedUser user = StartHatching(drawn, [](std::int64_t curves) { DrawRegion(curves, 0.1); });
    Click(user);
    MeasureAlone(state, user, [&] {
        user.Find<UICOMP_button>("m_boundary/m_identifyGap")->user_press();
        // DrawRegion leaves a gap at every tenth of its curves / 2 sides: 1,000 curves make 500
        // sides and 50 gaps.
        return user.Find<UICOMP_list_box>("m_boundary/m_gapsListBox")->ask_num_items() == drawn.curves / 20;
    });
}

// With ten times the curves, and with many objects far away.
bool CompareBothWays(const std::string& name, void (*run)(benchmark::State&, Drawn), int curves, double mark = noMark)
{
    // The lambdas are stored and run long after this function has returned, so they capture by
    // value.
    Compare(name,
        [=](benchmark::State& state) {
            run(state, { state.range(), 0 });
        },
        { .small = curves, .large = 10 * curves, .growth = 13, .microsecondsOfLarge = mark, .batches = 60 });
    return Compare(name + "OfFullPart",
        [=](benchmark::State& state) {
            run(state, { curves, state.range() });
        },
        { .small = 0, .large = 100'000, .growth = 1.5, .batches = 60 });
}

// Compare answers true, so the && chain goes on to register the next pair.
const bool s_compares = CompareBothWays("ClickInRegion", ClickInRegion, 1'000, 61'000)
    && CompareBothWays("ClickInGridCell", ClickInGridCell, 200) && CompareBothWays("IdentifyGaps", IdentifyGaps, 1'000);

}

}
