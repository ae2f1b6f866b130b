#include "pmi/centerline/PMIUI_UICompCenterMark.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/plane/AnnotUI_UICompPMIPlane.h"
#include "common/builder_start.h"
#include "host/dialog/dialog_items.h"
#include "host/dialog/framework.h"
#include "host/interfaces/centerlines.h"
#include "host/pmi/pmi_object.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

UString Localize(const char* key, const char* text, const char* comment)
{
    return System::L10N::Localize("PMIUI_UICompCenterMark", key, text, comment);
}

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
    GetMarkBuilder()->GetSettings()->SetInheritAngle(false);
    create_tree(ask_builder(), centerline);
    if (!centerline) {
        m_plane->ManageLastUserDefinedOnInit();
        return;
    }
    CreateHandles(GetMarkBuilder()->GetAssocObjectsList());
    SetHiddenAtStart(GetEditedCenterline()->hidden);
    Associations().StartEdit();
    ManageDialogForInherit();
    m_plane->UpdatePlanePreview(GetPreviewObject());
}

void UICompCenterMark::set_default_configuration()
{
    Base::set_default_configuration();
    set_title(Localize("PMICenterMarkDialogTitle", "Center Mark", "MENU -> PMI -> Center Mark"));
    m_objectGroup->set_members({ m_objects, GetMultipleCenterMarksToggle(), m_planeGroup });
    m_objects->set_scope(CenterlineUtils::AskScope());
    m_planeGroup->set_members({ m_plane });
    m_planeGroup->set_title("##41Orientation");
    m_planeGroup->set_group_expanded_state(false);
    Associations().Configure(*m_associatedObjectsGroup, "Associated Objects");
    m_settings->SetInheritAngleVisibility(false);
}

void UICompCenterMark::set_data_from_customer_default(PART_units units)
{
    m_plane->set_data_from_customer_default(units);
    Base::set_data_from_customer_default(units);
}

// The toggle may have a remembered value.
void UICompCenterMark::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    m_associatedObjects->set_sensitivity(!IsMultiple());
}

void UICompCenterMark::ask_dialog_items(MT_item_s* items)
{
    WriteDialogItems({ m_objectGroup, m_associatedObjectsGroup, m_settings, m_inheritGroup }, items);
}

void UICompCenterMark::ManageDialogForInherit()
{
    if (!CenterlineUtils::IsInherited(*this))
        return;
    for (UICOMP* group : { m_objectGroup.Get(), m_associatedObjectsGroup.Get(), m_planeGroup.Get() })
        group->set_visibility(false);
    CenterlineUtils::LockTrackedProperties(*this);
}

bool UICompCenterMark::UpdateViewDependency(OM::Object* object)
{
    return CenterlineUtils::FollowWorkView(*this, *this, object);
}

CenterlineAssociations UICompCenterMark::Associations() { return { *this, *m_associatedObjects }; }

Annot::BaseCenterMarkBuilder* UICompCenterMark::GetMarkBuilder() const
{
    return OM::Cast<Annot::BaseCenterMarkBuilder>(ask_builder());
}

bool UICompCenterMark::IsAngleRetained() const
{
    const auto* edited = OM::Cast<Annot::BaseLineCenterline>(GetEditedCenterline());
    return edited && edited->IsAngleRetained();
}

bool UICompCenterMark::WasPickedByRectangle() const
{
    return SEL_ask_gesture(m_objects->ask_git()->ask_context()) == SEL_rectangle;
}

// What may be picked

void UICompCenterMark::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (client == m_associatedObjects->GetObjects())
        CenterlineUtils::FilterAssociation(*this, object, accept);
    Base::filter(client, object, accept);
}

void UICompCenterMark::ValidateForCircularElipticalOrIntesectionArc(UIFW_git_client* client, Tag object, bool* accept)
{
    if (client != m_associatedObjects->GetObjects())
        Base::ValidateForCircularElipticalOrIntesectionArc(client, object, accept);
}

UIFW_STEP_t UICompCenterMark::step_status(UICOMP* step)
{
    return IsEditingRetained() && GetEditedCenterline()->isLocked ? UIFW_STEP_required : Base::step_status(step);
}

// Reactions

