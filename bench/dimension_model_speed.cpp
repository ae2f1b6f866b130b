/*
 * Measures moving the arc of one arc length dimension and updating the model, by the number of
 * dimensions beside it.
 */
#include "bench/measure.h"
#include "host/display/views.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "host/system/reset.h"
#include "tests/support/dimensions.h"

// What it costs when the geometry of one dimension changes, by the number of other dimensions.

namespace Quor::Bench {

namespace {

void MoveDimensionedCurve(benchmark::State& state)
{
    System::ResetAll();
    Headless::CreatePart("plate");
    Headless::CreateView();
    Tag moved = NULL_TAG;
    // Runs once more than the range says: for 100 it makes 101 dimensions, the measured one and
    // 100 others.
    for (int i = 0; i <= state.range(); i++) {
        const Math::Point3 centre { 30.0 * (i % 300), 30.0 * (i / 300), 0 };
        const Tag arc = Headless::CreateArc(centre, 10, 0, 2);
        Headless::CommitDimension(Headless::OpenDimension(&JA::DimensionCollection::CreateArcLengthDimensionBuilder),
            { { .object = arc } }, centre + Math::Vector3 { 10, 10, 0 });
        if (i == state.range() / 2)
            moved = arc;
    }
    Measure(state, 20, [&](int step) {
        // Goes right on even steps and back on odd ones, so the arc stays near its place.
        Headless::Move(moved, { step % 2 ? -1.0 : 1.0, 0, 0 });
        UPDATE_do_update_no_message();
    });
    System::ResetAll();
}

BENCHMARK(MoveDimensionedCurve)->Apply(InSizes<100, 100'000>);

}

}
