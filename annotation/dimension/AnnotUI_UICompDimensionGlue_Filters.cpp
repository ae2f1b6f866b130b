// What the user may pick as a reference. The builder is asked first; what it refuses may still give a dimension once
// the inference has completed it.

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/associable_objects.h"
#include "host/annotation/dimension/dimension_inference.h"
#include "host/annotation/dimension/hole_callouts.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/blocks/placement/rubberband.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"
#include "host/system/trace.h"

namespace Quor::AnnotUI {

using DesignInContext = PMI::IPMIDesignInContextManager;

namespace {

// None for an object that can't be used there.
Tag MapToWorkPart(Tag object)
{
    Tag mapped = NULL_TAG;
    DesignInContext::MapObjectToWorkPart(object, mapped);
    return mapped;
}

bool IsFaceOrPlane(Tag object)
{
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(object, type, subtype);
    return (type == RM_solid && subtype == RM_face) || type == RM_datum_plane;
}

Tag AskSelectionView(const KZUI_selection_s& context, bool isSnap)
{
    const Tag picked = isSnap && context.snap ? context.snap->view : context.candidate.view;
    if (!picked && !context.view)
        ERROR_note("Unable to determine the selection view from the filter method.");
    return picked ? picked : context.view;
}

}

void UICompDimensionGlue::TraceFilter(const char* line)
{
    if (RDEBUG_ask_flag(filterTrace))
        listUIprintf("%s\n", line);
}

void UICompDimensionGlue::on_undo()
{
    Base::on_undo();
    if (GetDimensionBuilder())
        ConfigureFilters();
    if (m_isPressDragOn && !m_rubberbandContext)
        StartPressDrag();
}

void UICompDimensionGlue::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    implement_filter(client, object, accept);
    Base::filter(client, object, accept);
}

void UICompDimensionGlue::implement_filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (!*accept)
        return;
    if (int type = 0, subtype = 0; RDEBUG_ask_flag(filterTrace)) {
        RM_ask_entity_type_and_subtype(object, type, subtype);
        listUIprintf("=> UICOMPDimensionGlue::implement_filter\n");
        listUIprintf("UICompDimensionGlue::implement_filter: Filter Object %u [Type: %s, %d, %d]\n", object,
            OM_ask_class_name(TAG_ask_pointer_of_tag(object)->GetClassId()), type, subtype);
    }
    *accept = AcceptsCandidate(client, object);
    TraceFilter(*accept ? "     Filter Status: True" : "     Filter Status: False");
}

bool UICompDimensionGlue::AcceptsCandidate(UIFW_git_client* client, Tag object)
{
    if (IsDraggingAnnotation())
        return DragObjectFilter(object);
    if (const auto* selection = dynamic_cast<UICOMP_selection*>(client))
        if (GIT_ask_drag_handle(selection->ask_git()->ask_context()))
            return false;
    if (const int n = FindReference(client); n >= 0) {
        if (n == 1 && IsFaceOrPlane(object) && !AskPickedAssociativity(0).IsSet()) {
            TraceFilter("First assoc is NULL_TAG");
            return false;
        }
        return AcceptsAsReference(n, object, false);
    }
    for (UICOMP_selection* reference : GetReferences())
        if (reference->ask_focus() && reference->In2CurvesInt())
            return FilterTwoCurveIntersectionCandidate(reference, object);

    const UICompAssociatedObjectsSets* sets = GetAssociatedObjectsSets();
    const bool isForSet =
        sets && (client == sets->GetObjectsSet1()->GetObjects() || client == sets->GetObjectsSet2()->GetObjects());
    return !isForSet || CanAssociateInStack(GetAnnotationObject(), object);
}

void UICompDimensionGlue::snap_filter(UIFW_git_client* client, Tag object, bool* accept)
{
    implement_snap_filter(client, object, accept);
    Base::snap_filter(client, object, accept);
}

