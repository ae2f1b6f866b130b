/*
 * Times each recipe twice over, with nothing added to the part and with 100,000 texts and lines in
 * it. The scene is played once and marked; each batch then plays the steps and undoes to the mark,
 * so that the next one starts from the scene again. The fastest time of each step over the batches
 * becomes a counter of its own.
 */
#include "bench/recipe_speed.h"

#include "bench/measure.h"
#include "host/dialog/dialog_memory.h"
#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/system/reset.h"
#include "host/system/text.h"
#include "session/player.h"
#include "session/recipes.h"
#include "tests/support/text_annotation.h"

namespace Quor::Bench {

namespace {

using Lines = Session::Recipe::Lines;

struct Cost {
    double microseconds = std::numeric_limits<double>::infinity();
    std::size_t allocations = 0;
};

// Half texts and half lines, beside the place where recipes work. Made one by one, as a user would.
void FillPart(std::int64_t count)
{
    constexpr int rowLength = 300;
    for (int i = 0; i < count / 2; i++) {
        // Rows of 300, 20 apart: i = 299 stands at x 7980, y 0, and i = 300 starts the next row at
        // x 2000, y 20.
        const Math::Point3 place { 2000 + 20.0 * (i % rowLength), 20.0 * (i / rowLength), 0 };
        Headless::CreateText("NOTE", place);
        Headless::CreateLine(place + Math::Vector3 { 0, 10, 0 }, place + Math::Vector3 { 10, 10, 0 });
        UPDATE_do_update_no_message();
        OM::ReleaseDestroyed();
    }
}

// A line lasts until the player asks for the next one. Each keeps its fastest time.
void Play(Session::Player& player, const Lines& lines, std::vector<Cost>& costs)
{
    // Keeps the times of earlier batches; only new entries start at infinity, so that the first
    // time measured beats them.
    costs.resize(lines.size());
    std::size_t next = 0, allocations = 0;
    Clock::time_point start;
    player.Play([&]() -> std::optional<std::string> {
        const double microseconds = std::chrono::duration<double, std::micro>(Clock::now() - start).count();
        // Here next - 1 is the line that has just ended. On the first call none has, and start
        // isn't set yet.
        if (next > 0 && next <= lines.size() && microseconds < costs[next - 1].microseconds)
            costs[next - 1] = { microseconds, AskAllocations() - allocations };
        if (next++ >= lines.size())
            return std::nullopt;
        // Asked before the clock starts, so that the asking isn't timed.
        allocations = AskAllocations();
        start = Clock::now();
        return lines[next - 1];
    });
}

// Each action is a step, named by its number and its word.
void MeasureRecipe(const Session::Recipe& recipe, benchmark::State& state)
{
    System::ResetAll();
    Session::Player player(true);
    FillPart(state.range());
    std::vector<Cost> ofScene, costs;
    try {
        Play(player, recipe.scene, ofScene);
        // Set after the scene, which undoing must leave in place.
        const int mark = OM::UndoLog::SetMark("Scene", UNDO_visible);
        ForEachBatch(state, [&] {
            DialogMemory::ForgetAll();
            Play(player, recipe.steps, costs);
            OM::UndoLog::UndoToMark(mark);
        });
    } catch (const Session::Refusal& refusal) {
        return state.SkipWithError((std::string("expected ") + refusal.what()).c_str());
    }
    for (std::size_t step = 0; step < costs.size(); step++) {
        const std::string word = Session::Line(recipe.steps[step]).TakeWord("an action");
        state.counters[STR_format("%zu:%s", step + 1, word.c_str())] = costs[step].microseconds;
    }
    // Those of the slowest step, not a sum.
    state.counters["allocations"] = static_cast<double>(std::ranges::max(costs, {}, &Cost::microseconds).allocations);
}

}

void RegisterRecipes()
{
    for (const Session::Recipe& recipe : Session::FindRecipes())
        Compare(recipe.place, std::bind_front(MeasureRecipe, recipe),
            { .small = 0, .large = 100'000, .growth = 1.2, .batches = 200 });
}

}
