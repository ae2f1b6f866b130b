/*
 * Fills a selection with as many points as the size asks for and times the insertion of further
 * ones, one by one.
 */
#include "bench/measure.h"
#include "host/automation/picks.h"
#include "host/controls/selection.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

// What it costs to select one more object, by the number of those that are selected.

namespace Quor::Bench {

namespace {

void SelectOneMore(benchmark::State& state)
{
    constexpr int batchSize = 10;
    System::ResetAll();
    Headless::CreatePart("part");
    std::vector<Tag> points;
    // Each step takes a point that isn't selected yet, and creating them isn't counted. With 100
    // selected and 300 batches of 10, that makes 3,100 points.
    for (int i = 0; i < state.range() + batchSize * state.max_iterations; i++)
        points.push_back(Headless::CreatePoint({ 1.0 * i, 0, 0 }));

    auto* selection = OM::NewObject<UICOMP_selection>();
    selection->init(OM::NewObject<SELECT_OBJECT_LIST>());
    selection->set_many(true);
    auto next = points.begin() + state.range();
    selection->InsertMultiWithJA({ points.begin(), next });
    Measure(state, batchSize, [&](int) { selection->insert(*next++); });
    System::ResetAll();
}

// Without a mark, the growth is printed but can't be missed.
COMPARE(SelectOneMore, .small = 100, .large = 100'000);

}

}
