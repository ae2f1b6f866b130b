/*
 * Collects the benchmarks, runs them in two processes, one for the small and one for the large
 * sizes, and prints a table that compares both. Compare fills the list, mostly from static
 * initializers, and main adds the recipes before RunBenchmarks hands the list to the library. The
 * process with the large sizes reports through Messenger, which sends its times over Twin; the
 * other reports through Table, which reads them and checks the marks. Both walk the same list in
 * the same order, which is how a message finds its row. The global operator new is replaced to
 * count allocations.
 */
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <new>
#include <sstream>
#include <string>
#include <vector>

#include "bench/measure.h"
#include "bench/recipe_speed.h"
#include "host/system/text.h"

namespace Quor::Bench {

namespace {

using Run = benchmark::BenchmarkReporter::Run;

// Initialized as a constant, so it is ready for allocations made by static initializers.
std::size_t s_allocations = 0;

struct Benchmark {
    std::string name;
    std::function<void(benchmark::State&)> run;
    Comparison comparison;
};

std::vector<Benchmark>& AskBenchmarks()
{
    // Made at the first call, so that Compare can be called from the static initializers of other
    // files, whatever their order.
    static std::vector<Benchmark> benchmarks;
    return benchmarks;
}

struct Step {
    std::string name;
    // Microseconds for one call of the step. The large time stays 0 until Table has read it from
    // the other process.
    double small, large = 0;

    double GetGrowth() const { return large / small; }
};

std::vector<Step> StepsOf(const Run& run)
{
    std::vector<Step> steps;
    // The counters are a map sorted by name, so both processes list the steps in the same order
    // and the times can be sent without names.
    for (const auto& [name, counter] : run.counters)
        if (name != "allocations")
            steps.push_back({ name, counter });
    return steps;
}

// Why a benchmark was given up; empty for the others. Versions of the library have two names for it.
template <class AnyRun> const std::string& GetError(const AnyRun& run)
{
    // The check depends on the template parameter, so the branch with the name that this library
    // lacks is dropped instead of failing to compile.
    if constexpr (requires { run.skip_message; })
        return run.skip_message;
    else
        return run.error_message;
}

// Of the process with the large sizes: hands the times to the other one.
class Messenger : public benchmark::BenchmarkReporter {
public:
    // With false the library would run no benchmarks.
    bool ReportContext(const Context&) override { return true; }

    void ReportRuns(const std::vector<Run>& runs) override
    {
        const Run& run = runs.front();
        std::ostringstream times;
        for (const Step& step : StepsOf(run))
            times << step.small << ' ';
        // Sends either the times, such as "12.5 80 ", or the text of the error. The text isn't a
        // number, so Table fails to read it and prints it instead.
        Twin::Get().Tell(GetError(run).empty() ? times.str() : GetError(run));
    }
};

// One line for each benchmark: its allocations, its slowest step in both sizes, the worst growth, and the marks.
class Table : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override
    {
        for (const Benchmark& benchmark : AskBenchmarks())
            m_width = std::max(m_width, static_cast<int>(benchmark.name.size()));
        std::printf(
            columns, m_width, "", "allocations", "small, us", "mark", "large, us", "mark", "growth", "mark", "");
        return true;
    }

    void ReportRuns(const std::vector<Run>& runs) override
    {
        const Run& run = runs.front();
        // The function name comes without the size, so it equals the registered name. The result
        // is used unchecked, as each registered benchmark comes from this list.
        const Benchmark& benchmark = *std::ranges::find(AskBenchmarks(), run.run_name.function_name, &Benchmark::name);
        std::vector<Step> steps = StepsOf(run);
        // Where no message comes, this sentence takes its place and fails to be read as a number,
        // just like an error.
        std::istringstream ofLarge(Twin::Get().Listen().value_or("The large size has crashed"));
        for (Step& step : steps)
            ofLarge >> step.large;

        // Failed benchmarks are counted too, but reach neither m_met nor m_unmarked, which makes
        // IsGood false.
        m_count++;
        const std::string& error = GetError(run);
        if (!error.empty() || !ofLarge)
            std::printf("%s: %s\n", benchmark.name.c_str(), (error.empty() ? ofLarge.str() : error).c_str());
        else
            PrintRow(benchmark, run.counters.at("allocations"), steps);
        // Shows each row at once, even where the output is buffered.
        std::fflush(stdout);
    }

