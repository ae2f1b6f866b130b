/*
 * Colours the geometry of a hole callout's features and takes the colour back again. The highlight
 * methods turn features into geometry, and Colour exchanges the coloured set for the new one.
 * Because m_coloured remembers that set, switching off is simply a change to an empty list and
 * needs neither builder nor block.
 */
#include "pmi/dimension/PMIUI_ICalloutService.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "host/annotation/dimension/hole_callouts.h"
#include "host/display/highlighting.h"
#include "host/object_model/undo_log.h"
#include "host/part/part_context.h"
#include "host/pmi/pmi_root.h"
#include "host/system/errors.h"

namespace Quor::PMIUI {

namespace {

constexpr int ownColour = 0;

bool Never(bool condition, const char* text)
{
    // Returns true when the condition does not hold, so calls can be chained with && and a later
    // one may use the pointer an earlier one has tested.
    if (condition)
        ERROR_assertion_failed(STR_format("Never condition true: %s", text));
    return !condition;
}

}

void ICalloutService::GetAssociatedFeaturesToSet(Tag callout, std::vector<Tag>& features)
{
    Annot::HoleCalloutService::FindHoleCalloutAssociatedFeatures(callout, features);
}

void ICalloutService::HighlightAssociatedGeometires(
    JAX_BASE_BUILDER* builder, AnnotUI::UICompAssociatedObjects* associatedObjects, bool highlight)
{
    if (!highlight)
        return SetSecondaryHighlightToAssociatedGeometires({}, 0, false);
    const auto* dimensions = OM::Cast<Annot::DimensionGlueBuilder>(builder);
    if (Never(!builder || !associatedObjects, "builder == nullptr || assocObjs == nullptr")
        && Never(!dimensions, "glueBuilder == nullptr")
        && Never(!dimensions->GetMeasurement(), "measurement == nullptr"))
        SetSecondaryHighlightToAssociatedGeometires(
            associatedObjects->GetSelectedObjects(), dimensions->GetMeasurement()->GetGeometryOption(), true);
}

void ICalloutService::SetSecondaryHighlightToAssociatedGeometires(
    const std::vector<Tag>& features, int geometryOption, bool highlight)
{
    std::vector<Tag> geometries;
    if (highlight)
        for (const Tag feature : features)
            Annot::HoleCalloutService::FindFeatureAssociatedGeometries(feature, geometryOption, geometries);
    Colour(geometries);
}

void ICalloutService::Colour(const std::vector<Tag>& geometries)
{
    if (geometries == m_coloured)
        return;
    // Resetting comes before colouring, since a geometry in both lists would otherwise lose its
    // new colour.
    for (const Tag geometry : m_coloured)
        DSS_OCL_set_override_color(geometry, ownColour);
    // Keeps the tag rather than this, and looks the dialog up when the undo runs. After a change
    // from a to b, the undo calls Colour with a, which resets b, colours a and registers a handler
    // of its own.
    OM::UndoLog::AddHandler([tag = GetBaseOMObject()->GetTag(), former = std::exchange(m_coloured, geometries)] {
        if (auto* dialog = dynamic_cast<ICalloutService*>(TAG_ask_pointer_of_tag(tag)))
            dialog->Colour(former);
    });
    if (const PMI::Root* root = PMI::GetRootOfPart(CONTEXT_ask_work_part()))
        for (const Tag geometry : m_coloured)
            DSS_OCL_set_override_color(geometry, root->associatedObjectColor);
}

}
