/*
 * Runs the dialog that creates or edits PMI center marks, either one mark on its objects or, with
 * the toggle on, many marks. update acts on the first changed block it finds, and most changes end
 * in UpdateCenterline, which settles the angle, then handles and associated objects, then the
 * preview, and last warns of what is still retained. Associated objects belong to a single mark:
 * turning the toggle on empties them and makes their block insensitive. Handles and associated
 * records share one index here.
 */
#include "pmi/centerline/PMIUI_UICompCenterMark.h"

#include "common/builder_start.h"
#include "host/dialog/dialog_items.h"
#include "host/dialog/framework.h"
#include "host/interfaces/centerlines.h"
#include "host/pmi/pmi_object.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompCenterMark" };

void AskForNewAngle(const char* key)
{
    UIFW_ask_uifw()->alert(Localize(key,
        "Remove retained associative angle by specifying new data for the angle or turning off the Associative angle "
        "option.",
        "CenterMark->AssociativeAngle Related"));
}

}

// Start

void UICompCenterMark::init(OM::MethodicObject* centerline)
{
    Base::init(centerline);
    SetBuilder(StartBuilder(&JA::CenterlineCollection::CreatePmiCenterMarkBuilder, OM_ask_object_tag(centerline),
        "Create CenterMarkBuilder failed"));
    // Turned off ahead of create_tree, which is given this builder.
    GetMarkBuilder()->GetSettings()->SetInheritAngle(false);
    create_tree(ask_builder(), centerline);
    if (!centerline) {
        m_plane->ManageLastUserDefinedOnInit();
        return;
    }
    // The whole list of records gets handles, and TakeObjectAway relies on this when it uses a
    // handle's index as that of a record.
    CreateHandles(GetMarkBuilder()->GetAssocObjectsList());
    SetHiddenAtStart(GetEditedCenterline()->hidden);
    Associations().StartEdit();
    ManageDialogForInherit();
}

void UICompCenterMark::set_default_configuration()
{
    Base::set_default_configuration();
    set_title(Localize("PMICenterMarkDialogTitle", "Center Mark", "MENU -> PMI -> Center Mark"));
    ConfigureBlocks(GetMultipleCenterMarksToggle(), "Associated Objects");
}

// The toggle may have a remembered value.
void UICompCenterMark::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    // Waits for the base class, so that the state of the block matches the toggle's final value.
    m_associatedObjects->set_sensitivity(!IsMultiple());
    ShowHandlesOfEdited();
}

void UICompCenterMark::ask_dialog_items(MT_item_s* items)
{
    WriteDialogItems({ m_objectGroup, m_associatedObjectsGroup, m_settings, m_inheritGroup }, items);
}

// Repeated before each preview, and without effect unless the centerline is inherited; settings
// stay visible, with the tracked properties locked.
void UICompCenterMark::ManageDialogForInherit()
{
    if (!CenterlineUtils::IsInherited(*this))
        return;
    for (UICOMP* group : { m_objectGroup.Get(), m_associatedObjectsGroup.Get(), m_planeGroup.Get() })
        group->set_visibility(false);
    CenterlineUtils::LockTrackedProperties(*this);
}

Annot::BaseCenterMarkBuilder* UICompCenterMark::GetMarkBuilder() const
{
    return OM::Cast<Annot::BaseCenterMarkBuilder>(ask_builder());
}

bool UICompCenterMark::IsAngleRetained() const
{
    const auto* edited = OM::Cast<Annot::BaseLineCenterline>(GetEditedCenterline());
    return edited && edited->IsAngleRetained();
}

// What may be picked

void UICompCenterMark::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // The base filter also runs for associated objects, after this check and on the same accept
    // flag.
    if (client == m_associatedObjects->GetObjects())
        CenterlineUtils::FilterAssociation(*this, object, accept);
    Base::filter(client, object, accept);
}

