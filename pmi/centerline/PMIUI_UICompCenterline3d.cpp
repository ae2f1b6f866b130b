/*
 * Runs the dialog that creates or edits 3D centerlines, keeping picks, handles, associated objects
 * and preview in step with the builder. A change of the picks goes from update through
 * TakeSelection to UpdateSelectionEvent, which compares the builder's records with those last seen
 * and then adjusts associations, current handle and preview. The index of the current handle is
 * held by both dialog and builder, and MakeCurrent sets the two together.
 */
#include "pmi/centerline/PMIUI_UICompCenterline3d.h"

#include "common/builder_start.h"
#include "host/dialog/dialog_items.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/centerlines.h"
#include "host/pmi/pmi_object.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

// Start

void UICompCenterline3d::init(OM::MethodicObject* centerline)
{
    Base::init(centerline);
    SetBuilder(StartBuilder(&JA::CenterlineCollection::CreatePmiCenterline3dBuilder, OM_ask_object_tag(centerline),
        "Create Centerline3dBuilder failed"));
    // The tree is made from the builder, so SetBuilder has to come first. StartEdit in turn reads
    // the builder's records and uses the blocks, so it comes last.
    create_tree(ask_builder(), centerline);
    if (centerline)
        StartEdit();
}

void UICompCenterline3d::StartEdit()
{
    const Annot::CenterlineObject* edited = GetEditedCenterline();
    const Records records = GetAxisBuilder()->GetAssocObjectsList();
    CreateHandles(records);
    // Three handles give index 2, none gives -1; hence the test of the current handle that
    // follows.
    SetCurrentHandleIndex(GetAssociativityHandleCount() - 1);
    if (AnnotUI::AssociativityHandle* current = GetCurrentHandle())
        current->Activate(true);
    SetHiddenAtStart(edited->hidden);
    Associations().StartEdit();

    if ((!HasRetainedAssociativityHandle() && !records.empty()) || IsRetainedOKAY()) {
        DoPreview();
        return;
    }
    ask_framework()->alert(
        records.empty() ? "Associativity object for centerline is invalid" : CenterlineUtils::repairText);
    if (records.empty() && !GetAxisBuilder()->AcceptsAssociation(*edited))
        DoPreview();
    ActivateExtensionHandle(false);
}

void UICompCenterline3d::set_default_configuration()
{
    Base::set_default_configuration();
    set_title(System::L10N::Localize(
        "PMIUI_UICompCenterline3d", "PMICenterlineDialogTitle", "Centerline", "MENU -> PMI -> Centerline"));
    m_objects->set_scope(CenterlineUtils::AskScope());
    GetKeepCurrentHandleToggle()->set_visibility(false);
    m_associatedObjects->set_sensitivity(m_objects->ask_picks().size() < 2);
    Associations().Configure(*m_associatedObjectsGroup, "Associated Objects");
    // Has to follow Configure, which makes the associated objects a required step; for an
    // inherited centerline this call makes them optional again.
    ManageDialogForInherit();
}

void UICompCenterline3d::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    if (!m_settings->GetIndividualDistanceSensitivity())
        m_settings->SetExtensionSensitivity(false);
}

void UICompCenterline3d::ask_dialog_items(MT_item_s* items)
{
    WriteDialogItems({ m_objectGroup, m_associatedObjectsGroup, m_settings, m_inheritGroup }, items);
}

void UICompCenterline3d::ManageDialogForInherit()
{
    if (!CenterlineUtils::IsInherited(*this))
        return;
    m_objectGroup->set_visibility(false);
    // The group gets hidden, so a step still required there could not be filled by the user.
    UI::FW::SetEnumProperty(m_associatedObjects, "StepStatus", UIFW_STEP_optional);
    m_associatedObjectsGroup->set_visibility(false);
    CenterlineUtils::LockTrackedProperties(*this);
}

// What may be picked

bool UICompCenterline3d::IsBoundToOneCenterline()
{
    // Once the user empties the associated objects, the count is 0 and the filter lets further
    // defining objects through again.
    return !GetEditedCenterline() && !m_objects->ask_picks().empty() && Associations().IsUserSet()
        && Associations().GetCount() > 0;
}

void UICompCenterline3d::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (client == m_objects.Get() && IsBoundToOneCenterline())
        *accept = false;
    else if (client == m_associatedObjects->GetObjects())
        CenterlineUtils::FilterAssociation(*this, object, accept);
    Base::filter(client, object, accept);
}

// Reactions

OM::UpdateResult UICompCenterline3d::update()
{
    const bool hasChanged = UpdateUICompEvents();
    if (m_objects->HasChanged()) {
        TakeSelection();
        // Leaves before the preview at the end, because UpdateSelectionEvent has already made one.
        return OM::UpdateResult::tellOwner;
    }
    if (m_settings->HasChanged()) {
        MatchIndividualExtensions();
        if (!ask_framework()->FindInFocus(m_associatedObjects))
            ask_framework()->SetFocus(m_objects);
    } else if (m_associatedObjects->HasChanged()) {
        UpdateSelectionEvent();
        // Covers the retained centerline, which RequireUsersObjects, called within
        // UpdateSelectionEvent, passes over.
        Associations().RequireIfEmptied();
    }
    if (hasChanged)
        DoPreview();
    return OM::UpdateResult::tellOwner;
}

