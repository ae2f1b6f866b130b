/*
 * Adapts the shared line weld dialog to PMI. It creates the PMI weld builder, hides the seam group
 * and puts a group for associated objects in the layout. The selection for inheriting is widened
 * to geometry and worded for features as well as symbols.
 */
#include "pmi/symbol/PMIUI_UICompPmiLineWeld.h"

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/builder_start.h"
#include "common/layout_attachments.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/welds_and_frame_bars.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompPmiLineWeld", "Modeling:PMI->Weld Symbol" };

}

JAX_BASE_BUILDER* UICompPmiLineWeld::CreateBuilderForUI(Tag weld)
{
    return StartBuilder(&JA::WeldCollection::CreatePmiLineWeldBuilder, weld, "Create LineWeld builder failed");
}

void UICompPmiLineWeld::set_default_configuration()
{
    Base::set_default_configuration();
    m_style->SetSettingsTitle(
        Localize("PMIWeldSymbolSettingsTitle", "Weld Symbol Settings", "PMI:Weld Symbol->MB3->Settings"));
    // Visible and enabled helplines are separate sets: the first is what the model offers, the
    // second what is switched on.
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredInModel);
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);
    m_seamGroup->set_visibility(false);

    m_associatedObjectsGroup->set_members({ m_associatedObjects });
    m_associatedObjectsGroup->set_title("Associated Objects");
    m_associatedObjectsGroup->set_with_group(true);
    SetEnumProperty(m_associatedObjects, "StepStatus", UIFW_STEP_optional);
    // Ties the new group to the arrow side group; the inherit group is then tied to the new group,
    // which places it between the two.
    SetDialogLayoutAttachments(m_associatedObjectsGroup, m_arrowSideGroup, this, this);

    SetDialogLayoutAttachments(m_inheritGroup, m_associatedObjectsGroup, this, this);
    // Admits solid bodies and four kinds of curve, since the cue below asks for features as well
    // as weld symbols.
    SEL_enable_filter_triples(m_inherit->ask_filter(),
        { { RM_solid, RM_body, 0 }, { RM_line, RM_any, 0 }, { RM_arc, RM_any, 0 }, { RM_conic, RM_any, 0 },
            { RM_spline, RM_any, 0 } },
        true);
    m_inherit->set_cue(Localize("inheritCue", "Select weld symbol or feature to inherit from"));
    m_inherit->set_label_string(Localize("inheritLabel", "Select Weld Symbol or Feature"));
    m_inherit->SetTooltipText(Localize("inheritToolTip", "Weld Symbol or Feature to Inherit from"));
}

void UICompPmiLineWeld::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    // Set after the base has applied the customer defaults, so that they cannot override it.
    SetLogicalProperty(m_leader, "ProjectedLeaders", true);
}

}
