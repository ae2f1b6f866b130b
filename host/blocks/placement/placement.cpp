#include "host/blocks/placement/placement.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/leader/leader_kinds.h"
#include "host/blocks/placement/rubberband_record.h"
#include "host/display/device_maps.h"
#include "host/geometry/shapes.h"
#include "host/part/entity_records.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"
#include "host/selection/snapping.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

System::SessionState<int> s_planeMethod;
System::SessionState<bool> s_forbidsToolbar;

// The leader from the place of the press.
Annot::LeaderDefinition LeaderFrom(const KZUI_selection_s& context, int option)
{
    const auto* chosen = std::ranges::find(Annot::leaderKinds, option, &Annot::LeaderKind::pressOption);
    const SEL_selected_object_s& pressed = context.candidate;
    Annot::LeaderDefinition leader;
    leader.SetLeaderType(chosen->type);
    leader.SetTerminator({ .object = pressed.object,
        .view = pressed.view,
        .point = context.snap ? context.snap->modelPosition : pressed.point });
    return leader;
}

}

void PLACEMENT_setup_selection_for_component(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s*)
{
    data->makesLeaders = true;
}

void PLACEMENT_set_leader_option(RUBBERBAND_rubberband_data_s* data, int option) { data->leaderOption = option; }

PLACEMENT_answer_t PLACEMENT_selection_cb(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context)
{
    if (data->waitsForDrop) {
        data->waitsForDrop = false;
        return PLACEMENT_go_on;
    }
    const Tag pressed = context->candidate.object;
    if (pressed && !TAG_ask_pointer_of_tag(pressed))
        return PLACEMENT_stop;
    UICOMP* selection = RUBBERBAND_ask_component(data);
    if (!data->makesLeaders || !data->leaderOption || !data->pressDrag || !selection)
        return PLACEMENT_go_on;
    data->waitsForDrop = true;
    if (const Tag annotation = data->pressDrag(selection, LeaderFrom(*context, data->leaderOption)))
        RUBBERBAND_change_annotation(data, annotation);
    return PLACEMENT_wait_for_drop;
}

void PLACEMENT__set_annotation_plane_option(int planeMethod)
{
    OM::UndoLog::AddHandler([former = std::exchange(*s_planeMethod, planeMethod)] { *s_planeMethod = former; });
}

int PLACEMENT__ask_annotation_plane_option() { return *s_planeMethod; }

void UI_LEADER_init_leader_point_for_extension(
    Tag object, int viewSequence, const Math::Point3& screen, Math::Point3& point)
{
    const Headless::Shape shape = Headless::ShownShapeOf(object);
    if (shape.kind != Headless::ShapeKind::Line)
        return;
    const auto distance = [&](const Math::Point3& end) {
        const Math::Vector3 offset = MAP_abs_to_vdc(viewSequence, end) - screen;
        return std::hypot(offset.x, offset.y);
    };
    point = distance(shape.start) <= distance(shape.end) ? shape.start : shape.end;
}

namespace DraftingUI::Placement {

void SetToolbarUseAllowed(bool isAllowed) { *s_forbidsToolbar = !isAllowed; }

bool IsToolbarUseAllowed() { return !*s_forbidsToolbar; }

bool DragFilterForComponent(
    RUBBERBAND_rubberband_data_s* data, SEL_selected_object_s* selected, KZUI_selection_s*, GIT_presel_csr_hint_t*)
{
    return data->leaderOption && selected->object != RUBBERBAND_ask_annotation(data) && IsOfWorkPart(selected->object);
}

bool IsOfWorkPart(Tag object)
{
    using InContext = PMI::IPMIDesignInContextManager;
    Tag own = NULL_TAG;
    return !object || InContext::MapObjectToWorkPart(object, own) == InContext::usable;
}

bool FilterForDatumFeature(Tag object, Tag other)
{
    if (OM::TagToTypedPointer<Headless::GeometricEntity>(OCC_ask_original_of_occ(object)))
        return true;
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(object, type, subtype);
    return object != other && (type == RM_dimension || (type == RM_annotation && subtype == RM_gdt_symbol));
}

}

}
