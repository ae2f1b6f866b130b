#pragma once

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <functional>
#include <limits>
#include <string>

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

constexpr double noMark = std::numeric_limits<double>::infinity();

// A benchmark runs with a small and a large number of objects or characters, which it finds in state.range().
struct Comparison {
    int small, large;

    // The marks: how many times as long the large one may take, and how long the small and the large one.
    double growth = noMark;
    double microseconds = noMark;
    double microsecondsOfLarge = noMark;

    int batches = 100;  // In each turn
    int turns = 5;
};

// The two sizes take turns, so that both meet the machine at its best.
bool Compare(const std::string& name, const std::function<void(benchmark::State&)>& run, const Comparison& comparison);

}

// COMPARE(Function, .small = 10, .large = 100'000, .growth = 1.1);
#define COMPARE(Function, ...) const bool s_compares##Function = Compare(#Function, Function, { __VA_ARGS__ })
