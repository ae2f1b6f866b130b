/*
 * Describes holes with a primary callout and, on request, separate parallel dimensions for the
 * hole depth and the thread depth. UpdateSecondaryCallouts discards the earlier depth dimensions,
 * records the inputs, and makes new ones outside the journal. GetSettingsChanged compares that
 * record with the current inputs to tell when this must be repeated. Commit writes the final data
 * into the depth dimensions, lets them be journalled and forgets them, so that a later cleanup
 * can't delete them.
 */
#include "host/annotation/dimension/hole_callouts.h"

#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/dimension/dimension_rules.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/features.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/part/model_update.h"

namespace Quor::Annot {

using namespace Math;
using Headless::FindHole;
using Headless::HoleFeature;

OM_SCHEMA(HoleCalloutSettingsBuilder, OM::ModelClass);
OM_SCHEMA(CalloutDimensionBuilder, OM::AbstractModelClass);

namespace {

// A tag that is no measurement dimension counts as no callout, so the questions below can be asked
// of other annotations too.
Callout CalloutOf(Tag dimension)
{
    const auto* asked = OM::TagToTypedPointer<MeasurementDimension>(dimension);
    return asked ? asked->GetDefinition().measurand.callout : Callout::none;
}

// The hole is looked at in the axes of the plane if there is one, else in those of its view. It
// has to appear as a cylinder there, because a depth has no length when seen along the axis.
int CheckDepth(Tag plane, const ANNOT_associativity_s& associativity)
{
    Frame frame = plane ? Frame() : FrameOfView(associativity.view);
    if (plane)
        XFORM_ask_xform(plane, frame.axes);
    return FindHole(associativity.assoc_object_1) && See(associativity, frame).kind == Figure::cylinder
        ? 0
        : depthIsNotInPlane;
}

// Beside the middle of the depth, each farther out than the one before.
Point3 FindFirstPlace(const MeasurementDimension& callout, int position)
{
    const double spacing = Headless::ByWorkUnits(10, 0.4);
    const Layout layout = *callout.GetLayout();
    const Point3 middle = Middle(layout.terminators[0], layout.terminators[1]);
    // The offset is in sizes on the sheet, so it is multiplied by the scale. With a spacing of 10
    // and a scale of 2, position 0 lies 20 from the middle and position 1 lies 40.
    return callout.FromPlane(middle + Left(layout.along) * (spacing * (position + 1) * callout.GetScale()));
}

}

bool CalloutUtils::IsCallout(Tag dimension) { return CalloutOf(dimension) != Callout::none; }
bool CalloutUtils::IsPrimaryCallout(Tag dimension) { return CalloutOf(dimension) == Callout::primary; }

bool CalloutUtils::IsRadialCallout(Tag dimension)
{
    return IsCallout(dimension) && OM::TagToTypedPointer<CircleDimension>(dimension);
}

HoleCalloutSettingsBuilder::HoleCalloutSettingsBuilder()
{
    m_ShowHoleDepth = true;
    m_ShowThreadDepth = true;
}

void HoleCalloutSettingsBuilder::SetFeature(Tag feature)
{
    // The change is pending even if the same hole is set again, and also after ReadDefinition has
    // loaded a callout.
    m_feature = feature;
    m_isChangePending = true;
}

std::shared_ptr<CalloutDimObjTextData> HoleCalloutSettingsBuilder::GetFilteredTextDataOfFeature(Tag feature) const
{
    const HoleFeature* hole = FindHole(feature);
    if (!hole)
        return nullptr;
    // A hole without a thread shows no thread depth, even while the setting is on.
    return std::make_shared<CalloutDimObjTextData>(
        CalloutDimObjTextData { m_ShowHoleDepth, m_ShowThreadDepth && !hole->GetThread().empty() });
}

bool HoleCalloutService::IsArcReferencedByHoleFeatures(Tag arc, std::vector<Tag>& features)
{
    const auto* edge = OM::TagToTypedPointer<Headless::GeometricEntity>(arc);
    // Only an elliptical edge whose owner is itself a hole feature counts. At most one hole is
    // appended, and what the list held before stays.
    const auto* hole = edge && edge->GetShape().kind == Headless::ShapeKind::Ellipse
        ? OM::Cast<HoleFeature>(edge->GetOwner())
        : nullptr;
    if (hole)
        features.push_back(hole->GetTag());
    return hole;
}

void HoleCalloutService::FindHoleCalloutAssociatedFeatures(Tag callout, std::vector<Tag>& features)
{
    // The hole is the first associated object of a callout. Any other tag is tested as a hole
    // itself and adds nothing if it is none.
    const Tag hole = CalloutUtils::IsCallout(callout) ? ANN_ASSOC_ask_assoc_obj(callout, 1) : callout;
    if (FindHole(hole))
        features.push_back(hole);
}

void HoleCalloutService::FindFeatureAssociatedGeometries(Tag feature, int option, std::vector<Tag>& geometry)
{
    const HoleFeature* hole = FindHole(feature);
    if (!hole)
        return;
    std::ranges::copy(Headless::FacesOf(hole->GetTag()), std::back_inserter(geometry));
    // Any option other than facesAndEdges gives the faces alone.
    if (option == facesAndEdges)
        std::ranges::copy(Headless::EdgesOf(hole->GetTag()), std::back_inserter(geometry));
}

bool HoleCalloutService::IsDepthDisplayed(const CalloutDimObjTextData& data, bool thread)
{
    return thread ? data.showsThreadDepth : data.showsHoleDepth;
}

int SecondaryCalloutService::HasValidAssociativityForHoleDepth(Tag plane, const ANNOT_associativity_s& associativity)
{
    return CheckDepth(plane, associativity);
}

int SecondaryCalloutService::HasValidAssociativityForThreadDepth(Tag plane, const ANNOT_associativity_s& associativity)
{
    return CheckDepth(plane, associativity);
}

// CalloutDimensionBuilder

CalloutDimensionBuilder::CalloutDimensionBuilder() { m_Style->AddFamily<HoleCalloutSettingsBuilder>(); }

HoleCalloutSettingsBuilder* CalloutDimensionBuilder::GetHoleCalloutSettings() const
{
    return m_Style->GetFamily<HoleCalloutSettingsBuilder>();
}

// Whatever the secondary callouts depend on must be part of this snapshot, since a change that is
// missing here does not make GetSettingsChanged true.
CalloutDimensionBuilder::Inputs CalloutDimensionBuilder::AskInputs() const
{
    const HoleCalloutSettingsBuilder& settings = *GetHoleCalloutSettings();
    const DimensionGlueBuilderData data = GetGlueBuilderDataNoStyle();
    return { OM_ask_object_tag(GetDimension()), data.plane, m_Measurement->GetMethod(), data.GetNthAssociativity(0),
        m_Measurement->GetSecondaryCallout(), settings.GetShowHoleDepth(), settings.GetShowThreadDepth() };
}

// An empty record never equals the current inputs, so the settings count as changed until they are
// recorded again.
bool CalloutDimensionBuilder::GetSettingsChanged() const { return m_inputs.Get() != AskInputs(); }

bool CalloutDimensionBuilder::UpdateSecondaryCallouts(
    Tag annotation, const DimensionGlueBuilderData& data, const CalloutDimObjTextData* text, bool on)
{
    // Must be asked before the cleanup, which empties the list. The inputs are recorded after it,
    // because it may reset them.
    const bool hadSome = !GetSecondaryCallouts().empty();
    CleanupSecondaryCallout();
    m_inputs = AskInputs();
    auto* primary =
        CalloutUtils::IsPrimaryCallout(annotation) ? OM::TagToTypedPointer<MeasurementDimension>(annotation) : nullptr;
    // Without a primary callout, without text or with a hole not seen from the side, the old
    // depths are gone and no new ones are made.
    if (on && primary && text && CheckDepth(data.plane, data.GetNthAssociativity(0)) == 0) {
        if (text->showsHoleDepth)
            AddSecondary(Callout::holeDepth);
        if (text->showsThreadDepth)
            AddSecondary(Callout::threadDepth);
    }
    const bool hasChanged = hadSome || !m_secondaries->empty();
    // The primary callout stores whether its depths are shown apart, so it is written again when
    // they appear and also when the last one goes.
    if (primary && hasChanged)
        EditObjectProtected(GetGlueBuilderData(), annotation);
    return hasChanged;
}

// The record of the primary callout, for one of its depths.
GlueBuilderData CalloutDimensionBuilder::DefineSecondary(Callout depth, const Point3& origin) const
{
    // The details are replaced by a new definition instead of being changed, since they are held
    // by a shared pointer. The kind is asked after that, so that it fits the parallel class and
    // not the class of the primary callout.
    GlueBuilderData data = GetGlueBuilderData();
    auto definition = std::make_shared<DimensionDefinition>();
    definition->classType = parallelClass;
    definition->measurand = static_cast<const DimensionDefinition&>(*data.details).measurand;
    definition->measurand.callout = depth;
    data.details = std::move(definition);
    data.kind = AskKind(data);
    data.origin = origin;
    data.originDefinition = {};
    return data;
}

void CalloutDimensionBuilder::AddSecondary(Callout depth)
{
    // The callout is first made at the origin of the primary one, because its place is computed
    // from its own layout, which needs an existing dimension.
    auto* callout =
        OM::TagToTypedPointer<MeasurementDimension>(CreateObject(DefineSecondary(depth, GetDimension()->GetOrigin())));
    if (!callout)
        return;
    callout->SetNoJournal();
    // The number of callouts made so far is the position. If the hole depth could not be made, the
    // thread depth therefore takes position 0.
    callout->SetOrigin(FindFirstPlace(*callout, static_cast<int>(m_secondaries->size())));
    m_secondaries.Edit().push_back({ callout->GetTag(), depth });
}

std::vector<Tag> CalloutDimensionBuilder::GetSecondaryCallouts() const
{
    std::vector<Tag> callouts;
    // Tags that are no longer dimensions are left out, so an index into this result need not be
    // the index that the setters below expect.
    for (const Secondary& secondary : m_secondaries.Get())
        if (DIM_is_dimension(secondary.dimension))
            callouts.push_back(secondary.dimension);
    return callouts;
}

// Those that were committed are no longer its own.
void CalloutDimensionBuilder::CleanupSecondaryCallout()
{
    // With nothing to remove, the recorded inputs stay valid and are kept.
    if (m_secondaries->empty())
        return;
    UPDATE_delete_objects_immediately(GetSecondaryCallouts());
    m_secondaries.Edit().clear();
    m_inputs = std::nullopt;
}

void CalloutDimensionBuilder::SetSecondaryCalloutOrigin(int callout, const Point3& origin)
{
    // An index outside the list throws. A callout that no longer exists is passed over.
    if (auto* dimension = OM::TagToTypedPointer<MeasurementDimension>(m_secondaries->at(callout).dimension))
        dimension->SetOrigin(origin);
}

void CalloutDimensionBuilder::SetSecondaryCalloutTextPlacement(int callout, int textPlacement)
{
    // Only remembered here; Commit applies it.
    m_secondaries.Edit().at(callout).textPlacement = textPlacement;
}

int CalloutDimensionBuilder::Commit()
{
    // On a fault the secondary callouts stay in the list as they were, so they can still be
    // committed or cleaned up.
    if (const int fault = Base::Commit())
        return fault;
    // The style is shared by all callouts. Each secondary placement is put into it while that
    // callout is written, and the primary one is restored at the end: with 0 for the primary and 2
    // for a depth, the style goes from 0 to 2 and back to 0.
    const int primaryPlacement = GetDimensionStyle()->GetTextPlacement();
    for (const Secondary& secondary : m_secondaries.Get())
        if (auto* callout = OM::TagToTypedPointer<MeasurementDimension>(secondary.dimension)) {
            GetDimensionStyle()->SetTextPlacement(secondary.textPlacement);
            callout->SetData(DefineSecondary(secondary.depth, callout->GetOrigin()));
            callout->SetAutomaticPlacement(m_isPlacedAutomatically);
            callout->SetNoJournal(false);
            // Keeps the answer of CompleteDefinition true for later commits, when the list is
            // empty.
            m_showsDepthsApart = true;
        }
    GetDimensionStyle()->SetTextPlacement(primaryPlacement);
    // The list is emptied without deleting anything, which leaves the dimensions in the part.
    m_secondaries.Edit().clear();
    m_inputs = AskInputs();
    return 0;
}

ClassType CalloutDimensionBuilder::AskCreationClassType() const
{
    // A depth callout under edit stays parallel, whatever the method says.
    return m_depth == Callout::none ? Base::AskCreationClassType() : parallelClass;
}

void CalloutDimensionBuilder::CompleteDefinition(DimensionDefinition& definition) const
{
    // The flag stands for depths that were committed or loaded, the list for those still in
    // preview.
    definition.showsDepthsApart = m_showsDepthsApart || !m_secondaries->empty();
}

void CalloutDimensionBuilder::ReadDefinition(const DimensionDefinition& definition)
{
    // Secondary callouts are made with a new dimension only.
    m_Measurement->SetSecondaryCallout(false);
    const Callout callout = definition.measurand.callout;
    m_secondaries.Edit().clear();
    m_showsDepthsApart = definition.showsDepthsApart;
    // Only a depth is kept here. The primary callout becomes none, which AskCallout turns back
    // into primary.
    m_depth = callout == Callout::primary ? Callout::none : callout;
    GetHoleCalloutSettings()->SetIsCallout(callout != Callout::none);
    if (callout != Callout::none)
        GetHoleCalloutSettings()->SetFeature(definition.measurand.references[0].assoc_object_1);
    // Comes last, so that it covers all that was just loaded and the settings count as unchanged.
    m_inputs = AskInputs();
}

}
