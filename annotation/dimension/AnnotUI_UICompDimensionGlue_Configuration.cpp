// What the kinds of dimensions and their leaves set up in the same way.

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/builder_start.h"
#include "common/layout_attachments.h"
#include "host/annotation/dimension/sketches.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/command.h"
#include "host/dialog/named_properties.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

namespace Helpline = DraftingUI::Helpline;

constexpr int offeredHelplines = Helpline::offeredInModel;
constexpr int usualHelplines = Helpline::relativeToGeometry | Helpline::margin;
constexpr int helplinesOnDrawing = Helpline::dimensionLine | Helpline::margin;

// Options of a selection context.
constexpr int forAnnotations = 0, forDrafting = 5;

}

void UICompDimensionGlue::set_default_configuration()
{
    ConfigureCommonRows();
    ConfigureAppendedTextRows();
    ConfigureCommandSpecificRow();
    if (UICompOrigin* origin = GetOrigin())
        origin->GetPlaneComponent()->SetShowWarningOnDefinedPlanes(true);
    Base::set_default_configuration();
}

// Kinds

void UICompDimensionGlue::ConfigureGroup(UICOMP_group* group, const UString& title, const std::vector<UICOMP*>& members)
{
    group->set_members(members);
    group->set_title(title);
}

UString UICompDimensionGlue::AskFirstCue(const System::L10N::SourceTexts& texts, const FirstCue& cue) const
{
    if (IsInEditMode())
        return texts(cue.editKey, cue.text, cue.comment);
    const std::string text = std::string(cue.text) + "; use press-drag to reposition annotation";
    return texts(cue.createKey, text.c_str(), cue.comment);
}

void UICompDimensionGlue::ConfigureReference(UICOMP_selection* selection, const ReferenceLook& look)
{
    selection->SetStepStatus(UIFW_STEP_required);
    selection->set_cue(look.cue);
    selection->set_icon(look.icon);
    selection->set_label_string(look.label);
    selection->allow_full_journal(true);
    if (look.snapMask) {
        selection->JournalSnapType(true);
        SetLogicalProperty(selection, "SnapPointOverlay", true);
        selection->set_snap_mask(look.snapMask);
    }
    ConfigureSelectionForReference(selection);
}

void UICompDimensionGlue::ConfigureSelectionForReference(UICOMP_selection* selection)
{
    if (!ERROR_check(selection != nullptr, "selectionComponent != NULL"))
        return;
    KZUI_selection_s* context = selection->ask_git()->ask_context();
    if (const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder(); builder && !builder->HasAnnotationPlane()) {
        selection->AddInferPointOptions(INFER_PT_pierces_symbols);
        SEL_set_application_option(context, forDrafting, true);
    }
    selection->AddInferPointOptions(INFER_PT_for_dimension);
    SEL_set_application_option(context, forAnnotations, true);
    selection->SetNeedsObject(true);
    selection->SetAutomaticProgression(true);
    ReferenceKinds::ConfigureScope(*selection, GetDrivingValue());
    ReferenceKinds::EnableFacets(selection->ask_filter());
    SEL_set_find_all_faces(context, true);
    GIT_set_snap_remote_bit(context, true);
    context->snapsInComponents = true;
    EnableKnotSnapPriorityReduction(*selection);
}

void UICompDimensionGlue::ConfigureSelectionForInherit(UICOMP_selection* selection)
{
    if (!ERROR_check(selection != nullptr, "selection != NULL"))
        return;
    selection->SetStepStatus(UIFW_STEP_optional);
    selection->set_cue("Select dimension to inherit settings from");
    selection->set_icon("inherit_parameter");
    selection->set_label_string("Select Dimension to Inherit");
    selection->SetTooltipText("Inherit Dimension Settings");
    selection->SetAutomaticProgression(true);
    selection->set_scope(SEL_scope_drafting);
    SEL_disable_all_types(selection->ask_filter());
    SEL::FilterManager::EnableInFilter("Orvo_FE_DIMENSION_ALL", selection->ask_filter());
    SEL::FilterManager::DisableInFilter("Orvo_FE_DIM_BY_PARTS", selection->ask_filter());
}

void UICompDimensionGlue::ConfigureSettings(UICOMP_group* group)
{
    ConfigureGroup(group, "Settings", { GetStyle(), GetInheritSelectionComponent() });
    group->set_group_expanded_state(false);
    ConfigureSelectionForInherit(GetInheritSelectionComponent());
    ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
}

void UICompDimensionGlue::SetOriginDefaults(bool alignsDimensionLines)
{
    UICompOrigin* origin = GetOrigin();
    const int further = alignsDimensionLines ? Helpline::dimensionLine : 0;
    SetLogicalProperty(origin, "CanDoAutoPlacement", true);
    SetLogicalProperty(origin, "AutoPlacement", false);
    SetBitsProperty(origin, "VisibleHelplines", offeredHelplines | further);
    SetBitsProperty(origin, "EnabledHelplines", usualHelplines | further);
}

void UICompDimensionGlue::HideGroupsOfLeaves(
    UICOMP* associatedObjects, UICOMP* associatedObjectsSets, UICOMP* drivingValue)
{
    associatedObjects->set_title("Associated Objects");
    drivingValue->set_title("Driving");
    for (UICOMP* group : { associatedObjects, associatedObjectsSets, drivingValue })
        group->set_visibility(false);
}

void UICompDimensionGlue::StartOutOfFocusHandle(UICOMP_selection* selection, const UString& label)
{
    selection->set_inactive_label(label);
    selection->RegisterGetOutOfFocusHandleLocationCallBack(GetOutOfFocusHandleLocation);
    selection->update_handle_location();
}

// Leaves

void UICompDimensionGlue::CreateBuilderAndTree(
    JAM::Creator JA::DimensionCollection::*create, OM::MethodicObject* edited)
{
    JAX_BASE_BUILDER* builder = StartBuilder(create, OM_ask_object_tag(edited), "Create dimension builder failed");
    SetBuilder(builder);
    create_tree(builder, edited != nullptr);
}

void UICompDimensionGlue::SetOriginDefaultsForDrawing()
{
    SetBitsProperty(GetOrigin(), "EnabledHelplines", helplinesOnDrawing);
}

void UICompDimensionGlue::ConfigureForPmi(
    const UString& dialogTitle, const UString& settingsTitle, UICOMP_group* associatedObjectsGroup)
{
    set_title(dialogTitle);
    GetStyle()->SetSettingsTitle(settingsTitle);
    ConfigureGroup(associatedObjectsGroup, "Associated Objects", { GetAssociatedObjects() });
    associatedObjectsGroup->set_visibility(true);
    SetEnumProperty(GetAssociatedObjects(), "StepStatus", UIFW_STEP_optional);
    AttachBelow(associatedObjectsGroup, GetOrigin()->GetParentGroup());
    GetOrigin()->SetFollowCursorView();
}

void UICompDimensionGlue::ConfigureDrivingValue(UICOMP_group* group)
{
    UICompDrivingValue* drivingValue = GetDrivingValue();
    const bool isOffered = Sketch::IsCurrentSolverInUse() || SKET_ask_active_sketch()
        || (drivingValue->IsSketch() && GetDimensionBuilder()->GetDriving()->GetDrivingValue().drives);
    ConfigureGroup(group, "Driving", { isOffered ? drivingValue : nullptr });
    group->set_visibility(isOffered);
    drivingValue->set_visibility(isOffered);
}

void UICompDimensionGlue::AttachBelow(UICOMP* group, UICOMP* above)
{
    SetDialogLayoutAttachments(group, above, this, this);
}

}
