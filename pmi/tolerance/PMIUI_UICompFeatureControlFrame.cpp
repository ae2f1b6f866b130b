/*
 * Extends the general feature control frame dialog with a PMI builder, a step for associated
 * objects and the advisor. init sets the builder first, because the tree of controls is created
 * from it and the advisor is reached through it. From then on the advisor speaks at three moments:
 * when the dialog opens, after an update of the annotation and before a placement.
 */
#include "pmi/tolerance/PMIUI_UICompFeatureControlFrame.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "common/builder_start.h"
#include "common/layout_attachments.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/builder_collections.h"
#include "host/pmi/tolerance/frame_builder.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

// Made anew on each call and holding only references, so the result is for use on the spot. It
// needs the builder that init sets.
AdvisorSteps UICompFeatureControlFrame::GetAdvisor()
{
    return { *this, OM::Cast<PMI::PmiFeatureControlFrameBuilder>(ask_builder())->advisor };
}

void UICompFeatureControlFrame::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    SetBuilder(StartBuilder(&JA::AnnotationManager::CreatePmiFeatureControlFrameBuilder, OM_ask_object_tag(annotation),
        "Create PmiFeatureControlFrameBuilder failed"));
    create_tree(ask_builder(), annotation != nullptr);
}

void UICompFeatureControlFrame::set_default_configuration()
{
    Base::set_default_configuration();
    m_style->SetSettingsTitle(
        System::L10N::Localize("PMIUI_UICompFeatureControlFrame", "PMIFeatureControlFrameSettingsTitle",
            "Feature Control Frame Settings", "PMI:Feature Control Frame->MB3->Settings"));

    UI::FW::SetEnumProperty(m_associatedObjects, "StepStatus", UIFW_STEP_optional);
    m_associatedObjectsGroup->set_members({ m_associatedObjects });
    m_associatedObjectsGroup->set_title("Associated Objects");
    m_associatedObjectsGroup->set_group_expanded_state(true);
    // The associated objects group is the link in both calls, which puts it between the frame
    // group and the leader group.
    SetDialogLayoutAttachments(m_featureControlFrameGroup, m_associatedObjectsGroup, this, this);
    SetDialogLayoutAttachments(m_associatedObjectsGroup, m_leaderGroup, this, this);
}

void UICompFeatureControlFrame::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    GetAdvisor().Start();
}

void UICompFeatureControlFrame::PostUpdateAnnotation()
{
    Base::PostUpdateAnnotation();
    GetAdvisor().ShowAlerts();
}

AnnotUI::UICompGlue::Validation UICompFeatureControlFrame::PrePlacementValidation(bool)
{
    // The flag for automatic placement is ignored, so both ways of placing get the same answer.
    return { .code = GetAdvisor().AskRefusal() };
}

}