void UICompDimensionGlue::implement_snap_filter(UIFW_git_client* client, Tag object, bool* accept)
{
    TraceFilter("UICompDimensionGlue::implement_snap_filter: Snap Filter Object");
    if (IsDraggingAnnotation())
        *accept = false;
    else if (const int n = FindReference(client); *accept && n >= 0)
        *accept = AcceptsAsReference(n, object, true);
    TraceFilter(*accept ? "     Filter Status: TRUE" : "     Filter Status: FALSE");
}

bool UICompDimensionGlue::IsDraggingAnnotation() const
{
    return !IsInEditMode() && RUBBERBAND_in_rubberbanding(m_rubberbandContext);
}

bool UICompDimensionGlue::AcceptsAsReference(int n, Tag object, bool isSnap) const
{
    UICOMP_selection* reference = GetNthAssociativity(n);
    if (!IsInAnnotationView(object, AskSelectionView(*reference->ask_git()->ask_context(), isSnap))) {
        TraceFilter("    View Check: FAILED");
        return false;
    }
    TraceFilter("*** FILTERING - PASS 1 ***");
    if (FilterSelectionCandidate(reference, object, isSnap))
        return true;
    const bool infersPoints = GetDimensionMeasurement() && GetMeasurementMethod() == MethodInferred;
    if (!m_canInferAssociativities || (isSnap && !infersPoints))
        return false;
    TraceFilter("*** FILTERING - PASS 2 ***");
    return AcceptsForInference(n, object, isSnap);
}

// Without a chosen annotation view every view will do.
bool UICompDimensionGlue::IsInAnnotationView(Tag object, Tag pickedView) const
{
    const Tag required = GetOrigin() ? GetOrigin()->GetAnnotationView() : NULL_TAG;
    const auto fits = [=](Tag view) { return !required || !view || view == required; };
    return fits(ES_VDG_ask_first_view(object)) && fits(pickedView);
}

// Without an object when the work part can't use it.
ANNOT_associativity_s UICompDimensionGlue::DescribeCandidate(UICOMP_selection& selection, Tag object, bool isSnap) const
{
    KZUI_selection_s* context = selection.ask_git()->ask_context();
    Associativity candidate { .assoc_object_1 = MapToWorkPart(object),
        .view = AskSelectionView(*context, isSnap),
        .point = SEL_ask_filter_sel_obj(context)->point };
    if (!DesignInContext::IsDesignInContext())
        candidate.partOccurrence = OCC_ask_parent_part_occ(object);

    if (const INFER_PT_data_s* snap = isSnap ? GIT_ask_snap_data(context) : nullptr) {
        candidate.pointType = Annot::DimensionGlueBuilder::MapSnapTypeToAnnotation(snap->snapType, object);
        candidate.assoc_object_2 = snap->first.tag == object ? snap->second.tag : snap->first.tag;
        candidate.point = snap->modelPosition;
    } else if (isSnap || selection.In2CurvesInt()) {
        candidate.pointType = assocSnapPoint;  // One curve gives no intersection yet
    }
    if (DesignInContext::IsDesignInContext())
        DesignInContext::TransformPointToWorkPart(candidate.point, candidate.point);
    if (Annot::CalloutUtils::IsCallout(GetPreviewObject()))
        candidate.pointType = AskPickedAssociativity(0).pointType;
    return candidate;
}

bool UICompDimensionGlue::FilterSelectionCandidate(UIFW_git_client* client, Tag object, bool isSnap) const
{
    const int n = FindReference(client);
    if (!ERROR_check(client != nullptr, "comp != nullptr") || n < 0)
        return true;
    UICOMP_selection* reference = GetNthAssociativity(n);
    const Associativity candidate = DescribeCandidate(*reference, object, isSnap);
    if (!candidate.assoc_object_1) {
        TraceFilter("Context check failed");
        return false;
    }
    if (RDEBUG_ask_flag(filterTrace))
        listUIprintf("UICompDimensionGlue::FilterSelectionCandidate: Selection View: %u\n", candidate.view);
    if (!IsInAnnotationView(object, candidate.view)) {
        TraceFilter("View check");
        return false;
    }
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    const bool withoutMatrix = NeedValidateWithoutMatrix();
    if (const Associativity first = AskFirstAsPicked(); n == 1 && first.IsSet())
        return builder->IsCandidateValidAfterFirst(n, first, candidate, withoutMatrix);
    return builder->IsCandidateValid(n, candidate, withoutMatrix);
}

