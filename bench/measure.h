#pragma once

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>

namespace Quor::Bench {

std::size_t AskAllocations();

// What one call of the step costs, in time and allocations. The time is that of the fastest batch: whatever else the
// machine does can only make a batch slower.
template <class Step> void Measure(benchmark::State& state, int batchSize, Step step)
{
    using Clock = std::chrono::steady_clock;
    const std::size_t allocations = AskAllocations();
    Clock::duration best = Clock::duration::max();
    for ([[maybe_unused]] auto batch : state) {
        const Clock::time_point start = Clock::now();
        for (int i = 0; i < batchSize; i++)
            step(i);
        best = std::min(best, Clock::now() - start);
    }
    const auto steps = static_cast<double>(batchSize * state.iterations());
    state.counters["allocations"] = static_cast<double>(AskAllocations() - allocations) / steps;
    state.counters["microseconds"] = std::chrono::duration<double, std::micro>(best).count() / batchSize;
}

// Measures with a small and with a large number of other objects, or of characters.
template <int small, int large> void InSizes(benchmark::internal::Benchmark* benchmark)
{
    benchmark->Arg(small)->Arg(large)->Iterations(200)->Repetitions(3);
}

}
