/*
 * Runs the dialog that creates or edits a PMI bolt circle centerline, with or without a center
 * point. init starts the builder and, for an edited centerline, its handles and associations;
 * later changes arrive through update, type_changed and UpdateSelectionEvent, which bring handles,
 * associated objects and preview in line with the builder. An edit without its center depends on
 * m_canEdit: step_status and PreviewAfterSelection set it, DoPreview uses it up. A center point is
 * the first record and has no handle, so handle and record indexes differ by CountWithoutHandle.
 */
#include "pmi/centerline/PMIUI_UICompBoltCircleCenterline.h"

#include "common/builder_start.h"
#include "host/controls/direction_fields.h"
#include "host/controls/type_chooser.h"
#include "host/dialog/dialog_items.h"
#include "host/dialog/framework.h"
#include "host/interfaces/centerlines.h"
#include "host/interfaces/session.h"
#include "host/pmi/pmi_object.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

using Annot::CircleCenterline;

namespace {

constexpr const char* holesCue = "Define position for bolt circle centerline";
constexpr const char* centerCue = "Define position for center point";

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompBoltCircleCenterline" };

void AskForNewCenter(const char* key)
{
    UIFW_ask_uifw()->alert(Localize(key, "Select new object for center point to repair centerline.", "Edit->AlertMsg"));
}

}

// Start

void UICompBoltCircleCenterline::init(OM::MethodicObject* centerline)
{
    Base::init(centerline);
    // create_tree is given this builder, and StartEdit reads it, so it has to be set before both.
    SetBuilder(StartBuilder(&JA::CenterlineCollection::CreatePmiBoltCircleCenterlineBuilder,
        OM_ask_object_tag(centerline), "Create PMI BoltCircleCenterlineBuilder failed"));
    create_tree(ask_builder(), centerline);
    if (centerline)
        StartEdit();
    else
        m_plane->ManageLastUserDefinedOnInit();
}

void UICompBoltCircleCenterline::StartEdit()
{
    const CircleCenterline* edited = GetEditedCircle();
    // Uses the records that have a handle, not the whole list of associated objects, because the
    // center point has none.
    CreateHandles(GetCircleBuilder()->GetHandledRecords());
    // The option stays locked while a retained handle is left; UpdateSelectionEvent and
    // ForgetLostObjects free it again.
    if (HasRetainedAssociativityHandle())
        GetOptionControl()->set_sensitivity(false);
    if (edited->isLegacy)
        m_settings->SetIndividualDistanceSensitivity(false);
    SetHideStatusOnCenterline(edited->hidden);
    Associations().StartEdit();
    ManageDialogForInherit();
}

void UICompBoltCircleCenterline::SetHideStatusOnCenterline(bool hidden)
{
    m_hideStatusOnCenterline = hidden;
    SetHiddenAtStart(hidden);
}

void UICompBoltCircleCenterline::set_default_configuration()
{
    Base::set_default_configuration();
    set_title(Localize("UIBlockTitle", "Bolt Circle Centerline", "DisplayClassName"));
    ConfigureBlocks(GetOptionControl(), Localize("AssociatedObjectsTitle", "Associated Objects", "DisplayInUI"));
}

// The type may be a remembered one.
void UICompBoltCircleCenterline::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    // The order counts: the cue of the type goes first, and the cue of the selection replaces it
    // only when it has something to say.
    ShowCueOfType(GetCircleBuilder()->GetType());
    ShowCueOfSelection();
    ShowHandlesOfEdited();
}

void UICompBoltCircleCenterline::ask_dialog_items(MT_item_s* items)
{
    WriteDialogItems({ m_objectGroup, m_associatedObjectsGroup, m_inheritGroup, m_settings }, items);
}

// Does nothing unless the centerline is inherited. It runs at the start of an edit and again
// before each preview, so blocks that were shown in between, such as the types block in
// type_changed, are hidden once more.
void UICompBoltCircleCenterline::ManageDialogForInherit()
{
    if (!CenterlineUtils::IsInherited(*this))
        return;
    for (UICOMP* block : std::initializer_list<UICOMP*> {
             m_objectGroup, m_associatedObjectsGroup, m_inheritGroup, m_planeGroup, ask_types_block() })
        block->set_visibility(false);
    CenterlineUtils::LockTrackedProperties(*this);
}

