/*
 * Gives the selection and point steps of the region dialog and of its area rows one common setup.
 * Both configuring functions finish by setting the scope, which follows from whether the user
 * designs in context. The kinds of object are the caller's to enable afterwards.
 */
#include "pmi/region/PMIUI_RegionSelections.h"

#include "host/dialog/named_properties.h"
#include "host/pmi/design_in_context.h"

namespace Quor::PMIUI {

namespace {

void SetScope(UICOMP_selection& selection)
{
    // Read once, at configuration: a step set up before the context changes keeps the scope it got
    // here.
    const bool isInContext = PMI::IPMIDesignInContextManager::IsDesignInContext();
    selection.set_scope(isInContext ? SEL_scope_work_part_in_context : SEL_scope_work_part_only);
    SEL_set_application_option(selection.ask_git()->ask_context(), 0, true);
}

}

void ConfigureRegionSelection(UICOMP_selection& selection, const char* label, const char* cue)
{
    selection.set_label_string(label);
    selection.set_cue(cue);
    selection.set_many(true);
    selection.SetNeedsObject(true);
    selection.set_snap_mask(SnapToAnyGeometry);
    selection.set_secondary_visibility(true);
    SetScope(selection);
}

void AllowFacets(UICOMP_selection& selection)
{
    selection.SetAllowMeshedEntities(true);
    SEL_enable_all_faceted_types(selection.ask_filter());
}

void ConfigureRegionPoint(UICOMP_point& point)
{
    constexpr int updatesAfterModel = 2;
    point.set_update_option(updatesAfterModel);
    UI::FW::SetBitsProperty(&point, "ToolbarToggleMask", SnapToUsualPoints | SnapToFace);
    SetScope(point);
}

}
