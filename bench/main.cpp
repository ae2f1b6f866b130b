#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <new>
#include <string>
#include <vector>

#include "bench/measure.h"
#include "bench/recipe_speed.h"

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
            if (run.error_occurred)
                std::printf("%s: %s\n", run.benchmark_name().c_str(), run.error_message.c_str());
            else if (run.run_type == Run::RT_Iteration)
                Add(run);
    }

    void Finalize() override
    {
        int width = 0;
        for (const Row& row : m_rows)
            width = std::max(width, static_cast<int>(row.name.size()));
        std::printf("%-*s %13s %12s %14s\n", width, "", "time", "allocations", "large / small");
        for (const Row& row : m_rows)
            std::printf("%-*s %10.3f us %12.1f %13.2fx  %s\n", width, row.name.c_str(), row.times.front(),
                row.allocations, row.times.back() / row.times.front(), row.remark.c_str());
    }

private:
    struct Row {
        std::string name;
        std::vector<std::string> arguments;
        std::vector<double> times;  // By argument
        double allocations;
        std::string remark {};
    };

    void Add(const Run& run)
    {
        auto row = std::ranges::find(m_rows, run.run_name.function_name, &Row::name);
        if (row == m_rows.end())
            row = m_rows.insert(row, { run.run_name.function_name, {}, {}, run.counters.at("allocations") });
        row->remark = run.report_label;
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
    Quor::Bench::RegisterRecipes();
    Summary summary;
    benchmark::RunSpecifiedBenchmarks(&summary);
}
