/*
 * Decides whether the depths of a hole can have callouts of their own, sets the measurement
 * block's toggle to match, and lets the builder's service make or remove them. OnCalloutUpdate
 * reads the hole's text from the settings and passes it to UpdateSecondaryCallouts, which sets the
 * toggle first and then hands its value to the service. The callouts that result go to the origin
 * block as preview objects. GetPreOnApplyData reads positions and arrow directions back from the
 * dimensions for the apply.
 */
#include "annotation/dimension/AnnotUI_ISecondaryCalloutService.h"

#include <algorithm>
#include <cmath>

#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/annotation/dimension/hole_callouts.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/style/dimension_settings_blocks.h"
#include "host/part/model_update.h"

namespace Quor::AnnotUI {

using Annot::CalloutUtils;
using Annot::ComponentData;
using Annot::ISecondaryCalloutBuilderService;

namespace {

bool IsCalloutMethod(const UICompDimensionMeasurement* measurement)
{
    return measurement && measurement->GetMethod() == MethodCallout;
}

bool ShowsAnyDepth(const Annot::CalloutDimObjTextData& text)
{
    using Annot::HoleCalloutService;
    return HoleCalloutService::IsDepthDisplayed(text, false) || HoleCalloutService::IsDepthDisplayed(text, true);
}

// Inside when the tail of the farther arrow points back to the start of the dimension line; automatic for a dimension
// that doesn't show it.
JA_DIM_text_placement ClassifyArrowDirection(const ANNOT_annotation& dimension)
{
    const double tolerance = EQ_ask_length_tolerance();
    const std::vector<ComponentData::Line> lines = ComponentData::GetLineComponents(dimension.GetTag());
    const std::vector<ComponentData::Arrow> arrows = ComponentData::GetArrowComponents(dimension.GetTag());
    const auto line = std::ranges::find(lines, ComponentData::Line::dimensionLine, &ComponentData::Line::kind);
    // The direction can only be told from a dimension line of some length and two arrows with
    // different angles.
    if (line == lines.end() || Distance(line->start, line->end) <= tolerance || arrows.size() != 2
        || std::abs(arrows[0].angle - arrows[1].angle) <= tolerance)
        return TextPlacementAutomatic;

    // A tie within the tolerance counts as the first arrow being farther. The bool then serves as
    // the index, false for 0 and true for 1.
    const bool isSecondFarther =
        Distance(arrows[1].position, line->start) > Distance(arrows[0].position, line->start) + tolerance;
    const double angle = arrows[isSecondFarther].angle;
    const Math::Matrix3 axes = dimension.GetOrientation();
    const Math::Vector3 tail = Row(axes, 0) * std::cos(angle) + Row(axes, 1) * std::sin(angle);
    const Math::Vector3 back = (line->start - line->end) * (1 / Distance(line->start, line->end));
    // For a line from (0,0) to (10,0) with unrotated axes, back is (-1,0). An angle of pi at the
    // farther arrow gives the tail (-1,0), a difference of 0 and so arrows in; an angle of 0 gives
    // (1,0), a difference of 2 and so arrows out.
    return Length(tail - back) <= tolerance ? TextPlacementArrowsIn : TextPlacementArrowsOut;
}

}

bool ISecondaryCalloutService::OnCalloutUpdate(Tag annotation, bool hasCalloutChanged,
    UICompDimensionMeasurement* measurement, UICompOrigin* origin, ISecondaryCalloutBuilderService* service,
    Annot::HoleCalloutSettingsBuilder* settings, const Annot::DimensionGlueBuilderData& data, bool skip)
{
    if (!service || !settings || !hasCalloutChanged)
        return false;
    const auto text = settings->GetFilteredTextDataOfFeature(settings->GetFeature());
    const bool isDepthTurnedOff = !text && settings->IsDepthTurnedOffForAllTypes();
    // The second test only counts when the service reports no change: a primary callout that has
    // secondaries gets the model update all the same.
    const bool hasChanged =
        UpdateSecondaryCallouts(annotation, measurement, origin, service, data, text, isDepthTurnedOff, skip)
        || (CalloutUtils::IsPrimaryCallout(annotation) && !service->GetSecondaryCallouts().empty());
    // Comes before the early return, so the pending mark goes even when no callout has changed.
    settings->SetChangePending(false);
    if (!hasChanged)
        return false;
    if (const auto* dialog = OM::Cast<UICompDimensionGlue>(measurement->ask_parent()); dialog && !skip)
        dialog->GetStyle()->GetDimensionSettings()->GetTolerance()->refresh_dialog();
    UPDATE_do_update_no_message();
    return false;
}

bool ISecondaryCalloutService::UpdateSecondaryCallouts(Tag annotation, UICompDimensionMeasurement* measurement,
    UICompOrigin* origin, ISecondaryCalloutBuilderService* service, const Annot::DimensionGlueBuilderData& data,
    const std::shared_ptr<Annot::CalloutDimObjTextData>& text, bool isDepthTurnedOff, bool skip)
{
    // Text that shows no depth switches the toggle off, while missing text disables it if depths
    // are off for all types. In the remaining cases the hole itself is checked.
    if (skip || !IsCalloutMethod(measurement) || (text && !ShowsAnyDepth(*text)))
        measurement->UpdateSecondaryCalloutToggle(false);
    else if (!text && isDepthTurnedOff)
        measurement->DisableSecondaryCalloutToggle();
    else
        OfferToggleForDepths(annotation, *measurement, data);
    if (skip)
        return false;

    if (origin && IsCalloutMethod(measurement))
        origin->SetSecondaryPreviewObjects({});
    // The toggle is read only now, since the steps above may have changed it.
    const bool hasChanged = service->UpdateSecondaryCallouts(
        annotation, data, text.get(), measurement->GetSecondaryCalloutToggle()->ask_value());
    UpdateSecondaryPreviewObjects(measurement, service, origin);
    return hasChanged;
}

void ISecondaryCalloutService::OfferToggleForDepths(
    Tag annotation, UICompDimensionMeasurement& measurement, const Annot::DimensionGlueBuilderData& data)
{
    const ANNOT_associativity_s hole = data.GetNthAssociativity(0);
    // Without a hole both codes stay 0, so LeaveOne is true and the toggle is offered. Codes 0 and
    // 7 also give true, as one depth can still be shown; only two codes other than 0 give false.
    const DepthErrors errors = hole.IsSet() ? CheckDepths(data.GetAnnotationPlane(), hole) : DepthErrors();
    measurement.UpdateSecondaryCalloutToggle(errors.LeaveOne());
    if (annotation && measurement.GetSecondaryCalloutToggle()->ask_value())
        measurement.ProcessSecondaryCalloutAlert(errors.hole, errors.thread);
}

ISecondaryCalloutService::DepthErrors ISecondaryCalloutService::CheckDepths(
    Tag plane, const ANNOT_associativity_s& hole)
{
    return { Annot::SecondaryCalloutService::HasValidAssociativityForHoleDepth(plane, hole),
        Annot::SecondaryCalloutService::HasValidAssociativityForThreadDepth(plane, hole) };
}

void ISecondaryCalloutService::UpdateSecondaryPreviewObjects(
    UICompDimensionMeasurement* measurement, ISecondaryCalloutBuilderService* service, UICompOrigin* origin) const
{
    if (!service || !IsCalloutMethod(measurement))
        return;
    // An empty list isn't passed on; UpdateSecondaryCallouts empties the preview itself
    // beforehand.
    if (const std::vector<Tag> callouts = service->GetSecondaryCallouts(); origin && !callouts.empty())
        origin->SetSecondaryPreviewObjects({ callouts.begin(), callouts.end() });
    UpdateOriginAlignmentSensitivity(measurement, service, origin);
}

void ISecondaryCalloutService::UpdateOriginAlignmentSensitivity(
    UICompDimensionMeasurement* measurement, ISecondaryCalloutBuilderService* service, UICompOrigin* origin) const
{
    // Alignment stays possible for other methods and for a callout that stands alone.
    if (service && origin)
        origin->SetAlignmentSensitivity(!IsCalloutMethod(measurement) || service->GetSecondaryCallouts().empty());
}

void ISecondaryCalloutService::GetPreOnApplyData(Tag annotation, const ISecondaryCalloutBuilderService* service,
    JA_DIM_text_placement& primary, std::vector<std::optional<CalloutPlacement>>& secondaries)
{
    const std::vector<Tag> callouts = service->GetSecondaryCallouts();
    if (const auto* first = OM::TagToTypedPointer<ANNOT_annotation>(annotation); first && !callouts.empty()) {
        // A radial callout counts as arrows in without a look at its lines.
        const JA_DIM_text_placement shown =
            CalloutUtils::IsRadialCallout(annotation) ? TextPlacementArrowsIn : ClassifyArrowDirection(*first);
        if (shown != TextPlacementAutomatic)
            primary = shown;
    }
    for (const Tag callout : callouts) {
        // Added before the cast, so that each record keeps the index of its callout even when it
        // stays empty.
        std::optional<CalloutPlacement>& placement = secondaries.emplace_back();
        if (const auto* dimension = OM::TagToTypedPointer<Annot::MeasurementDimension>(callout))
            placement = { dimension->GetOrigin(), ClassifyArrowDirection(*dimension) };
    }
}

}
