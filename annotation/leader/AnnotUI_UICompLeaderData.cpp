/*
 * Builds the row that edits one leader and turns changes of its controls into changes of that
 * leader. The factory ties a row to its block before init runs, because init needs the block and
 * the seed mark to settle which leader object the row works on. From then on update takes in what
 * the user did, as a handle drag or as changed controls, and focus_notify follows the focus with
 * handles and choices. Questions about the row's number, or whether it is selected or waits for a
 * leader, are answered by the block.
 */
#include "annotation/leader/AnnotUI_UICompLeaderData.h"

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/choices.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/controls/group.h"
#include "host/controls/number_fields.h"
#include "host/controls/toggles.h"
#include "host/dialog/command.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/display/temporary_display.h"
#include "host/interfaces/builder_collections.h"
#include "host/part/part_context.h"
#include "host/system/errors.h"
#include "host/system/localisation.h"
#include "host/system/reset.h"

namespace Quor::AnnotUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompLeaderData",
    "Drafting:Insert->Annotation->Feature Control Frame" };

constexpr Choice stubSides[] = {
    { "##02Left", "leader_fromleft" },
    { "##02Right", "leader_fromright" },
    { "Inferred", "leader_inferred_side" },
};

// One callback serves all rows: setting another replaces it, and a null one turns the notice off.
System::SessionState<UICompLeaderData::FocusChangeCallback> s_focusChangeCallback;

JAX_BASE_BUILDER* CreateLeaderData()
{
    JAX_BASE_BUILDER* leader = nullptr;
    const int code = Journalled<JA::AnnotationManager>().CreateLeaderData(CONTEXT_ask_work_part(), NULL_TAG, &leader);
    // A zero code without an object counts as a failure too, since init goes on to build the row
    // on the result.
    if (code != 0 || !leader)
        ERROR_raise(code, "Create LeaderData failed");
    return leader;
}

}

// Set-up

UICompLeaderData* UICompLeaderDataFactory::Create(OM::MethodicObject* leaderData, UICompLeader* block)
{
    // Only the pointer tells an existing leader from a new one, so a null leaderData gives the
    // same row as CreateNew.
    return Create(leaderData, block, false);
}

UICompLeaderData* UICompLeaderDataFactory::CreateNew(UICompLeader* block) { return Create(nullptr, block, false); }

UICompLeaderData* UICompLeaderDataFactory::CreateSeed(UICompLeader* block) { return Create(nullptr, block, true); }

UICompLeaderData* UICompLeaderDataFactory::Create(OM::MethodicObject* leaderData, UICompLeader* block, bool isSeed)
{
    // An existing leader keeps its data, whatever a new one starts with.
    const Construction construction(leaderData != nullptr);
    auto* row = OM::NewObject<UICompLeaderData>();
    // Block and seed mark must be set before init, which raises an error without the block and
    // would create a leader for the seed without the mark.
    row->m_parentLeaderComponent = block;
    row->m_isSeed = isSeed;
    row->init(leaderData);
    row->post_init();
    return row;
}

void UICompLeaderData::init(OM::MethodicObject* leaderData)
{
    if (!m_parentLeaderComponent)
        ERROR_raise(Error::internal, "A leader row needs its leader block");
    // The condition reads as (leaderData || m_isSeed): a given leader is used as it is, the seed
    // stays at null, and any other row gets a leader made here.
    OM::MethodicObject* leader = leaderData || m_isSeed ? leaderData : CreateLeaderData();
    Base::init(leader);
    // The flag tells whether the leader came from the caller, so it is false for a leader that was
    // just made, although that one is not null.
    create_tree(leader, leaderData != nullptr);
    // Asked after Base::init, because the answer is read from the leader that the row is bound to.
    m_isNewLeader = !IsLeaderDefined();
}

