#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <new>
#include <optional>
#include <string>
#include <vector>

#include "bench/measure.h"
#include "bench/recipe_speed.h"
#include "host/system/text.h"

namespace {

using Quor::Bench::Comparison;

std::size_t s_allocations = 0;

// By the name of the benchmark.
std::map<std::string, Comparison>& AskComparisons()
{
    static std::map<std::string, Comparison> comparisons;
    return comparisons;
}

// One line for each benchmark: its best time, its allocations, how much longer the large one takes, and the marks.
class Table : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override
    {
        for (const auto& [name, comparison] : AskComparisons())
            m_width = std::max(m_width, static_cast<int>(name.size()));
        std::printf(
            columns, m_width, "", "allocations", "small, us", "mark", "large, us", "mark", "growth", "mark", "");
        return true;
    }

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
        PrintLastRow();
        std::printf("%td of %zu miss a mark\n", std::ranges::count(m_rows, false, &Row::MeetsMarks), m_rows.size());
    }

private:
    static constexpr const char* columns = "%-*s %11s %11s %6s %11s %6s %7s %5s  %s\n";

    struct Row {
        double GetGrowth() const { return worstGrowth.value_or(large / small); }
        bool MeetsMarks() const
        {
            return GetGrowth() <= marks.growth && small <= marks.microseconds && large <= marks.microsecondsOfLarge;
        }

        std::string name;
        Comparison marks;
        double allocations;
        double small = HUGE_VAL, large = HUGE_VAL;
        std::optional<double> worstGrowth {};  // Of a benchmark that times several steps
        std::string remark {};
    };

    static std::string Print(const char* format, double value)
    {
        return std::isinf(value) ? "" : Quor::STR_format(format, value);
    }

    void PrintLastRow() const
    {
        if (m_rows.empty())
            return;
        const Row& row = m_rows.back();
        std::printf(columns, m_width, row.name.c_str(), Print("%.1f", row.allocations).c_str(),
            Print("%.3f", row.small).c_str(), Print("%g", row.marks.microseconds).c_str(),
            Print("%.3f", row.large).c_str(), Print("%g", row.marks.microsecondsOfLarge).c_str(),
            Print("%.2f", row.GetGrowth()).c_str(), Print("%g", row.marks.growth).c_str(),
            ((row.MeetsMarks() ? "" : "MISSED ") + row.remark).c_str());
        std::fflush(stdout);
    }

    void Add(const Run& run)
    {
        const std::string& name = run.run_name.function_name;
        if (m_rows.empty() || m_rows.back().name != name) {
            PrintLastRow();
            m_rows.push_back({ name, AskComparisons().at(name), run.counters.at("allocations") });
        }
        Row& row = m_rows.back();
        double& best = run.run_name.args == std::to_string(row.marks.small) ? row.small : row.large;
        best = std::min<double>(best, run.counters.at("microseconds"));
        if (const auto growth = run.counters.find("growth"); growth != run.counters.end())
            row.worstGrowth = growth->second;
        row.remark = run.report_label;
    }

    std::vector<Row> m_rows;
    int m_width = 0;
};

}

bool Quor::Bench::Compare(
    const std::string& name, const std::function<void(benchmark::State&)>& run, const Comparison& comparison)
{
    AskComparisons().emplace(name, comparison);
    auto* registered = benchmark::RegisterBenchmark(name.c_str(), run)->Iterations(comparison.batches);
    for (int turn = 0; turn < comparison.turns; turn++)
        registered->Arg(comparison.small)->Arg(comparison.large);
    return true;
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
    Table table;
    benchmark::RunSpecifiedBenchmarks(&table);
}
