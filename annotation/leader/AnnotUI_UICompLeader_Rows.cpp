/*
 * Runs the list of leaders: which rows there are, how new ones start and what follows when one
 * goes. The last row may be a waiting one without a leader, which takes the next pick; once it has
 * its leader, another is appended as long as the limit allows. Settings pass from a row to the
 * next through the seed, so they must be copied there before the new row is made. Changes to the
 * list renumber the rows and their columns, and DestroyRow sees to it that the list does not stay
 * empty.
 */
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/toggles.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/dialog_memory.h"
#include "host/dialog/framework.h"
#include "host/dialog/handles.h"
#include "host/interfaces/points_and_sections.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

// By leader type.
constexpr const char* typeTexts[] = { "##01Plain", "All Around", "Without Stub", "Flag", "Datum", "Dot Terminated",
    "Extension", "All Over" };

}

// Which rows there are

std::vector<UICompLeaderData*> UICompLeader::GetRows() const
{
    // Empty slots of the list are left out, so a position in the result need not be the index in
    // m_leaders.
    std::vector<UICompLeaderData*> rows;
    for (UICOMP* item : m_leaders->ask_comps())
        if (item)
            rows.push_back(static_cast<UICompLeaderData*>(item));
    return rows;
}

UICompLeaderData* UICompLeader::GetFirstNonNullLeader() const
{
    UICOMP* row = nullptr;
    for (int i = 0; i < m_leaders->ask_num_comps() && !row; i++)
        row = m_leaders->GetObjectAtIndex(i);
    return static_cast<UICompLeaderData*>(row);
}

UICompLeaderData* UICompLeader::GetLastRow() const
{
    UICOMP* row = nullptr;
    for (int i = m_leaders->ask_num_comps(); i > 0 && !row; i--)
        row = m_leaders->GetObjectAtIndex(i - 1);
    return static_cast<UICompLeaderData*>(row);
}

std::vector<UICompLeaderData*> UICompLeader::GetDefinedRows() const
{
    std::vector<UICompLeaderData*> rows = GetRows();
    std::erase_if(rows, [](const UICompLeaderData* row) { return !row->IsLeaderDefined(); });
    return rows;
}

UICompLeaderData* UICompLeader::GetCurrentUICompLeaderData() const
{
    return static_cast<UICompLeaderData*>(m_leaders->ask_selected_comp());
}

// Gives null for a tag that is no handle, and for a handle whose owner is not a row.
UICompLeaderData* UICompLeader::FindRowOfHandle(Tag handle)
{
    const auto* found = OM::TagToTypedPointer<UIFW_handle>(handle);
    return found ? OM::Cast<UICompLeaderData>(found->GetOwner()) : nullptr;
}

void UICompLeader::Select(UICompLeaderData* row)
{
    m_leaders->set_selected_comp(row, false);
    UIFW& framework = *UIFW_ask_uifw();
    // Focus moves to the row only if it is already somewhere in this block. A selection made while
    // the user works elsewhere does not pull it over.
    if (framework.FindInFocus(this) && !framework.FindInFocus(row))
        framework.SetFocus(row);
}

// Still returns null when the list has no rows.
UICompLeaderData* UICompLeader::EnsureSelectedRow()
{
    if (!GetCurrentUICompLeaderData())
        m_leaders->set_selected_comp(GetFirstNonNullLeader());
    return GetCurrentUICompLeaderData();
}

UICompLeaderData* UICompLeader::GetNewLeaderComponent() const
{
    UICompLeaderData* last = GetLastRow();
    // The row returned may already have its leader, which then means that there is room for one
    // more. With a limit of 3 and two defined rows, the second is returned; with three defined
    // rows the result is null. Callers therefore test IsLeaderDefined on it.
    const bool isFree = last && (!last->IsLeaderDefined() || GetMaximumAllowableLeaders() > GetNumberOfLeadersInList());
    return isFree ? last : nullptr;
}

// The row must not be null, as it is read when it equals the last row.
bool UICompLeader::IsWaitingForLeader(const UICompLeaderData* row) const
{
    return row == GetLastRow() && !row->IsLeaderDefined();
}

// Counts from 1: the third row gives 3, and a row that is not on the list gives 0.
int UICompLeader::GetLeaderIndexForInstance(const UICompLeaderData* row) const
{
    const std::vector<UICompLeaderData*> rows = GetRows();
    const auto found = std::ranges::find(rows, row);
    return found == rows.end() ? 0 : static_cast<int>(found - rows.begin()) + 1;
}

