/*
 * Checks which positions the handle of a break symbol accepts while it is dragged. Values are fed
 * in as drag events and the position is read back at once. The observer keeps its position between
 * drags, and the result can depend on it, so the order of the drags matters.
 */
#include <gtest/gtest.h>

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbolHandleObserver.h"
#include "host/system/ustring.h"

namespace Quor::AnnotUI {

namespace {

using Observer = UICompForeshorteningSymbolHandleObserver;

// What the symbol's position becomes when the user drags it there.
double DragTo(Observer& observer, double value)
{
    observer.set_value(&value, 1, UIFW_EVENT_dragging);
    return observer.ask_value();
}

Observer& CreateObserver(
    double value, const Observer::Range& allowed, const std::vector<Observer::Range>& excluded = {})
{
    auto* observer = OM::NewObject<Observer>();
    observer->InitCreate("Foreshortening Symbol", value, allowed);
    observer->SetRangesToExclude(excluded);
    return *observer;
}

}

TEST(ForeshorteningHandle, StaysInItsRangeAndOutOfExcludedStretches)
{
    // What remains free is 15 to 60 and 70 to 85. A drag into a gap goes to the nearer edge, and
    // 65, right in the middle, to the upper one. 0 is first held at 10, whose stretch can only be
    // left at 15.
    Observer& observer = CreateObserver(50, { 10, 90 }, { { 5, 15 }, { 60, 70 }, { 85, 95 } });
    const struct {
        double dragged, reached;
    } rows[] = { { 40, 40 }, { 62, 60 }, { 65, 70 }, { 68, 70 }, { 0, 15 }, { 99, 85 } };
    for (const auto& row : rows)
        EXPECT_DOUBLE_EQ(DragTo(observer, row.dragged), row.reached) << row.dragged;

    observer.SetRange({ 20, 30 });
    EXPECT_DOUBLE_EQ(DragTo(observer, 50), 30);
    EXPECT_DOUBLE_EQ(DragTo(observer, 0), 20);
}

TEST(ForeshorteningHandle, DoesNotMoveInACollapsedRange)
{
    EXPECT_DOUBLE_EQ(DragTo(CreateObserver(50, { 50, 50 }), 60), 50);
}

TEST(ForeshorteningHandle, IsTakenOnlyInsideWhenTheSymbolCameFromOutside)
{
    // From 5 a drag to 10 is ignored rather than pulled to 20. Once 30 has been reached, the same
    // drag stops at 20.
    Observer& outside = CreateObserver(5, { 20, 80 });
    EXPECT_DOUBLE_EQ(DragTo(outside, 10), 5);
    EXPECT_DOUBLE_EQ(DragTo(outside, 30), 30);
    EXPECT_DOUBLE_EQ(DragTo(outside, 10), 20);

    Observer& covered = CreateObserver(50, { 0, 100 }, { { 40, 60 } });
    EXPECT_DOUBLE_EQ(DragTo(covered, 30), 30);
    EXPECT_DOUBLE_EQ(DragTo(covered, 45), 40);
}

}
