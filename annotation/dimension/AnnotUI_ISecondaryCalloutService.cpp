#include "annotation/dimension/AnnotUI_ISecondaryCalloutService.h"

#include <algorithm>
#include <cmath>

#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/annotation/dimension/hole_callouts.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/style/dimension_settings_blocks.h"
#include "host/geometry/features.h"
#include "host/interfaces/dimensions.h"
#include "host/part/model_update.h"

namespace Quor::AnnotUI {

using Annot::CalloutUtils;
using Annot::ComponentData;

namespace {

// Why a depth can't be shown apart, 0 when it can.
struct DepthErrors {
    int hole = 0, thread = 0;

    bool LeaveOne() const { return !hole || !thread; }
};

DepthErrors CheckDepths(const Annot::DimensionGlueBuilderData& data, const ANNOT_associativity_s& hole)
{
    using Service = Annot::SecondaryCalloutService;
    return { Service::HasValidAssociativityForHoleDepth(data.GetAnnotationPlane(), hole),
        Service::HasValidAssociativityForThreadDepth(data.GetAnnotationPlane(), hole) };
}

// Inside when the tail of the farther arrow points back to the start of the dimension line; automatic for a dimension
// that doesn't show it.
JA_DIM_text_placement ClassifyArrowDirection(const ANNOT_annotation& dimension)
{
    const double tolerance = EQ_ask_length_tolerance();
    const std::vector<ComponentData::Line> lines = ComponentData::GetLineComponents(dimension.GetTag());
    const std::vector<ComponentData::Arrow> arrows = ComponentData::GetArrowComponents(dimension.GetTag());
    const auto line = std::ranges::find(lines, ComponentData::Line::dimensionLine, &ComponentData::Line::kind);
    if (line == lines.end() || Distance(line->start, line->end) <= tolerance || arrows.size() != 2
        || std::abs(arrows[0].angle - arrows[1].angle) <= tolerance)
        return TextPlacementAutomatic;

    const bool isSecondFarther =
        Distance(arrows[1].position, line->start) > Distance(arrows[0].position, line->start) + tolerance;
    const double angle = arrows[isSecondFarther].angle;
    const Math::Matrix3 axes = dimension.GetOrientation();
    const Math::Vector3 tail = Row(axes, 0) * std::cos(angle) + Row(axes, 1) * std::sin(angle);
    const Math::Vector3 back = (line->start - line->end) * (1 / Distance(line->start, line->end));
    return Length(tail - back) <= tolerance ? TextPlacementArrowsIn : TextPlacementArrowsOut;
}

}

UICompDimensionGlue& ISecondaryCalloutService::GetDialog() const
{
    return dynamic_cast<UICompDimensionGlue&>(const_cast<ISecondaryCalloutService&>(*this));
}

Annot::CalloutDimensionBuilder& ISecondaryCalloutService::GetCalloutBuilder() const
{
    return static_cast<Annot::CalloutDimensionBuilder&>(*GetDialog().ask_builder());
}

bool ISecondaryCalloutService::IsMakingCallout() const
{
    return GetDialog().GetDimensionMeasurement()->GetMethod() == MethodCallout;
}

void ISecondaryCalloutService::StartSecondaryCallouts()
{
    UpdateSecondaryCallouts(nullptr, GetCalloutBuilder().GetHoleCalloutSettings()->IsDepthTurnedOffForAllTypes(),
        GetDialog().IsInEditMode());
}

void ISecondaryCalloutService::CheckDepthsOfPickedHole()
{
    UICompDimensionMeasurement* measurement = GetDialog().GetDimensionMeasurement();
    const Annot::DimensionGlueBuilderData data = GetCalloutBuilder().GetGlueBuilderDataNoStyle();
    ANNOT_associativity_s hole = data.GetNthAssociativity(0);
    if (GetDialog().IsInEditMode() || !IsMakingCallout() || !FEAT_is_feature(hole.assoc_object_1)
        || !measurement->GetSecondaryCalloutToggle()->ask_visibility())
        return;
    if (const Tag component =
            measurement->GetPartOccurrenceFromSelection(hole.assoc_object_1, GetDialog().GetNthAssociativity(0)))
        hole.partOccurrence = component;
    const DepthErrors errors = CheckDepths(data, hole);
    measurement->ProcessSecondaryCalloutAlert(errors.hole, errors.thread);
    measurement->UpdateSecondaryCalloutToggle(errors.LeaveOne());
}

void ISecondaryCalloutService::OnCalloutUpdate()
{
    const UICompDimensionGlue& dialog = GetDialog();
    Annot::CalloutDimensionBuilder& builder = GetCalloutBuilder();
    if (builder.GetSettingsChanged()) {
        Annot::HoleCalloutSettingsBuilder* settings = builder.GetHoleCalloutSettings();
        const auto text = settings->GetFilteredTextDataOfFeature(settings->GetFeature());
        const bool skip = dialog.IsInEditMode() || dialog.GetEditMode();
        const bool hasChanged =
            UpdateSecondaryCallouts(text.get(), !text && settings->IsDepthTurnedOffForAllTypes(), skip)
            || (CalloutUtils::IsPrimaryCallout(dialog.GetAnnotationObject())
                && !builder.GetSecondaryCallouts().empty());
        settings->SetChangePending(false);
        if (hasChanged && !skip)
            dialog.GetStyle()->GetDimensionSettings()->GetTolerance()->refresh_dialog();
        if (hasChanged)
            UPDATE_do_update_no_message();
    }
    UpdateOriginAlignmentSensitivity();
}

bool ISecondaryCalloutService::UpdateSecondaryCallouts(
    const Annot::CalloutDimObjTextData* text, bool isDepthTurnedOff, bool skip)
{
    const UICompDimensionGlue& dialog = GetDialog();
    UICompDimensionMeasurement* measurement = dialog.GetDimensionMeasurement();
    if (skip || !IsMakingCallout())
        measurement->UpdateSecondaryCalloutToggle(false);
    if (skip)
        return false;
    if (IsMakingCallout()) {
        OfferToggleForDepths(text, isDepthTurnedOff);
        dialog.GetOrigin()->SetSecondaryPreviewObjects({});
    }
    Annot::CalloutDimensionBuilder& builder = GetCalloutBuilder();
    const bool hasChanged = builder.UpdateSecondaryCallouts(dialog.GetAnnotationObject(),
        builder.GetGlueBuilderDataNoStyle(), text, measurement->GetSecondaryCalloutToggle()->ask_value());
    UpdateSecondaryPreviewObjects();
    return hasChanged;
}

void ISecondaryCalloutService::OfferToggleForDepths(const Annot::CalloutDimObjTextData* text, bool isDepthTurnedOff)
{
    using Annot::HoleCalloutService;
    UICompDimensionMeasurement* measurement = GetDialog().GetDimensionMeasurement();
    if (text && !HoleCalloutService::IsDepthDisplayed(*text, false)
        && !HoleCalloutService::IsDepthDisplayed(*text, true)) {
        measurement->UpdateSecondaryCalloutToggle(false);
        return;
    }
    if (!text && isDepthTurnedOff) {
        measurement->DisableSecondaryCalloutToggle();
        return;
    }
    const Annot::DimensionGlueBuilderData data = GetCalloutBuilder().GetGlueBuilderDataNoStyle();
    const ANNOT_associativity_s hole = data.GetNthAssociativity(0);
    const DepthErrors errors = hole.IsSet() ? CheckDepths(data, hole) : DepthErrors();
    measurement->UpdateSecondaryCalloutToggle(errors.LeaveOne());
    if (measurement->GetSecondaryCalloutToggle()->ask_value() && GetDialog().GetAnnotationObject())
        measurement->ProcessSecondaryCalloutAlert(errors.hole, errors.thread);
}

void ISecondaryCalloutService::UpdateSecondaryPreviewObjects() const
{
    if (!IsMakingCallout())
        return;
    if (const std::vector<Tag> callouts = GetCalloutBuilder().GetSecondaryCallouts(); !callouts.empty())
        GetDialog().GetOrigin()->SetSecondaryPreviewObjects({ callouts.begin(), callouts.end() });
    UpdateOriginAlignmentSensitivity();
}

// Several callouts that move together align to nothing.
void ISecondaryCalloutService::UpdateOriginAlignmentSensitivity() const
{
    GetDialog().GetOrigin()->SetAlignmentSensitivity(
        !IsMakingCallout() || GetCalloutBuilder().GetSecondaryCallouts().empty());
}

void ISecondaryCalloutService::CleanupSecondaryCallouts()
{
    if (!GetDialog().IsInEditMode() && !GetDialog().GetAnnotationObject())
        GetCalloutBuilder().CleanupSecondaryCallout();
}

UICOMP_toggle* ISecondaryCalloutService::GetUsableSecondaryCalloutToggle() const
{
    UICOMP_toggle* toggle = GetDialog().GetDimensionMeasurement()->GetSecondaryCalloutToggle();
    return !GetDialog().IsInEditMode() && IsMakingCallout() && toggle->CanTakeInput() ? toggle : nullptr;
}

// Apply

int ISecondaryCalloutService::ApplyWithSecondaryCallouts(
    const JA::CalloutDimensionBuilder& journalled, const std::function<int()>& apply)
{
    Annot::DimensionStyleBuilder* style = GetCalloutBuilder().GetDimensionStyle();
    const int textPlacement = style->GetTextPlacement();
    if (!GetDialog().GetDoApplyForRubber() && !GetCalloutBuilder().GetSecondaryCallouts().empty())
        JournalPlacements(journalled);
    const int result = apply();
    style->SetTextPlacement(textPlacement);
    return result;
}

void ISecondaryCalloutService::JournalPlacements(const JA::CalloutDimensionBuilder& journalled)
{
    Annot::CalloutDimensionBuilder* builder = &GetCalloutBuilder();
    if (const Tag primary = GetDialog().GetPreviewObject(); CalloutUtils::IsCallout(primary)) {
        const JA_DIM_text_placement found = CalloutUtils::IsRadialCallout(primary)
            ? TextPlacementArrowsIn
            : ClassifyArrowDirection(*GetDialog().GetAnnotation());
        Annot::DimensionStyleBuilder* style = builder->GetDimensionStyle();
        Journalled<JA::DimensionStyleBuilder>().SetTextPlacement(
            style, found == TextPlacementAutomatic ? style->GetTextPlacement() : found);
        for (const Placement& placement : GetPreOnApplyData()) {
            journalled.SetSecondaryCalloutOrigin(builder, placement.callout, placement.origin);
            journalled.SetSecondaryCalloutTextPlacement(builder, placement.callout, placement.text);
        }
    }
    journalled.SetAutomaticPlacement(builder, GetDialog().GetOrigin()->GetAutoPlacementOption());
}

std::vector<ISecondaryCalloutService::Placement> ISecondaryCalloutService::GetPreOnApplyData() const
{
    std::vector<Placement> placements;
    for (int number = 0; const Tag callout : GetCalloutBuilder().GetSecondaryCallouts()) {
        if (const auto* dimension = OM::TagToTypedPointer<Annot::MeasurementDimension>(callout))
            placements.push_back({ number, dimension->GetOrigin(), ClassifyArrowDirection(*dimension) });
        number++;
    }
    return placements;
}

}
