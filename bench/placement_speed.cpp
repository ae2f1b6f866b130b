#include "bench/allocations.h"
#include "host/annotation/core/annotation_object.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/rubberband.h"
#include "host/controls/selection.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

// What a cursor move costs while an annotation is being placed, in a part with few and with many others.

namespace Quor::Bench {

// The location step of an annotation dialog, with all that attracts the annotation.
class PlacingDialog : public UICOMP_selection {
    OM_CLASS(PlacingDialog, UICOMP_selection)
public:
    void init(OM::MethodicObject* object) override
    {
        constexpr int usualHelplines = 227, usualSnapPoints = 668;
        Base::init(object);
        KZUI_selection_s* context = ask_git()->ask_context();
        m_rubberband = RUBBERBAND_allocate_rubber_data_for_component(this, context);
        DraftingUI::Helpline::SetUp(m_rubberband, context, usualHelplines);
        HELPLINE_enable_helper_lines(m_rubberband, true);
        HELPLINE_set_associative_origins_on_compute(m_rubberband, true);
        allow_point_snaping(true);
        set_toggle_mask(usualSnapPoints);
    }

    void filter(UIFW_git_client* client, Tag object, bool* accept) override
    {
        Base::filter(client, object, accept);
        if (HELPLINE_filter_cb(object, m_rubberband, ask_git()->ask_context()) == 1)
            RUBBERBAND_update_cursor(m_rubberband, *DraftingUI::Helpline::ProcessSelection(m_rubberband, object));
    }

    void cascade_destroy() override
    {
        RUBBERBAND_free_rubber_data(m_rubberband);
        Base::cascade_destroy();
    }

    void Place(const ANNOT_annotation& annotation)
    {
        RUBBERBAND_change_annotation(m_rubberband, annotation.GetTag());
        RUBBERBAND_start(m_rubberband);
    }

private:
    RUBBERBAND_rubberband_data_s* m_rubberband = nullptr;
};

OM_SCHEMA(PlacingDialog, OM::Component);

namespace {

ANNOT_annotation* CreateNote(const Math::Point3& origin)
{
    auto* note = OM::NewObject<ANNOT_annotation>();
    note->SetOwningPart(CONTEXT_ask_work_part());
    note->SetData({ .kind = { ANNOT_annotation::ThisClassId, RM_annotation, 1 }, .origin = origin, .size = { 30, 5 } });
    return note;
}

// Notes stand in rows of ten, with a line between the rows; the first row is always the same.
void FillPart(int notes)
{
    Headless::CreatePart("bracket");
    for (int i = 0; i < notes; i++) {
        const double x = 50.0 * (i % 10), y = 100.0 * (i / 10);
        CreateNote({ x, y, 0 });
        if (i % 10 == 0)
            Headless::CreateLine({ 0, y + 10, 0 }, { 500, y + 10, 0 });
    }
}

void MoveCursorWhilePlacing(benchmark::State& state)
{
    System::ResetAll();
    FillPart(static_cast<int>(state.range(0)));
    UPDATE_do_update_no_message();
    const Tag view = Headless::CreateView();
    ScriptedUser user;
    auto* dialog = static_cast<PlacingDialog*>(user.Open("Quor::Bench::PlacingDialog"));
    dialog->Place(*CreateNote({}));

    int step = 0;
    const AllocationCount count(state);
    for ([[maybe_unused]] auto move : state) {
        dialog->ask_git()->MoveCursor({ 0.7 * (step % 700), -5.0 + 0.05 * (step % 500), 0 }, view);
        step++;
    }
}

BENCHMARK(MoveCursorWhilePlacing)->Arg(10)->Arg(100000)->Repetitions(5)->MinTime(0.05);

}

}
