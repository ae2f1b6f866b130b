#pragma once

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <functional>
#include <limits>
#include <string>

#include "bench/twin.h"

namespace Quor::Bench {

using Clock = std::chrono::steady_clock;

std::size_t AskAllocations();

// The two sizes of a benchmark take turns, each for a few batches.
template <class Batch> void ForEachBatch(benchmark::State& state, const Batch& run)
{
    constexpr int batchesOfATurn = 5;
    int count = 0;
    for ([[maybe_unused]] auto batch : state) {
        if (count++ % batchesOfATurn == 0)
            Twin::Get().LetRun();
        run();
    }
}

// What one call of the step costs, in time and allocations; what is done after each batch isn't counted. The time is
// that of the fastest batch: whatever else the machine does can only make a batch slower.
template <class Step>
void Measure(benchmark::State& state, int batchSize, Step step, const std::function<void()>& afterBatch = nullptr)
{
    Clock::duration best = Clock::duration::max();
    std::size_t allocations = 0;
    ForEachBatch(state, [&] {
        const std::size_t before = AskAllocations();
        const Clock::time_point start = Clock::now();
        for (int i = 0; i < batchSize; i++)
            step(i);
        best = std::min(best, Clock::now() - start);
        allocations += AskAllocations() - before;
        if (afterBatch)
            afterBatch();
    });
    const auto steps = static_cast<double>(batchSize * state.iterations());
    state.counters["allocations"] = static_cast<double>(allocations) / steps;
    state.counters["step"] = std::chrono::duration<double, std::micro>(best).count() / batchSize;
}

constexpr double noMark = std::numeric_limits<double>::infinity();

// A benchmark runs with a small and a large number of objects or characters, which it finds in state.range(). It
// answers in counters: "allocations", and the microseconds of each of its steps.
struct Comparison {
    int small, large;

    // The marks: how many times as long the large one may take, and how long the small and the large one.
    double growth = noMark;
    double microseconds = noMark;
    double microsecondsOfLarge = noMark;

    int batches = 300;
};

bool Compare(const std::string& name, const std::function<void(benchmark::State&)>& run, const Comparison& comparison);

}

// COMPARE(Function, .small = 10, .large = 100'000, .growth = 1.1);
#define COMPARE(Function, ...) const bool s_compares##Function = Compare(#Function, Function, { __VA_ARGS__ })
