// What the user may touch in an annotation dialog: sensitive blocks, pickable objects, menus, focus and keys.

#include <algorithm>

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/associable_objects.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/leader/leader_definition.h"
#include "host/automation/journal.h"
#include "host/controls/group.h"
#include "host/controls/text_field.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/reset_block.h"
#include "host/pmi/stacks.h"
#include "host/pmi/tools/suppression.h"
#include "host/system/errors.h"

namespace Quor::AnnotUI {

// Sensitivities

void UICompGlue::ManageChildSensitivities()
{
    // The order matters: the general lock comes first, then the finer rules for origin and leader,
    // which it exempts. Stacking comes last, because the step before may have changed the leader's
    // sensitivity.
    UpdateChildSensitivitiesForRetainedState();
    if (GetGlueBuilder())
        ManageOriginAndLeaderSensitivities();
    ManageStackedLeaderSensitivity();
}

bool UICompGlue::AskSensitivityForRetainedState(Tag annotation)
{
    // A tag that yields no annotation is reported and answered with false, the same as a retained
    // annotation.
    const auto* object = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    return ERROR_check(object != nullptr, "previewObjectPtr != nullptr") && !object->IsRetained();
}

std::vector<UICOMP*> UICompGlue::GetSensitiveComponentsDuringRetainedState() const
{
    // Origin and leader stay usable since a lost attachment is mended through them. Either may be
    // missing, so nulls are taken out.
    std::vector<UICOMP*> blocks { GetOrigin(), GetLeader() };
    std::erase(blocks, nullptr);
    return blocks;
}

// An annotation that lost an attachment can only be mended: all other blocks wait.
void UICompGlue::UpdateChildSensitivitiesForRetainedState()
{
    if (!GetGlueBuilder() || GetGlueBuilder()->AllowsRetainedEdit() || !GetAnnotationObject())
        return;
    if (AskSensitivityForRetainedState(GetAnnotationObject()))
        UnlockChildrenAfterRetainedState();
    else
        LockChildrenForRetainedState();
}

void UICompGlue::LockChildrenForRetainedState()
{
    const std::vector<UICOMP*> usable = GetSensitiveComponentsDuringRetainedState();
    for (UICOMP* child : ask_children()) {
        const bool isExempt = child->GetClassId() == UICOMP_group::ThisClassId
            || child->IsOfClass(UI::FW::Reset::ThisClassId) || std::ranges::find(usable, child) != usable.end();
        // A child that is already insensitive is not recorded. The unlock would otherwise enable a
        // block that was off for another reason.
        if (isExempt || !child->ask_sensitivity())
            continue;
        child->set_sensitivity(false);
        // This can run repeatedly while the annotation stays retained; a negative index means the
        // child is not in the list yet, which keeps it from being entered twice.
        if (m_insensitiveItemsFromRetain.Find(child) < 0)
            m_insensitiveItemsFromRetain.Append(child);
    }
}

void UICompGlue::UnlockChildrenAfterRetainedState()
{
    // Nothing was locked, so the on-screen controls and the scene dialog are left alone too.
    if (m_insensitiveItemsFromRetain.IsEmpty())
        return;
    const std::vector<UICOMP*> usable = GetSensitiveComponentsDuringRetainedState();
    for (UICOMP* child : m_insensitiveItemsFromRetain.GetRange())
        if (child && std::ranges::find(usable, child) == usable.end())
            child->set_sensitivity(true);
    // Forgetting the children ends the locked state. With the entries left in, the next call would
    // enable them again, whatever had turned them off since.
    m_insensitiveItemsFromRetain.SetCount(0);
    if (UICompStyle* style = GetStyle()) {
        UpdateOnScreenControls();
        style->SetSceneDialogActive(UICompStyle::AgileSceneDialog, 0, true);
    }
}

void UICompGlue::ManageOriginAndLeaderSensitivities()
{
    const ANNOT_annotation* annotation = GetAnnotation();
    if (!annotation)
        return;
    const bool isRetained = IsRetainedAndLocked();
    if (UICompOrigin* origin = GetOrigin()) {
        const Annot::LeaderList leaders(annotation);
        // The origin is locked only if the annotation is retained and locked and at least one of
        // its leaders has a retained association. With no leaders any_of gives false, so the
        // origin then stays usable.
        const bool isLeaderRetained = std::any_of(leaders.GetLeaderList().begin(), leaders.GetLeaderList().end(),
            [](const Annot::LeaderDefinition& leader) { return leader.IsAssocRetained(); });
        const bool isUsable = !(isRetained && isLeaderRetained);
        origin->set_sensitivity(isUsable);
        if (isUsable)
            origin->ManageRetainedSensitivities(GetAnnotationObject(), isRetained);
    }
    if (UICompLeader* leader = GetLeader())
        leader->ManageRetainedSensitivities(isRetained);
}

// The leader of a stack is edited through the annotation that has it.
void UICompGlue::ManageStackedLeaderSensitivity()
{
    UICompLeader* leader = GetLeader();
    const ANNOT_annotation* annotation = GetAnnotation();
    if (!leader || !annotation)
        return;
    const int recorded = m_insensitiveItemsFromStacking.Find(leader);
    // Locked means that the stack has a leader but this annotation has none itself, so the leader
    // belongs to another member.
    const bool isLocked = PMI::PmiStackManager::IsPartOfAStack(GetAnnotationObject())
        && PMI::PmiStackManager::IsStackWithLeader(GetAnnotationObject()) && annotation->GetNumLeaders() == 0;
    if (isLocked && leader->ask_sensitivity()) {
        // The leader may have become sensitive again while still recorded. It is then locked once
        // more without a second entry, so that a single Remove is enough later.
        if (recorded < 0)
            m_insensitiveItemsFromStacking.Append(leader);
        leader->set_sensitivity(false);
    } else if (!isLocked && recorded >= 0) {
        // Only a leader block that was turned off here is turned on again; one that was
        // insensitive before stacking has no entry and stays so.
        leader->set_sensitivity(true);
        m_insensitiveItemsFromStacking.Remove(recorded, 1);
    }
}

// Picks

void UICompGlue::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    const UICompAssociatedObjects* associatedObjects = GetAssociatedObjects();
    // The stack rule concerns only picks for the associated objects block, which the client
    // identifies. Suppressed PMI is refused for each client.
    const bool isToBeAssociated = associatedObjects && client == associatedObjects->GetObjects();
    if (PMI::SuppressPmiUtils::IsPmiSuppressed(object)
        || (isToBeAssociated && !CanAssociateInStack(GetAnnotationObject(), object)))
        *accept = false;
    Base::filter(client, object, accept);
}