bool UICompLeader::IsLeaderWithExtensionLine() const
{
    const UICompLeaderData* only = nullptr;
    for (int i = 0; i < m_leaders->ask_num_comps(); i++) {
        const auto* row = static_cast<const UICompLeaderData*>(m_leaders->GetObjectAtIndex(i));
        if (!row || !row->IsLeaderDefined())
            continue;
        // A second defined leader settles it: the anchor counts only for one that stands alone.
        // Waiting rows are passed over.
        if (only)
            return false;
        only = row;
    }
    return only && only->GetLeaderData()->GetCentersAnchor();
}

bool UICompLeader::IsDatumLeaderPresent() const
{
    return std::ranges::count(GetRows(), UICompLeaderData::datum, &UICompLeaderData::GetLeaderType) > 0;
}

// The type of the first row decides for the whole list. A setting of 4 allows 4 plain leaders but
// only 1 flag. A setting of 0 means no limit, or 1 if the leaders are controlled by the client.
int UICompLeader::GetMaximumAllowableLeaders() const
{
    constexpr int noLimit = 10000;
    const UICompLeaderData* first = GetFirstNonNullLeader();
    if (!first)
        return noLimit;
    const int setting = m_maxLeadersAllowedSetting;
    const UICompLeaderData::LeaderType type = first->GetLeaderType();
    const bool isOnlyOne = type == UICompLeaderData::flag || type == UICompLeaderData::extension
        || (type == UICompLeaderData::datum && !m_allowCombiningDatumAndPlainLeaders)
        || (m_isClientControlledLeader && setting <= 0) || m_parallelToScreen || IsLeaderWithExtensionLine();
    if (isOnlyOne)
        return 1;
    return setting > 0 ? setting : noLimit;
}

bool UICompLeader::CanAddNewLeader() const
{
    // A free row is not enough. With a limit of 1, one defined leader and a waiting row behind it,
    // GetNewLeaderComponent finds the waiting row, but the count of defined leaders refuses it.
    return GetNewLeaderComponent() && GetNumberOfDefinedLeaders() < GetMaximumAllowableLeaders();
}

void UICompLeader::UpdateAllColumns()
{
    int number = 0;
    for (UICompLeaderData* row : GetRows()) {
        row->SetLeaderIndex(++number);
        // The waiting row shows a word in place of its number, though it has been given its index
        // like the others.
        m_leaders->set_column(row, 0, IsWaitingForLeader(row) ? nat110("##04New") : std::to_string(number));
        m_leaders->set_column(row, 1, nat110(typeTexts[row->GetLeaderType()]));
        m_leaders->set_column(row, 2, std::to_string(row->GetNumSelectedJogs()));
    }
}

void UICompLeader::SyncComponentWithBuilder()
{
    EnsureSelectedRow();
    UpdateAllColumns();
    for (UICompLeaderData* row : GetRows())
        ApplyUIRulesToInstance(row);
}

void UICompLeader::ReplaceLeaderType(ANN_LEADER_type_t former, ANN_LEADER_type_t type)
{
    // The definition is changed as a local value and then written back to the row. Rows of other
    // types are left untouched.
    for (UICompLeaderData* row : GetRows())
        if (Annot::LeaderDefinition leader = row->GetLeaderDefinition(); leader.GetLeaderType() == former) {
            leader.SetLeaderType(type);
            row->SetLeaderDefinition(leader);
        }
    UpdateAllColumns();
}

// New rows

UICompLeaderData& UICompLeader::GetSeed() const { return static_cast<UICompLeaderData&>(*m_leaders->ask_seed()); }

// The length of a perpendicular stub belongs to its leader's place.
void UICompLeader::TakeSettings(UICompLeaderData& former)
{
    UICompLeaderData& seed = GetSeed();
    DialogMemory::Copy(former, seed);
    // Switched off in the seed, or the next row would start out with the former one's jog setting.
    seed.GetJogToggle()->set_value(false);
    // A length of 0, as a leader without stub may leave behind, would give the next leader no
    // stub. It is replaced with the preferred length, as is one that came from a right angle.
    if (seed.GetStubSize()->ask_value() == 0 || former.GetLeaderDefinition().stubPerpendicular)
        seed.GetStubSize()->set_value(ANN_GBL_ask_stub_size());
}

void UICompLeader::TakeSettingsForNext(UICompLeaderData* former)
{
    if (!former)
        return;
    // After a datum the next row takes over nothing but a type, and that becomes plain. After any
    // other type it takes the full settings.
    if (former->GetLeaderType() == UICompLeaderData::datum)
        TakeTypeForNext(*former);
    else
        TakeSettings(*former);
}

