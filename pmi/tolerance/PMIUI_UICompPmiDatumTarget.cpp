/*
 * Extends the general datum target dialog with a region step and a step for associated objects.
 * Exactly one picked region settles the type of the target, and the controls for type and sizes
 * are then locked; with none or several the user has them back. FollowRegion carries this out
 * after a change of the selection, after the loss of a region and after an inheritance.
 */
#include "pmi/tolerance/PMIUI_UICompPmiDatumTarget.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "common/builder_start.h"
#include "common/layout_attachments.h"
#include "host/controls/type_chooser.h"
#include "host/dialog/dialog_items.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/builder_collections.h"
#include "host/interfaces/datums.h"
#include "host/pmi/tolerance/datum_target.h"
#include "host/system/localisation.h"
#include "pmi/tolerance/PMIUI_UICompSelectRegion.h"

namespace Quor::PMIUI {

// Start

void UICompPmiDatumTarget::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    SetBuilder(StartBuilder(&JA::AnnotationManager::CreatePmiDatumTargetBuilder, OM_ask_object_tag(annotation),
        "Create PmiDatumTargetBuilder failed"));
    create_tree(ask_builder(), annotation != nullptr);
    // A target that already has a region opens with type and sizes locked, since no change of the
    // selection would trigger that.
    if (const auto* target = OM::Cast<PMI::Target>(annotation); target && target->GetRegion())
        LetUserChooseShape(false);
}

void UICompPmiDatumTarget::set_default_configuration()
{
    Base::set_default_configuration();
    m_style->SetSettingsTitle(System::L10N::Localize("PMIUI_UICompPmiDatumTarget", "PMIDatumTargetSettingsTitle",
        "Datum Target Settings", "PMI:Datum Target->MB3->Settings"));

    m_regionGroup->set_members({ m_regionSelection });
    m_regionGroup->set_title("Region");
    m_associatedObjectsGroup->set_members({ m_associatedObjects });
    m_associatedObjectsGroup->set_title("Associated Objects");
    UI::FW::SetEnumProperty(m_associatedObjects, "StepStatus", UIFW_STEP_optional);
    for (UICOMP* group : { m_regionGroup.Get(), m_associatedObjectsGroup.Get(), m_propertiesGroup.Get() })
        SetDialogLayoutAttachments(group, nullptr, this, this);
}

void UICompPmiDatumTarget::set_data_from_customer_default(PART_units units)
{
    m_label->set_value(ANN_GBL_ask_pmi_datum_label_default());
    Base::set_data_from_customer_default(units);
}

// The order of the steps in the dialog. Both the number of items and the items themselves are
// taken from this list, so a new step has to be added only here.
std::vector<UICOMP*> UICompPmiDatumTarget::GetSteps() const
{
    return { m_originGroup, m_leaderGroup, m_regionGroup, m_associatedObjectsGroup, m_propertiesGroup, m_inheritGroup,
        m_styleGroup };
}

int UICompPmiDatumTarget::ask_num_dialog_items() { return static_cast<int>(GetSteps().size()); }

void UICompPmiDatumTarget::ask_dialog_items(MT_item_s* items) { WriteDialogItems(GetSteps(), items); }

// Reactions

void UICompPmiDatumTarget::UpdateUIBasedOnType(int type)
{
    const auto* target = OM::Cast<PMI::Target>(GetAnnotation());
    // The region step shows only for a type that takes a region, and not if the existing target
    // has its region locked. Without a target the type alone decides.
    m_regionGroup->set_visibility(PMI::TakesRegion(type) && !(target && target->IsRegionLocked()));
    Base::UpdateUIBasedOnType(type);
}

OM::UpdateResult UICompPmiDatumTarget::update()
{
    const auto* target = OM::Cast<PMI::Target>(GetAnnotation());
    // The stored values still name a region, but the target no longer yields one. The controls
    // must then be freed although the user has picked nothing.
    const bool hasLostRegion = target && target->GetValues().region && !target->GetRegion();
    if (m_regionSelection->HasChanged() || hasLostRegion)
        FollowRegion();
    // Kept, so that the region can be followed once more after the base class without changing the
    // answer to the caller.
    const OM::UpdateResult result = Base::update();

    // The region has the last word, also over what was inherited.
    if (m_inherit->HasChanged())
        FollowRegion();
    return result;
}

void UICompPmiDatumTarget::FollowRegion()
{
    const std::vector<Tag> regions = m_regionSelection->flatten();
    // One region gives false and locks the controls; none or two give true, and the type is then
    // asked for NULL_TAG. If that yields no type, the present one stays.
    LetUserChooseShape(regions.size() != 1);
    if (const auto type = PMI::AskTargetTypeOfRegion(regions.size() == 1 ? regions.front() : NULL_TAG)) {
        Journalled<JA::DatumTargetBuilder>().SetType(GetTargetBuilder(), *type);
        UpdateUIBasedOnType(*type);
    }
    refresh_dialog();
}

void UICompPmiDatumTarget::LetUserChooseShape(bool may)
{
    for (UICOMP* control :
        std::initializer_list<UICOMP*> { ask_types_block(), m_width, m_height, m_outerDiameter, m_innerDiameter })
        control->set_sensitivity(may);
}

int UICompPmiDatumTarget::on_apply()
{
    // A region may have locked the type chooser, and the base class is to find it enabled when it
    // applies. The size fields keep their state.
    ask_types_block()->set_sensitivity(true);
    return Base::on_apply();
}

}