// Context menu

bool UICompGlue::IsMenuOfAnnotation(const GIT_popup_event_s& event) const
{
    // An event without an object counts as the annotation's own.
    return !event.object || event.object == GetAnnotationObject();
}

// In the order of the annotation's menu, which goes on with the items of the plane block.
std::vector<UICOMP*> UICompGlue::GetBlocksWithMenuItems() const
{
    // Entries may be null: the two helpers below answer 0 for a missing or inactive block.
    return { GetOrigin(), GetLeader(), GetAssociatedObjects(), GetStyle() };
}

// None on the handle of a symbol, which has its own menu.
UICompForeshorteningSymbol* UICompGlue::FindForeshorteningForMenu(const GIT_popup_event_s& event) const
{
    UICompForeshorteningSymbol* foreshortening = GetForeshorteningSymbol();
    return foreshortening && foreshortening->IsSymbolHandle(event.object) < 0 ? foreshortening : nullptr;
}

int UICompGlue::GetNumPopupItemsForComponent(UICOMP* component, GIT_popup_event_s* event)
{
    return component && component->IsActive() ? component->ask_num_popup_items(event) : 0;
}

int UICompGlue::GetPopupItemsForComponent(UICOMP* component, GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    return component && component->IsActive() ? component->ask_popup_items(event, items) : 0;
}

