#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <new>
#include <string>
#include <vector>

#include "bench/measure.h"

namespace {

std::size_t s_allocations = 0;

// Shows for each benchmark its best time, and what holds on a noisy machine too: how many allocations it takes, and how
// much longer it takes when its argument, the number of other objects or of characters, is large.
class Summary : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override { return true; }

    void ReportRuns(const std::vector<Run>& runs) override
    {
        for (const Run& run : runs)
            if (run.run_type == Run::RT_Iteration)
                Add(run);
    }

    void Finalize() override
    {
        std::printf("%-24s %10s %12s %14s\n", "", "time", "allocations", "large / small");
        for (const Row& row : m_rows)
            std::printf("%-24s %7.3f us %12.1f %13.2fx\n", row.name.c_str(), row.times.front(), row.allocations,
                row.times.back() / row.times.front());
    }

private:
    struct Row {
        std::string name;
        std::vector<std::string> arguments;
        std::vector<double> times;  // By argument
        double allocations;
    };

    void Add(const Run& run)
    {
        auto row = std::ranges::find(m_rows, run.run_name.function_name, &Row::name);
        if (row == m_rows.end())
            row = m_rows.insert(row, { run.run_name.function_name, {}, {}, run.counters.at("allocations") });
        const double time = run.counters.at("microseconds");
        const auto argument = std::ranges::find(row->arguments, run.run_name.args) - row->arguments.begin();
        if (argument == std::ssize(row->times)) {
            row->arguments.push_back(run.run_name.args);
            row->times.push_back(time);
        }
        row->times[argument] = std::min(row->times[argument], time);
    }

    std::vector<Row> m_rows;
};

}

std::size_t Quor::Bench::AskAllocations() { return s_allocations; }

void* operator new(std::size_t size)
{
    s_allocations++;
    if (void* memory = std::malloc(size))
        return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

int main(int argc, char** argv)
{
    benchmark::Initialize(&argc, argv);
    Summary summary;
    benchmark::RunSpecifiedBenchmarks(&summary);
}
