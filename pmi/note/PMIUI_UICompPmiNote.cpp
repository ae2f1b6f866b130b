/*
 * Configures the note dialog for the model: it adds a group for associated objects to the
 * inherited blocks and sets which helplines and leaders are offered. The settings for visual
 * effects are brought up to date after construction, after a style change and after inheriting
 * from another object. GetSteps fixes the blocks and their order for both methods that report the
 * dialog's items.
 */
#include "pmi/note/PMIUI_UICompPmiNote.h"

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/builder_start.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/style_builder.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/dialog_items.h"
#include "host/dialog/input_box.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/builder_collections.h"
#include "host/pmi/editing_services.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompPmiNote" };

// The feature makes such an annotation, and its leaders.
bool IsMadeByFeature(OM::MethodicObject* edited)
{
    // Anything that is not an annotation gives false, and so does a feature dimension whose
    // context is of another type.
    const auto* annotation = OM::Cast<ANNOT_annotation>(edited);
    return annotation && ModlFeature::IsFeatureDimension(annotation->GetTag())
        && annotation->context->type == Annot::Context::featurePmi;
}

}

JAX_BASE_BUILDER* UICompPmiNote::CreateBuilderForUI(Tag annotation)
{
    return StartBuilder(&JA::AnnotationManager::CreatePmiNoteBuilder, annotation, "Create PmiNoteBuilder failed");
}

void UICompPmiNote::set_default_configuration()
{
    Base::set_default_configuration();
    m_style->SetSettingsTitle(Localize("PMINoteSettingsTitle", "Note Settings", "PMI:Note->MB3->Settings"));
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredInModel);
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);

    m_associatedObjectsGroup->set_members({ m_associatedObjects });
    SetStringProperty(m_associatedObjectsGroup, "Title", "Associated Objects");
    SetLogicalProperty(m_associatedObjectsGroup, "Group", true);
    SetEnumProperty(m_associatedObjects, "StepStatus", UIFW_STEP_optional);
    // For such a note the user can't change the associated objects here, and its leaders are left
    // to the client's control.
    if (IsMadeByFeature(ask_edit_object())) {
        m_associatedObjects->set_sensitivity(false);
        m_leader->SetClientControlledLeader(true);
    }

    SetBitsProperty(m_leader, "AvailableLeaderTypes", AnnotUI::plainLeaders | AnnotUI::allAroundLeaders);
    SetLogicalProperty(m_leader, "ProjectedLeaders", true);
    GetTextBlock()->SetShowSymbolAssociativityMenu(false);
}

void UICompPmiNote::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    ManageConfigurationForVisualEffects();
}

OM::UpdateResult UICompPmiNote::update()
{
    // Asked before the base class updates, and acted on only when the style block itself has
    // changed.
    if (m_style->HasChanged())
        ManageConfigurationForVisualEffects();
    Base::update();
    return OM::UpdateResult::tellOwner;
}

void UICompPmiNote::ProcessInheritFromObject()
{
    // Inheriting comes first, so that the visual effects are set up from the inherited settings
    // rather than the previous ones.
    Base::ProcessInheritFromObject();
    ManageConfigurationForVisualEffects();
}

void UICompPmiNote::CascadeUpdateFromOrigin()
{
    // The check runs before the base class passes the new origin on; it is skipped if the style
    // block holds no StyleBuilder.
    if (const auto* style = OM::Cast<Annot::StyleBuilder>(m_style->ask_component()))
        VisualEffect::CheckForInvalidLockPanZoom(style->GetDisplayStyle(), GetPreviewObject());
    Base::CascadeUpdateFromOrigin();
}

std::vector<UICOMP*> UICompPmiNote::GetSteps() const
{
    // The item count and the items written are both taken from this list, so they agree as long as
    // a new block is added here and nowhere else.
    return { m_originGroup, m_leaderGroup, m_associatedObjectsGroup, m_text, m_inheritGroup, m_settingsGroup };
}

int UICompPmiNote::ask_num_dialog_items() { return static_cast<int>(GetSteps().size()); }

// The caller's array needs room for as many items as ask_num_dialog_items reports.
void UICompPmiNote::ask_dialog_items(MT_item_s* items) { WriteDialogItems(GetSteps(), items); }

}
