/*
 * Runs the secondary callout service with the blocks and the builder of the dialog it is mixed
 * into. The start, the pick of a hole and each update pass the dialog's state to the inherited
 * methods, and edit mode makes them skip or return early. For an apply, the placements on show are
 * journalled before the apply runs, and the style gets its former text placement back afterwards.
 */
#include "annotation/dimension/AnnotUI_SecondaryCalloutSteps.h"

#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/annotation/dimension/hole_callouts.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/geometry/features.h"
#include "host/interfaces/dimensions.h"

namespace Quor::AnnotUI {

const UICompDimensionGlue& SecondaryCalloutSteps::GetDialog() const
{
    // A cast across the hierarchy, since this class doesn't derive from the dialog. It throws
    // std::bad_cast when the whole object has no dialog part.
    return dynamic_cast<const UICompDimensionGlue&>(*this);
}

Annot::CalloutDimensionBuilder& SecondaryCalloutSteps::GetCalloutBuilder() const
{
    // Unchecked: the dialog's builder has to exist and to be a callout builder.
    return static_cast<Annot::CalloutDimensionBuilder&>(*GetDialog().ask_builder());
}

bool SecondaryCalloutSteps::IsMakingCallout() const
{
    return GetDialog().GetDimensionMeasurement()->GetMethod() == MethodCallout;
}

void SecondaryCalloutSteps::StartSecondaryCallouts()
{
    const UICompDimensionGlue& dialog = GetDialog();
    Annot::CalloutDimensionBuilder& builder = GetCalloutBuilder();
    // No text goes in here, so the depth switch of the settings alone decides between a disabled
    // toggle and a check of the hole.
    UpdateSecondaryCallouts(dialog.GetAnnotationObject(), dialog.GetDimensionMeasurement(), dialog.GetOrigin(),
        &builder, builder.GetGlueBuilderDataNoStyle(), nullptr,
        builder.GetHoleCalloutSettings()->IsDepthTurnedOffForAllTypes(), dialog.IsInEditMode());
}

void SecondaryCalloutSteps::CheckDepthsOfPickedHole()
{
    UICompDimensionMeasurement* measurement = GetDialog().GetDimensionMeasurement();
    const Annot::DimensionGlueBuilderData data = GetCalloutBuilder().GetGlueBuilderDataNoStyle();
    ANNOT_associativity_s hole = data.GetNthAssociativity(0);
    if (GetDialog().IsInEditMode() || !IsMakingCallout() || !FEAT_is_feature(hole.assoc_object_1)
        || !measurement->GetSecondaryCalloutToggle()->ask_visibility())
        return;
    // The record is a copy, so the occurrence found from the selection serves the check below and
    // leaves the builder's data alone.
    if (const Tag component =
            measurement->GetPartOccurrenceFromSelection(hole.assoc_object_1, GetDialog().GetNthAssociativity(0)))
        hole.partOccurrence = component;
    const DepthErrors errors = CheckDepths(data.GetAnnotationPlane(), hole);
    measurement->ProcessSecondaryCalloutAlert(errors.hole, errors.thread);
    measurement->UpdateSecondaryCalloutToggle(errors.LeaveOne());
}

void SecondaryCalloutSteps::FollowCalloutSettings()
{
    const UICompDimensionGlue& dialog = GetDialog();
    Annot::CalloutDimensionBuilder& builder = GetCalloutBuilder();
    OnCalloutUpdate(dialog.GetAnnotationObject(), builder.GetSettingsChanged(), dialog.GetDimensionMeasurement(),
        dialog.GetOrigin(), &builder, builder.GetHoleCalloutSettings(), builder.GetGlueBuilderDataNoStyle(),
        dialog.IsInEditMode() || dialog.GetEditMode());
    // Needed as well, because OnCalloutUpdate returns early when the settings haven't changed and
    // then leaves the alignment as it was.
    UpdateOriginAlignmentSensitivity(dialog.GetDimensionMeasurement(), &builder, dialog.GetOrigin());
}

void SecondaryCalloutSteps::JoinSecondaryCalloutsToPreview() const
{
    UpdateSecondaryPreviewObjects(GetDialog().GetDimensionMeasurement(), &GetCalloutBuilder(), GetDialog().GetOrigin());
}

void SecondaryCalloutSteps::CleanupSecondaryCallouts()
{
    // Only for a new dimension that has no annotation yet; otherwise the secondary callouts stay.
    if (!GetDialog().IsInEditMode() && !GetDialog().GetAnnotationObject())
        GetCalloutBuilder().CleanupSecondaryCallout();
}

UICOMP_toggle* SecondaryCalloutSteps::GetUsableSecondaryCalloutToggle() const
{
    UICOMP_toggle* toggle = GetDialog().GetDimensionMeasurement()->GetSecondaryCalloutToggle();
    return !GetDialog().IsInEditMode() && IsMakingCallout() && toggle->CanTakeInput() ? toggle : nullptr;
}

int SecondaryCalloutSteps::ApplyWithSecondaryCallouts(
    const JA::CalloutDimensionBuilder& journalled, const std::function<int()>& apply)
{
    Annot::DimensionStyleBuilder* style = GetCalloutBuilder().GetDimensionStyle();
    // Taken before the journalling, which may set another text placement in the style for the
    // apply.
    const int textPlacement = style->GetTextPlacement();
    if (!GetDialog().GetDoApplyForRubber() && !GetCalloutBuilder().GetSecondaryCallouts().empty())
        JournalPlacements(journalled);
    const int result = apply();
    style->SetTextPlacement(textPlacement);
    return result;
}

void SecondaryCalloutSteps::JournalPlacements(const JA::CalloutDimensionBuilder& journalled)
{
    Annot::CalloutDimensionBuilder* builder = &GetCalloutBuilder();
    // Without a callout in the preview only the automatic placement is journalled.
    if (const Tag callout = GetDialog().GetPreviewObject(); Annot::CalloutUtils::IsCallout(callout)) {
        Annot::DimensionStyleBuilder* style = builder->GetDimensionStyle();
        auto primary = static_cast<JA_DIM_text_placement>(style->GetTextPlacement());
        std::vector<std::optional<CalloutPlacement>> secondaries;
        GetPreOnApplyData(callout, builder, primary, secondaries);
        Journalled<JA::DimensionStyleBuilder>().SetTextPlacement(style, primary);
        // The index goes into the journal, so an empty record is passed over without renumbering:
        // with records 0 and 2 filled, the calls name 0 and 2.
        for (int i = 0; i < std::ssize(secondaries); i++)
            if (const std::optional<CalloutPlacement>& placement = secondaries[i]) {
                journalled.SetSecondaryCalloutOrigin(builder, i, placement->origin);
                journalled.SetSecondaryCalloutTextPlacement(builder, i, placement->text);
            }
    }
    journalled.SetAutomaticPlacement(builder, GetDialog().GetOrigin()->GetAutoPlacementOption());
}

}
