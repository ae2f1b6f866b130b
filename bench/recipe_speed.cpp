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

using Clock = std::chrono::steady_clock;
using Lines = Session::Recipe::Lines;

struct Cost {
    double microseconds = std::numeric_limits<double>::infinity();
    std::size_t allocations = 0;
};

// Half texts and half lines, beside the place where recipes work.
void FillPart(std::int64_t count)
{
    constexpr int rowLength = 300;
    for (int i = 0; i < count / 2; i++) {
        const Math::Point3 place { 2000 + 20.0 * (i % rowLength), 20.0 * (i / rowLength), 0 };
        Headless::CreateText("NOTE", place);
        Headless::CreateLine(place + Math::Vector3 { 0, 10, 0 }, place + Math::Vector3 { 10, 10, 0 });
        OM::ReleaseDestroyed();
    }
    UPDATE_do_update_no_message();
}

// A line lasts until the player asks for the next one. Each keeps its fastest time.
void Play(Session::Player& player, const Lines& lines, std::vector<Cost>& costs)
{
    costs.resize(lines.size());
    std::size_t next = 0, allocations = 0;
    Clock::time_point start;
    player.Play([&]() -> std::optional<std::string> {
        const double microseconds = std::chrono::duration<double, std::micro>(Clock::now() - start).count();
        if (next > 0 && next <= lines.size() && microseconds < costs[next - 1].microseconds)
            costs[next - 1] = { microseconds, AskAllocations() - allocations };
        if (next++ >= lines.size())
            return std::nullopt;
        allocations = AskAllocations();
        start = Clock::now();
        return lines[next - 1];
    });
}

// The slowest action of one recipe, and the one that a large part slows down most.
class RecipeBenchmark {
public:
    explicit RecipeBenchmark(const Session::Recipe& recipe) : m_recipe(recipe) {}

    void Run(benchmark::State& state)
    {
        std::vector<Cost>& costs = state.range() ? m_inLargePart : m_inEmptyPart;
        try {
            PlayRounds(state, costs);
        } catch (const Session::Refusal& refusal) {
            return state.SkipWithError((m_recipe.place + ": expected " + refusal.what()).c_str());
        }
        const auto slowest = std::ranges::max_element(costs, {}, &Cost::microseconds);
        state.counters["microseconds"] = slowest->microseconds;
        state.counters["allocations"] = static_cast<double>(slowest->allocations);
        if (m_inLargePart.size() == m_inEmptyPart.size())
            ReportGrowth(state, slowest - costs.begin());
    }

private:
    void PlayRounds(benchmark::State& state, std::vector<Cost>& costs) const
    {
        System::ResetAll();
        Session::Player player(true);
        FillPart(state.range());
        std::vector<Cost> ofScene;
        Play(player, m_recipe.scene, ofScene);
        const int mark = OM::UndoLog::SetMark("Scene", UNDO_visible);
        for ([[maybe_unused]] auto round : state) {
            DialogMemory::ForgetAll();
            Play(player, m_recipe.steps, costs);
            OM::UndoLog::UndoToMark(mark);
        }
    }

    void ReportGrowth(benchmark::State& state, std::size_t slowest) const
    {
        std::vector<double> growth;
        for (std::size_t step = 0; step < m_inLargePart.size(); step++)
            growth.push_back(m_inLargePart[step].microseconds / m_inEmptyPart[step].microseconds);
        const auto worst = std::ranges::max_element(growth);
        const std::size_t step = worst - growth.begin();
        state.counters["growth"] = *worst;
        state.SetLabel(STR_format("slowest: %s; grows most: %s, from %.1f us", WordOf(slowest).c_str(),
            WordOf(step).c_str(), m_inEmptyPart[step].microseconds));
    }

    std::string WordOf(std::size_t step) const { return Session::Line(m_recipe.steps[step]).TakeWord("an action"); }

    Session::Recipe m_recipe;
    std::vector<Cost> m_inEmptyPart, m_inLargePart;
};

}

void RegisterRecipes()
{
    for (const Session::Recipe& recipe : Session::FindRecipes())
        Compare(recipe.place, std::bind_front(&RecipeBenchmark::Run, std::make_shared<RecipeBenchmark>(recipe)),
            { .small = 0, .large = 100'000, .growth = 1.2, .batches = 60, .turns = 2 });
}

}