CircleCenterline* UICompBoltCircleCenterline::GetEditedCircle() const
{
    return OM::Cast<CircleCenterline>(GetEditedCenterline());
}

bool UICompBoltCircleCenterline::HasLostCenter() const
{
    return GetEditedCircle() && !GetEditedCircle()->IsValidSmartCenter();
}

// What may be picked

void UICompBoltCircleCenterline::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // There is no return after this check: the base filter still judges the same object with the
    // same accept flag.
    if (client == m_associatedObjects->GetObjects() || client == m_plane->GetUserDefinedCSYS())
        CenterlineUtils::FilterAssociation(*this, object, accept);
    Base::filter(client, object, accept);
}

UIFW_STEP_t UICompBoltCircleCenterline::step_status(UICOMP* step)
{
    // An edited centerline may lack its center or some objects, so its object step is judged here.
    // The base class decides for other steps, for new centerlines, and for an edited one with a
    // valid center and enough picks.
    if (step != m_objects || !GetEditedCircle())
        return Base::step_status(step);
    const std::size_t picks = GetCircleBuilder()->GetObjects()->GetAllPicks().size();
    if (!GetCircleBuilder()->HasCenterPoint()) {
        // Without a center point the number of picks alone decides; with too few, the edited
        // centerline is hidden and the step stays required.
        if (picks >= GetCircleBuilder()->CountFewestObjects())
            return UIFW_STEP_satisfied;
        ShowEditedCenterline(false);
    } else if (HasLostCenter() || picks < GetCircleBuilder()->CountFewestObjects()) {
        // The step stays required, but the flag lets PreviewAfterSelection go on although the
        // input is incomplete.
        m_canEdit = true;
    } else {
        return Base::step_status(step);
    }
    return UIFW_STEP_required;
}

// Reactions

OM::UpdateResult UICompBoltCircleCenterline::update()
{
    Base::update();
    // One change is handled per call, and the plane goes first; TakePlane runs
    // UpdateSelectionEvent itself.
    if (m_plane->HasChanged()) {
        TakePlane();
    } else if (m_associatedObjects->HasChanged()) {
        UpdateSelectionEvent();
        Associations().RequireIfEmptied();
    }
    m_plane->UpdatePlanePreview(GetPreviewObject());
    return OM::UpdateResult::tellOwner;
}

void UICompBoltCircleCenterline::TakePlane()
{
    // A preview that is already shown gets the new plane before the selection event rebuilds it,
    // and the handles are refreshed last, when the new preview stands.
    if (auto* shown = OM::TagToTypedPointer<CircleCenterline>(GetPreviewObject()))
        shown->SetPlane(GetCircleBuilder()->AskPlane());
    UpdateSelectionEvent();
    CenterlineUtils::RefreshHandlesForPlane(*this);
}

void UICompBoltCircleCenterline::ShowCueOfType(int type)
{
    m_objects->set_cue(type == CircleCenterline::centerPoint
            ? Localize("Center point Position", centerCue, "Showing Cue message for Center Point")
            : Localize("Centerline Position", holesCue, "Show Cue message for Centerline"));
}

void UICompBoltCircleCenterline::type_changed(int type)
{
    UIFW_types_block* types = ask_types_block();
    types->set_value(type);
    ShowCueOfType(type);
    types->set_visibility(true);
    types->set_sensitivity(true);

    CircleCenterline* edited = GetEditedCircle();
    // Going back to the type that the edited centerline already has changes only the block and its
    // cue; objects and previews stay.
    if (edited && edited->GetCreationType() == type)
        return;
    // Must run before the lists are emptied, since it counts the extension entries from the last
    // selected objects.
    UpdateTypeBlockChangeEvent();
    m_associatedObjects->RemoveAll();
    DiscardPreviews();
    if (edited) {
        // The edited centerline is hidden and loses its old center before it takes the new type,
        // since that center belonged to the former one.
        ShowEditedCenterline(false);
        edited->RemoveSmartCenter();
        edited->SetCreationType(type);
        GetOptionControl()->set_sensitivity(true);
        m_canEdit = false;
    }
    ForgetLostObjects();
    m_plane->UpdatePlanePreview(GetPreviewObject());
}

