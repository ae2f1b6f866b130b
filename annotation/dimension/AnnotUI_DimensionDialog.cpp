/*
 * Holds the set-up steps and questions that the dialogs for dimensions share. A kind configures
 * its references, settings and origin; a leaf then creates the builder and adapts the dialog to a
 * drawing or to PMI. The order matters where steps write the same property:
 * SetOriginDefaultsForDrawing must follow SetOriginDefaults, and ConfigureForPmi and
 * ConfigureDrivingValue must follow HideGroupsOfLeaves, or their groups end up hidden.
 */
#include "annotation/dimension/AnnotUI_DimensionDialog.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/builder_start.h"
#include "common/layout_attachments.h"
#include "host/annotation/dimension/hole_callouts.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/annotation/dimension/sketches.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/command.h"
#include "host/dialog/named_properties.h"
#include "host/geometry/features.h"
#include "host/interfaces/dimensions.h"
#include "host/part/part_context.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

namespace Helpline = DraftingUI::Helpline;

constexpr int offeredHelplines = Helpline::offeredInModel;
constexpr int usualHelplines = Helpline::relativeToGeometry | Helpline::margin;
// Unlike the usual set this leaves out relativeToGeometry and includes dimensionLine for every
// kind.
constexpr int helplinesOnDrawing = Helpline::dimensionLine | Helpline::margin;

}

// Kinds

void DimensionDialog::ConfigureGroup(UICOMP_group* group, const UString& title, const std::vector<UICOMP*>& members)
{
    group->set_members(members);
    group->set_title(title);
}

UString DimensionDialog::AskFirstCue(const System::L10N::SourceTexts& texts, const FirstCue& cue) const
{
    // The two texts differ, so each has its own key. With the text "Select object" an edit shows
    // just that, while a new dimension shows "Select object; use press-drag to reposition
    // annotation".
    if (IsInEditMode())
        return texts(cue.editKey, cue.text, cue.comment);
    const std::string text = std::string(cue.text) + "; use press-drag to reposition annotation";
    return texts(cue.createKey, text.c_str(), cue.comment);
}

void DimensionDialog::ConfigureReference(UICOMP_selection* selection, const ReferenceLook& look)
{
    selection->SetStepStatus(UIFW_STEP_required);
    selection->set_cue(look.cue);
    selection->set_icon(look.icon);
    selection->set_label_string(look.label);
    selection->allow_full_journal(true);
    // A mask of zero skips all snap settings.
    if (look.snapMask) {
        selection->JournalSnapType(true);
        SetLogicalProperty(selection, "SnapPointOverlay", true);
        selection->set_snap_mask(look.snapMask);
    }
    // Comes last, so that what it sets stands over the look above.
    ConfigureSelectionForReference(selection);
}

void DimensionDialog::ConfigureSettings(UICOMP_group* group)
{
    ConfigureGroup(group, "Settings", { GetStyle(), GetInheritSelectionComponent() });
    group->set_group_expanded_state(false);
    ConfigureSelectionForInherit(GetInheritSelectionComponent());
    // Set here with the settings, so a kind that leaves out this call does not get commit on
    // placement from this class.
    ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
}

void DimensionDialog::SetOriginDefaults(bool alignsDimensionLines)
{
    UICompOrigin* origin = GetOrigin();
    // Added to both masks below, so the helpline is never enabled without being visible. If false,
    // this is 0 and both masks keep their plain values.
    const int further = alignsDimensionLines ? Helpline::dimensionLine : 0;
    SetLogicalProperty(origin, "CanDoAutoPlacement", true);
    // Automatic placement is possible but starts switched off.
    SetLogicalProperty(origin, "AutoPlacement", false);
    SetBitsProperty(origin, "VisibleHelplines", offeredHelplines | further);
    SetBitsProperty(origin, "EnabledHelplines", usualHelplines | further);
}

void DimensionDialog::HideGroupsOfLeaves(UICOMP* associatedObjects, UICOMP* associatedObjectsSets, UICOMP* drivingValue)
{
    associatedObjects->set_title("Associated Objects");
    drivingValue->set_title("Driving");
    // Titles are given even to hidden groups, so a leaf that shows one later finds it named. The
    // sets group gets none here.
    for (UICOMP* group : { associatedObjects, associatedObjectsSets, drivingValue })
        group->set_visibility(false);
}

void DimensionDialog::StartOutOfFocusHandle(UICOMP_selection* selection, const UString& label)
{
    selection->set_inactive_label(label);
    // Registered before the location is updated, so that the update can already use it.
    selection->RegisterGetOutOfFocusHandleLocationCallBack(GetOutOfFocusHandleLocation);
    selection->update_handle_location();
}

// Leaves

void DimensionDialog::CreateBuilderAndTree(JAM::Creator JA::DimensionCollection::*create, OM::MethodicObject* edited)
{
    // The pointer to member names the collection's method, so one routine serves every leaf,
    // whichever builder it needs.
    JAX_BASE_BUILDER* builder = StartBuilder(create, OM_ask_object_tag(edited), "Create dimension builder failed");
    SetBuilder(builder);
    // The flag is true for an edit and false for a new dimension.
    create_tree(builder, edited != nullptr);
}

