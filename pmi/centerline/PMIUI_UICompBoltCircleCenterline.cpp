#include "pmi/centerline/PMIUI_UICompBoltCircleCenterline.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/plane/AnnotUI_UICompPMIPlane.h"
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

UString Localize(const char* key, const char* text, const char* comment)
{
    return System::L10N::Localize("PMIUI_UICompBoltCircleCenterline", key, text, comment);
}

void AskForNewCenter(const char* key)
{
    UIFW_ask_uifw()->alert(Localize(key, "Select new object for center point to repair centerline.", "Edit->AlertMsg"));
}

}

// Start

void UICompBoltCircleCenterline::init(OM::MethodicObject* centerline)
{
    Base::init(centerline);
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
    CreateHandles(GetCircleBuilder()->GetHandledRecords());
    if (HasRetainedAssociativityHandle())
        GetOptionControl()->set_sensitivity(false);
    if (edited->isLegacy)
        m_settings->SetIndividualDistanceSensitivity(false);
    m_hideStatusOnCenterline = edited->hidden;
    SetHiddenAtStart(m_hideStatusOnCenterline);
    Associations().StartEdit();
    ManageDialogForInherit();
    m_plane->UpdatePlanePreview(GetPreviewObject());
}

void UICompBoltCircleCenterline::set_default_configuration()
{
    Base::set_default_configuration();
    set_title(Localize("UIBlockTitle", "Bolt Circle Centerline", "DisplayClassName"));
    m_objectGroup->set_members({ m_objects, GetOptionControl(), m_planeGroup });
    m_objects->set_scope(CenterlineUtils::AskScope());
    m_planeGroup->set_members({ m_plane });
    m_planeGroup->set_title("##41Orientation");
    m_planeGroup->set_group_expanded_state(false);
    Associations().Configure(
        *m_associatedObjectsGroup, Localize("AssociatedObjectsTitle", "Associated Objects", "DisplayInUI"));
    m_settings->SetInheritAngleVisibility(false);
}

void UICompBoltCircleCenterline::set_data_from_customer_default(PART_units units)
{
    m_plane->set_data_from_customer_default(units);
    Base::set_data_from_customer_default(units);
}

// The type may be a remembered one.
void UICompBoltCircleCenterline::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    ShowCueOfType(GetCircleBuilder()->GetType());
    ShowCueOfSelection();
}

void UICompBoltCircleCenterline::ask_dialog_items(MT_item_s* items)
{
    WriteDialogItems({ m_objectGroup, m_associatedObjectsGroup, m_inheritGroup, m_settings }, items);
}

void UICompBoltCircleCenterline::ManageDialogForInherit()
{
    if (!CenterlineUtils::IsInherited(*this))
        return;
    for (UICOMP* block : std::initializer_list<UICOMP*> {
             m_objectGroup, m_associatedObjectsGroup, m_inheritGroup, m_planeGroup, ask_types_block() })
        block->set_visibility(false);
    CenterlineUtils::LockTrackedProperties(*this);
}

bool UICompBoltCircleCenterline::UpdateViewDependency(OM::Object* object)
{
    return CenterlineUtils::FollowWorkView(*this, *this, object);
}

CenterlineAssociations UICompBoltCircleCenterline::Associations() { return { *this, *m_associatedObjects }; }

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
    if (client == m_associatedObjects->GetObjects() || client == m_plane->GetUserDefinedCSYS())
        CenterlineUtils::FilterAssociation(*this, object, accept);
    Base::filter(client, object, accept);
}

void UICompBoltCircleCenterline::ValidateForCircularElipticalOrIntesectionArc(
    UIFW_git_client* client, Tag object, bool* accept)
{
    if (client != m_associatedObjects->GetObjects())
        Base::ValidateForCircularElipticalOrIntesectionArc(client, object, accept);
}