// The builder has the new type already, and the entries are those of the other one.
void UICompBoltCircleCenterline::UpdateTypeBlockChangeEvent()
{
    Annot::CircleCenterlineBuilder* builder = GetCircleBuilder();
    // CountWithoutHandle answers for the new type, so the former type had the opposite count. If
    // it now gives 0, there was a center: five records then had four extensions, entries 4 down to
    // 1. If it gives 1, all five had one.
    const int formerCenters = 1 - builder->CountWithoutHandle();
    // Entries count from 1 and are removed from the end, so that a removal does not shift those
    // still to come. The cast to int keeps an empty list from wrapping round: 0 - 1 gives -1 and
    // the loop does not start.
    if (builder->GetSettings()->GetIndividualDistance())
        for (int entry = static_cast<int>(GetLastSelectedObjects().size()) - formerCenters; entry >= 1; entry--)
            Journalled<JA::CenterlineBuilder>().RemoveIndividualExtension(builder, entry);
    // Comes after the loop, which still needs the former records.
    SetLastSelectedObjectCount(0);
    m_objects->remove_all();
    SetAssociativityHandleCount(0);
    ActivateExtensionHandle(false);
}

void UICompBoltCircleCenterline::ForgetLostObjects()
{
    // While one retained handle is left, the missing parents are still needed for its repair.
    if (HasRetainedAssociativityHandle())
        return;
    GetOptionControl()->set_sensitivity(true);
    RemoveMissingParents();
    ask_framework()->RefreshCommand(ask_command());
}

// The defining objects have changed

void UICompBoltCircleCenterline::UpdateSelectionEvent()
{
    ShowCueOfSelection();
    // Focus and associated objects move only when the defining objects really differ from the last
    // ones; the preview below is redone in either case, as a plane change also comes this way.
    if (CenterlineUtils::FollowObjects(*this) != CenterlineUtils::Change::none) {
        CenterlineUtils::FocusOnLastHandle(*this);
        Associations().Follow(GetLastSelectedObjects());
    }
    PreviewAfterSelection();
    if (!HasRetainedAssociativityHandle())
        GetOptionControl()->set_sensitivity(true);
}

void UICompBoltCircleCenterline::ShowCueOfSelection()
{
    constexpr const char* centerComment = "m_locations->centerpointPosition";
    // A lost center goes first, even when holes are picked, because the next pick has to replace
    // it. With no picks and no center point the cue stays as it was.
    if (GetCircleBuilder()->HasCenterPoint() && HasLostCenter())
        m_objects->set_cue(Localize("CenterPtPosition", centerCue, centerComment));
    else if (!m_objects->ask_picks().empty())
        m_objects->set_cue(Localize("CenterlinePosition", holesCue, "m_locations->centerlinePosition"));
    else if (GetCircleBuilder()->HasCenterPoint())
        m_objects->set_cue(Localize("CenterPointPosition", centerCue, centerComment));
}

void UICompBoltCircleCenterline::PreviewAfterSelection()
{
    const Records& records = GetLastSelectedObjects();
    // Old handles and previews go first, so that nothing outdated stays on the screen when the
    // conditions below forbid a new preview.
    ActivateExtensionHandle(false);
    DiscardPreviews();
    if (records.size() < GetCircleBuilder()->CountFewestObjects())
        ShowEditedCenterline(false);
    if (HasLostCenter())
        m_canEdit = true;

    const bool waitsForRepair =
        IsAnyAssocObjectStillRetained(records, GetCircleBuilder()->GetRetainedObjects()) && !IsRetainedOKAY();
    // A validation code other than 0 normally stops the preview; m_canEdit lets an edited
    // centerline through all the same, but not while retained objects still wait for repair.
    if ((ValidateInputSelections() == 0 || m_canEdit) && !waitsForRepair)
        DoPreview();
    // Runs after the preview, so that an edited centerline just shown is hidden again while the
    // user still has to give associated objects.
    if (Associations().RequireUsersObjects() && GetEditedCircle()) {
        ShowEditedCenterline(false);
        ActivateExtensionHandle(false);
    }
}

// Preview

void UICompBoltCircleCenterline::DoPreview()
{
    ManageDialogForInherit();
    // The flag serves for one update of the centerline; later previews leave this step out until
    // the flag is set again.
    if (CircleCenterline* edited = GetEditedCircle(); edited && !okay() && m_canEdit) {
        // A new center counts only once the centerline has it.
        GetCircleBuilder()->UpdateCenterline(edited->GetTag());
        m_canEdit = false;
    }
    Base::DoPreview();
}

// Removal and repair

