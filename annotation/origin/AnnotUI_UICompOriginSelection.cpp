/*
 * Ties the location selection of the origin block to a rubberband, the host object that moves the
 * previewed annotation with the cursor. init prepares the selection context and then creates the
 * rubberband, which most of the preview, cursor and helpline methods merely forward to, so they
 * need init to have run. Motion comes back through ProcessRubberbandCb, which writes the new
 * origin and plane into the block's builder before telling the dialog's callback and the leader
 * block. The remaining methods adapt snapping and point options to the alignment type, or hand a
 * pick over to another selection.
 */
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/guarded_steps.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/plane_builder.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/placement.h"
#include "host/blocks/placement/rubberband_record.h"
#include "host/dialog/framework.h"
#include "host/display/highlighting.h"
#include "host/display/views.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/design_in_context.h"
#include "host/system/localisation.h"
#include "host/system/main_window.h"

namespace Quor::AnnotUI {

namespace {

UICompOriginSelection& ToSelection(UICOMP* component) { return *static_cast<UICompOriginSelection*>(component); }

// A turned or zoomed view shows an annotation that stays parallel to the screen at another place.
bool FollowView(void* client)
{
    // The pointer was registered as a UICOMP*, so it must be cast back to exactly that before
    // going down to the selection; a direct cast from void* could give a wrong address in a class
    // with several bases.
    UICompOriginSelection& selection = ToSelection(static_cast<UICOMP*>(client));
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(selection.GetPreviewAnnotation());
    if (!annotation || !annotation->IsParallelToScreen())
        return false;
    selection.RedrawPreview();
    return true;
}

// Whether snapping finds what lies behind a symbol.
void SetSymbolPiercing(KZUI_selection_s* context, bool on)
{
    // Only the piercing bit changes; the other inference options of the context are read first and
    // written back as they were.
    const int options = GIT_ask_default_infer_pt_options(context);
    GIT_set_default_infer_pt_options(
        context, on ? options | INFER_PT_pierces_symbols : options & ~INFER_PT_pierces_symbols);
}

}

void UICompOriginSelection::init(OM::MethodicObject* builder)
{
    Base::init(builder);

    UICOMP_button* originTool = UICOMP_buttonFactory::ActionIcon("anno_origin_assoc_sc");
    originTool->SetTooltipText(nat110("Origin Tool"));
    set_button(originTool);
    set_title(nat110("Specify Location"));
    set_label_string(nat110("Specify Location"));
    set_icon("annotation_drag");
    ShowCue();
    SetStepStatus(UIFW_STEP_required);

    KZUI_selection_s* context = GetSelectionContext();
    SEL_set_application_option(context, 0, true);
    // Outside PMI, piercing is switched on once here. In PMI it depends on the alignment type and
    // is left to HandleSymbolPiercingAsPerAlignment.
    if (!APP_is_pmi_application()) {
        SEL_set_application_option(context, 5, true);
        SetSymbolPiercing(context, true);
    }
    GIT_add_gesture_bits(context, GIT_free_points);
    SuppressStoringScopeInDialogMemory(true);
    set_scope(PMI::IPMIDesignInContextManager::IsDesignInContext() ? SEL_scope_work_part_in_context
                                                                   : SEL_scope_work_part_only);

    EnableSnapping();
    JournalSnapType(true);
    SetEnabledSnapPointMask(SnapToAnything);
    SetToggledSnapPointMask(SnapToCursor | SnapToUsualPoints);
    context->snapsInComponents = true;
    // The snap callback below captures nothing and finds its selection through this pointer, so
    // the pointer has to be in place as long as the callback is registered.
    context->snapClient = this;
    GIT_register_snap_candidate_cb(context, [](KZUI_selection_s* selection, INFER_PT_data_s* snap) {
        return static_cast<UICompOriginSelection*>(selection->snapClient)->AcceptsSnap(*snap);
    });

    MakeRubberband(context);
}

// Undo starts the rubberband again that stops here.
void UICompOriginSelection::set_in_use(bool inUse)
{
    // FollowView is registered only while the block is in use, and with the same UICOMP* both
    // times, since that is the type it casts back to.
    Base::set_in_use(inUse);
    (inUse ? DSS_XCB_register_callback : DSS_XCB_unregister_callback)(FollowView, static_cast<UICOMP*>(this));
    // The rubberband is stopped directly and not through StopPreview, which would skip an edited
    // annotation that doesn't follow the cursor. The null check covers a call before init has
    // created the rubberband.
    if (!inUse && m_rubberbandContext)
        RUBBERBAND_stop(m_rubberbandContext);
}

void UICompOriginSelection::MakeRubberband(KZUI_selection_s* context)
{
    RUBBERBAND_rubberband_data_s* rubberband = RUBBERBAND_allocate_rubber_data_for_component(this, context);
    // Stored before the setup goes on, because EnableDialogCollisionDetection and EnableHelplines
    // below work on the member and not on the local variable.
    m_rubberbandContext = rubberband;
    DraftingUI::Rubberband::SetOriginComponent(
        rubberband, this,
        [](UICOMP* selection, const Annot::LeaderDefinition& leader) {
            return ToSelection(selection).AddLeaderPressDrag(leader);
        },
        [](UICOMP* selection, const Math::Point3& origin) { ToSelection(selection).SyncOriginFromRubberCb(origin); });
    // Reports each motion to ProcessRubberbandCb. The selection is looked up from the rubberband
    // data, as the callback can't capture it.
    RUBBERBAND_set_user_callback(
        rubberband, [](RUBBERBAND_rubberband_data_s* data, Tag annotation, int flags, Math::Point3* origin) {
            ToSelection(RUBBERBAND_ask_component(data)).ProcessRubberbandCb(annotation, flags, *origin);
            return false;
        });
    RUBBERBAND_set_journal_supported(rubberband, false);
    RUBBERBAND_set_undo_allowed(rubberband, true);
    EnableDialogCollisionDetection();
    DraftingUI::Helpline::SetUp(rubberband, context, UICompOrigin::s_allHelplines);
    EnableHelplines();
    DraftingUI::Placement::SetToolbarUseAllowed(false);
}

void UICompOriginSelection::set_default_configuration()
{
    // Without an annotation the origin tool has nothing to work on; SetPreviewAnnotation decides
    // about the button again when one arrives.
    if (!m_previewObject)
        SetOriginToolButtonSensitivity(false);
    SetAllowMeshedEntities(true);
    SEL_enable_all_faceted_types(ask_filter());
}

void UICompOriginSelection::CommandPostConstructor()
{
    // SetPressDragPermitted makes the same call when it turns the flag on, so this setup may run a
    // second time once the dialog stands.
    if (m_pressDragPermitted)
        PLACEMENT_setup_selection_for_component(m_rubberbandContext, GetSelectionContext());
    InitializePointOptionsForSnapPointDialog();
    if (Annot::IOriginHelperService* rules = AskOriginRules())
        FilterAsRulesSay(*rules);
}

void UICompOriginSelection::cascade_destroy()
{
    // The callback goes first because it dereferences snapClient, which is cleared next. The base
    // class is destroyed last, since the selection context is still needed up to then.
    GIT_register_snap_candidate_cb(GetSelectionContext(), nullptr);
    GetSelectionContext()->snapClient = nullptr;
    RUBBERBAND_free_rubber_data(m_rubberbandContext);
    Base::cascade_destroy();
}

// The cast is unchecked: this selection must be a direct child of a UICompOrigin. The leader block
// and the builder are both reached through it.
UICompOrigin* UICompOriginSelection::GetUICompOrigin() const { return static_cast<UICompOrigin*>(ask_parent()); }

UICompLeader* UICompOriginSelection::GetUICompLeader() const { return GetUICompOrigin()->GetUICompLeader(); }

// None while the block isn't bound to a builder, so callers have to test the result.
Annot::OriginBuilder* UICompOriginSelection::AskOriginBuilder() const { return GetUICompOrigin()->AskOriginBuilder(); }

// Preview

void UICompOriginSelection::SetPreviewAnnotation(Tag annotation)
{
    m_previewObject = annotation;
    RUBBERBAND_change_annotation(m_rubberbandContext, annotation);
    // The button needs all three: an annotation, rules that allow the tool, and a block that
    // allows alignment.
    SetOriginToolButtonSensitivity(annotation && AllowsOriginTool() && GetUICompOrigin()->m_allowAlignment);
}

bool UICompOriginSelection::SetAnnotationView(Tag view)
{
    return DraftingUI::Rubberband::SetAnnotationView(m_rubberbandContext, view);
}

bool UICompOriginSelection::FollowsCursor() const
{
    // A new annotation follows the cursor in any case. An edited one does so only with auto-drag
    // on; otherwise StartPreview and StopPreview do nothing.
    const UICompOrigin* block = GetUICompOrigin();
    return !block->IsInEditMode() || block->IsAutoDragInEdit();
}

void UICompOriginSelection::StartPreview()
{
    if (FollowsCursor())
        RUBBERBAND_start(m_rubberbandContext);
}

void UICompOriginSelection::StopPreview()
{
    if (FollowsCursor())
        RUBBERBAND_stop(m_rubberbandContext);
}

bool UICompOriginSelection::IsPreviewActive() const { return RUBBERBAND_in_rubberbanding(m_rubberbandContext); }

void UICompOriginSelection::RedrawPreview()
{
    // A redraw can lead back here, for example through preview or FollowView. The flag set below
    // makes such a nested call return at once instead of recursing.
    if (m_inRedraw || !IsPreviewActive())
        return;
    const FlagSetWhile inRedraw(m_inRedraw);
    DraftingUI::Rubberband::Redraw(m_rubberbandContext, false);
}

// Unlike StartPreview and StopPreview, these calls reach the rubberband without asking
// FollowsCursor, so they also act on an edited annotation.
void UICompOriginSelection::RestartPreview() { RUBBERBAND_restart(m_rubberbandContext); }
void UICompOriginSelection::UndrawPreview() { RUBBERBAND_undraw(m_rubberbandContext); }
void UICompOriginSelection::SuppressPreview() { RUBBERBAND_set_suppress_output(m_rubberbandContext, true); }
void UICompOriginSelection::UnsuppressPreview() { RUBBERBAND_set_suppress_output(m_rubberbandContext, false); }
void UICompOriginSelection::PreviewObjectChanged() { RUBBERBAND_object_modified(m_rubberbandContext); }

void UICompOriginSelection::RelocatePreviewToVisibleLocation()
{
    RUBBERBAND_relocate_to_visible(m_rubberbandContext, GetSelectionContext());
}

void UICompOriginSelection::UpdatePreviewContextWithNewPlane()
{
    RUBBERBAND_update_matrix_and_origin(m_rubberbandContext);
}

void UICompOriginSelection::EnableCursorTracking() { RUBBERBAND_set_cursor_tracking(m_rubberbandContext, true); }
void UICompOriginSelection::DisableCursorTracking() { RUBBERBAND_set_cursor_tracking(m_rubberbandContext, false); }

void UICompOriginSelection::EnableDialogCollisionDetection()
{
    RUBBERBAND_enable_collision_detection(m_rubberbandContext, GetSelectionContext(), true);
}

void UICompOriginSelection::DisableDialogCollisionDetection()
{
    RUBBERBAND_enable_collision_detection(m_rubberbandContext, GetSelectionContext(), false);
}

void UICompOriginSelection::EnableFollowCursorView() { RUBBERBAND_set_follow_cursor_view(m_rubberbandContext, true); }
void UICompOriginSelection::DisableFollowCursorView() { RUBBERBAND_set_follow_cursor_view(m_rubberbandContext, false); }

void UICompOriginSelection::SetFollowCursorView()
{
    // In any other type of view the setting is left as it was, not switched off.
    if (VIEW_is_modeling_type(DSS_VIEW_ask_work_view()))
        EnableFollowCursorView();
}

void UICompOriginSelection::SetOriginToolButtonSensitivity(bool sensitive) { ask_button()->set_sensitivity(sensitive); }
void UICompOriginSelection::HideOriginToolButton() { ask_button()->set_visibility(false); }

// What the rubberband reports

void UICompOriginSelection::SetNotifyOnOriginChange(OriginCallback callback, void* data, bool notify)
{
    // The callback may be null while notify is on; the block's update reason is then still set on
    // each motion.
    m_clientRubberbandCb = callback;
    m_clientRubberbandData = data;
    m_notifyOnOriginChange = notify;
}

void UICompOriginSelection::ProcessRubberbandCb(Tag annotation, int flags, const Math::Point3& origin)
{
    UICompOrigin* block = GetUICompOrigin();
    // The builder is brought up to date first, so that the client callback and the leader block
    // below already find the new origin in it.
    SyncOriginFromRubberCb(origin);
    if (const auto* moved = OM::TagToTypedPointer<ANNOT_annotation>(annotation))
        FollowPlane(*moved);
    // While a placement runs, the position from before it is kept, so motions caused by placing
    // don't overwrite it. In edit mode it is updated even then.
    if (!m_isInPlacement || block->IsInEditMode())
        m_lastCursorPosition = origin;
    if (m_notifyOnOriginChange) {
        block->SetUpdateReason(UICompOrigin::ORIGIN_CHANGED);
        if (m_clientRubberbandCb)
            m_clientRubberbandCb(origin, m_clientRubberbandData);
    }
    // The leader block is optional, and it is only asked to adapt when the rubberband reports that
    // the leader has changed sides.
    if (flags & RUBBERBAND_leader_side_changed && GetUICompLeader())
        GetUICompLeader()->ApplyDataInferredFromOrigin();
}

// The annotation may have come to another view, and with it to the plane of that view.
void UICompOriginSelection::FollowPlane(const ANNOT_annotation& annotation)
{
    Annot::OriginBuilder* builder = AskOriginBuilder();
    const Tag plane = annotation.GetPlane();
    // A plane that the user defined is never replaced by that of the view. Without a builder or a
    // plane on the annotation nothing changes either.
    if (builder && plane && builder->GetPlane()->GetMethodType() != Annot::PlaneBuilder::userDefined)
        builder->GetPlane()->SetCsysTag(plane);
}

void UICompOriginSelection::SyncOriginFromRubberCb(const Math::Point3& origin)
{
    if (Annot::OriginBuilder* builder = AskOriginBuilder())
        builder->SetOriginPoint(origin);
}

// Settings that follow the alignment

void UICompOriginSelection::EnableHelplines() { HELPLINE_enable_helper_lines(m_rubberbandContext, true); }
void UICompOriginSelection::DisableHelplines() { HELPLINE_enable_helper_lines(m_rubberbandContext, false); }

void UICompOriginSelection::SetEnabledSnapPointMask(int mask)
{
    m_enabledSnapPointMask = mask;
    set_snap_mask(mask);
}

void UICompOriginSelection::SetToggledSnapPointMask(int mask)
{
    m_toggledSnapPointMask = mask;
    set_toggle_mask(mask);
}

void UICompOriginSelection::HandleSymbolPiercingAsPerAlignment()
{
    const UICompOrigin::AlignmentType type = GetUICompOrigin()->GetDefaultAlignmentType();
    // In PMI, Associative switches piercing off and nonAssociative switches it on, while Off
    // leaves the last state standing. Outside PMI the setting from init remains.
    if (APP_is_pmi_application() && type != UICompOrigin::Off)
        SetSymbolPiercing(GetSelectionContext(), type == UICompOrigin::nonAssociative);
}

void UICompOriginSelection::InitializePointOptionsForSnapPointDialog()
{
    // Starts from a copy of the present options, if there are any, so fields not set here survive.
    // The copy takes effect only with SetPointOption at the end.
    UI_POINT_options_s options = ask_point_option() ? *ask_point_option() : UI_POINT_options_s();
    options.associative = GetUICompOrigin()->GetDefaultAlignmentType() != UICompOrigin::nonAssociative;
    options.pointTypes = { 0, 2, 3, 4, 5, 6, 8, 9, 10, 17 };
    // Type 1 is offered only for nonAssociative alignment. It goes in at index 1 to keep the list
    // ascending: 0, 2, 3 and so on becomes 0, 1, 2, 3.
    if (!options.associative)
        options.pointTypes.insert(options.pointTypes.begin() + 1, 1);
    options.field1 = 0;
    options.field2 = 3;
    SetPointOption(options);
}

void UICompOriginSelection::SetPressDragPermitted(bool permitted)
{
    // An unchanged value returns early, so the placement setup and the cue aren't repeated.
    if (permitted == m_pressDragPermitted)
        return;
    m_pressDragPermitted = permitted;
    if (permitted)
        PLACEMENT_setup_selection_for_component(m_rubberbandContext, GetSelectionContext());
    // In edit mode the cue stays as it is, whatever becomes of press-drag.
    if (!GetUICompOrigin()->IsInEditMode())
        ShowCue();
}

void UICompOriginSelection::ShowCue()
{
    // The text is chosen from the flag at the time of the call, so the cue must be set again after
    // the flag changes.
    set_cue(nat110(
        m_pressDragPermitted ? "Specify origin or press-drag on an object to create a leader" : "Specify origin"));
}

// Handing picks over

void UICompOriginSelection::SetSelectionShiftFocus(UICOMP_selection* target)
{
    // Flag and target are set together; passing null clears both and ends the handover.
    m_selectionShiftFocus = target != nullptr;
    m_shiftFocusTarget = target;
}

bool UICompOriginSelection::SelectionShiftFocus(Tag)
{
    // The picked object itself isn't looked at. Whether the target takes it shows when the gesture
    // is processed again in the target's own context.
    UICOMP_selection* target = m_shiftFocusTarget;
    if (!m_selectionShiftFocus || !target)
        return false;
    target->SetGestureTypesForFocus();
    // A refusal returns before the focus moves or any event is sent, so the caller can go on
    // treating the pick as its own.
    if (!GIT::ActionProcessor(GetSelectionContext()).ProcessQuietly(target->ask_git()->ask_context()))
        return false;
    // This selection is known to the target as the origin only during the focus change and the
    // changed event. It is cleared before Progress, so later steps of the dialog no longer see a
    // handover.
    target->SetShiftFocusOrigin(this);
    UIFW_ask_uifw()->SetFocus(target);
    target->changed(target, UIFW_EVENT_changed);
    target->SetShiftFocusOrigin(nullptr);
    target->Progress();
    return true;
}

}