OM::UpdateResult UICompCenterMark::update()
{
    Base::update();
    if (GetMultipleCenterMarksToggle()->ask_event()) {
        TakeMultipleToggle();
    } else if (m_settings->ask_event()) {
        ValidateAssociativeAngleSelection();
        UpdateCenterline();
        ReturnFocus();
    } else if (m_associatedObjects->ask_event()) {
        UpdateCenterline();
        GetMultipleCenterMarksToggle()->set_sensitivity(Associations().GetCount() == 0);
        Associations().RequireIfEmptied();
    } else if (m_plane->ask_event()) {
        UpdateCenterline();
        CenterlineUtils::RefreshHandlesForPlane(*this);
    }
    m_plane->UpdatePlanePreview(GetPreviewObject());
    return OM::UpdateResult::tellOwner;
}

void UICompCenterMark::ReturnFocus()
{
    if (!ask_framework()->FindInFocus(m_associatedObjects))
        ask_framework()->SetFocus(m_objects);
}

void UICompCenterMark::TakeMultipleToggle()
{
    if (IsMultiple()) {
        ReturnFocus();
        m_associatedObjects->RemoveAll();
    } else if (Mirrors()) {
        Associations().Add(CenterlineUtils::AskUnretainedObjects(*this));
    }
    m_associatedObjects->set_sensitivity(!IsMultiple());
    UpdateMultipleCenterMarkToggleEvent();
}

// The defining objects have changed

int UICompCenterMark::RemoveCoincidentObjects()
{
    std::vector<Tag> coincident;
    const int code = GetMarkBuilder()->AskCoincidentObjects(coincident);
    if (!code)
        return 0;
    const bool wasRectangle = WasPickedByRectangle();
    m_objects->remove_multi(coincident);
    if (Mirrors() && !wasRectangle)
        m_associatedObjects->GetObjects()->remove_multi(coincident);
    ask_framework()->alert(ERROR_decode(code));
    return code;
}

void UICompCenterMark::RemoveAssociatedObject(Tag object)
{
    if (Mirrors())
        m_associatedObjects->RemoveObject(object);
}

void UICompCenterMark::UpdateCenterline()
{
    UpdateAssociativeAngle();
    const Records records = GetMarkBuilder()->GetAssocObjectsList();
    const Records& before = GetLastSelectedObjects();

    int changed = 0;
    if (records.size() > before.size()) {
        TakeAdded(records, static_cast<int>(before.size()));
    } else if (records.size() < before.size()) {
        TakeRemoved(records);
    } else {
        changed = CenterlineUtils::FindChanged(records, before, 0);
        if (changed >= 0)
            UpdateAllAssociativityHandles(records);
        if (IsEditingRetained() && GetEditedCenterline()->NeedsRepair() && !IsMultiple()
            && Associations().GetCount() == 0)
            Associations().Add(CenterlineUtils::AskUnretainedObjects(*this));
    }
    if (changed >= 0 && !records.empty())
        MakeLastHandleCurrent(records[changed]);

    UpdateLastSelectedObjects(records);
    MatchIndividualExtensions();
    PreviewAfterSelection(records);

    if (HasRetainedAssociativityHandle())
        ask_framework()->alert(Localize("RetainAlertMsg", CenterlineUtils::repairText, "To display alert message"));
    if (IsAngleRetained() && m_settings->GetAssociativeToggleState())
        AskForNewAngle("RetainStatusMsg");
}

// One mark on several objects has no angle of its own.
void UICompCenterMark::UpdateAssociativeAngle()
{
    const int code = ValidateInputSelections();
    const bool isShared = !IsMultiple() && GetMarkBuilder()->GetObjects()->GetAllPicks().size() > 1;
    m_settings->SetAngleGroupVisibility(!isShared);
    m_settings->SetAssociativeAngleVisibility(!isShared);
    m_settings->SetAssociativeToggleVisibility(!isShared);

    const auto& angles = Journalled<JA::AssociativeAngleBuilder>();
    Drawing::AssociativeAngleBuilder* angle = GetMarkBuilder()->GetSettings()->GetAssociativeAngle();
    if (isShared) {
        if (code == Annot::angleNeedsOneObject) {
            m_settings->GetAngleField()->set_value(0);
            angles.Reset(angle);
        }
        angles.SetAssociative(angle, false);
        m_settings->refresh_dialog();
    }
    if (!m_settings->AskInheritAngleState() && m_settings->GetAssociativeToggleState() && !angle->GetEvaluated())
        angles.Evaluate(angle);
}