int UICompGlue::ask_num_popup_items(GIT_popup_event_s* event)
{
    // Has to count what ask_popup_items fills in, so both go through the same blocks under the
    // same conditions. A change to one needs the same change in the other, or the count and the
    // items disagree.
    int count = 0;
    if (IsMenuOfAnnotation(*event)) {
        for (UICOMP* block : GetBlocksWithMenuItems())
            count += GetNumPopupItemsForComponent(block, event);
        if (const UICompOrigin* origin = GetOrigin())
            count += origin->GetPlaneComponent()->NumUIComponentAddedToMB3(event);
    }
    if (UICompForeshorteningSymbol* foreshortening = FindForeshorteningForMenu(*event))
        count += foreshortening->ask_num_popup_items(event);
    return count;
}

int UICompGlue::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    int count = 0;
    if (IsMenuOfAnnotation(*event)) {
        // Each block writes behind the items of the one before. If the origin gives 2 and the
        // leader 3, the associated objects start at items + 5.
        for (UICOMP* block : GetBlocksWithMenuItems())
            count += GetPopupItemsForComponent(block, event, items + count);
        // The plane block gets the start of the array and the count so far, not an advanced
        // pointer as the others do.
        if (const UICompOrigin* origin = GetOrigin())
            origin->GetPlaneComponent()->AddUIComponentToMB3(event, items, count);
    }
    if (UICompForeshorteningSymbol* foreshortening = FindForeshorteningForMenu(*event))
        count += foreshortening->ask_popup_items(event, items + count);
    return count;
}

// Focus, memory, keys

UIFW_observer_owner* UICompGlue::ask_default_focus()
{
    // When editing, the leader is asked first and the origin only if the leader names no focus.
    // When creating, the origin is asked at once.
    if (IsInEditMode() && GetLeader())
        if (UIFW_observer_owner* focus = GetLeader()->ask_default_focus())
            return focus;
    return GetOrigin() ? GetOrigin()->ask_default_focus() : nullptr;
}

bool UICompGlue::SaveChildMemory(UICOMP* child)
{
    // Edit buttons are turned down before the base is asked, so nothing is remembered for them.
    return m_editWrenchButtons.Find(child) < 0 && Base::SaveChildMemory(child);
}

// The annotation follows each key, before the field commits its text.
void UICompGlue::OnKeystroke(UICOMP* component)
{
    auto* field = OM::Cast<UICOMP_string>(component);
    UICOMP* owner = field ? field->ask_parent() : nullptr;
    if (!owner)
        return;
    // A field directly in the dialog writes to the dialog's builder, one inside a block to the
    // component of that block.
    auto* builder = OM::Cast<JAX_BASE_BUILDER>(owner == this ? ask_builder() : owner->ask_component());
    if (!builder)
        return;
    // Paused before the property is set, so that half-typed text stays out of the journal.
    JAM::JournalPauser paused;
    paused.Pause();
    if (const BuilderProperty property = builder->FindProperty(field->ask_builder_property())) {
        field->mark_typed();
        property.Set(Property::Value("", field->ask_value()));
    }
    if (Annot::PMIServices* services = GetAnnotationObject() ? Annot::PMIServices::AskPMIServices() : nullptr)
        services->NotifyKeystroke(GetAnnotationObject());
    UpdateAnnotation();
    PostUpdateAnnotation();
    if (!IsInEditMode() && !m_editMode)
        return;
    // Comes after the annotation's update, because controls and handles have to fit the annotation
    // as it is with the new text.
    UpdateOnScreenControls();
    if (UICompForeshorteningSymbol* foreshortening = GetForeshorteningSymbol())
        foreshortening->CreateHandles();
}

}