    void Finalize() override
    {
        std::printf("%d of %d meet their marks, %d have none\n", m_met, m_count - m_unmarked, m_unmarked);
    }

    // Something was measured, and nothing was missed or given up.
    bool IsGood() const { return m_count > 0 && m_met + m_unmarked == m_count; }

private:
    // Shared by the heading and the rows, so each column is a string and numbers go through Print
    // first. The star takes m_width.
    static constexpr const char* columns = "%-*s %11s %11s %6s %11s %6s %7s %5s  %s\n";

    static std::string Print(const char* format, double value)
    {
        // A mark that wasn't set is infinite and leaves its column blank.
        return std::isinf(value) ? "" : STR_format(format, value);
    }

    void PrintRow(const Benchmark& benchmark, double allocations, const std::vector<Step>& steps)
    {
        const Comparison& marks = benchmark.comparison;
        // Needs at least one step, as the maximum of an empty range is undefined. The slowest step
        // is chosen by its small time, and its large time is the one held against the mark; the
        // step that grows most may be another.
        const Step slowest = std::ranges::max(steps, {}, &Step::small);
        const Step worst = std::ranges::max(steps, {}, &Step::GetGrowth);
        const bool meetsMarks = worst.GetGrowth() <= marks.growth && slowest.small <= marks.microseconds
            && slowest.large <= marks.microsecondsOfLarge;
        // One finite mark is enough. A benchmark without marks passes the comparisons with
        // infinity and is added to m_unmarked instead of m_met.
        const bool isMarked = std::min({ marks.growth, marks.microseconds, marks.microsecondsOfLarge }) < noMark;
        (isMarked ? m_met : m_unmarked) += meetsMarks;

        std::string remark = meetsMarks ? "" : "MISSED ";
        if (steps.size() > 1)
            remark += STR_format(
                "slowest %s; grows most %s, from %.1f us", slowest.name.c_str(), worst.name.c_str(), worst.small);
        std::printf(columns, m_width, benchmark.name.c_str(), Print("%.1f", allocations).c_str(),
            Print("%.3f", slowest.small).c_str(), Print("%g", marks.microseconds).c_str(),
            Print("%.3f", slowest.large).c_str(), Print("%g", marks.microsecondsOfLarge).c_str(),
            Print("%.2f", worst.GetGrowth()).c_str(), Print("%g", marks.growth).c_str(), remark.c_str());
    }

    int m_width = 0, m_count = 0, m_met = 0, m_unmarked = 0;
};

bool RunBenchmarks()
{
    Twin::Start();
    const bool isLarge = Twin::Get().HasLargeSizes();
    for (const auto& [name, run, comparison] : AskBenchmarks()) {
        const int size = isLarge ? comparison.large : comparison.small;
        // A fixed number of iterations gives both processes the same number of batches, which they
        // run in turns.
        benchmark::RegisterBenchmark(name.c_str(), run)->Arg(size)->Iterations(comparison.batches);
    }
    Messenger messenger;
    Table table;
    // The two pointer types have no common type of their own, so one is cast to the base.
    benchmark::RunSpecifiedBenchmarks(isLarge ? static_cast<benchmark::BenchmarkReporter*>(&messenger) : &table);
    // The verdict is left to the process with the table; the other one reports success.
    return isLarge || table.IsGood();
}

}

bool Compare(const std::string& name, const std::function<void(benchmark::State&)>& run, const Comparison& comparison)
{
    AskBenchmarks().push_back({ name, run, comparison });
    // The value lets a registration stand as the initializer of a constant.
    return true;
}

std::size_t AskAllocations() { return s_allocations; }

}

void* operator new(std::size_t size)
{
    // Stands in for the global operator for the whole program, so strings, containers and the
    // default new[] are counted as well. Direct calls of malloc aren't.
    Quor::Bench::s_allocations++;
    if (void* memory = std::malloc(size))
        return memory;
    throw std::bad_alloc();
}
// The memory comes from malloc, so it has to go back through free.
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

int main(int argc, char** argv)
{
    // Takes the library's own flags out of the arguments.
    benchmark::Initialize(&argc, argv);
    Quor::Bench::RegisterRecipes();
    return Quor::Bench::RunBenchmarks() ? 0 : 1;
}