void UICompBoltCircleCenterline::Remove()
{
    // The center point has no handle, so a removal without a current handle means the center,
    // provided the builder has one.
    if (!GetCurrentHandle() && GetCircleBuilder()->HasCenterPoint()) {
        RemoveCenterPoint();
    } else if (IsValidAssociativityHandleToRemove()) {
        // The object goes first, then the selection is followed, and only then can it be seen
        // whether retained handles or the center are missing.
        TakeObjectAway(GetCurrentHandleIndex());
        UpdateSelectionEvent();
        ForgetLostObjects();
        if (HasLostCenter())
            AskForNewCenter("RetainMsgForCenter");
    } else {
        ask_framework()->alert(ERROR_decode(Annot::objectIsIndispensable));
        return;
    }
    m_objects->refresh_dialog();
    ask_framework()->SetFocus(m_objects);
}

void UICompBoltCircleCenterline::RemoveCenterPoint()
{
    // A copy, so that the front record is still there for the second removal after the first has
    // changed the builder's list.
    const Records records = GetCircleBuilder()->GetAssocObjectsList();
    if (records.empty())
        return;
    RemoveObject(records.front());
    m_associatedObjects->RemoveObject(records.front().object);

    // The first hole becomes the center, which has no extension.
    if (!GetCircleBuilder()->GetIndividualExtensions().empty())
        Journalled<JA::CenterlineBuilder>().RemoveIndividualExtension(GetCircleBuilder(), 1);
    UpdateSelectionEvent();
}

void UICompBoltCircleCenterline::TakeObjectAway(int handle)
{
    // With a center point, handle 0 belongs to record 1, since record 0 is the center; without one
    // both indexes agree.
    const int record = handle + GetCircleBuilder()->CountWithoutHandle();
    // A retained association is taken off through the builder by its index, while an object still
    // present is removed by its record.
    if (GetAssociativityHandle(handle)->IsRetained())
        Journalled<JA::CircleCenterlineBuilder>().RemoveRetainedAssociation(GetCircleBuilder(), record);
    else
        RemoveObject(GetCircleBuilder()->GetAssocObjectsList().at(record));
}

void UICompBoltCircleCenterline::UpdateCenterPointObjectDeselection()
{
    Annot::CircleCenterlineBuilder* builder = GetCircleBuilder();
    if (!builder->HasCenterPoint() || builder->GetObjects()->GetAllPicks().empty())
        return;
    // Only an edit that has lost its center needs the repair; in other cases the base class alone
    // handles the removal.
    if (builder->IsInPMIEdit() && IsEditingRetained() && HasLostCenter() && IsCenterLost()) {
        // Another retained handle must be repaired first, so the user is told and the selection
        // stays untouched.
        if (HasRetainedAssociativityHandle()) {
            AskForNewCenter("RetainCenterMsg");
            return;
        }
        MakeLastPickTheCenter();
    }
    Base::UpdateCenterPointObjectDeselection();
    if (m_objects->ask_picks().empty()) {
        m_associatedObjects->RemoveAll();
        RemoveMissingParents();
    }
}

// Needs an edited centerline, which the caller ensures through HasLostCenter. The first pick
// counts as the center, so the newest pick is moved to the front and the whole list is entered
// again.
void UICompBoltCircleCenterline::MakeLastPickTheCenter()
{
    if (const int code = RemoveLastObjectIfCenterlineIsRetained(m_objects)) {
        ask_framework()->alert(ERROR_decode(code));
        return;
    }
    SELECT_OBJECT_LIST* list = GetCircleBuilder()->GetObjects();
    std::vector<SELECT_OBJECT_pick_s> picks = list->GetPicks();
    // Also guards the rotation below, which needs a last element.
    if (picks.empty())
        return;
    // Picks A, B, C become C, A, B: the last one leads and the others keep their order.
    std::rotate(picks.begin(), picks.end() - 1, picks.end());

    m_objects->remove_all();
    if (!Associations().IsUserSet())
        m_associatedObjects->RemoveAll();  // So that the new center comes first there, too
    for (const SELECT_OBJECT_pick_s& pick : picks)
        Journalled<JA::SelectObjectList>().AddPick(list, pick);
    m_objects->refresh_dialog();
    // The old center goes before the builder is asked which objects to drop.
    GetEditedCircle()->RemoveSmartCenter();
    m_objects->remove_multi(GetCircleBuilder()->GetObjectsToDrop());
}

}
