/*
 * Runs a list of leader rows, one for each leader, and keeps rows, handles, focus and builder in
 * step. The list's callbacks create and destroy rows, and a new row starts from settings taken
 * over from an earlier one. On a change, update() picks the current row, passes on what applies to
 * all, decides whether a further leader can be added and applies the rules of the row's leader
 * type. dialog_post_constructor() brings in the rows, and CommandPostConstructor() gives them
 * handles and a selection. Many getters answer for the selected row and have a fallback for when
 * there is none.
 */
#include "annotation/leader/AnnotUI_UICompLeader.h"

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "common/menu_items.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/blocks/placement/rubberband.h"
#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompLeader", "Modeling:PMI->Balloon->LeaderBlock->List" };

// The next one in the order of the dialog that still waits for input.
UICOMP* FindOpenStepAfter(UICOMP& block)
{
    // The block itself is never tested, as the loop moves on before it looks. Null comes back when
    // no later step is required.
    UICOMP* step = &block;
    do
        step = UIFW_ask_uifw()->AskNextComponent(step);
    while (step && step->ask_parent()->step_status(step) != UIFW_STEP_required);
    return step;
}

}

// Set-up

void UICompLeader::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICompLeader::set_default_configuration()
{
    set_title("LeaderBuilder");

    UICompLeaderData* seed = UICompLeaderDataFactory::CreateSeed(this);
    seed->GetStubSideComp()->set_value(leaderInferred);
    m_leaders->set_app_id("LeaderBuilder::leaders");
    m_leaders->set_seed(seed);
    m_leaders->set_create_callback([this](OM::MethodicObject* leader, TEXT_lines_s&) {
        // No leader means that a new one is wanted. The current row's settings are taken over
        // before CreateRow(), so that the new row can start with them.
        if (!leader) {
            TakeSettingsForNext(GetCurrentUICompLeaderData());
            // update() reads this flag to move the focus on, since the new row doesn't exist yet
            // at this point.
            m_pressedAddToSet = m_forceFocusChangeOnAdd.Get();
        }
        return CreateRow(leader);
    });
    m_leaders->set_delete_callback([this](UICOMP* item, int) {
        DestroyRow(static_cast<UICompLeaderData&>(*item));
        return true;
    });

    m_leaders->set_columns({ Localize("leadersColumnTitle1", "ID"), Localize("leadersColumnTitle2", "Type"),
        Localize("leadersColumnTitle3", "Jogs") });
    m_leaders->SetHasColumnTitles(true);
    m_leaders->set_columns_sortable(false);
    m_leaders->set_default_column_width(50);
    m_leaders->set_column_width(1, 100);
    m_leaders->set_size(200, 100);
    m_leaders->set_add_button_sensitivity(false);

    SetAvailableTypesMask(plainLeaders | allAroundLeaders);
}

void UICompLeader::set_data_from_customer_default(PART_units units)
{
    for (UICompLeaderData* row : GetRows())
        row->set_data_from_customer_default(units);
    m_leaders->set_group_expanded_state(false);
    m_leaders->SetApplyToAll(true);
}

void UICompLeader::dialog_post_constructor(DLG_cb_data_s*)
{
    // With "apply to all" the next row takes over the settings of the last one, otherwise only its
    // type, and not even that where rows keep their own types.
    UICompLeaderData* last = GetLastRow();
    if (last && m_leaders->IsApplyToAll())
        TakeSettingsForNext(last);
    else if (last && !ask_ui_options()->Is(UIFW_options::keepsRowLeaderType))
        TakeTypeForNext(*last);
    InitiateCreation();
    SyncComponentWithBuilder();
}

