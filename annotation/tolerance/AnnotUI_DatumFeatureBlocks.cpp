/*
 * Configures the blocks that a datum feature symbol dialog lends by reference, which is why const
 * methods can change its controls. Configure fills the groups and sets properties, and
 * TakeCustomerDefaults sets the leader type and folds two groups. Refuses filters what may be
 * picked in the inherit block, and InheritFromPick applies a pick to the dialog's builder.
 */
#include "annotation/tolerance/AnnotUI_DatumFeatureBlocks.h"

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/inherit_selection.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/command.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/datums.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

void DatumFeatureBlocks::Configure(const char* originTitle, int visibleHelplines, const char* inheritTitle) const
{
    originGroup.set_members({ dialog.GetOrigin() });
    originGroup.set_title(originTitle);
    // The caller decides which helplines are visible, while the enabled ones are the same for
    // every caller.
    SetBitsProperty(dialog.GetOrigin(), "VisibleHelplines", visibleHelplines);
    SetBitsProperty(dialog.GetOrigin(), "EnabledHelplines", DraftingUI::Helpline::usual);

    leaderGroup.set_members({ dialog.GetLeader() });
    leaderGroup.set_title("Leader");
    SetBitsProperty(dialog.GetLeader(), "AvailableLeaderTypes",
        plainLeaders | allAroundLeaders | flagLeaders | datumLeaders | dotTerminatedLeaders);
    SetLogicalProperty(dialog.GetLeader(), "TerminateToScreenPosition", true);

    letterGroup.set_members({ &letter });
    letterGroup.set_title("Datum Identifier");
    letter.set_title("Letter");
    // The dialog itself is the observer, so typing in the letter field reaches it directly.
    letter.SetKeystrokeObserver(&dialog);
    SetLogicalProperty(&letter, "IsIti", true);

    ConfigureInheritSelection(inheritGroup, inherit,
        { inheritTitle, "Select datum feature symbol to inherit from", "Select Datum Feature Symbol",
            "Inherit datum feature symbol", { { RM_annotation, RM_gdt_symbol, 0 } } });

    styleGroup.set_members({ dialog.GetStyle() });
    styleGroup.set_title("Settings");
    dialog.ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
}

void DatumFeatureBlocks::TakeCustomerDefaults() const
{
    SetEnumProperty(dialog.GetLeader(), "DefaultLeaderType", UICompLeaderData::datum);
    leaderGroup.set_group_expanded_state(false);
    styleGroup.set_group_expanded_state(false);
}

bool DatumFeatureBlocks::Refuses(const UIFW_git_client* client, Tag object) const
{
    // Objects offered to another block get false here, which means only that this check has no
    // objection.
    return client == &inherit && !CanInheritFrom<Annot::DraftDatum>(object);
}

bool DatumFeatureBlocks::InheritFromPick() const
{
    const Tag symbol = AskObjectToInherit(inherit);
    // Without a pick the builder and the dialog stay untouched.
    if (!symbol)
        return false;
    Journalled<JA::DatumFeatureSymbolBuilder>().Inherit(
        OM::Cast<Annot::DatumFeatureSymbolBuilder>(dialog.ask_builder()), symbol);
    // Comes after Inherit, so that the blocks show the values the builder has just taken over.
    dialog.refresh_dialog();
    return true;
}

}