void UICompLeaderData::set_default_configuration()
{
    set_title("LeaderData");
    m_terminatorType->set_title("##08Type");
    SetChoices(*m_terminatorType, leaderTypes);
    UI::FW::SetIntProperty(m_terminatorType, "DisplayFlag", 1);
    m_jogToggle->set_title("Create with Jogs");

    m_style->set_title("Style");
    // ForceInsensitiveForRetain switches these four through their group, so a control left out of
    // it would have to be switched separately there.
    m_style->set_members({ m_arrowhead, m_stubSide, m_stubSize, m_verticalAttachment });
    m_arrowhead->set_title("Arrowhead");
    SetChoices(*m_arrowhead, leaderArrowheads);
    m_stubSide->set_title("Stub Side");
    SetChoices(*m_stubSide, stubSides);
    UI::FW::SetIntProperty(m_stubSide, "DisplayFlag", 1);
    m_stubSize->set_title("Stub Length");
    // The side is a choice of its own, so the length needs no sign.
    m_stubSize->set_lower_limit(0);
    m_verticalAttachment->set_title(Localize("VerticalAttachmentTitle", "Vertical Attachment"));
    // Titles and bitmaps pair up by position, for example the fourth title, "Legacy", with
    // "frame_leader_top_middle". A change to one list needs the same change in the other.
    m_verticalAttachment->set_titles(
        { Localize("VerticalAttachmentOptions1", "Top"), Localize("VerticalAttachmentOptions2", "Middle"),
            Localize("VerticalAttachmentOptions3", "Bottom"), Localize("VerticalAttachmentOptions4", "Legacy") });
    m_verticalAttachment->set_bitmaps(
        { "frame_leader_top", "frame_leader_middle", "frame_leader_bottom", "frame_leader_top_middle" });
    m_verticalAttachment->set_visibility(false);

    m_jogs->set_label_string(nat110("Specify Jog Position"));
    m_jogs->set_cue(nat110("Specify positions of jogs"));
    m_jogs->set_icon("constraint_coincident");
    m_jogs->SetStepStatus(UIFW_STEP_optional);
    m_jogs->set_visibility(false);
    m_jogs->set_many(true);
    m_jogs->allow_point_snaping(true);
    m_jogs->JournalSnapType(true);
    m_jogs->set_snap_mask(SnapToCursor);
    m_jogs->set_toggle_mask(SnapToCursor);
    // With no object type left in the filter, jogs are given as points through the snapping set up
    // above, not by selecting objects.
    SEL_disable_all_types(m_jogs->ask_filter());
}

// Its place in the block

int UICompLeaderData::GetLeaderIndex() const { return m_parentLeaderComponent->GetLeaderIndexForInstance(this); }
bool UICompLeaderData::IsNewLeader() const { return m_parentLeaderComponent->IsNewLeaderInstance(this); }
bool UICompLeaderData::IsActiveLeader() const { return m_parentLeaderComponent->IsActiveLeaderInstance(this); }
bool UICompLeaderData::IsHandlesAndGwifsAllowed() const { return !m_parentLeaderComponent->IsParallelToScreen(); }

// The leader

Annot::LeaderData* UICompLeaderData::GetLeaderData() const { return OM::Cast<Annot::LeaderData>(ask_component()); }

// Reads the leader anew on each call. The seed has none and answers a default definition, which
// spares callers a check for null.
Annot::LeaderDefinition UICompLeaderData::GetLeaderDefinition() const
{
    Annot::LeaderDefinition definition;
    if (const Annot::LeaderData* leader = GetLeaderData())
        leader->GetLeaderDefinition(definition);
    return definition;
}

void UICompLeaderData::SetLeaderDefinition(const Annot::LeaderDefinition& definition)
{
    // The type goes first, since the test for an extension and the final reconfiguration are meant
    // for the new type.
    m_terminatorType->set_value(Annot::LeaderData::MapToJaLeaderType(definition.GetLeaderType()));
    m_arrowhead->set_value(Annot::LeaderData::MapToJaArrowheadType(definition.GetArrowheadType()));
    m_stubSize->set_value(definition.GetStubSize());
    // An unchanged end is not set again. One that differs is set even when it is empty, which
    // takes the leader away.
    if (GetLeaderType() != extension && definition.GetTerminator() != GetLeaderDefinition().GetTerminator())
        SetEnd(definition.GetTerminator());
    ReconfigureUIFromType(GetLeaderType());
}

bool UICompLeaderData::IsLeaderDefined() const { return Annot::LeaderBuilder::IsLeaderDefined(GetLeaderDefinition()); }

ANNOT_annotation* UICompLeaderData::GetPreviewObject() const { return m_parentLeaderComponent->GetPreviewAnnotation(); }

// Matches by the leader's id, as the annotation's numbering need not follow the rows. Once there
// is an annotation the row must have a leader, so this is not for the seed.
int UICompLeaderData::FindShownLeader() const
{
    const ANNOT_annotation* annotation = GetPreviewObject();
    return annotation ? annotation->FindLeader(GetLeaderData()->GetId()) : -1;
}

// Needs an annotation that already has this leader: the preview object is used unchecked, and a -1
// from FindShownLeader would be passed on as a number. Everything comes from the row's own leader
// but the vertical attachment, which is taken from the annotation.
Annot::LeaderDefinition UICompLeaderData::FindPlacedLeader() const
{
    const Annot::LeaderDefinition shown = GetPreviewObject()->GetLeaderDefinition(FindShownLeader());
    Annot::LeaderDefinition leader = GetLeaderDefinition();
    leader.verticalAttachment = shown.verticalAttachment;
    return Leader::Settle(*GetPreviewObject(), leader);
}

void UICompLeaderData::TakeFromScreen(UICOMP& control, const Property::Value& value, bool journalled)
{
    // The leader gets the value first and the control is refreshed from it afterwards; the other
    // way round the control would go on showing the former value.
    GetLeaderData()->SetProperty(control.ask_builder_property(), value, journalled);
    control.refresh_dialog();
}