void UICompLeader::CommandPostConstructor()
{
    for (UICompLeaderData* row : GetRows()) {
        row->UpdateHandles();
        ApplyUIRulesToInstance(row);
    }
    // The selection comes before the call with nullptr below, which works on the current row.
    m_leaders->set_selected_comp(GetFirstNonNullLeader());
    UpdateRequiredLeaderStatus();
    ApplyUIRulesToInstance(nullptr);

    if (m_originComponent)
        m_originComponent->AllowScreenPositionLeaders(m_terminateToScreenPosition);
    const ANNOT_annotation* annotation = GetPreviewAnnotation();
    if (annotation && annotation->GetPlane())
        ApplyNewAnnotationPlane(annotation->GetPlane());
    ManageNewItemAvailability();
}

void UICompLeader::SetUICompOrigin(UICompOrigin* origin)
{
    m_originComponent = origin;
    if (!origin)
        return;
    DraftingUI::Rubberband::SetLeaderComponent(origin->GetOriginSelection()->GetRubberbandContext(), this,
        [](UICOMP* leader, ANN_GBL_leader_orientation_t orientation) {
            static_cast<UICompLeader*>(leader)->SetInferredStubSideCb(orientation);
        });
}

// Reactions

OM::UpdateResult UICompLeader::update()
{
    UICompLeaderData* current = EnsureSelectedRow();
    const UICompLeaderData* newLeader = GetNewLeaderComponent();

    UpdateFromInstance();

    // Only the row for a new leader counts, and only once its end is picked; with an older row
    // selected the add button is off.
    const bool hasEnd = current == newLeader && !current->GetLeaderSelection()->ask_picks().empty();
    m_leaders->set_add_button_sensitivity(hasEnd);
    if (hasEnd && current->GetLeaderSelection()->HasChanged())
        m_updateReason = LEADER_ADDED;
    if (m_pressedAddToSet)
        FocusOnNextStep();
    // One leader alone can keep its perpendicular lock; from the second defined one on, the first
    // is released.
    if (const std::vector<UICompLeaderData*> defined = GetDefinedRows(); defined.size() > 1)
        defined.front()->ReleasePerpendicularLock();

    UpdateAllColumns();
    ApplyUIRulesToInstance(current);
    UpdateRequiredLeaderStatus();
    return OM::UpdateResult::tellOwner;
}

void UICompLeader::UpdateFromInstance()
{
    if (ask_ui_options()->Is(UIFW_options::keepsRowLeaderType))
        return;
    m_defaultLeaderType = GetDefaultLeaderType();
    if (m_leaders->IsApplyToAllSwitched())
        ApplyLeaderTypeToAll();
}

// The row that had the focus may be gone.
void UICompLeader::on_undo()
{
    SyncComponentWithBuilder();
    UpdateHandles();
    UICompLeaderData* current = GetCurrentUICompLeaderData();
    Select(current);
    // Focus that has survived the undo is left where it is.
    if (!UIFW_ask_uifw()->FindInFocus(nullptr))
        UIFW_ask_uifw()->SetFocus(current);
}

void UICompLeader::FocusOnNextStep()
{
    // Cleared first, so that the early return below can't leave it set and move the focus again at
    // the next update.
    m_pressedAddToSet = false;
    if (UICOMP* step = FindOpenStepAfter(*this)) {
        UIFW_ask_uifw()->SetFocus(step);
        // A step can turn the focus down; only then does it go on to the origin or a new leader.
        if (UIFW_ask_uifw()->FindInFocus(step))
            return;
    }
    if (m_originComponent && !ask_ui_options()->Is(UIFW_options::editMode))
        UIFW_ask_uifw()->SetFocus(m_originComponent->GetOriginSelection());
    else
        SetFocusToNewLeader();
}

void UICompLeader::UpdateRequiredLeaderStatus()
{
    const std::vector<UICompLeaderData*> rows = GetRows();
    if (rows.empty())
        return;
    const bool isMissing = m_isLeaderRequired && GetNumberOfDefinedLeaders() == 0;
    const UIFW_STEP_t asked = isMissing ? UIFW_STEP_required : UIFW_STEP_satisfied;
    // A needed leader is required with 0 defined and satisfied with 1 or more; one that isn't
    // needed stays optional whatever the count.
    rows.front()->GetLeaderSelection()->SetStepStatus(m_isLeaderRequired ? asked : UIFW_STEP_optional);
    if (isMissing)
        m_leaders->set_group_expanded_state(true);
}

