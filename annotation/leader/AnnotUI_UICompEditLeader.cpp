/*
 * Builds a dialog from two groups, one with the leader block and one with the origin block, which
 * work on a single edit-leader builder. init() starts the builder and hands it to the tree, and
 * the configuration methods narrow what the two blocks offer. The edited annotation is highlighted
 * for as long as the dialog is in use.
 */
#include "annotation/leader/AnnotUI_UICompEditLeader.h"

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/builder_start.h"
#include "host/blocks/placement/helplines.h"
#include "host/controls/group.h"
#include "host/dialog/command.h"
#include "host/dialog/named_properties.h"
#include "host/display/highlighting.h"
#include "host/interfaces/builder_collections.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

void UICompEditLeader::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    JAX_BASE_BUILDER* builder = StartBuilder(&JA::AnnotationManager::CreateEditLeaderBuilder,
        OM_ask_object_tag(annotation), "Create EditLeaderBuilder failed");
    SetBuilder(builder);
    create_tree(builder, annotation != nullptr);
}

void UICompEditLeader::set_default_configuration()
{
    set_title("Edit Table Leader");
    Base::set_default_configuration();

    m_leaderGroup->set_members({ m_leader });
    SetStringProperty(m_leaderGroup, "Title", "Leader");
    m_originGroup->set_members({ m_origin });
    SetStringProperty(m_originGroup, "Title", "##29Origin");

    SetLogicalProperty(m_origin, "HasAnchor", false);
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredOnDrawing);
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);
    ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
}

void UICompEditLeader::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetEnumProperty(m_origin, "AutoAlignmentDefault", UICompOrigin::Associative);
    SetLogicalProperty(m_leader, "TerminateToScreenPosition", true);
    // 1 | 2 = 3: the other kinds in leaderTypes, such as flags and datum leaders, have no bit set
    // here.
    SetBitsProperty(m_leader, "AvailableLeaderTypes", plainLeaders | allAroundLeaders);
}

void UICompEditLeader::set_in_use(bool inUse)
{
    // The base goes first in both directions; the highlight then follows inUse, so the end of a
    // use takes back what its start has set.
    Base::set_in_use(inUse);
    (inUse ? DSS_HILT_highlight_object : DSS_HILT_unhighlight_object)(OM_ask_object_tag(ask_component()));
}

}