UIFW_STEP_t UICompCenterMark::step_status(UICOMP* step)
{
    // A locked centerline with retained objects keeps each step required, whatever the base class
    // would answer.
    return IsEditingRetained() && GetEditedCenterline()->isLocked ? UIFW_STEP_required : Base::step_status(step);
}

// Reactions

OM::UpdateResult UICompCenterMark::update()
{
    Base::update();
    // The toggle goes first because it decides whether associated objects are used at all; changes
    // of other blocks are not looked at in the same call.
    if (GetMultipleCenterMarksToggle()->HasChanged()) {
        TakeMultipleToggle();
    } else if (m_settings->HasChanged()) {
        // The angle selection is checked before UpdateCenterline uses the angle for the preview.
        ValidateAssociativeAngleSelection();
        UpdateCenterline();
        ReturnFocus();
    } else if (m_associatedObjects->HasChanged()) {
        UpdateCenterline();
        // Associated objects left after the change lock the toggle, and emptying them frees it,
        // since many marks take none.
        GetMultipleCenterMarksToggle()->set_sensitivity(Associations().GetCount() == 0);
        Associations().RequireIfEmptied();
    } else if (m_plane->HasChanged()) {
        UpdateCenterline();
        CenterlineUtils::RefreshHandlesForPlane(*this);
    }
    m_plane->UpdatePlanePreview(GetPreviewObject());
    return OM::UpdateResult::tellOwner;
}

void UICompCenterMark::ReturnFocus()
{
    // Focus stays with the associated objects when the user is working there; otherwise it goes
    // back to the objects, ready for the next pick.
    if (!ask_framework()->FindInFocus(m_associatedObjects))
        ask_framework()->SetFocus(m_objects);
}

void UICompCenterMark::TakeMultipleToggle()
{
    if (IsMultiple()) {
        ReturnFocus();
        m_associatedObjects->RemoveAll();
    } else {
        // The list was emptied while the toggle was on, so it is filled again from the builder's
        // current objects.
        FollowWithAssociations();
    }
    m_associatedObjects->set_sensitivity(!IsMultiple());
    UpdateMultipleCenterMarkToggleEvent();
}

// The defining objects have changed

int UICompCenterMark::RemoveCoincidentObjects()
{
    std::vector<Tag> coincident;
    // A code of 0 means that nothing coincides. Otherwise the objects found are taken out of the
    // selection, the user is told, and the code goes back to the caller.
    const int code = GetMarkBuilder()->AskCoincidentObjects(coincident);
    if (!code)
        return 0;
    m_objects->remove_multi(coincident);
    ask_framework()->alert(ERROR_decode(code));
    return code;
}

void UICompCenterMark::UpdateCenterline()
{
    // Comes before the preview, so that the mark is drawn with the angle as it now stands.
    UpdateAssociativeAngle();
    if (CenterlineUtils::FollowObjects(*this) != CenterlineUtils::Change::none) {
        CenterlineUtils::FocusOnLastHandle(*this);
        FollowWithAssociations();
    }
    PreviewAfterSelection();

    // Both warnings come after the preview and may both appear: one concerns retained objects, the
    // other a retained angle whose associative toggle is still on.
    if (HasRetainedAssociativityHandle())
        ask_framework()->alert(Localize("RetainAlertMsg", CenterlineUtils::repairText, "To display alert message"));
    if (IsAngleRetained() && m_settings->GetAssociativeToggleState())
        AskForNewAngle("RetainStatusMsg");
}

// Each of many marks would get the objects of all.
void UICompCenterMark::FollowWithAssociations()
{
    if (!IsMultiple())
        Associations().Follow(GetMarkBuilder()->GetAssocObjectsList());
}

