// The live annotation of a dialog: made, updated from the builder, validated for its placement, applied or deleted.

#include <algorithm>

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderData.h"
#include "annotation/origin/AnnotUI_SnapPoint.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/model_update.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/seen_places.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/dimension/dimension_types.h"
#include "host/annotation/dimension/sketches.h"
#include "host/annotation/leader/leader_definition.h"
#include "host/automation/picks.h"
#include "host/blocks/style/drafting_block_services.h"
#include "host/controls/number_fields.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/display/device_maps.h"
#include "host/display/highlighting.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/member_views.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/stacks.h"
#include "host/selection/snapping.h"
#include "host/system/errors.h"
#include "host/system/trace.h"

namespace Quor::AnnotUI {

namespace {

// Keeps one live annotation in step with the dialog's input. Each change enters through update(),
// which takes over origin, leader and style in turn, then creates the annotation or pushes the
// builder into it, and finally checks whether it may be placed. The tag is held in
// m_annotationObject and goes through SetAnnotationObject, which hands it on to the origin, the
// style and the associated objects so that they agree. RecreatePreviewObject swaps the annotation
// for a new one, on_apply pushes the builder a last time after the commit, and on_cancel deletes
// what was not applied.
void TracePreview(Tag annotation, const char* text)
{
    if (RDEBUG_ask_flag("AnnotUI Preview"))
        Draft::DebugUtil::PrintObjectStr(annotation, text);
}

// How much larger a new annotation is shown than its own text size says: dimensions of a sketch in the model can have
// the size that the sketch gives them.
double AskTextScale(const ANNOT_annotation& annotation)
{
    // The factor is 1 unless the sketch fixes the text size and is no drafting sketch. With a
    // sketch height of 5 and a character size of 2.5 it is 2.
    const Tag sketch = SKUTIL_ask_sketch_of_dimension(annotation.GetTag());
    if (!SKUTIL_is_text_size_fixed_on(sketch) || SKUTIL_is_drafting_sketch(sketch))
        return 1;
    return SKUTIL_ask_dim_text_height(PART_ask_units(annotation.GetOwningPart())) / annotation.GetCharacterSize();
}

// Opposite corners of the annotation's text box on the screen, half a character larger than the text: smallest x with
// largest y, and largest x with smallest y.
std::pair<Math::Point3, Math::Point3> AskScreenBox(const ANNOT_annotation& annotation, double textScale, Tag view)
{
    // The box is measured in the annotation's own axes but returned along the screen's, so a
    // turned text gets a larger box that still encloses it.
    const int sequence = DSS_VIEW_ask_vseq_of_tag(view);
    const Tag ownView = ES_VDG_ask_first_view(annotation.GetTag());
    // One character in all, half on each side: with scale 1, a character size of 2 and a text 10
    // wide, the box is 12 wide and starts 1 before the text.
    const double margin = textScale * annotation.GetCharacterSize();
    const double width = margin + textScale * annotation.GetBoxWidth();
    const double height = margin + textScale * annotation.GetBoxHeight();
    Math::Matrix3 axes;
    ES_ask_matrix_values_of_entity(annotation.GetTag(), axes);
    Math::Point3 corner = annotation.GetBoxCorner();
    // Moves the shared corner itself, so each offset counts from the corner reached before, not
    // from the first one.
    const auto moveCorner = [&](double dx, double dy) {
        ANNOT_translate_point(corner, dx, dy, 0, axes, annotation.GetScale());
        return MAP_abs_to_vdc(sequence, Annot::ToView(view, ownView, corner));
    };

    Math::Point3 first = moveCorner(-margin / 2, margin / 2), second = first;
    // Right, down and left again visits the other three corners in turn; changing the order or a
    // sign would miss one.
    for (const auto& [dx, dy] : { std::pair(width, 0.0), std::pair(0.0, -height), std::pair(-width, 0.0) }) {
        const Math::Point3 next = moveCorner(dx, dy);
        // All four corners are compared because after a rotation any of them may be the outermost.
        // The depth stays that of the first corner.
        first = { std::min(first.x, next.x), std::max(first.y, next.y), first.z };
        second = { std::max(second.x, next.x), std::min(second.y, next.y), second.z };
    }
    return { first, second };
}

// Leaders that end at a centre or an intersection hang on points that were made for them.
std::vector<Tag> FindPointsOfLeaders(const ANNOT_annotation* annotation)
{
    std::vector<Tag> points;
    // A null annotation gives an empty list.
    for (int i = 0; annotation && i < annotation->GetNumLeaders(); i++)
        if (const SELECT_OBJECT_pick_s end = annotation->GetLeaderDefinition(i).GetTerminator();
            end.snapType == INFER_PT_centre || end.snapType == INFER_PT_intersection)
            points.push_back(end.object);
    return points;
}

// Where a picked point lies for an annotation in the work view; false for a pick in an unrelated view.
bool MapPickToWorkView(const SELECT_OBJECT_pick_s& pick, Math::Point3& point)
{
    // Filled in before the checks, so the point is written even when the answer is false.
    point = pick.point;
    if (!pick.view)
        return false;
    const Tag workView = DSS_VIEW_ask_work_view();
    // Picks in the work view are converted from the space of the picked object; those in another
    // modelling view are accepted unchanged.
    if (pick.view == workView)
        point = MAP_between_views(MAP_ask_space_of_object(pick.object, workView), workView, point);
    if (pick.view == workView || VIEW_is_modeling_type(pick.view))
        return true;
    // A pick in a member view of a drawing has a meaning here just when the work view is the
    // sheet, onto which the point is then projected.
    if (!VIEW_is_drafting_member(pick.view) || VIEW_ask_type(workView) != VIEW_sheet)
        return false;
    point = MAP_model_point_to_drawing_view(pick.view, pick.point);
    return true;
}

}

// With automatic commit the remaining input must be complete enough for the framework first;
// otherwise a preview may be made at any time.
bool UICompGlue::CanCreatePreviewObject()
{
    return !m_isReallyAutoCommit || ask_framework()->LightweightSensitivity(this);
}

Tag UICompGlue::CreatePreviewObject(const Annot::GlueBuilderData& data)
{
    if (!CanCreatePreviewObject())
        return NULL_TAG;
    // While the user doesn't see the placement, the annotation appears only once all input is there.
    const UICompOrigin* origin = GetOrigin();
    const bool isPlacementHidden =
        origin && (origin->GetAutoPlacementOption() || !origin->GetOriginSelection()->ask_visibility());
    // Automatic commit needs no such test, since CanCreatePreviewObject has already asked the
    // framework.
    if (!m_isReallyAutoCommit && isPlacementHidden && !okay())
        return NULL_TAG;

    const Tag preview = GetGlueBuilder()->CreateObject(data);
    // A result that is no annotation skips the setup and is returned as it is.
    if (auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(preview)) {
        annotation->SetNoJournal();
        GetGlueBuilder()->SetPreviewObjectTag(preview);
        PostCreatePreviewObject(annotation);
        // Comes after the style has been taken over, so that the update already works with it.
        UpdateAtOnce(preview);
        Drawing::MemberView::AdjustShadedWorkViewZClip(0.0);
    }
    return preview;
}

// Validation runs inside the same try block, so a rejected input and a failed creation are handled
// alike.
Tag UICompGlue::CreatePreviewObjectProtected()
{
    if (!GetGlueBuilder() || !CanCreatePreviewObject())
        return NULL_TAG;
    Tag preview = NULL_TAG;
    try {
        GetGlueBuilder()->validate();
        preview = CreatePreviewObject(GetGlueBuilder()->GetGlueBuilderData());
    } catch (...) {
        Error::Severe error = Error::Severe::Convert();
        // The error code decides three things: whether the user is told, whether the error travels
        // on to the caller, and which object stands in if it does not.
        const PreviewFailure failure = OnCreatePreviewObjectFailed(error.askCode());
        if (failure.report)
            ask_framework()->error(this, error.askCode(), ERROR_decode(error.askCode()));
        if (!failure.carryOn)
            throw error;
        preview = failure.preview;
    }
    TracePreview(preview, "CreatePreviewObjectProtected: preview");
    return preview;
}

UICompGlue::PreviewFailure UICompGlue::OnCreatePreviewObjectFailed(int) { return {}; }

void UICompGlue::PostCreatePreviewObject(ANNOT_annotation* annotation)
{
    if (GetStyle() && GetLeader()) {
        // The leader data must reach the style before the style is updated from the annotation.
        UpdateStyleLeaderData();
        GetStyle()->UpdateFromCreatePreviewObject(annotation);
    }
    ManageConfigurationForVisualEffects();
}

void UICompGlue::DeleteAnnotationObject()
{
    const Tag former = GetAnnotationObject();
    // Refuses while an existing annotation is edited, and leaves an applied one alone, because
    // neither is a mere preview.
    if (!ERROR_check(!IsInEditMode(), "!this->IsInEditMode()") || !former || IsApplied())
        return;
    // Let go before the deletion, so that origin and style no longer hold the tag when the object
    // disappears.
    SetAnnotationObject(NULL_TAG);
    // This just records the object; the update that follows carries the deletion out.
    UPDATE_log_entity_to_delete(former);
    UPDATE_do_update_no_message();
}

bool UICompGlue::IsApplied() const { return ask_command() && ask_command()->IsApplied(); }

// NULL_TAG is a valid argument and clears the tag everywhere, as DeleteAnnotationObject does.
void UICompGlue::SetAnnotationObject(Tag annotation)
{
    TracePreview(GetAnnotationObject(), "SetAnnotationObject: previous object");
    TracePreview(annotation, "SetAnnotationObject: new object");
    m_annotationObject = annotation;
    if (UICompOrigin* origin = GetOrigin())
        origin->SetPreviewObject(annotation);
    if (UICompStyle* style = GetStyle())
        style->SetPreviewObject(annotation);
    UICompAssociatedObjects* associatedObjects = GetAssociatedObjects();
    if (associatedObjects && associatedObjects->IsActive())
        associatedObjects->SetAnnotation(annotation);
    // Reads the tag just stored, so it cannot move ahead of the assignment.
    UpdateBoundingBox();
    PostSetAnnotationObject(annotation);
}

void UICompGlue::PostSetAnnotationObject(Tag) {}

ANNOT_annotation* UICompGlue::GetAnnotation() const
{
    return OM::TagToTypedPointer<ANNOT_annotation>(GetAnnotationObject());
}

// Asks the origin rather than m_annotationObject. A result other than NULL_TAG thus proves that
// there is an origin, and callers use GetOrigin() after it without a further test.
Tag UICompGlue::GetPreviewObject() const
{
    const UICompOrigin* origin = GetOrigin();
    return origin ? origin->GetPreviewObject() : NULL_TAG;
}

void UICompGlue::RecreatePreviewObject()
{
    if (!CanCreatePreviewObject() || IsApplied())
        return;
    if (!ERROR_check(!IsInEditMode(), "!this->IsInEditMode()"))
        return;
    UICompForeshorteningSymbol* foreshortening = GetForeshorteningSymbol();
    // The two calls enclose the exchange: the symbol is told before the old annotation goes and
    // again when the new one is set.
    if (foreshortening)
        foreshortening->PreProcessRecreatePreviewObject();
    DeleteAnnotationObject();
    SetAnnotationObject(CreatePreviewObjectProtected());
    if (foreshortening)
        foreshortening->PostProcessRecreatePreviewObject();
    if (GetPreviewObject())
        GetOrigin()->RedrawPreview();
    // Creation may yield nothing, and then the edit-wrench mode has no annotation left to work on.
    if (!GetAnnotationObject())
        ExitEditMode();
}

void UICompGlue::UpdateAnnotation()
{
    if (GetAnnotationObject()) {
        // Collected before the edit, because afterwards the leaders may end elsewhere and the
        // former points could no longer be found.
        const std::vector<Tag> formerPoints = FindPointsOfLeaders(GetAnnotation());
        PushBuilderIntoAnnotation();
        std::ranges::for_each(formerPoints, ReleaseSnapPoint);
    }
    const bool isDragging = GetLeader() && GetLeader()->IsDraggingHandle();
    // A retained annotation is not updated during the drag of a handle; the update follows with
    // the first call after the drag.
    if (!isDragging || !IsRetained())
        UpdateAtOnce(GetAnnotationObject());
    // Held back during a drag, where it would be repeated with each movement.
    if (!isDragging && IsRetainedAndLocked())
        ask_framework()->message(
            "Disassociated leader or origin data must be corrected before other changes can be made.");
}

void UICompGlue::PushBuilderIntoAnnotation()
{
    if (!GetGlueBuilder())
        return;
    try {
        GetGlueBuilder()->EditObjectProtected(GetGlueBuilder()->GetGlueBuilderData(), GetAnnotationObject());
    } catch (...) {
        const Error::Severe error = Error::Severe::Convert();
        // A lost associated object is reported to the user and the dialog goes on; other errors
        // are passed to the caller.
        if (error.askCode() != Annot::lostAssociatedObject)
            throw error;
        ask_framework()->error(this, error.askCode(), ERROR_decode(error.askCode()));
    }
    // The edit may have replaced the object.
    if (IsInEditMode())
        set_component(OM::TagToTypedPointer<OM::MethodicObject>(GetAnnotationObject()));
}

void UICompGlue::PostUpdateAnnotation()
{
    if (GetPreviewObject())
        GetOrigin()->RedrawPreview();
    if (UICompLeader* leader = GetLeader())
        leader->PostUpdateAnnotation(GetStyleBuilder(), GetAnnotationObject());
    auto* angle = OM::Cast<UICOMP_value>(GetAngleField());
    if (angle && !angle->ask_typed_number())  // Else the user's next key would meet another text
        angle->refresh_dialog();
    ManageChildSensitivities();
}

bool UICompGlue::IsRetained() const { return GetAnnotation() && GetAnnotation()->IsRetained(); }

// Without a builder nothing can permit the edit, so a retained annotation then counts as locked.
bool UICompGlue::IsRetainedAndLocked() const
{
    return IsRetained() && !(GetGlueBuilder() && GetGlueBuilder()->AllowsRetainedEdit());
}

OM::UpdateResult UICompGlue::update()
{
    // Before the command is set up there is nothing to bring up to date, and the change is just
    // passed to the owner.
    if (!ask_command() || !ask_command()->IsSetUp())
        return OM::UpdateResult::tellOwner;

    if (HasChanged<UICompOrigin>())
        UpdateFromOrigin();
    // Tested after the origin has been handled, so that the steps below leave an annotation alone
    // once the command has applied it.
    if (IsApplied())
        return OM::UpdateResult::tellOwner;
    if (HasChanged<UICompLeader>())
        CascadeUpdateFromLeader();
    if (HasChanged<UICompStyle>())
        UpdateFromDisplayStyle();
    SwitchEditModeByButtons();

    UICompForeshorteningSymbol* foreshortening = GetForeshorteningSymbol();
    // If the symbol itself caused the change, its builder is not written again and its handles are
    // not rebuilt.
    const bool needsHandles = foreshortening && !HasChanged(foreshortening);
    // The builder is refreshed before the annotation takes its data from it; the handles wait
    // until the annotation is current.
    if (needsHandles)
        foreshortening->UpdateBuilder(false);
    if (GetGlueBuilder())
        BringAnnotationUpToDate();
    // The check runs in both modes because it also sets the sensitivities. Its true result
    // guarantees the origin that PlaceAutomatically uses.
    if (AllowValidPlacement() && !IsInEditMode())
        PlaceAutomatically();
    UpdateBoundingBox();
    UpdatePlanePreview();
    if (needsHandles)
        foreshortening->CreateHandles();
    return OM::UpdateResult::tellOwner;
}

void UICompGlue::BringAnnotationUpToDate()
{
    // Asked before a creation, so the answer describes the state in which this update began.
    const bool canUpdate = CanUpdateAnnotation();
    // A new annotation has just been made from the builder's data, so UpdateAnnotation is needed
    // only on the other branch.
    if (!GetAnnotationObject() && CanCreatePreviewObject()) {
        CreateAnnotation();
    } else {
        UICompOrigin* origin = GetOrigin();
        if (GetAnnotationObject() && ERROR_check(origin != nullptr, "originComponent != nullptr"))
            origin->GetPlaneComponent()->ManagePlaneMethod();
        if (canUpdate)
            UpdateAnnotation();
    }
    if (canUpdate)
        PostUpdateAnnotation();
}

void UICompGlue::CreateAnnotation()
{
    // Has to precede the creation, which reads the location from the builder.
    SeedOriginFromPick();
    SetAnnotationObject(CreatePreviewObjectProtected());
    // Automatic placement may have been switched off while there was nothing to place.
    if (m_isReallyAutoCommit && !m_editMode && GetPreviewObject() && !GetOrigin()->GetAutoPlacementOption())
        UpdateFromAutoPlacement();
    if (!m_editWrenchButtons.IsEmpty())
        SetEpicEditModeToggleVisibility(true);
}

// The annotation appears where the user has just picked an object.
void UICompGlue::SeedOriginFromPick()
{
    const UICompOrigin* origin = GetOrigin();
    auto* location = origin ? OM::Cast<SELECT_OBJECT>(origin->GetOriginSelection()->ask_component()) : nullptr;
    if (!location)
        return;
    // The first event object whose pick can be mapped decides; one without a usable pick is passed
    // over.
    for (OM::Object* object : ask_framework()->GetEventObjects()) {
        const auto* selection = OM::Cast<UICOMP_selection>(object);
        const auto* builder = selection ? OM::Cast<SELECT_OBJECT>(selection->ask_component()) : nullptr;
        if (!builder)
            continue;

        // The dialog may have given the object another point since then.
        SELECT_OBJECT_pick_s pick = builder->GetPick();
        // Of several hits on the same object in the last step, the last one wins.
        for (const SEL_selected_object_s& picked : selection->ask_git()->ask_context()->lastStep)
            if (picked.object == pick.object)
                pick.point = picked.point;
        Math::Point3 point;
        if (MapPickToWorkView(pick, point)) {
            // Stored as a bare point with null tags, so the location is not tied to the picked
            // object.
            location->SetValue(NULL_TAG, NULL_TAG, point);
            return;
        }
    }
}

UICompGlue::Validation UICompGlue::PrePlacementValidation(bool) { return {}; }

bool UICompGlue::CanDoAutoPlacement()
{
    return ask_ui_options()->Is(UIFW_options::commitOnPlacement) || CanAutoCommitHWOnPlacement();
}

bool UICompGlue::AllowValidPlacement()
{
    const UICompOrigin* origin = GetOrigin();
    const Validation validation = PrePlacementValidation(origin && origin->GetAutoPlacementOption());
    if (validation.code != 0) {
        // An illegal driving value blocks the placement like other codes but is not reported here.
        if (validation.showError && validation.code != Annot::drivingValueIsIllegal)
            ask_framework()->error(this, validation.code, ERROR_decode(validation.code));
        AllowPlacement(false);
        return false;
    }
    // Returns without changing the permission. In edit-wrench mode this matters: SwitchPlacement
    // has forbidden placement, and allowing it here would undo that.
    if (!origin || m_editMode || !(IsInEditMode() || okay() || origin->GetOriginSelection()->ask_sensitivity()))
        return false;
    AllowPlacement(true);
    return true;
}

// The location and the automatic placement are switched together, so one cannot place while the
// other is blocked.
void UICompGlue::AllowPlacement(bool allow)
{
    if (UICompOrigin* origin = GetOrigin()) {
        origin->GetOriginSelection()->SetPlacementAllowed(allow);
        origin->GetAutoPlacement()->set_sensitivity(allow);
    }
}

void UICompGlue::PlaceAutomatically()
{
    // AllowValidPlacement has just enabled the option, so it is disabled again here if nothing
    // could commit the result.
    if (!CanDoAutoPlacement()) {
        GetOrigin()->GetAutoPlacement()->set_sensitivity(false);
    } else if (GetOrigin()->DoAutoPlacement()) {
        CascadePreProcessAutoPlacement();
        CascadeProcessFinalOriginPlacement();
    }
}

void UICompGlue::UpdateBoundingBox()
{
    const ANNOT_annotation* annotation = GetAnnotation();
    if (!annotation || !ask_command())
        return;
    Tag view = ask_framework()->AskView(this);
    // The view the dialog belongs to may be closed, and the box is then measured in the work view.
    if (!view || !DSS_VIEW_is_displayed(view))
        view = DSS_VIEW_ask_work_view();
    if (!ERROR_check(view != NULL_TAG, "view != NULL_TAG"))
        return;
    const int sequence = DSS_VIEW_ask_vseq_of_tag(view);
    // Reverses the mapping in AskScreenBox, as the command expects the corners in model space.
    const auto toModel = [=](const Math::Point3& onScreen) {
        return MAP_view_to_abs(sequence, MAP_vdc_to_view(sequence, onScreen));
    };
    // The text scale concerns new annotations, hence 1 while an existing one is edited.
    const auto [corner1, corner2] = AskScreenBox(*annotation, IsInEditMode() ? 1 : AskTextScale(*annotation), view);
    ask_command()->SetPreviewBBox(toModel(corner1), toModel(corner2));
}

void UICompGlue::UpdatePlanePreview()
{
    // What faces the screen lies on no plane of the model.
    if (const UICompOrigin* origin = GetOrigin())
        origin->GetPlaneComponent()->UpdatePlanePreview(IsParallelToScreen() ? NULL_TAG : origin->GetPreviewObject());
}

int UICompGlue::on_apply()
{
    // Symbol and style complete their builders before the base class commits; later changes would
    // miss it.
    if (UICompForeshorteningSymbol* foreshortening = GetForeshorteningSymbol())
        foreshortening->UpdateBuilder(true);
    if (UICompStyle* style = GetStyle()) {
        UpdateStyleLeaderData();
        style->UpdateBuilderForCommit();
    }
    const int result = Base::on_apply();
    // After a failure or when editing, the base class has done all there is to do.
    if (IsInEditMode() || result != 0)
        return result;

    // Brings the annotation still held here into line with the builder after the commit.
    UpdateAnnotation();
    PostUpdateAnnotation();
    if (!ask_ui_options()->Is(UIFW_options::commitOnPlacement))
        DSS_HILT_unhighlight_object(GetAnnotationObject());
    if (Annot::StyleBuilder* style = GetStyleBuilder()) {
        if (PMI::PmiStackManager::IsPartOfAStack(GetAnnotationObject()))
            JournalTextAngle(style, ANN_GBL_ask_drafting_aid_angle());
        if (GetAngleField())  // Which is remembered
            GetAngleField()->ShowWithoutWriting(style->GetOwnAngle());
    }
    return result;
}

KZUI_CB_RESPONSE UICompGlue::on_cancel(bool flag)
{
    // While editing, the annotation existed before the dialog and must outlive a cancel.
    if (!IsInEditMode()) {
        DeleteAnnotationObject();
        ExitEditMode();
    }
    Trace({ "=================", "  Dialog Exited", "=================", "" });
    if (GetLeader())
        UICompLeaderData::ResetDefaultArrowheadType();
    return Base::on_cancel(flag);
}

UIFW_STEP_t UICompGlue::step_status(UICOMP* child)
{
    const UICompLeader* leader = GetLeader();
    // A null child goes to the base class too, which also covers a dialog without a leader.
    if (!child || child != leader)
        return Base::step_status(child);
    if (!leader->IsLeaderRequired())
        return UIFW_STEP_optional;
    Annot::LeaderList leaders;
    leader->GetLeaderDefinition(leaders);
    // A required leader keeps the step open until the list holds at least one.
    return leaders.GetLeaderList().empty() ? UIFW_STEP_required : UIFW_STEP_satisfied;
}

void UICompGlue::preview()
{
    if (UICompLeader* leader = GetLeader())
        leader->preview();
}

}