void UICompCenterline3d::TakeSelection()
{
    const int code = ValidateInputSelections();
    if (m_objects->ask_picks().size() > 1) {
        // Associations go with a single centerline, so from the second pick on they are emptied
        // and greyed. UpdateSelectionEvent enables them again when one record is left.
        m_associatedObjects->set_sensitivity(false);
        m_associatedObjects->RemoveAll();
    }
    UpdateSelectionEvent();
    // Missing input is not reported, so taking away the last pick brings no message.
    if (code && code != Annot::inputIsMissing)
        ask_framework()->alert(ERROR_decode(code));
}

void UICompCenterline3d::UpdateSelectionEvent()
{
    using enum CenterlineUtils::Change;
    const CenterlineUtils::Change change = CenterlineUtils::FollowObjects(*this);
    // FollowObjects has just stored the builder's current records here, so this must be read after
    // it.
    const Records& records = GetLastSelectedObjects();
    if (records.size() == 1)
        m_associatedObjects->set_sensitivity(true);
    // For no record or several, the empty list makes Follow take out what it had put in, unless
    // the user has edited the associations.
    if (change != none)
        Associations().Follow(records.size() == 1 ? records : Records());
    if (!IsAnyAssocObjectStillRetained(records, GetAxisBuilder()->GetRetainedObjects()))
        GetAxisBuilder()->SetRetainedObjectCount(0);

    // After a removal or replacement the current index stays if it still has a handle; after an
    // addition it stays only if the toggle asks for that. Otherwise the last handle takes over:
    // with four handles after an addition and the toggle off, index 3 becomes current.
    if (GetCurrentHandle() && (change != added || GetKeepCurrentHandleToggle()->ask_value()))
        MakeCurrent(GetCurrentHandleIndex());
    else if (change != none)
        MakeCurrent(GetAssociativityHandleCount() - 1);
    DoPreview();
    if (AnnotUI::AssociativityHandle* current = GetCurrentHandle()) {
        if (change == added || change == removed)
            focus_notify(current, true);
        else
            current->Activate(true);
    }
    if (Associations().RequireUsersObjects())
        DoPreview();
}

void UICompCenterline3d::MakeCurrent(int handle)
{
    SetCurrentHandleIndex(handle);
    // The call is journalled, so it is left out when the builder already has this index.
    if (handle != GetAxisBuilder()->GetIndex())
        Journalled<JA::BaseCenterline3dBuilder>().SetIndex(GetAxisBuilder(), handle);
    GetAxisBuilder()->DeleteOnPathCurve();
}

// Focus

void UICompCenterline3d::focus_notify(OM::Object* object, bool gained)
{
    const auto* handle = OM::Cast<AnnotUI::AssociativityHandle>(object);
    if (gained && handle) {
        FocusOnHandle(*handle);
        if (!CenterlineUtils::IsInherited(*this))
            ask_framework()->SetFocus(m_objects);
    } else if (gained && object == m_objects) {
        // The builder's index can be -1 after the last handle has gone, so the range is tested
        // before the handle is fetched.
        if (const int index = GetAxisBuilder()->GetIndex(); index >= 0 && index < GetAssociativityHandleCount())
            GetAssociativityHandle(index)->focus(true);
        if (IsBoundToOneCenterline())
            ask_framework()->alert("Remove all Associated Objects to create multiple 3D centerlines ");
    }
    UICOMP::focus_notify(object, gained);
}

void UICompCenterline3d::FocusOnHandle(const AnnotUI::AssociativityHandle& focused)
{
    for (int i = 0; i < GetAssociativityHandleCount(); i++)
        if (GetAssociativityHandle(i) == &focused)
            MakeCurrent(i);
    GetCurrentHandle()->focus(true);

    // Input is validated only while no handle is retained. The extension handle becomes active if
    // that holds, validation gives 0 and a preview object exists.
    const bool isWhole = !HasRetainedAssociativityHandle();
    const int code = isWhole ? ValidateInputSelections() : 0;
    if (code)
        ask_framework()->alert(ERROR_decode(code));
    ActivateExtensionHandle(isWhole && !code && GetPreviewObject());
}

// The menu of a handle

int UICompCenterline3d::ask_num_popup_items(GIT_popup_event_s* event)
{
    const Annot::CenterlineObject* edited = GetEditedCenterline();
    // Counts as 0 or 1 in the sum below: two entries for the individual distance and an offered
    // removal make three.
    const bool offersRemoval = !edited || (!edited->IsRetained() && !edited->isLocked);
    return m_settings->AskNumPopupItemsForIndividualDistance(event) + offersRemoval;
}

void UICompCenterline3d::Remove()
{
    if (!GetCurrentHandle())
        return;
    TakeObjectAway(GetCurrentHandleIndex());
    UpdateSelectionEvent();
    ask_framework()->SetFocus(m_objects);
    ask_framework()->RefreshCommand(ask_command());
}

void UICompCenterline3d::TakeObjectAway(int handle)
{
    m_objects->remove(GetAxisBuilder()->GetAssocObjectsList().at(handle).object);
    // The handle can still be asked after its object was removed, since handles follow the records
    // only in UpdateSelectionEvent, which Remove calls next.
    if (GetAssociativityHandle(handle)->IsRetained())
        GetAxisBuilder()->SetRetainedObjectCount(0);
}

}