UIFW_STEP_t UICompBoltCircleCenterline::step_status(UICOMP* step)
{
    if (step != m_objects || !GetEditedCircle())
        return Base::step_status(step);
    const std::size_t picks = GetCircleBuilder()->GetObjects()->GetAllPicks().size();
    if (!GetCircleBuilder()->HasCenterPoint()) {
        if (picks >= GetCircleBuilder()->CountFewestObjects())
            return UIFW_STEP_satisfied;
        ShowEditedCenterline(false);
    } else if (HasLostCenter() || picks < GetCircleBuilder()->CountFewestObjects()) {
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
    if (m_plane->ask_event()) {
        TakePlane();
    } else if (m_associatedObjects->ask_event()) {
        Associations().MarkUserSet();
        UpdateSelectionEvent();
        Associations().RequireIfEmptied();
    }
    m_plane->UpdatePlanePreview(GetPreviewObject());
    return OM::UpdateResult::tellOwner;
}

void UICompBoltCircleCenterline::TakePlane()
{
    if (auto* shown = OM::TagToTypedPointer<CircleCenterline>(GetPreviewObject()))
        shown->SetPlane(GetCircleBuilder()->GetPlane()->GetCsysTag());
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
    if (edited && edited->GetCreationType() == type)
        return;
    UpdateTypeBlockChangeEvent();
    m_associatedObjects->RemoveAll();
    DiscardPreviews();
    if (edited) {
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
    const int formerCenters = 1 - CountCenters();
    if (builder->GetSettings()->GetIndividualDistance())
        for (int entry = static_cast<int>(GetLastSelectedObjects().size()) - formerCenters; entry >= 1; entry--)
            Journalled<JA::CenterlineBuilder>().RemoveIndividualExtension(builder, entry);
    SetLastSelectedObjectCount(0);
    m_objects->remove_all();
    SetAssociativityHandleCount(0);
    ActivateExtensionHandle(false);
}

void UICompBoltCircleCenterline::ForgetLostObjects()
{
    if (HasRetainedAssociativityHandle())
        return;
    GetOptionControl()->set_sensitivity(true);
    RemoveMissingParents();
    ask_framework()->RefreshCommand(ask_command());
}

// The defining objects have changed

void UICompBoltCircleCenterline::UpdateSelectionEvent()
{
    const Records records = GetCircleBuilder()->GetAssocObjectsList();
    const Records& before = GetLastSelectedObjects();
    ShowCueOfSelection();

    int changed = 0;
    if (records.size() > before.size()) {
        TakeAdded(records, static_cast<int>(before.size()));
    } else if (records.size() < before.size()) {
        TakeRemoved(records);
    } else {
        changed = CenterlineUtils::FindChanged(records, before, CountCenters());
        if (changed >= 0)
            UpdateAllAssociativityHandles(GetCircleBuilder()->GetHandledRecords());
        if (IsEditingRetained() && GetEditedCircle()->NeedsRepair())
            RepairAssociatedObjects();
    }
    if (changed >= 0 && !records.empty())
        MakeLastHandleCurrent(records[changed]);

    UpdateLastSelectedObjects(records);
    PreviewAfterSelection(records);
    if (!HasRetainedAssociativityHandle())
        GetOptionControl()->set_sensitivity(true);
}

void UICompBoltCircleCenterline::ShowCueOfSelection()
{
    constexpr const char* centerComment = "m_locations->centerpointPosition";
    if (GetCircleBuilder()->HasCenterPoint() && HasLostCenter())
        m_objects->set_cue(Localize("CenterPtPosition", centerCue, centerComment));
    else if (!m_objects->ask_picks().empty())
        m_objects->set_cue(Localize("CenterlinePosition", holesCue, "m_locations->centerlinePosition"));
    else if (GetCircleBuilder()->HasCenterPoint())
        m_objects->set_cue(Localize("CenterPointPosition", centerCue, centerComment));
}

void UICompBoltCircleCenterline::TakeAdded(const Records& records, int first)
{
    Annot::CircleCenterlineBuilder* builder = GetCircleBuilder();
    CenterlineAssociations associations = Associations();
    for (int i = first; i < std::ssize(records); i++) {
        if (const int entry = i + 1 - CountCenters(); entry >= 1) {
            AddAssociativityHandle(records[i]);
            if (builder->GetSettings()->GetIndividualDistance())
                Journalled<JA::CenterlineBuilder>().AddIndividualExtension(builder, entry, builder->AskExtension());
        }
        if (associations.IsUserSet())
            continue;
        if (records[i].type != ANN_ASSOC_object_s::intersection)
            associations.Insert(records[i]);
        else
            for (const Tag object : records[i].GetObjects())
                associations.Add({ object });
    }
}

void UICompBoltCircleCenterline::TakeRemoved(const Records& records)
{
    Annot::CircleCenterlineBuilder* builder = GetCircleBuilder();
    UpdateAllAssociativityHandles(builder->GetHandledRecords());
    if (builder->GetSettings()->GetIndividualDistance())
        for (const int i : CenterlineUtils::FindRemoved(records, GetLastSelectedObjects()))
            if (const int entry = i + 1 - CountCenters(); entry >= 1)
                Journalled<JA::CenterlineBuilder>().RemoveIndividualExtension(builder, entry);

    if (Associations().IsUserSet())
        return;
    m_associatedObjects->RemoveAll();
    for (const ANN_ASSOC_object_s& record : Annot::WithoutLost(records)) {
        Associations().Insert(record);
        m_associatedObjects->AddObject(record.object2);
    }
}

// Those of a centerline that has lost them all, or all but its center, are filled anew.
void UICompBoltCircleCenterline::RepairAssociatedObjects()
{
    const std::vector<Tag> objects = CenterlineUtils::AskUnretainedObjects(*this);
    if (const int present = Associations().GetCount(); present <= CountCenters())
        for (int i = present; i < std::ssize(objects); i++)
            Associations().Add({ objects[i] });
}

void UICompBoltCircleCenterline::MakeLastHandleCurrent(const ANN_ASSOC_object_s& changed)
{
    if (const int last = GetAssociativityHandleCount() - 1; last >= 0)
        focus_notify(GetAssociativityHandle(last), true);
    if (!Associations().IsUserSet() && !IsEditingRetained())
        Associations().Insert(changed);
}

void UICompBoltCircleCenterline::PreviewAfterSelection(const Records& records)
{
    ActivateExtensionHandle(false);
    DiscardPreviews();
    if (records.size() < GetCircleBuilder()->CountFewestObjects())
        ShowEditedCenterline(false);
    if (HasLostCenter())
        m_canEdit = true;

    const bool waitsForRepair =
        IsAnyAssocObjectStillRetained(records, GetCircleBuilder()->GetRetainedObjects()) && !IsRetainedOKAY();
    if ((ValidateInputSelections() == 0 || m_canEdit) && !waitsForRepair)
        DoPreview();
    if (Associations().RequireUsersObjects() && GetEditedCircle()) {
        ShowEditedCenterline(false);
        ActivateExtensionHandle(false);
    }
}

// Preview

void UICompBoltCircleCenterline::DoPreview()
{
    ManageDialogForInherit();
    if (CircleCenterline* edited = GetEditedCircle(); edited && !okay() && m_canEdit) {
        // A new center counts only once the centerline has it.
        GetCircleBuilder()->UpdateCenterline(edited->GetTag());
        m_canEdit = false;
    }
    Base::DoPreview();
}

void UICompBoltCircleCenterline::SetPreviewCenterlineEntity(int n, Tag entity)
{
    SetNthPreviewCenterlineEntity(n, entity);
    if (n == 0)
        m_plane->SetPreviewObject(entity);
}

// Removal and repair

void UICompBoltCircleCenterline::Remove()
{
    if (!GetCurrentHandle() && GetCircleBuilder()->HasCenterPoint()) {
        RemoveCenterPoint();
    } else if (IsValidAssociativityHandleToRemove()) {
        RemoveCurrentObject();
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

void UICompBoltCircleCenterline::RemoveCurrentObject()
{
    const Records records = GetCircleBuilder()->GetAssocObjectsList();
    const int index = GetCurrentHandleIndex() + CountCenters();
    if (index >= std::ssize(records))
        return;
    const bool isRetained = GetCurrentHandle()->IsRetained();
    if (isRetained) {
        Journalled<JA::CircleCenterlineBuilder>().RemoveRetainedAssociation(GetCircleBuilder(), index);
    } else {
        RemoveObject(records[index]);
        if (!Associations().IsUserSet())
            Associations().Remove(records[index]);
    }
    UpdateSelectionEvent();

    // With the counts level again, the associated objects are repaired.
    if (isRetained)
        UpdateSelectionEvent();
}

void UICompBoltCircleCenterline::UpdateCenterPointObjectDeselection()
{
    Annot::CircleCenterlineBuilder* builder = GetCircleBuilder();
    if (!builder->HasCenterPoint() || builder->GetObjects()->GetAllPicks().empty())
        return;
    if (builder->IsInPMIEdit() && IsEditingRetained() && HasLostCenter() && IsCenterLost()) {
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

void UICompBoltCircleCenterline::MakeLastPickTheCenter()
{
    if (const int code = RemoveLastObjectIfCenterlineIsRetained(m_objects)) {
        ask_framework()->alert(ERROR_decode(code));
        return;
    }
    SELECT_OBJECT_LIST* list = GetCircleBuilder()->GetObjects();
    std::vector<SELECT_OBJECT_pick_s> picks = list->GetPicks();
    if (picks.empty())
        return;
    std::rotate(picks.begin(), picks.end() - 1, picks.end());

    const bool mirrors = !Associations().IsUserSet();
    m_objects->remove_all();
    if (mirrors)
        m_associatedObjects->RemoveAll();
    for (const SELECT_OBJECT_pick_s& pick : picks) {
        if (Journalled<JA::SelectObjectList>().AddPick(list, pick) && mirrors) {
            m_associatedObjects->AddObject(pick.object);
            m_associatedObjects->AddObject(pick.object2);
        }
    }
    m_objects->refresh_dialog();
    GetEditedCircle()->RemoveSmartCenter();

    for (const Tag object : GetCircleBuilder()->GetObjectsToDrop()) {
        m_objects->remove(object);
        m_associatedObjects->RemoveObject(object);
    }
}

}
