#include <cmath>

#include "bench/measure.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/selection/cursor.h"
#include "host/selection/selection_records.h"
#include "host/selection/snapping.h"
#include "host/system/reset.h"

// What a move of the cursor over a drawing costs, and a change of the drawing, by the number of its curves; and a
// move over an assembly, by the number of its components.

namespace Quor::Bench {

namespace {

// Short lines and circles, ten apart in both directions.
class Drawing {
public:
    explicit Drawing(std::int64_t curves) : m_side(static_cast<int>(std::sqrt(curves)))
    {
        System::ResetAll();
        Headless::CreatePart("drawing");
        m_view = Headless::CreateView();
        for (int i = 0; i < m_side * m_side; i++) {
            const Math::Point3 place { 10.0 * (i % m_side), 10.0 * (i / m_side), 0 };
            m_curves.push_back(
                i % 5 ? Headless::CreateLine(place, place + Math::Vector3 { 8, 3, 0 }) : Headless::CreateArc(place, 5));
        }
    }
    ~Drawing() { System::ResetAll(); }

    Tag GetView() const { return m_view; }
    Tag GetMiddleCurve() const { return m_curves[m_curves.size() / 2]; }
    Math::Point3 GetMiddle() const { return { 5.0 * m_side, 5.0 * m_side, 0 }; }

private:
    int m_side;
    Tag m_view;
    std::vector<Tag> m_curves;
};

void MoveCursorAndSnap(benchmark::State& state)
{
    const Drawing drawing(state.range());
    KZUI_selection_s selection;
    selection.snapMask = SnapToAnything;
    Measure(state, 100, [&](int step) {
        Headless::MoveCursor(selection, drawing.GetMiddle() + Math::Vector3 { 0.5 * step, 0, 0 }, drawing.GetView());
        benchmark::DoNotOptimize(Headless::FindObjectUnderCursor(selection));
    });
}

// Each shows the same circle, in rows of a hundred; the cursor runs over two of the first ten.
void MoveCursorOverComponents(benchmark::State& state)
{
    constexpr int perRow = 100;
    System::ResetAll();
    const Tag part = Headless::CreatePart("washer");
    Headless::CreateArc({}, 8);
    const Tag assembly = Headless::CreatePart("assembly");
    PART_set_displayed_part(assembly);
    const Tag view = Headless::CreateView();
    for (int i = 0; i < state.range(); i++) {
        const double x = 40.0 * (i % perRow), y = 40.0 * (i / perRow);
        Headless::AddComponent(assembly, part, { { 1, 0, 0, x, 0, 1, 0, y, 0, 0, 1, 0, 0, 0, 0, 1 } });
    }
    KZUI_selection_s selection;
    selection.snapMask = SnapToAnything;
    selection.snapsInComponents = true;
    Measure(state, 100, [&](int step) {
        Headless::MoveCursor(selection, { 100 + 0.5 * step, 0, 0 }, view);
        benchmark::DoNotOptimize(Headless::FindObjectUnderCursor(selection));
    });
    System::ResetAll();
}

void MoveOneCurve(benchmark::State& state)
{
    const Drawing drawing(state.range());
    Measure(state, 100, [&](int step) {
        const double direction = step % 2 ? -1 : 1;
        Headless::Move(drawing.GetMiddleCurve(), { direction, direction, 0 });
    });
}

COMPARE(MoveCursorAndSnap, .small = 900, .large = 90'000, .growth = 1.1, .microseconds = 20);
COMPARE(MoveCursorOverComponents, .small = 10, .large = 10'000, .growth = 1.5, .microseconds = 20);
COMPARE(MoveOneCurve, .small = 900, .large = 90'000);

}

}
