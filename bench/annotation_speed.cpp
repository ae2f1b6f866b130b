/*
 * Measures moving a text annotation, rewriting it through its builder, updating the model after a
 * change and creating a further text, with 10 and with 100,000 other texts in the part. Each
 * benchmark builds its Drawing before it calls Measure, so the setup stays out of the measured
 * step. The Drawing resets the whole system at both ends of its life, which keeps the runs apart.
 */
#include "bench/measure.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "host/system/reset.h"
#include "tests/support/text_annotation.h"

// What an annotation costs in a part with few and with many others.

namespace Quor::Bench {

namespace {

// A part with texts, and a dialog's builder with its preview and a leader.
class Drawing {
public:
    explicit Drawing(benchmark::State& state)
    {
        System::ResetAll();
        Headless::CreatePart("bracket");
        const Tag edge = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
        Headless::CreateTexts(state.range(0));

        builder = Headless::OpenText();
        builder->SetText({ "BURRS" });
        Annot::LeaderDefinition leader;
        leader.SetTerminatorObject(edge);
        Annot::LeaderList leaders;
        leaders.GetLeaderList() = { leader };
        builder->GetLeader()->SetLeaderDefinitions(leaders);
        // Made from the builder's data without a commit; WriteAKeystroke later writes the same
        // data to this object again.
        preview = OM::TagToTypedPointer<ANNOT_annotation>(builder->CreateObject(builder->GetGlueBuilderData()));
        // Comes after the setup, so that the measured changes follow a mark of their own.
        OM::UndoLog::SetMark("edit", UNDO_visible);
    }
    ~Drawing() { System::ResetAll(); }

    Annot::TextBuilder* builder;
    ANNOT_annotation* preview;
};

void MoveWithTheCursor(benchmark::State& state)
{
    const Drawing drawing(state);
    Measure(state, 1000, [&](int step) {
        // Each step sets another origin, so no call repeats the one before.
        drawing.preview->SetOrigin({ 0.01 * step, 5, 0 });
        benchmark::DoNotOptimize(drawing.preview->GetLeaderDefinition(0));
    });
}

void WriteAKeystroke(benchmark::State& state)
{
    const Drawing drawing(state);
    Measure(state, 100, [&](int) {
        drawing.builder->EditObjectProtected(drawing.builder->GetGlueBuilderData(), drawing.preview->GetTag());
    });
}

void UpdateTheModel(benchmark::State& state)
{
    const Drawing drawing(state);
    Measure(state, 100, [&](int) {
        UPDATE_log_entity_to_update(drawing.preview->GetTag());
        UPDATE_do_update_no_message();
    });
}

void Create(benchmark::State& state)
{
    const Drawing drawing(state);
    // The new texts stay in the part, so the number of others grows slightly as this runs.
    Measure(state, 5, [](int) { Headless::CreateText("NOTE"); });
}

COMPARE(MoveWithTheCursor, .small = 10, .large = 100'000);
COMPARE(WriteAKeystroke, .small = 10, .large = 100'000);
COMPARE(UpdateTheModel, .small = 10, .large = 100'000);
COMPARE(Create, .small = 10, .large = 100'000);

}

}
