// What the dialog does when its origin, leader or style block has changed, and the final placement.

#include <algorithm>

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "common/guarded_steps.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/leader/leader_definition.h"
#include "host/blocks/style/drafting_block_services.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/display/highlighting.h"
#include "host/part/entity_records.h"
#include "host/pmi/stacks.h"
#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor::AnnotUI {

namespace {

// Used for the trace alone. A reason without a case here comes out as OTHER_CHANGE, so a new
// enumerator loses only its name, not its handling.
const char* NameOf(UICompOrigin::UpdateReason reason)
{
    switch (reason) {
    case UICompOrigin::BEGIN_DRAG: return "BEGIN_DRAG";
    case UICompOrigin::OBJECT_PLACED: return "OBJECT_PLACED";
    case UICompOrigin::ORIGIN_CHANGED: return "ORIGIN_CHANGED";
    case UICompOrigin::ANCHOR_CHANGED: return "ANCHOR_CHANGED";
    case UICompOrigin::PLANE_CHANGED: return "PLANE_CHANGED";
    case UICompOrigin::ANNOTATION_VIEW_CHANGED: return "ANNOTATION_VIEW_CHANGED";
    case UICompOrigin::AUTO_PLACEMENT_CHANGED: return "AUTO_PLACEMENT_CHANGED";
    default: return "OTHER_CHANGE";
    }
}

// Stub side and stub size changes share the name LEADER_CHANGED, so the trace does not tell these
// three reasons apart, although ConfigurePressDrag does.
const char* NameOf(UICompLeader::UpdateReason kind)
{
    switch (kind) {
    case UICompLeader::LEADER_ADDED: return "LEADER_ADDED";
    case UICompLeader::LEADER_REMOVED: return "LEADER_REMOVED";
    case UICompLeader::LEADER_CHANGED:
    case UICompLeader::STUB_SIDE_CHANGED:
    case UICompLeader::STUB_SIZE_CHANGED: return "LEADER_CHANGED";
    case UICompLeader::JOG_ADDED: return "JOG_ADDED";
    case UICompLeader::JOG_REMOVED: return "JOG_REMOVED";
    case UICompLeader::JOG_CHANGED: return "JOG_CHANGED";
    default: return "UNKNOWN_CHANGE";
    }
}

}

// Origin

void UICompGlue::CascadeUpdateFromOrigin()
{
    UICompOrigin* origin = GetOrigin();
    if (!origin)
        return;
    const UICompOrigin::UpdateReason reason = origin->GetUpdateReason();
    TraceUpdate("Origin", NameOf(reason));
    switch (reason) {
    // In edit mode the on-screen controls stay off from here until
    // CascadeProcessFinalOriginPlacement turns them on again. Outside edit mode neither place
    // touches them.
    case UICompOrigin::BEGIN_DRAG:
        if (IsInEditMode())
            SetAllowOnScreenControls(false);
        break;
    case UICompOrigin::OBJECT_PLACED: ProcessPlacement(); break;
    case UICompOrigin::PLANE_CHANGED:
        if (UICompLeader* leader = GetLeader())
            leader->ApplyNewAnnotationPlane(origin->GetAnnotationPlane());
        break;
    case UICompOrigin::AUTO_PLACEMENT_CHANGED: UpdateFromAutoPlacement(); break;
    // Changes of origin, anchor and annotation view end here: they are traced and need nothing
    // else from the dialog.
    default: break;
    }
}

void UICompGlue::ProcessPlacement()
{
    // Traced before the guard, so a nested call still shows as a COMMIT block although it does
    // nothing.
    Trace({ "", "    ************", "    ** COMMIT **", "    ************", "" });
    // Should the final steps lead back here, the second call is turned away; otherwise the
    // placement would be processed again inside itself.
    if (m_processingAnnotationPlacement)
        return;
    const FlagSetWhile processing(m_processingAnnotationPlacement);
    RaiseWithPlace([this] {
        CascadePreProcessFinalOriginPlacement();
        CascadeProcessFinalOriginPlacement();
    });
}

