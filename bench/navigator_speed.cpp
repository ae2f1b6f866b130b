/*
 * Builds a navigator with as many nodes as the size asks for, opens its filter or its find dialog,
 * and times conditions being applied or a value being typed. Building and opening come before
 * Measure and aren't counted.
 */
#include "bench/measure.h"
#include "host/system/reset.h"
#include "host/system/text.h"
#include "tests/navigator/navigator.h"

// Filtering and finding take time in proportion to the nodes; typing the value looks at none of them.

namespace Quor::Bench {

namespace {

using enum UI::Comp::FilterCondition;

// In groups of a hundred.
std::unique_ptr<Tests::Navigator> CreateNavigator(const benchmark::State& state)
{
    System::ResetAll();
    auto navigator = std::make_unique<Tests::Navigator>();
    Tests::PmiNode* group = nullptr;
    for (int i = 0; i < state.range(0); i++) {
        // The first node is a group, so group is set before a child is added. 10,000 nodes are 100
        // groups and 9,900 children.
        if (i % 100 == 0)
            group = navigator->Add(nullptr, "PMI group", "Group");
        else
            navigator->Add(group, STR_format("PMI %d", i), i % 2 ? "Note" : "Dimension");
    }
    return navigator;
}

void NavigatorFilter(benchmark::State& state)
{
    const auto navigator = CreateNavigator(state);
    navigator->OpenFilter(navigator->kinds);
    // Notes are the nodes with an odd number, so half of the nodes match.
    Measure(state, 1, [&](int) { navigator->Apply(equals, "Note"); });
}

void NavigatorFindAllThenNone(benchmark::State& state)
{
    const auto navigator = CreateNavigator(state);
    navigator->OpenFind(navigator->names);
    // Each name contains "PMI" and none contains "nothing", so a step goes from all nodes to none.
    Measure(state, 1, [&](int) {
        navigator->Apply(contains, "PMI");
        navigator->Apply(contains, "nothing");
    });
}

void NavigatorKeystroke(benchmark::State& state)
{
    const auto navigator = CreateNavigator(state);
    navigator->OpenFind(navigator->names);
    UICOMP_string& value = navigator->Value();
    Measure(state, 100, [&](int) {
        // What is typed replaces the selection, so the value doesn't grow from step to step.
        value.user_select_all();
        value.user_type("P");
    });
}

COMPARE(NavigatorFilter, .small = 10'000, .large = 100'000, .growth = 12, .batches = 60);
COMPARE(NavigatorFindAllThenNone, .small = 10'000, .large = 100'000, .growth = 12, .batches = 60);
COMPARE(NavigatorKeystroke, .small = 10, .large = 100'000, .growth = 1.1);

}

}