// One mark on several objects has no angle of its own.
void UICompCenterMark::UpdateAssociativeAngle()
{
    const int code = ValidateInputSelections();
    // Three picks with the toggle off share one mark and hide the angle blocks; a single pick, or
    // three with the toggle on, keep them visible.
    const bool isShared = !IsMultiple() && GetMarkBuilder()->GetObjects()->GetAllPicks().size() > 1;
    m_settings->SetAngleGroupVisibility(!isShared);
    m_settings->SetAssociativeAngleVisibility(!isShared);
    m_settings->SetAssociativeToggleVisibility(!isShared);

    const auto& angles = Journalled<JA::AssociativeAngleBuilder>();
    Drawing::AssociativeAngleBuilder* angle = GetMarkBuilder()->GetSettings()->GetAssociativeAngle();
    if (isShared) {
        // The angle is set to 0 and reset only if validation complained about it; being
        // associative is turned off for a shared mark in either case.
        if (code == Annot::angleNeedsOneObject) {
            m_settings->GetAngleField()->set_value(0);
            angles.Reset(angle);
        }
        angles.SetAssociative(angle, false);
        m_settings->refresh_dialog();
    }
    // Evaluates only an associative angle that is not inherited and has no result yet, so an
    // existing result is kept. A shared mark has just lost its associative state in the builder.
    if (!m_settings->AskInheritAngleState() && m_settings->GetAssociativeToggleState() && !angle->GetEvaluated())
        angles.Evaluate(angle);
}

void UICompCenterMark::PreviewAfterSelection()
{
    ActivateExtensionHandle(false);
    DiscardPreviews();
    // With no objects left the edited centerline is hidden; otherwise a preview needs either no
    // retained handle or retained objects that are already in order.
    if (GetLastSelectedObjects().empty())
        ShowEditedCenterline(false);
    else if (!HasRetainedAssociativityHandle() || IsRetainedOKAY())
        DoPreview();
    // Skipped for many marks, which have no associated objects to ask for.
    if (!IsMultiple() && Associations().RequireUsersObjects() && GetEditedCenterline()) {
        ShowEditedCenterline(false);
        ActivateExtensionHandle(false);
    }
}

// Preview

void UICompCenterMark::DoPreview()
{
    ManageDialogForInherit();
    Base::DoPreview();
}

// The menu of a handle

int UICompCenterMark::ask_num_popup_items(GIT_popup_event_s* event)
{
    const bool isLocked = GetEditedCenterline() && GetEditedCenterline()->isLocked;
    // A locked centerline offers no removal. Otherwise there is one item, and the bool adds a
    // second while a retained handle exists, so the sum is 0, 1 or 2 before the items of the
    // settings.
    const int removals = isLocked ? 0 : 1 + HasRetainedAssociativityHandle();
    return removals + m_settings->AskNumPopupItemsForIndividualDistance(event)
        + m_settings->AskNumPopupItemsForShowCenter(event);
}

void UICompCenterMark::Remove()
{
    // Without a current handle there is no object to remove, since each removal here goes by a
    // handle's index.
    if (!GetCurrentHandle())
        return;
    TakeObjectAway(GetCurrentHandleIndex());
    UpdateCenterline();
    // Missing parents are dropped only when the last retained handle is gone; until then they are
    // still needed for the others.
    if (!HasRetainedAssociativityHandle()) {
        m_objects->RemoveMissingParents();
        ask_framework()->RefreshCommand(ask_command());
    }
    if (IsAngleRetained())
        AskForNewAngle("AngleRetainStatusMsg");
    m_objects->refresh_dialog();
    ask_framework()->SetFocus(m_objects);
}

void UICompCenterMark::TakeObjectAway(int handle)
{
    // A retained association is removed through the builder by index; an object still present
    // leaves the selection block, found at the same index in the records.
    if (GetAssociativityHandle(handle)->IsRetained())
        Journalled<JA::BaseCenterMarkBuilder>().RemoveRetainedAssociation(GetMarkBuilder(), handle);
    else
        m_objects->remove(GetMarkBuilder()->GetAssocObjectsList().at(handle).object);
}

}