void UICompGlue::CascadeProcessFinalOriginPlacement()
{
    if (GetAnnotation() && GetStyleBuilder())
        JournalTextAngle(GetStyleBuilder(), GetAnnotation()->GetLentAngle());
    // The objects of the stack and the data inferred for the leader are both set before
    // ApplyAfterPlacement, because that may perform an apply, which has to find them in place.
    if (PMI::PmiStackManager::IsPartOfAStack(GetAnnotationObject()))
        TakeObjectsOfStack();
    if (UICompLeader* leader = GetLeader())
        leader->ApplyDataInferredFromOrigin();
    // Only a new annotation whose dialog is okay() can go on to be committed. In edit mode, or
    // when okay() refuses, it is just highlighted.
    if (!IsInEditMode() && okay())
        ApplyAfterPlacement();
    else
        DSS_HILT_highlight_object(GetAnnotationObject());
    if (IsInEditMode())
        SetAllowOnScreenControls(true);
}

// Which an annotation shares that was placed on another one.
void UICompGlue::TakeObjectsOfStack()
{
    // An inactive block, or one whose annotation allows no associated objects, keeps the selection
    // it has.
    UICompAssociatedObjects* associatedObjects = GetAssociatedObjects();
    if (!associatedObjects || !associatedObjects->IsActive() || !GetAnnotation()->AllowsAssociatedObjects())
        return;
    std::vector<Tag> objects;
    PMI::PmiStackManager::GetStackAssociatedObjects(GetAnnotationObject(), objects);
    // The selection is replaced, not merged. If the stack reports no objects, the block ends up
    // empty.
    associatedObjects->RemoveAll();
    for (Tag object : objects)
        associatedObjects->AddObject(object);
}

void UICompGlue::ApplyAfterPlacement()
{
    // With neither commitOnPlacement nor CanAutoCommitHWOnPlacement() the annotation is only
    // highlighted. If one of them holds, m_performApplyFlag chooses: set, the framework applies;
    // not set, it is merely told that the value changed. So commitOnPlacement with the flag off
    // ends in ValueChanged, without an apply from here.
    if (!ask_ui_options()->Is(UIFW_options::commitOnPlacement) && !CanAutoCommitHWOnPlacement())
        DSS_HILT_highlight_object(GetAnnotationObject());
    else if (m_performApplyFlag)
        ask_framework()->PerformApply(this);
    else
        ask_framework()->ValueChanged(this);
}

void UICompGlue::UpdateFromAutoPlacement()
{
    UICompOrigin* origin = GetOrigin();
    if (!origin)
        return;
    const bool isAutomatic = origin->GetAutoPlacementOption();
    UICompOriginSelection* selection = origin->GetOriginSelection();
    // Three things must come together for auto commit: manual placement, a new annotation and
    // commitOnPlacement. Switching to automatic placement therefore clears it even while the
    // option is set.
    selection->SetAutoCommit(!isAutomatic && !IsInEditMode() && ask_ui_options()->Is(UIFW_options::commitOnPlacement));
    // Without a preview object there is nothing to place, so the selection stays insensitive even
    // when placement is manual.
    selection->set_sensitivity(!isAutomatic && origin->GetPreviewObject());
}

// Style

Annot::StyleBuilder* UICompGlue::GetStyleBuilder() const
{
    const UICompStyle* style = GetStyle();
    // Null without a style block, so callers have to check the result before they use it.
    return style ? OM::Cast<Annot::StyleBuilder>(style->ask_component()) : nullptr;
}

void UICompGlue::UpdateFromDisplayStyle()
{
    const Annot::StyleBuilder* style = GetStyleBuilder();
    // The update reason is taken last, once it is known that an origin block is there to receive
    // it. Asking for it earlier could take a reason that nobody handles.
    if (style && style->GetDisplayStyle() && GetOrigin())
        GetOrigin()->UpdateFromDisplayStyle(style->GetDisplayStyle()->TakeUpdateReason());
}

bool UICompGlue::IsParallelToScreen() const
{
    if (!GetStyle())
        return false;
    // Reports the missing builder by the text of its condition. The false result ends the && chain
    // below before a null pointer is followed. A dialog without a style block has already left
    // above, without a report.
    const auto exists = [](const void* builder, const char* condition) {
        if (!builder)
            ERROR_assertion_failed(STR_format("Always condition false: %s", condition));
        return builder != nullptr;
    };
    const Annot::StyleBuilder* style = GetStyleBuilder();
    return exists(style, "styleBuilder != nullptr")
        && exists(style->GetDisplayStyle(), "displayStyleBuilder != nullptr")
        && style->GetDisplayStyle()->GetParallelToScreen();
}