void UICompCenterMark::TakeAdded(const Records& records, int first)
{
    Annot::BaseCenterMarkBuilder* builder = GetMarkBuilder();
    const bool mirrors = Mirrors(), wasRectangle = WasPickedByRectangle();
    std::vector<Tag> inRectangle;
    for (int i = first; i < std::ssize(records); i++) {
        AddAssociativityHandle(records[i]);
        if (builder->GetSettings()->GetIndividualDistance())
            Journalled<JA::CenterlineBuilder>().AddIndividualExtension(builder, i + 1, builder->AskExtension());
        if (!mirrors)
            continue;
        if (wasRectangle)
            inRectangle.push_back(records[i].object);
        else if (records[i].type == ANN_ASSOC_object_s::intersection)
            Associations().Add(records[i].GetObjects());
        else
            Associations().Insert(records[i]);
    }
    Associations().Add(inRectangle);
}

void UICompCenterMark::TakeRemoved(const Records& records)
{
    Annot::BaseCenterMarkBuilder* builder = GetMarkBuilder();
    UpdateAllAssociativityHandles(records);
    for (const int i : CenterlineUtils::FindRemoved(records, GetLastSelectedObjects())) {
        if (builder->GetSettings()->GetIndividualDistance())
            Journalled<JA::CenterlineBuilder>().RemoveIndividualExtension(builder, i + 1);
        if (const ANN_ASSOC_object_s& removed = GetLastSelectedObjects()[i];
            !Associations().IsUserSet() && !removed.IsLost())
            Associations().Remove(removed);
    }
}

void UICompCenterMark::MakeLastHandleCurrent(const ANN_ASSOC_object_s& changed)
{
    focus_notify(GetAssociativityHandle(GetAssociativityHandleCount() - 1), true);
    if (Mirrors() && !IsEditingRetained())
        Associations().Insert(changed);
}

void UICompCenterMark::PreviewAfterSelection(const Records& records)
{
    ActivateExtensionHandle(false);
    DiscardPreviews();
    if (records.empty())
        ShowEditedCenterline(false);
    else if (!HasRetainedAssociativityHandle() || IsRetainedOKAY())
        DoPreview();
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

void UICompCenterMark::SetPreviewCenterlineEntity(int n, Tag entity)
{
    SetNthPreviewCenterlineEntity(n, entity);
    if (n == 0)
        m_plane->SetPreviewObject(entity);
}

// The menu of a handle

int UICompCenterMark::ask_num_popup_items(GIT_popup_event_s* event)
{
    const bool isLocked = GetEditedCenterline() && GetEditedCenterline()->isLocked;
    const int removals = isLocked ? 0 : 1 + HasRetainedAssociativityHandle();
    return removals + m_settings->AskNumPopupItemsForIndividualDistance(event)
        + m_settings->AskNumPopupItemsForShowCenter(event);
}

void UICompCenterMark::Remove()
{
    if (!GetCurrentHandle())
        return;
    RemoveCurrentObject();
    if (!HasRetainedAssociativityHandle()) {
        m_objects->RemoveMissingParents();
        ask_framework()->RefreshCommand(ask_command());
    }
    if (IsAngleRetained())
        AskForNewAngle("AngleRetainStatusMsg");
    m_objects->refresh_dialog();
    ask_framework()->SetFocus(m_objects);
}

void UICompCenterMark::RemoveCurrentObject()
{
    const int index = GetCurrentHandleIndex();
    const bool isRetained = GetCurrentHandle()->IsRetained();
    if (isRetained) {
        Journalled<JA::BaseCenterMarkBuilder>().RemoveRetainedAssociation(GetMarkBuilder(), index);
        m_objects->refresh_dialog();
    } else {
        m_objects->remove(GetMarkBuilder()->GetAssocObjectsList().at(index).object);
    }
    UpdateCenterline();

    // With the counts level again, the associated objects are repaired.
    if (isRetained)
        UpdateCenterline();
}

}
