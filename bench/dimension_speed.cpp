/*
 * Measures work on a single dimension: moving its curve, placing it with the cursor in a dialog,
 * finding it a free place at a margin, and reversing the set it belongs to. Most benchmarks start
 * from a Plate, which makes a part with a sheet and, if asked, a grid of notes, and resets the
 * system when it goes. The dialog benchmarks for placing share PlaceDimension, which picks a curve
 * and then moves the cursor between two places.
 */
#include "bench/measure.h"
#include "host/annotation/core/virtual_margins.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/selection.h"
#include "host/dialog/scripted_user.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "host/system/reset.h"
#include "tests/support/dimensions.h"
#include "tests/support/text_annotation.h"

// What the work on one dimension costs, by the number of other annotations; and on a set, by that of its members.

namespace Quor::Bench {

namespace {

using Collection = JA::DimensionCollection;
using Math::Point3;

// In the first quadrant.
Point3 PlaceOf(int index) { return { 30.0 * (index % 300), 30.0 * (index / 300), 0 }; }

class Plate {
public:
    // Without a number there are no notes; benchmarks that vary something else fill the part
    // themselves.
    explicit Plate(std::int64_t notes = 0)
    {
        System::ResetAll();
        const Tag part = Headless::CreatePart("plate");
        Headless::CreateView();
        UI_VIEW_change_to_work_view(Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420));
        for (int i = 0; i < notes; i++)
            Headless::CreateText("NOTE", PlaceOf(i));
    }
    ~Plate() { System::ResetAll(); }
};

void MoveDimensionedCurve(benchmark::State& state)
{
    const Plate plate;
    Tag arc = NULL_TAG;
    for (int i = 0; i < state.range(); i++) {
        // After the loop this still names the last arc, whose dimension is the one that gets
        // measured.
        arc = Headless::CreateArc(PlaceOf(i), 10, 0, 2);
        Headless::CommitDimension(Headless::OpenDimension(&Collection::CreateArcLengthDimensionBuilder),
            { { .object = arc } }, PlaceOf(i) + Math::Vector3 { 10, 10, 0 });
    }
    Measure(state, 20, [&](int step) {
        Headless::Move(arc, { step % 2 ? -1.0 : 1.0, 0, 0 });
        UPDATE_do_update_no_message();
    });
}

// The cursor goes to and fro.
void PlaceDimension(benchmark::State& state, const char* dialog, Tag curve, const Point3& here, const Point3& there)
{
    ScriptedUser user;
    user.Open(dialog);
    // A refused curve would leave the dialog with nothing to place, and the moves would then
    // measure the wrong thing, so the run reports an error.
    if (!user.Find<UICOMP_selection>("m_firstAssociativity")->user_pick({ .object = curve }))
        state.SkipWithError("the curve was refused");
    Measure(state, 100, [&](int step) { user.MoveCursor(step % 2 ? here : there); });
    user.Cancel();
}

void PlaceArcLength(benchmark::State& state)
{
    const Plate plate(state.range());
    // The arc and both cursor places have negative coordinates, clear of the notes, which fill the
    // first quadrant.
    PlaceDimension(state, "Quor::AnnotUI::UICompCurveLengthDimension", Headless::CreateArc({ -300, -300, 0 }, 20, 0, 2),
        { -260, -260, 0 }, { -250, -255, 0 });
}

// Finds a free place at the margin of a part in which notes stand everywhere.
void PlaceAutomatically(benchmark::State& state)
{
    // Sets up its own part instead of a Plate, so there is no sheet here.
    System::ResetAll();
    Headless::CreatePart("plate");
    Headless::CreateView();
    for (int i = 0; i < state.range(); i++)
        Headless::CreateText("NOTE", PlaceOf(i));
    // Lies just below the first row of notes, so the search starts beside the crowd.
    const Tag edge = Headless::CreateLine({ 0, -10, 0 }, { 30, -10, 0 });
    const Tag dimension = Headless::CommitDimension(
        Headless::OpenDimension(&Collection::CreateLinearDimensionBuilder), { { .object = edge } }, { 15, 0, 0 })
                              ->GetTag();
    Point3 place;
    Measure(state, 20, [&](int) { Annot::VirtualMargin::GetNearestVMLocation(dimension, &place); });
}

COMPARE(PlaceAutomatically, .small = 10, .large = 10'000, .growth = 1.5);

// Finds the margins of a figure on a sheet that is hatched with lines.
void PlaceBesideADrawnFigure(benchmark::State& state)
{
    const Plate plate;
    // The lines fill a band of the same height whatever their number: 1,000 of them stand 0.1
    // apart, 10,000 of them 0.01.
    const double side = 100, step = side / static_cast<double>(state.range());
    Tag line = NULL_TAG;
    for (int i = 0; i < state.range(); i++) {
        line = Headless::CreateLine({ side, side + i * step, 0 }, { 2 * side, 2 * side + i * step, 0 });
        ES_VDG_make_dependent_in_view(line, DSS_VIEW_ask_work_view());
    }
    // Measures the last line drawn, which lies at the upper edge of the band.
    const Tag dimension = Headless::CommitDimension(
        Headless::OpenDimension(&Collection::CreateLinearDimensionBuilder), { { .object = line } }, {})
                              ->GetTag();
    Point3 place;
    Measure(state, 1, [&](int) { Annot::VirtualMargin::GetNearestVMLocation(dimension, &place); });
}

COMPARE(PlaceBesideADrawnFigure, .small = 1'000, .large = 10'000, .growth = 15, .batches = 60);

void PlaceRapidDimension(benchmark::State& state, const Point3& there)
{
    const Plate plate(state.range());
    PlaceDimension(state, "Quor::AnnotUI::UICompRapidDimension",
        Headless::CreateLine({ -300, -300, 0 }, { -270, -260, 0 }), { -285, -100, 0 }, there);
}

// Both cursor places lie above the line, so the kind of dimension stays the same.
void PlaceRapidDimensionOfOneClass(benchmark::State& state) { PlaceRapidDimension(state, { -280, -110, 0 }); }
// The second place lies to the right of the line, so the cursor's way to and fro changes the kind
// of dimension with each move.
void PlaceRapidDimensionOfChangingClass(benchmark::State& state) { PlaceRapidDimension(state, { -100, -280, 0 }); }

void ReverseDimensionSet(benchmark::State& state)
{
    const Plate plate;
    const Tag start = Headless::CreatePoint({});
    Annot::MeasurementDimension* member = nullptr;
    for (int i = 1; i <= state.range(); i++) {
        Annot::DimensionGlueBuilder* builder = Headless::OpenDimension(&Collection::CreateLinearDimensionBuilder);
        builder->GetMeasurement()->SetMethod(MethodHorizontal);
        builder->GetDimensionSet()->SetMethod(Annot::baselineSet);
        // Each dimension picks the one made before it, which chains them into one baseline set;
        // the first has none to pick.
        builder->GetDimensionSet()->GetDimensionOrSet()->SetPickedObject(OM_ask_object_tag(member));
        // All members start at the same point, and the second point moves out by 20 each time:
        // member 3 ends at x = 60.
        member = Headless::CommitDimension(
            builder, { { .object = start }, { .object = Headless::CreatePoint({ 20.0 * i, 0, 0 }) } }, { 10, 20, 0 });
    }
    ScriptedUser user;
    // Opens the last member; the button then acts on the whole set.
    user.Open("Quor::AnnotUI::UICompLinearDimension", member);
    Measure(state, 1, [&](int) {
        if (!user.Find<UICOMP_button>("m_reverseDimensionSetOffsetButton")->user_press())
            state.SkipWithError("the button was refused");
    });
    user.Cancel();
}

COMPARE(MoveDimensionedCurve, .small = 100, .large = 100'000, .growth = 1.5);
COMPARE(PlaceArcLength, .small = 100, .large = 100'000, .growth = 1.1, .microseconds = 20);
COMPARE(PlaceRapidDimensionOfOneClass, .small = 100, .large = 100'000, .growth = 1.1, .microseconds = 20);
COMPARE(PlaceRapidDimensionOfChangingClass, .small = 100, .large = 100'000, .growth = 1.1);
// Here the members of the set are what grows, tenfold, so the growth allowed is far above that of
// the benchmarks that vary only the surroundings.
COMPARE(ReverseDimensionSet, .small = 100, .large = 1000, .growth = 15);

}

}