void UICompLeader::ApplyUIRulesToInstance(UICompLeaderData* row)
{
    // Null stands for the current row; without one there is nothing to do.
    if (!row)
        row = GetCurrentUICompLeaderData();
    if (!row)
        return;
    UpdateDeleteLeaderIcon(row);
    row->AdjustArrowheadFromLeaderType();
    row->ReconfigureUIFromType(row->GetLeaderType());
    row->SyncGwifWithDialog();
    row->PostUpdateJogs();
    row->SetAvailableTypesMask(m_availableTypes);
    row->UpdateLeaderTypeVisibility();
    row->GetLeaderSelection()->set_sensitivity(!m_isClientControlledLeader);
}

// Takes a getter of the row and copies the current row's value of that control to the other rows.
// With values 2, 5 and 7 and the first row current, all three end at 2. Nothing happens without a
// current row or with "apply to all" off.
template <class Control> void UICompLeader::ApplyToAll(Control* (UICompLeaderData::*control)() const)
{
    const UICompLeaderData* current = GetCurrentUICompLeaderData();
    if (!current || !m_leaders->IsApplyToAll())
        return;
    const auto value = (current->*control)()->ask_value();
    for (const UICompLeaderData* row : GetRows())
        if (row != current)
            (row->*control)()->set_value(value);
}

void UICompLeader::ApplyArrowheadTypeToAll() { ApplyToAll(&UICompLeaderData::GetArrowheadTypeComp); }
void UICompLeader::ApplyStubSideToAll() { ApplyToAll(&UICompLeaderData::GetStubSideComp); }
void UICompLeader::ApplyStubSizeToAll() { ApplyToAll(&UICompLeaderData::GetStubSize); }
void UICompLeader::ApplyVerticalAttachmentToAll() { ApplyToAll(&UICompLeaderData::GetVerticalAttachmentComp); }

// The arrowheads follow in a second pass over all rows, the current one too, because a type limits
// them: a row that becomes a datum leader can take only the two datum arrowheads.
void UICompLeader::ApplyLeaderTypeToAll()
{
    ApplyToAll(&UICompLeaderData::GetTerminatorTypeComp);
    for (UICompLeaderData* row : GetRows())
        row->AdjustArrowheadFromLeaderType();
}

// Context menu and focus

std::vector<DYN_POP_item_s> UICompLeader::ListMenuItems()
{
    const UICompLeaderData* newLeader = GetNewLeaderComponent();
    if (!newLeader || !CanAddNewLeader() || !newLeader->GetLeaderSelection()->CanTakeInput())
        return {};
    return {
        { .label = nat110("Add New Leader..."), .icon = "leader_create", .action = [this] { SetFocusToNewLeader(); } }
    };
}

// An event on a row's handle gets that row's menu, others the block's own. ask_popup_items() must
// choose in the same way, or the count wouldn't fit the items.
int UICompLeader::ask_num_popup_items(GIT_popup_event_s* event)
{
    UICompLeaderData* row = event ? FindRowOfHandle(event->handle) : nullptr;
    return row ? row->ask_num_popup_items(event) : static_cast<int>(ListMenuItems().size());
}

int UICompLeader::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    UICompLeaderData* row = event ? FindRowOfHandle(event->handle) : nullptr;
    return row ? row->ask_popup_items(event, items) : WriteMenuItems(ListMenuItems(), items);
}

void UICompLeader::SetFocusToNewLeader()
{
    // Needs at least one row. When the last one is already defined, a fresh row is asked for
    // first; GetNewLeaderComponent() is called only after that and may still give null.
    if (GetRows().back()->IsLeaderDefined())
        InitiateCreation();
    UICompLeaderData* newLeader = GetNewLeaderComponent();
    if (!newLeader)
        return;
    m_leaders->set_selected_comp(newLeader);
    newLeader->GetLeaderSelection()->set_group_expanded_state(true);
    UIFW_ask_uifw()->SetFocus(newLeader->GetLeaderSelection());
    UpdateDeleteLeaderIcon(newLeader);
}