bool UICompDimensionGlue::FilterTwoCurveIntersectionCandidate(UICOMP_selection* selection, Tag object)
{
    return object && FilterSelectionCandidate(selection, object, false);
}

bool UICompDimensionGlue::AcceptsForInference(int n, Tag object, bool isSnap) const
{
    UICOMP_selection* reference = GetNthAssociativity(n);
    const Associativity candidate = DescribeCandidate(*reference, object, isSnap);
    if (n > 1 || !candidate.assoc_object_1 || candidate.assoc_object_1 == GetAnnotationObject())
        return false;
    const Associativity other = n == 0 ? AskPickedAssociativity(1) : AskFirstAsPicked();
    const Inference inference = AskInference();
    if (!Annot::InferredDimensionService::FilterCandidateForInferred(n == 0 ? candidate : other,
            n == 0 ? other : candidate, inference.classTypes, inference.kind, inference.GetMatrix()))
        return false;
    return Annot::GlobalPreference::GetAllowProjectedToSplarc() != ReferenceKinds::splineArcsRefused
        || !Annot::DimensionService::IsObjectAnAnnotationAssociatedToSplarc(object, candidate.point);
}

void UICompDimensionGlue::drag_filter(
    SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint, bool* accept)
{
    implement_drag_filter(selected, selection, hint, accept);
    Base::drag_filter(selected, selection, hint, accept);
}

void UICompDimensionGlue::implement_drag_filter(
    SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint, bool* accept)
{
    const UICOMP_selection* first = GetMoveOriginSelectionContext();
    if (ERROR_check(selected != nullptr, "selObj != NULL") && ERROR_check(selection != nullptr, "sel != NULL")
        && !IsInEditMode() && first && selection == first->ask_git()->ask_context())
        *accept = DragObjectDragFilter(selected, selection, hint);
}

void UICompDimensionGlue::delete_filter(UIFW_git_client* client, Tag& object, bool& accept)
{
    implement_delete_filter(client, object, accept);
    Base::delete_filter(client, object, accept);
}

// A reference can be replaced, but not taken away.
void UICompDimensionGlue::implement_delete_filter(UIFW_git_client* client, Tag&, bool& accept)
{
    if (FindReference(client) >= 0)
        accept = false;
}

// Changing the driving value of another dimension between two new ones

// The first click of the double click may have picked it as the first reference.
bool UICompDimensionGlue::CanEditBetweenCreate(const Annot::BaseDimension* dimension) const
{
    const UICompDrivingValue* drivingValue = GetDrivingValue();
    if (!drivingValue || !dimension || GetPreviewObject())
        return false;
    for (int n = 0; n < GetNumAssociativities(); n++)
        if (AskPickedAssociativity(n).IsSet() && (n > 0 || m_associativityObject1BeforeInfer != dimension->GetTag()))
            return false;
    return drivingValue->CanEdit(dimension->GetTag());
}

bool UICompDimensionGlue::double_click_filter(KZUI_selection_s*, Tag object)
{
    return CanEditBetweenCreate(OM::TagToTypedPointer<Annot::BaseDimension>(object));
}

void UICompDimensionGlue::default_action(UIFW_git_client* client, Tag object)
{
    if (IsInEditMode() || !CanEditBetweenCreate(OM::TagToTypedPointer<Annot::BaseDimension>(object))) {
        Base::default_action(client, object);
        return;
    }
    ResetAssociativities(false);
    FocusOnReference(0);
    GetDrivingValue()->StartEditing(object);
}

}
