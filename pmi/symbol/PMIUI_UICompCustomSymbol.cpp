/*
 * Sets up the PMI custom symbol dialog on top of the shared custom symbol dialog. It starts the
 * PMI builder, adds an optional group for associated objects and lists the blocks to show. During
 * updates it enables that group once a library item is selected, refreshes the leader after a
 * style change, and then hands over to the base.
 */
#include "pmi/symbol/PMIUI_UICompCustomSymbol.h"

#include "host/annotation/core/style_builder.h"
#include "host/dialog/dialog_items.h"
#include "host/interfaces/builder_collections.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/editing_services.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

void UICompCustomSymbol::init(OM::MethodicObject* object)
{
    StartWith(&JA::CustomSymbolCollection::CreatePmiCustomSymbolBuilder, object);
}

void UICompCustomSymbol::set_default_configuration()
{
    Base::set_default_configuration();
    m_style->SetSettingsTitle(System::L10N::Localize("PMIUI_UICompCustomSymbol", "PMICustomSymbolSettingsTitle",
        "Custom Symbol Settings", "PMI:Symbol->Custom->MB3->Settings"));
    m_associatedObjects->SetStepStatus(UIFW_STEP_optional);
    m_associatedObjectsGroup->set_members({ m_associatedObjects });
    m_associatedObjectsGroup->set_title("Associated Objects");
    m_associatedObjectsGroup->set_group_expanded_state(true);
    // A new dialog without a member view item or a valid last selection starts with this group
    // disabled; update() enables it when an item is picked in the library.
    m_associatedObjectsGroup->set_sensitivity(IsInEditMode() || GetMemberViewItem() || HasValidLastSelectedItem());
    if (PMI::IPMIDesignInContextManager::IsDesignInContext()) {
        m_smashSymbol->set_visibility(false);
        m_smashSymbol->set_parent_builder(nullptr, "");  // A remembered choice must not smash either
    }
}

std::vector<UICOMP*> UICompCustomSymbol::ListBlocks() const
{
    // Both the number of dialog items and the items themselves come from this list, so a block
    // added here is counted too.
    return { m_reuseLibraryBrowser, m_originGroup, m_leaderGroup, m_associatedObjectsGroup, m_attributesGroup,
        m_settingsGroup };
}

void UICompCustomSymbol::ask_dialog_items(MT_item_s* items) { WriteDialogItems(ListBlocks(), items); }

OM::UpdateResult UICompCustomSymbol::update()
{
    if (m_reuseLibraryBrowser->HasChanged() && m_reuseLibraryBrowser->GetSelectedItem())
        m_associatedObjectsGroup->set_sensitivity(true);
    if (m_style->HasChanged())
        SetLeaderBlockConfiguration();
    return Base::update();
}

void UICompCustomSymbol::CascadeUpdateFromOrigin()
{
    // The check needs a display style, so it is skipped when the component is not a style builder.
    if (const auto* style = OM::Cast<Annot::StyleBuilder>(m_style->ask_component()))
        VisualEffect::CheckForInvalidLockPanZoom(style->GetDisplayStyle(), GetPreviewObject());
    Base::CascadeUpdateFromOrigin();
}

}