void UICompLeader::TakeTypeForNext(const UICompLeaderData& former)
{
    const UICompLeaderData::LeaderType type = former.GetLeaderType();
    GetSeed().GetTerminatorTypeComp()->set_value(type == UICompLeaderData::datum ? UICompLeaderData::plain : type);
}

// A row for an existing leader is built from that leader. A new one also gets the dialog owner's
// properties from the list.
UICompLeaderData* UICompLeader::CreateRow(OM::MethodicObject* leader)
{
    if (leader)
        return UICompLeaderDataFactory::Create(leader, this);
    UICompLeaderData* row = UICompLeaderDataFactory::CreateNew(this);
    m_leaders->CopyDialogOwnerProperties(row);
    return row;
}

UICompLeaderData* UICompLeader::CreateNewInstance()
{
    UICompLeaderData* row = CreateRow(nullptr);
    // The row has to be on the list before the columns are written, because IsWaitingForLeader
    // looks for it in last place. The add button goes off since this row is now free to take a
    // leader.
    m_leaders->append(row, {}, true);
    m_leaders->set_add_button_sensitivity(false);
    Select(row);
    ApplyUIRulesToInstance(row);
    UpdateAllColumns();
    return row;
}

void UICompLeader::CreateNewInstanceIfListIsEmpty()
{
    if (GetRows().empty())
        CreateNewInstance();
}

bool UICompLeader::InitiateCreation()
{
    if (GetNumberOfLeadersInList() >= GetMaximumAllowableLeaders())
        return false;
    // Must come before CreateNewInstance, which selects the new row and so changes which one is
    // current.
    TakeSettingsForNext(GetCurrentUICompLeaderData());
    CreateNewInstance();
    m_forceFocusChangeOnAdd = true;
    return true;
}

void UICompLeader::ManageNewItemAvailability()
{
    UICompLeaderData* last = GetNewLeaderComponent();
    const bool isOnlyOne = m_parallelToScreen || IsLeaderWithExtensionLine();
    // A waiting row has no use once only one leader is allowed, so it goes, unless it is the first
    // row and thus the only one. In the other case the last row has got its leader and is done
    // with jogs, so a new waiting row follows it.
    if (last && !last->IsLeaderDefined() && isOnlyOne && last != GetFirstNonNullLeader()) {
        // Asked while the row is still on the list, since its focus cannot be looked up
        // afterwards.
        if (m_styleLaunchedFromDialogPopup && UIFW_ask_uifw()->FindInFocus(last))
            UIFW_git_set_pulldown_deleted(true);
        RemoveFromList(last);
        m_leaders->SetApplyToAllSensitivity(false);
    } else if (last && last->IsLeaderDefined() && !last->IsAddingJogs()) {
        TakeSettingsForNext(last);
        CreateNewInstance();
        ApplyUIRulesToInstance(last);
        m_leaders->SetApplyToAllSensitivity(true);
    }
    // The current row is read afresh, as both branches above can change the selection. The last
    // row is compared by address only, for it may have been removed.
    if (UICompLeaderData* current = GetCurrentUICompLeaderData(); current && current != last)
        current->PostUpdateJogs();
}

void UICompLeader::AddLeaderFromClient(const Annot::LeaderDefinition& definition)
{
    UICompLeaderData* row = EnsureSelectedRow();
    const UICompLeaderSelection* selection = row->GetLeaderSelection();
    SELECT_OBJECT_pick_s end = definition.GetTerminator();
    // An end that is a bare point gets a point object in the work part, so that the leader has
    // something to hold on to.
    if (!end.object)
        end.object = Journalled<JA::PointCollection>().CreatePoint(
            CONTEXT_ask_work_part(), end.point, selection->ask_smart_object_update_option());
    if (Annot::ILeaderHelperService* rules = GetLeaderRules()) {
        // The pick is copied because the call reads the old end and writes the new one in the same
        // step.
        const SELECT_OBJECT_pick_s picked = end;
        rules->ResolveTerminator(GetPreviewAnnotation()->GetTag(), picked.object, picked.point, end.object, end.point);
    }
    row->SetEnd(end);
    row->focus_notify(row, false);

    // This selects the next row, so all that follows speaks of the added leader through the local
    // pointer and not through the selection.
    InitiateCreation();
    if (!row->GetShownStubSizeAlert())
        row->ShowAlertForStubSize(row->GetStubSize()->ask_value(), true);
    m_updateReason = LEADER_ADDED;
    changed(row, UIFW_EVENT_changed);
}