void UICompGlue::ManageConfigurationForVisualEffects()
{
    const UICompStyle* style = GetStyle();
    if (!style || style->IsVisualEffectConfigurationOff() || !GetStyleBuilder())
        return;
    const Annot::DisplayStyleBuilder* displayStyle = GetStyleBuilder()->GetDisplayStyle();
    if (!displayStyle || !displayStyle->parallelToScreenSupported)
        return;

    // The lock on pan and zoom counts only while the annotation is parallel to the screen.
    // Parallel alone hides the orientation but keeps press-drag; parallel and locked takes away
    // both. Neither setting is left over from an earlier state, as both are written each time an
    // origin block is found.
    const bool isParallel = displayStyle->GetParallelToScreen();
    const bool isFixed = isParallel && displayStyle->GetLockPanZoom();
    if (UICompLeader* leader = GetLeader())
        ConfigureLeaderForScreen(*leader, isParallel, isFixed);
    if (UICompOrigin* origin = GetOrigin()) {
        origin->AllowPressDrag(!isFixed);
        origin->HideOrientation(isParallel);
    }
}

// Leaders stay usable where the host can show them on annotations that face the screen.
void UICompGlue::ConfigureLeaderForScreen(UICompLeader& leader, bool isParallel, bool isFixed)
{
    RaiseWithPlace([&] {
        const UICompLeader::StyleLaunch launch(leader, GetStyle()->IsLaunchedFromDialogPopup());
        const bool showsLeaders = !isFixed && Annot::Utils::IsParallelToScreenLeaderEnabled();
        // Not parallel: the block is available. Parallel and unlocked: available if the host shows
        // such leaders. Parallel and locked: showsLeaders is false and isParallel true, so it is
        // not available.
        leader.SetBlockAvailability(showsLeaders || !isParallel);
        // Where leaders can't be shown this way, the leader keeps its former setting; it is not
        // reset to false.
        if (showsLeaders)
            leader.SetParallelToScreen(isParallel);
    });
}

// Leader

void UICompGlue::CascadeUpdateFromLeader()
{
    const UICompLeader* leader = GetLeader();
    if (!leader)
        return;
    const UICompLeader::UpdateReason kind = leader->GetUpdateReason();
    switch (kind) {
    case UICompLeader::LEADER_ADDED:
        // This leaves the method and not just the switch, so a leader added before there is an
        // annotation is neither handled nor traced.
        if (!GetAnnotationObject())
            return;
        AddInferredObjects();
        PassLeaderToOrigin();
        ConfigurePressDrag();
        UpdateStyleFromLeader();
        break;
    case UICompLeader::LEADER_REMOVED:
        ConfigurePressDrag();
        RemoveObjectsNoLongerInferred();
        UpdateStyleFromLeader();
        break;
    case UICompLeader::LEADER_CHANGED:
    case UICompLeader::STUB_SIDE_CHANGED:
    case UICompLeader::STUB_SIZE_CHANGED:
        ConfigurePressDrag();
        // Only while creating: in edit mode the origin block keeps its short list.
        if (GetOrigin() && !IsInEditMode())
            GetOrigin()->ResetShortList();
        PassLeaderToOrigin();
        // A changed leader may end on other geometry, which takes both calls. If it moves from
        // object A to object B, the first adds B and the second drops A, unless another terminator
        // still leads to A.
        AddInferredObjects();
        RemoveObjectsNoLongerInferred();
        UpdateStyleFromLeader();
        break;
    // Changes of a jog need no action here and are only traced.
    default: break;
    }
    TraceUpdate("Leader", NameOf(kind));
}

void UICompGlue::PassLeaderToOrigin()
{
    // Serves changed leaders as well as added ones, whatever the name of the called method says.
    if (GetOrigin() && GetGlueBuilder())
        GetOrigin()->UpdateFromLeaderAdded(GetGlueBuilder()->GetGlueBuilderData());
}

