// The jogs of a leader, at which it bends on its way to the annotation.

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/seen_places.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/controls/choice_field.h"
#include "host/controls/toggles.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/interfaces/session.h"

namespace Quor::AnnotUI {

// Replaces the whole list of jogs, even if a single one has moved. Drags pass false until they
// finish, so that the journal holds the result and not each step.
void UICompLeaderData::WriteJogsToBuilder(const std::vector<Math::Point3>& jogs, bool journal)
{
    if (journal)
        JAM_write_comment("Jog position relocated or jog removed");
    JournalledIf<JA::SelectObjectList>(journal).SetPoints(GetLeaderData()->GetJogs(), jogs);
    // Brings the jog list in the dialog into line with the builder.
    m_jogs->refresh_dialog();
}

// What is offered

bool UICompLeaderData::IsAddingJogs() const { return m_jogToggle->ask_visibility() && m_jogToggle->ask_value(); }

bool UICompLeaderData::CanAddJog() const
{
    const LeaderType type = GetLeaderType();
    return IsJogsAllowed() && type != flag && type != extension;
}

void UICompLeaderData::PostUpdateJogs()
{
    // An empty list is optional and not an open step, as a leader can do without jogs.
    m_jogs->SetStepStatus(GetNumSelectedJogs() > 0 ? UIFW_STEP_satisfied : UIFW_STEP_optional);
    UpdateJogToggleVisibility();
    UpdateJogSelectionSensitivity();
}

void UICompLeaderData::UpdateJogToggleVisibility()
{
    const bool isPossible = CanAddJog() && !IsShownStraight(GetLeaderType());
    const bool isNew = IsNewLeader();
    m_jogToggle->set_visibility(isPossible && isNew);
    // IsAddingJogs() needs a visible toggle that is on. Visibility has just been set, so a toggle
    // that is on but now hidden is switched off here.
    if (m_jogToggle->ask_value() && !IsAddingJogs())
        m_jogToggle->set_value(false);
    // While jogs are being added, the toggle locks as soon as the leader has an end.
    m_jogToggle->set_sensitivity(!m_forcedInsensitive && !(IsAddingJogs() && IsLeaderDefined()));
    // For a new leader the list waits for the toggle. An existing one has no toggle, so the list
    // shows whenever jogs are possible.
    m_jogs->set_visibility(isNew ? IsAddingJogs() : isPossible);
}

// The jogs of a new leader follow on its end.
void UICompLeaderData::UpdateJogSelectionSensitivity()
{
    m_jogs->set_sensitivity(!m_forcedInsensitive && (IsLeaderDefined() || !IsNewLeader()));
}

// The end comes first.
void UICompLeaderData::UpdateFromJogToggle()
{
    if (m_jogToggle->ask_value())
        UIFW_ask_uifw()->SetFocus(m_leader);
}

// Changes

void UICompLeaderData::UpdateFromJogSelection()
{
    const Tag view = GetLeaderDefinition().annotationView;
    std::vector<Math::Point3> jogs;
    // Points picked in a view are converted to the annotation's view, and those without a view are
    // taken as they are.
    for (const SEL_selected_object_s& pick : m_jogs->ask_picks())
        jogs.push_back(pick.view ? Annot::FromView(pick.view, view, pick.point) : pick.point);
    // An unchanged list is not written, which keeps the journal free of repeats.
    if (jogs != GetJogs())
        WriteJogsToBuilder(jogs, true);
    UpdateHandles();
    m_parentLeaderComponent->SetUpdateReason(UICompLeader::JOG_ADDED);
}

// Half-way between its neighbours.
void UICompLeaderData::AddJog(int index)
{
    // The index counts segments from the leader's end, one more than there are jogs: with 2 jogs,
    // 0 to 2 are allowed, and 2 adds a jog next to the annotation.
    if (FindShownLeader() < 0 || index > GetNumSelectedJogs())
        return;
    const ANNOT_annotation& annotation = *GetPreviewObject();
    const std::vector<Leader::Segment> segments = Leader::FindRoute(annotation, FindPlacedLeader()).segments;
    const auto& [start, end] = segments[index];
    // A segment from (0, 0, 0) to (10, 4, 0) gives (5, 2, 0).
    Math::Point3 jog = start + (end - start) * 0.5;

    // The leader may end above or below the plane of its annotation.
    if (index == 0) {
        const Math::Vector3 normal = Row(annotation.GetOrientation(), 2);
        // Takes away the distance from the plane along its normal. With origin (0, 0, 0) and
        // normal (0, 0, 1), a jog at (5, 2, 3) comes down to (5, 2, 0).
        jog = jog - normal * Dot(jog - annotation.GetOrigin(), normal);
    }
    std::vector<Math::Point3> jogs = GetJogs();
    jogs.insert(jogs.begin() + index, jog);
    ChangeJogs(jogs);
}

void UICompLeaderData::RemoveJog(int index)
{
    std::vector<Math::Point3> jogs = GetJogs();
    // An index past the last jog changes nothing.
    if (index >= std::ssize(jogs))
        return;
    jogs.erase(jogs.begin() + index);
    ChangeJogs(jogs);
}

void UICompLeaderData::RemoveAllJogs() { ChangeJogs({}); }

void UICompLeaderData::ChangeJogs(const std::vector<Math::Point3>& jogs)
{
    // Compared before the write, which refreshes the list that is counted here.
    const bool isAdded = GetNumSelectedJogs() < static_cast<int>(jogs.size());
    WriteJogsToBuilder(jogs, true);
    // The toggle must be set before PostUpdateJogs, which derives visibility and sensitivity from
    // it. Removing the last jog turns it off.
    m_jogToggle->set_value(!jogs.empty());
    PostUpdateJogs();
    UpdateHandles();
    m_parentLeaderComponent->SetUpdateReason(isAdded ? UICompLeader::JOG_ADDED : UICompLeader::JOG_REMOVED);
    // Comes last, so that whoever is notified finds the handles and the update reason up to date.
    changed(this, UIFW_EVENT_changed);
}

}