void DimensionDialog::SetOriginDefaultsForDrawing()
{
    // Replaces the whole mask of SetOriginDefaults instead of adding to it; the visible helplines
    // stay as they were.
    SetBitsProperty(GetOrigin(), "EnabledHelplines", helplinesOnDrawing);
}

void DimensionDialog::ConfigureForPmi(
    const UString& dialogTitle, const UString& settingsTitle, UICOMP_group* associatedObjectsGroup)
{
    set_title(dialogTitle);
    GetStyle()->SetSettingsTitle(settingsTitle);
    ConfigureGroup(associatedObjectsGroup, "Associated Objects", { GetAssociatedObjects() });
    associatedObjectsGroup->set_visibility(true);
    // Optional, so that a dimension can be applied without an associated object.
    SetEnumProperty(GetAssociatedObjects(), "StepStatus", UIFW_STEP_optional);
    AttachBelow(associatedObjectsGroup, GetOrigin()->GetParentGroup());
    GetOrigin()->SetFollowCursorView();
}

void DimensionDialog::ConfigureDrivingValue(UICOMP_group* group)
{
    UICompDrivingValue* drivingValue = GetDrivingValue();
    // Offered with the current solver, in an active sketch, or for a sketch dimension that already
    // drives. The last case keeps the block available outside an active sketch. The builder's
    // driving value is read only if the first two fail and the block belongs to a sketch.
    const bool isOffered = Sketch::IsCurrentSolverInUse() || SKET_ask_active_sketch()
        || (drivingValue->IsSketch() && GetDimensionBuilder()->GetDriving()->GetDrivingValue().drives);
    ConfigureGroup(group, "Driving", { isOffered ? drivingValue : nullptr });
    group->set_visibility(isOffered);
    drivingValue->set_visibility(isOffered);
}

void DimensionDialog::AttachBelow(UICOMP* group, UICOMP* above)
{
    SetDialogLayoutAttachments(group, above, this, this);
}

// What kinds ask

bool DimensionDialog::PassPickedHoleToCalloutSettings()
{
    auto* settings = GetGlueBuilder()->GetStyle()->GetFamily<Annot::HoleCalloutSettingsBuilder>();
    const Associativity hole = GetDimensionBuilder()->GetAssociativity(0);
    // Both tests come before the first write, so a result of false leaves the callout settings as
    // they were.
    if (!settings || !FEAT_is_feature(hole.assoc_object_1))
        return false;
    SetPartOccFromSelectionToBuilder();
    // The feature alone does not say which occurrence was picked or in which view, so all three go
    // to the settings, through the journal.
    const auto& journalled = Journalled<JA::HoleCalloutSettingsBuilder>();
    journalled.SetFeature(settings, hole.assoc_object_1);
    journalled.SetPartOccurrence(settings, hole.partOccurrence);
    journalled.SetView(settings, hole.view);
    UICompStyle::HookupTextSceneStyleBuilder(GetStyle(), nullptr);
    GetStyle()->GetCalloutSettingsControl()->set_value(0);
    return true;
}

int DimensionDialog::AskMethodsOfReferences() const
{
    const int method = GetMeasurementMethod();
    // A new dimension with MethodCylinder gets a mask of that one method. With MethodInferred, or
    // in an edit, it gets every method the measurement block reports as available.
    // ConfigureLinearSelectionsFromMeasurement takes such a mask.
    return method == MethodInferred || IsInEditMode() ? GetDimensionMeasurement()->GetAvailableMethodsMask()
                                                      : MaskOf({ method });
}

bool DimensionDialog::IsCylindricalFaceDimension() const
{
    // The cheap tests come first, so the associativity is asked only for a cylinder dimension
    // whose preview is not retained.
    return GetDimension<Annot::BaseCylinderDimension>() && !IsPreviewRetained()
        && Annot::AssociativityBuilder::IsNthAssocACylindricalFace(GetAnnotationObject(), 1);
}

bool DimensionDialog::AllowsDirectedDimension() const
{
    const Annot::AnnotationRoot* root = Annot::GetRoot(CONTEXT_ask_work_part());
    // A dimension that is already directed stays allowed even if the preference is off or the part
    // has no annotation root.
    return (root && root->allowsDirectedDimensions) || Annot::Dimension::IsDirectedDimension(GetAnnotationObject());
}

std::optional<bool> DimensionDialog::AskVectorFlipped(const Annot::BaseDimension* dimension, int leg)
{
    const auto* angle = OM::Cast<const Annot::AngleDimension>(dimension);
    const Annot::DraftPoint* point = angle ? angle->GetDraftPoint(leg) : nullptr;
    // Three answers: flipped, not flipped, or none if the dimension is no angle or the leg has no
    // draft point. Callers must not take none for false.
    return point ? std::optional(point->GetIsVectorFlipped()) : std::nullopt;
}

bool DimensionDialog::IsErrorOfDirection(int code)
{
    // Both ends belong to the range. It relies on the numbering: a code added between the two
    // counts as an error of direction as well.
    return Annot::directionAlongView <= code && code <= Annot::directionIsUnusable;
}

}