// A press-drag from the annotation makes a leader like the selected one.
void UICompGlue::ConfigurePressDrag()
{
    UICompOrigin* origin = GetOrigin();
    const UICompLeader* leader = GetLeader();
    if (!origin || !leader)
        return;
    origin->ReconfigurePressDragFromLeaderType(leaderTypes[leader->GetLeaderTypeFromSelectedItem()].bit);
    // The leader type is set for each reason, the rest depends on it. Adding, removing or a new
    // stub side sets the inferred side again; a new stub size keeps the side but still syncs the
    // origin; a plain LEADER_CHANGED stops here.
    switch (leader->GetUpdateReason()) {
    case UICompLeader::LEADER_ADDED:
    case UICompLeader::LEADER_REMOVED:
    case UICompLeader::STUB_SIDE_CHANGED: origin->SetInferredLeaderSide(leader->GetLeaderSideFromSelectedItem()); break;
    case UICompLeader::STUB_SIZE_CHANGED: break;
    default: return;
    }
    UICompOriginSelection* selection = origin->GetOriginSelection();
    // Gives the selection the origin that the annotation has now, so that the builder's value
    // agrees with it.
    if (const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(selection->GetPreviewAnnotation()))
        selection->SyncOriginFromRubberCb(annotation->GetOrigin());
}

void UICompGlue::UpdateStyleFromLeader()
{
    if (!GetLeader() || !GetStyle())
        return;
    Annot::LeaderList leaders;
    GetLeader()->GetLeaderDefinition(leaders);
    GetStyle()->UpdateFromLeader(GetLeader()->GetUpdateReason(), leaders);
}

void UICompGlue::UpdateStyleLeaderData()
{
    // Unlike UpdateStyleFromLeader this hands over no update reason, so it does not depend on a
    // leader change being under way.
    if (!GetLeader() || !GetStyle())
        return;
    Annot::LeaderList leaders;
    GetLeader()->GetLeaderDefinition(leaders);
    GetStyle()->UpdateLeaderData(leaders);
}

// Associated objects follow the leaders until the user picks one himself.
bool UICompGlue::InfersAssociatedObjects() const
{
    // The block and the annotation must both agree. A single explicit pick stops the adding and
    // the removing alike, so the user's list is then left as it is.
    const UICompAssociatedObjects* associatedObjects = GetAssociatedObjects();
    const ANNOT_annotation* annotation = GetAnnotation();
    return associatedObjects && associatedObjects->IsActive() && !associatedObjects->HasExplicitlySelected()
        && annotation && annotation->InfersAssociatedObjects();
}

void UICompGlue::AddInferredObjects()
{
    if (InfersAssociatedObjects())
        for (Tag object : GetValidAssociatedObjectsFromTerminators())
            GetAssociatedObjects()->AddObject(object);
}

void UICompGlue::RemoveObjectsNoLongerInferred()
{
    if (!InfersAssociatedObjects())
        return;
    // What remains is decided by the terminators as they are now. With A and B selected and only B
    // still inferred, A goes; with no leader left, the list is empty and nothing selected is kept.
    const std::vector<Tag> inferred = GetValidAssociatedObjectsFromTerminators();
    for (Tag object : GetAssociatedObjects()->GetSelectedObjects())
        if (std::ranges::find(inferred, object) == inferred.end())
            GetAssociatedObjects()->RemoveObject(object);
}

std::vector<Tag> UICompGlue::GetValidAssociatedObjectsFromTerminators()
{
    std::vector<Tag> associated;
    if (!GetGlueBuilder())
        return associated;
    std::vector<Tag> geometry;
    Annot::Utils::ExtractGeomFromObjects(GetAnnotationObject(), GetGlueBuilder()->AskLeaderObjects(), geometry);
    for (Tag object : geometry) {
        Tag inferred = NULL_TAG;
        // The null test comes first, so that the condemned state is asked of real tags only.
        // Objects marked for deletion are left out, as an association to them would not last.
        // Duplicates are not filtered here.
        if (object && !RM_ask_condemned_state(object) && AskInferredAssociatedObject(object, inferred))
            associated.push_back(inferred);
    }
    return associated;
}

bool UICompGlue::AskInferredAssociatedObject(Tag object, Tag& inferred)
{
    // Set before the test, so it holds the object even when the answer is false. Callers may use
    // it only after a true result.
    inferred = object;
    const UICompAssociatedObjects* associatedObjects = GetAssociatedObjects();
    const auto* builder =
        associatedObjects ? OM::Cast<Annot::AssociatedObjectsBuilder>(associatedObjects->ask_component()) : nullptr;
    // The builder of the associated objects decides if there is one; without it, any object but
    // the null tag will do.
    return builder ? builder->CanInfer(object) : object != NULL_TAG;
}

}
