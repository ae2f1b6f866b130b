/*
 * Provides a selection step for PMI regions of the work part, with a button that opens the region
 * dialog. If the parent dialog builds a PMI datum target, the target's type and sizes travel to
 * the region dialog in a request, and the resulting region becomes the pick. With another builder
 * the button merely opens the dialog.
 */
#include "pmi/tolerance/PMIUI_UICompSelectRegion.h"

#include "host/dialog/dialog_launch.h"
#include "host/dialog/named_properties.h"
#include "host/part/part_context.h"
#include "host/pmi/region/region.h"
#include "host/pmi/tolerance/datum_target.h"
#include "host/system/message_log.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* regionDialog = "Quor::PMIUI::UICompRegion";

}

void UICompSelectRegion::init(OM::MethodicObject* object)
{
    Base::init(object);
    Configure("Select Region", "create_edit_free_form_region_sc");
    set_cue("Select PMI Region");
}

void UICompSelectRegion::set_default_configuration()
{
    Configure("SelectRegionBuilder", "create_edit_free_form_region");
}

void UICompSelectRegion::Configure(const char* title, const char* toolBitmap)
{
    set_title(title);
    set_label_string("Select PMI Region");
    // The button has to be set before the tooltip, which is written to it.
    set_button(UICOMP_buttonFactory::ActionIcon("", toolBitmap));
    ask_button()->SetTooltipText("Region Tool");

    SEL_enable_filter_triples(ask_filter(), { { RM_region, 0, 0 } }, true);
    set_scope(SEL_scope_work_part);
    set_snap_mask(SnapToAnyGeometry);
    SetAutomaticProgression(true);
    SetStepStatus(UIFW_STEP_optional);
    UI::FW::SetEnumProperty(this, "Scope", SEL_offered_scopes);
}

OM::UpdateResult UICompSelectRegion::update()
{
    // Only a press of the button needs work here; a changed pick passes through as handled.
    if (!ask_button()->HasChanged())
        return OM::UpdateResult::handled;
    if (const auto* target = OM::Cast<PMI::PmiDatumTargetBuilder>(ask_parent()->ask_builder()))
        return OM::TellOwnerIf(MakeRegionFor(*target));
    UIFW_create_command(regionDialog);
    return OM::UpdateResult::handled;
}

bool UICompSelectRegion::MakeRegionFor(const PMI::PmiDatumTargetBuilder& target)
{
    const Annot::TargetSizes sizes = target.GetSizes();
    PMI::TargetRegionData* request = PMI::TargetRegionDataFactory::object(CONTEXT_ask_work_part());
    request->SetType(target.GetType());
    request->SetWidth(sizes.width);
    request->SetHeight(sizes.height);
    request->SetDiameter(sizes.outerDiameter);
    request->SetInnerDiameter(sizes.innerDiameter);
    // The target's own region selection goes along, and the result is read back from it below.
    request->SetSelectObject(target.GetRegionSelection());

    // After a cancel the request has no further use and is deleted, and the picks stay as they
    // were.
    if (UIFW_create_command(regionDialog, request) == UIFW_RESULT_cancel) {
        OM_delete_object(request);
        return false;
    }
    const Tag region = target.GetRegionSelection()->GetPick().object;
    if (!region)
        return false;
    // The old picks go first, so that exactly one region remains, which is what the datum target
    // dialog needs to settle the type.
    remove_all();
    insert(region);
    return true;
}

}
