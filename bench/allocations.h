/*
 * Reports how many allocations a benchmark makes: the count at construction is subtracted from the
 * count at destruction, and the average per iteration goes into the state's counters.
 */
#pragma once

#include <benchmark/benchmark.h>

namespace Quor::Bench {

std::size_t AskAllocations();

// Counts what a benchmark allocates while the scope lives.
class AllocationCount {
public:
    explicit AllocationCount(benchmark::State& state) : m_state(state) {}
    AllocationCount(const AllocationCount&) = delete;
    ~AllocationCount()
    {
        m_state.counters["allocations"] =
            benchmark::Counter(static_cast<double>(AskAllocations() - m_start), benchmark::Counter::kAvgIterations);
    }

private:
    benchmark::State& m_state;
    std::size_t m_start = AskAllocations();
};

}
