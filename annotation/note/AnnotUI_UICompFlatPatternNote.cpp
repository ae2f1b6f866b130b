/*
 * Narrows the note dialog to a note with one leader at most, which can end only at the flat
 * pattern's reference object. The set-up methods limit the leader controls, and both filters ask
 * Accepts, which treats a pick for the leader of the current row more strictly than other picks.
 */
#include "annotation/note/AnnotUI_UICompFlatPatternNote.h"

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/annotation/text/flat_pattern_notes.h"
#include "host/dialog/named_properties.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompFlatPatternNote::set_default_configuration()
{
    // The base configures first, so its defaults can't overwrite the leader limits set below.
    Base::set_default_configuration();
    m_style->SetSettingsTitle(System::L10N::Localize("AnnotUI_UICompFlatPatternNote", "FlatPatternNoteSettingsTitle",
        "Note Settings", "Drafting:Insert->Annotation->Note->MB3->Settings"));
    UI::FW::SetLogicalProperty(m_leader, "AllowDelete", false);
    UI::FW::SetLogicalProperty(m_leader, "TerminateToScreenPosition", false);
    UI::FW::SetBitsProperty(m_leader, "AvailableLeaderTypes", plainLeaders | allAroundLeaders);
    m_leader->SetMaxLeadersAllowedSetting(1);
    m_leader->GetLeaders()->SetAddButtonVisible(false);
}

void UICompFlatPatternNote::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    AllowMultipleLeaders(false);
    const Annot::FlatPatternContext* flatPattern = Annot::FindFlatPattern(OM_ask_object_tag(ask_edit_object()));
    // The note then needs no leader to its reference, so the whole group disappears.
    if (flatPattern && flatPattern->standsOnReference)
        m_leaderGroup->set_visibility(false);
}

void UICompFlatPatternNote::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    *accept = *accept && Accepts(client, object);
    Base::filter(client, object, accept);
}

void UICompFlatPatternNote::snap_filter(UIFW_git_client* client, Tag object, bool* accept)
{
    *accept = *accept && Accepts(client, object);
    Base::snap_filter(client, object, accept);
}

bool UICompFlatPatternNote::Accepts(const UIFW_git_client* client, Tag object) const
{
    // Without a current leader row the comparison is with null, so a pick from an existing client
    // passes here and is left to the base.
    return client != GetLeaderSelectionComp() || IsEntityValidForLeaderPlacement(object);
}

UICompLeaderSelection* UICompFlatPatternNote::GetLeaderSelectionComp() const
{
    const UICompLeaderData* leader = m_leader->GetCurrentUICompLeaderData();
    return leader ? leader->GetLeaderSelection() : nullptr;
}

bool UICompFlatPatternNote::IsEntityValidForLeaderPlacement(Tag object) const
{
    const Annot::FlatPatternContext* flatPattern = Annot::FindFlatPattern(OM_ask_object_tag(ask_edit_object()));
    // Without a flat pattern no object is valid, and the leader accepts nothing.
    return flatPattern && object == flatPattern->reference;
}

}