UIFW_observer_owner* UICompLeader::ask_default_focus()
{
    const UICompLeaderData* current = GetCurrentUICompLeaderData();
    return current ? current->GetLeaderSelection() : Base::ask_default_focus();
}

// The selected row

bool UICompLeader::IsDraggingHandle() const
{
    const UICompLeaderData* current = GetCurrentUICompLeaderData();
    return current && current->IsDraggingHandle();
}

UICompLeaderData::LeaderType UICompLeader::GetLeaderTypeFromSelectedItem() const
{
    const UICompLeaderData* current = GetCurrentUICompLeaderData();
    return current ? current->GetLeaderType() : UICompLeaderData::plain;
}

UICompLeaderData::LeaderSide UICompLeader::GetLeaderSideFromSelectedItem() const
{
    const UICompLeaderData* current = GetCurrentUICompLeaderData();
    return current ? static_cast<UICompLeaderData::LeaderSide>(current->GetStubSideComp()->ask_value())
                   : leaderInferred;
}

double UICompLeader::GetLeaderStubSizeFromSelectedItem() const
{
    const UICompLeaderData* current = GetCurrentUICompLeaderData();
    return current ? current->GetStubSize()->ask_value() : ANN_GBL_ask_stub_size();
}

ANN_GBL_arrowhead_and_fill_type_t UICompLeader::GetLeaderArrowheadTypeFromSelectedItem() const
{
    const UICompLeaderData* current = GetCurrentUICompLeaderData();
    return current ? current->GetCurrentArrowheadType() : ANN_GBL_arrowhead_and_fill_type_t {};
}

void UICompLeader::SetLeaderAllowed(bool allowed)
{
    if (const UICompLeaderData* current = GetCurrentUICompLeaderData())
        current->GetLeaderSelection()->SetLeaderAllowed(allowed);
}

void UICompLeader::SetDataOnCurrentLeaderFromClient(const Annot::LeaderDefinition& definition)
{
    UICompLeaderData* current = GetCurrentUICompLeaderData();
    if (!current)
        return;
    current->SetLeaderDefinition(definition);
    // The reason is set before the event is recorded, so that whoever reacts to the event can read
    // it.
    m_updateReason = LEADER_CHANGED;
    UIFW_ask_uifw()->RecordEvent(this, UIFW_EVENT_changed);
}

// Leaders of an annotation that faces the screen

bool UICompLeader::IsBlockApplicable() const
{
    // A component that isn't a LeaderBuilder counts as applicable, so the block isn't hidden for
    // lack of a builder.
    const auto* builder = OM::Cast<Annot::LeaderBuilder>(ask_component());
    return !builder || (builder->GetApplicable() && builder->GetVisible());
}

bool UICompLeader::GetBlockAvailability() const
{
    return IsBlockApplicable() && (GetParentGroup() ? GetParentGroup()->ask_visibility() : ask_visibility());
}

void UICompLeader::SetBlockAvailability(bool available)
{
    // Inside a group the whole group is shown or hidden, so its title doesn't stay behind alone. A
    // block that isn't applicable stays hidden even when available is true.
    UICOMP* shown = GetParentGroup() ? GetParentGroup() : this;
    shown->set_visibility(available && IsBlockApplicable());
}

void UICompLeader::SetParallelToScreen(bool parallel)
{
    // Only a change goes on, and the flag is stored first so that the rules and handles refreshed
    // below can see the new value.
    if (parallel == m_parallelToScreen)
        return;
    m_parallelToScreen = parallel;
    m_leaders->SetParallelToScreen(parallel);
    ManageNewItemAvailability();
    ApplyUIRulesToInstance(nullptr);
    UpdateHandles();
}

}