// Reactions

OM::UpdateResult UICompLeaderData::update()
{
    // Set before any reaction runs, so that a more precise reason given by one of them stands.
    m_parentLeaderComponent->SetUpdateReason(UICompLeader::UNKNOWN_CHANGE);
    // A drag is handled alone: the update ends here, without a look at the controls or a change of
    // the list's selection.
    if (const std::optional<Drag> drag = FindDrag()) {
        ProcessDrag(*drag);
        return OM::UpdateResult::tellOwner;
    }
    SetDragging(false, false);
    DSS_TEMP_erase_temp_display(NULL_TAG);
    // Selecting the row before the reactions makes what the block does for its current row apply
    // to the one just edited.
    m_parentLeaderComponent->GetLeaders()->set_selected_comp(this, false);

    // The row may be gone afterwards.
    if (m_terminatorType->HasChanged()) {
        // Hence the return right after it: the table and PostUpdateJogs below would work on a row
        // that no longer exists.
        UpdateFromTerminatorType();
        return OM::UpdateResult::tellOwner;
    }
    // Every changed control gets its reaction, not just the first, and the order of the table is
    // the order of the calls. If the end and the stub size changed together,
    // UpdateFromLeaderSelection runs before UpdateFromStubSize.
    const struct {
        const UICOMP* control;
        void (UICompLeaderData::*react)();
    } reactions[] = {
        { m_jogToggle, &UICompLeaderData::UpdateFromJogToggle },
        { m_leader, &UICompLeaderData::UpdateFromLeaderSelection },
        { m_jogs, &UICompLeaderData::UpdateFromJogSelection },
        { m_arrowhead, &UICompLeaderData::UpdateFromArrowheadType },
        { m_stubSide, &UICompLeaderData::UpdateFromStubSide },
        { m_stubSize, &UICompLeaderData::UpdateFromStubSize },
        { m_verticalAttachment, &UICompLeaderData::UpdateFromVerticalAttachment },
    };
    for (const auto& [control, react] : reactions)
        if (control->HasChanged())
            (this->*react)();
    PostUpdateJogs();
    // A change of the jog toggle keeps the update from the owner, even when another control
    // changed along with it.
    return OM::TellOwnerIf(!m_jogToggle->HasChanged());
}

// Type and style are switched directly, while the jog controls are left to PostUpdateJogs. The
// input boxes come last, so that they follow the controls.
void UICompLeaderData::ForceInsensitiveForRetain(bool insensitive)
{
    m_forcedInsensitive = insensitive;
    m_terminatorType->set_sensitivity(!insensitive);
    m_style->set_sensitivity(!insensitive);
    PostUpdateJogs();
    SyncGwifWithDialog();
}

void UICompLeaderData::DeleteLeader() { m_parentLeaderComponent->DeleteLeaderInstance(this); }

// Focus

void UICompLeaderData::SetFocusChangeCallback(FocusChangeCallback callback) { *s_focusChangeCallback = callback; }

// The index is looked up at the time of the call, so it is 0 for a row that is not in the list.
void UICompLeaderData::NotifyFocusChange(bool gained)
{
    if (*s_focusChangeCallback)
        (*s_focusChangeCallback)(this, GetLeaderIndex(), gained);
}

// Who selects the row wants to change where its leader ends, but not while a handle is dragged.
UIFW_observer_owner* UICompLeaderData::ask_default_focus()
{
    const UIFW_command* command = ask_command();
    // Without a command no interaction can be under way, so the selection of the end is offered
    // then too.
    return command && command->IsInteractionActive() ? nullptr : GetLeaderSelection();
}

void UICompLeaderData::focus_notify(OM::Object* object, bool gained)
{
    // During a drag the row's own state, handles and callback stay as they are, and only the base
    // class hears of the focus.
    if (!m_draggingHandle) {
        // Must precede UpdateHandles, since stub and jogs have handles only while the row has the
        // focus.
        m_handlesAndGwifsManaged = gained;
        NotifyFocusChange(gained);
        if (gained) {
            ReconfigureUIFromType(GetLeaderType());
            UpdateLeaderTypeVisibility();
            m_parentLeaderComponent->UpdateDeleteLeaderIcon(this);
            // Pressing on an object to make a further leader is allowed from the row that waits
            // for one, and switched off once a finished row gains the focus. Losing the focus
            // leaves the setting alone.
            if (UICompOrigin* origin = m_parentLeaderComponent->GetUICompOrigin())
                origin->AllowPressDrag(IsNewLeader());
        }
        // Runs on loss as well as on gain, so that the handles of a row that was left are brought
        // up to date too.
        UpdateHandles();
        DSS_TEMP_erase_temp_display(NULL_TAG);
    }
    Base::focus_notify(object, gained);
}

}