Tag UICompLeader::AddLeaderPressDrag(const Annot::LeaderDefinition& leader, Tag annotation)
{
    // The tag comes back unchanged whether or not a leader was added, so it does not tell the
    // caller which happened.
    if (!CanAddNewLeader())
        return annotation;
    Select(GetNewLeaderComponent());
    // If the free row already has its leader, a further row is made and selected. Without it,
    // AddLeaderFromClient would write the new end into the existing leader.
    if (GetNewLeaderComponent()->IsLeaderDefined())
        InitiateCreation();
    Annot::LeaderDefinition own = leader;
    own.SetTerminator(PMI::IPMIDesignInContextManager::MapPickToWorkPart(leader.GetTerminator()));
    AddLeaderFromClient(own);
    return annotation;
}

// Rows that go

void UICompLeader::DestroyRow(UICompLeaderData& row)
{
    // Both answers are needed after the row has been deleted, so they are taken before.
    const bool hasLeader = row.IsLeaderDefined();
    const bool hasFocus = UIFW_ask_uifw()->FindInFocus(&row);
    // The row is off the list by now. If it was the last one, its settings go into the seed for
    // the row that CreateNewInstanceIfListIsEmpty makes below.
    if (GetRows().empty())
        TakeSettings(row);
    OM_delete_object(&row);

    CreateNewInstanceIfListIsEmpty();
    UICompLeaderData* first = GetFirstNonNullLeader();
    Select(first);
    if (hasFocus)
        UIFW_ask_uifw()->SetFocus(first);
    UpdateDeleteLeaderIcon(first);
    // A waiting row that goes is no change to the annotation, so neither the reason nor the
    // callback follows.
    if (!hasLeader)
        return;
    m_updateReason = LEADER_REMOVED;
    if (m_leaderRemoveCallback.Get())
        m_leaderRemoveCallback.Get()();
}

void UICompLeader::RemoveFromList(const UICompLeaderData* row)
{
    // The row must be on the list, as its index is passed on unchecked. The rows behind it move
    // up, hence the new numbering.
    m_leaders->delete_index(m_leaders->find_index(row), true);
    UpdateAllColumns();
}

void UICompLeader::DeleteLeaderInstance(const UICompLeaderData* row)
{
    // The waiting row is where the next leader is picked, so it cannot be deleted here.
    if (IsWaitingForLeader(row))
        return;
    RemoveFromList(row);
    changed(m_leaders, UIFW_EVENT_changed);
}

void UICompLeader::UpdateDeleteLeaderIcon(const UICompLeaderData* row)
{
    const UICompLeaderData* current = GetCurrentUICompLeaderData();
    // A null row stands for whichever is current; news of any other row does not touch the icon.
    if (!current || (row && row != current))
        return;
    // A lone leader with an extension line can be deleted even where the user may not delete
    // leaders otherwise.
    m_leaders->delete_available(
        !IsWaitingForLeader(current) && (CanUserDeleteLeaders() || IsLeaderWithExtensionLine()));
}

void UICompLeader::RemoveAllLeaders()
{
    // The former rows are listed before the fresh one is made, so it is not among those removed.
    // Making it first also keeps the list from running empty on the way.
    const std::vector<UICompLeaderData*> former = GetRows();
    if (UICompLeaderData* current = GetCurrentUICompLeaderData())
        TakeSettings(*current);
    UICompLeaderData* fresh = CreateNewInstance();
    for (const UICompLeaderData* row : former)
        RemoveFromList(row);
    fresh->focus_notify(fresh, true);
}

bool UICompLeader::RemoveCurrentLeaderAndAppendNew()
{
    UICompLeaderData* current = GetCurrentUICompLeaderData();
    if (!current)
        return false;
    // Taken before CreateNewInstance, after which the fresh row would be the last. There is at
    // least one row, since one is selected.
    const UICompLeaderData* last = GetRows().back();
    TakeSettings(*current);
    UICompLeaderData* fresh = CreateNewInstance();
    RemoveFromList(current);
    // A former waiting row has to go as well, or two of them would stand at the end. The
    // comparison keeps the current row from being removed twice.
    if (last != current && !last->IsLeaderDefined())
        RemoveFromList(last);
    // Selected once more, because removing rows can move the selection.
    Select(fresh);
    return true;
}

}
