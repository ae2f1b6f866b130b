/*
 * Places a custom symbol together with its leader, or edits one that is there. When creating, the
 * dialog makes no object of its own but works on the preview object of CustomSymbolLeader. The
 * first placement then writes the builder's values into that object, reports it as placed and ends
 * the dialog. When editing, preview, update and cancel go the usual way of the base.
 */
#include "annotation/custom_symbol/AnnotUI_UICompCustomSymbolLeader.h"

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "common/model_update.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/symbol/custom_symbol_commands.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/symbol/custom_symbol_command.h"
#include "host/dialog/command.h"
#include "host/dialog/dialog_launch.h"
#include "host/dialog/named_properties.h"
#include "host/part/part_context.h"
#include "host/pmi/pmi_object.h"
#include "host/system/message_log.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

void UICompCustomSymbolLeader::init(OM::MethodicObject* symbol)
{
    Base::init(symbol);
    // Without a symbol the dialog creates, and the preview object must exist already.
    const Tag subject = symbol ? symbol->GetTag() : CustomSymbolLeader::GetPreviewObject();
    auto* builder = Annot::CustomSymbolLeaderBuilderFactory::Create(CONTEXT_ask_work_part(), subject, !symbol);
    SetBuilder(builder);
    builder->GetOrigin()->GetPlane()->SetOffersOrientation(PMI_is_pmi_display(subject));
    create_tree(builder, symbol != nullptr);
}

void UICompCustomSymbolLeader::set_default_configuration()
{
    set_title("Custom Symbols");
    Base::set_default_configuration();
    m_originGroup->set_members({ m_origin });
    m_originGroup->set_title("##21Origin");
    SetLogicalProperty(m_origin, "HasAnchor", false);
    m_leaderGroup->set_members({ m_leader });
    m_leaderGroup->set_title("Leader");
    ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
}

void UICompCustomSymbolLeader::set_data_from_customer_default(PART_units)
{
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredOnDrawing);
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);
    SetEnumProperty(m_origin, "AutoAlignmentDefault", UICompOrigin::Associative);
    SetLogicalProperty(m_leader, "TerminateToScreenPosition", true);
    SetBitsProperty(m_leader, "AvailableLeaderTypes", plainLeaders | allAroundLeaders);
}

void UICompCustomSymbolLeader::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    const auto* symbol = OM::Cast<Annot::BaseUserSymbol>(GetAnnotation());
    // A symbol without a leader attachment gets neither the leader group nor the press and drag
    // that would start a leader.
    if (symbol && !symbol->HasLeaderAttachment()) {
        m_leaderGroup->set_visibility(false);
        m_origin->AllowPressDrag(false);
    }
}

Tag UICompCustomSymbolLeader::CreatePreviewObject(const Annot::GlueBuilderData& data)
{
    return IsInEditMode() ? Base::CreatePreviewObject(data) : CustomSymbolLeader::GetPreviewObject();
}

OM::UpdateResult UICompCustomSymbolLeader::update()
{
    // Only a placement while creating ends the dialog; other changes go to the base.
    if (IsInEditMode() || !m_origin->HasChanged() || m_origin->GetUpdateReason() != UICompOrigin::OBJECT_PLACED)
        return Base::update();
    EndWithPlacement();
    return OM::UpdateResult::tellOwner;
}

// The order counts: the object takes the builder's values and is updated before it is reported as
// placed, and the loop ends last.
void UICompCustomSymbolLeader::EndWithPlacement()
{
    GetGlueBuilder()->EditObjectProtected(GetGlueBuilder()->GetGlueBuilderData(), GetAnnotationObject());
    UpdateAtOnce(GetAnnotationObject());
    CustomSymbolLeader::SetObjectPlaced();
    // The loop ends as cancelled even after a placement; SetObjectPlaced is what tells success
    // apart.
    mtEndEventLoop(ask_dialog(), UIFW_RESULT_cancel);
}

KZUI_CB_RESPONSE UICompCustomSymbolLeader::on_cancel(bool flag)
{
    // While creating, the base's handling of a cancel is passed over, since EndWithPlacement also
    // ends that way and the object comes from CustomSymbolLeader.
    return IsInEditMode() ? Base::on_cancel(flag) : UICOMP::on_cancel(flag);
}

}
