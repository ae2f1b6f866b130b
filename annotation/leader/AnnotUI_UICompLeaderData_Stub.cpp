// The stub of a leader: its side, its length and its right angle to the rest of the leader.

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"
#include "host/dialog/framework.h"
#include "host/dialog/handles.h"
#include "host/display/device_maps.h"
#include "host/display/temporary_display.h"
#include "host/display/views.h"
#include "host/interfaces/origin_and_leaders.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/errors.h"
#include "host/system/message_boxes.h"

namespace Quor::AnnotUI {

// Side

bool UICompLeaderData::IsStubSideInferred() const { return m_stubSide->ask_value() == leaderInferred; }

// The leaders of an annotation leave it alike.
bool UICompLeaderData::IsStubSideHidden() const
{
    // One row with its field hidden is enough to hide it in all of them, since
    // ReconfigureUIFromType asks here and not for its own row's flag.
    return std::ranges::any_of(m_parentLeaderComponent->GetRows(), &UICompLeaderData::GetHideStubSide);
}

// The flag is kept beside the visibility because ReconfigureUIFromType works the visibility out
// afresh on a change of type; without the flag the field would come back.
void UICompLeaderData::ManageStubSideVisibilty(bool hide)
{
    m_hideStubSide = hide;
    m_stubSide->set_visibility(!hide);
}

void UICompLeaderData::UpdateFromStubSide()
{
    m_parentLeaderComponent->ApplyStubSideToAll();
    m_parentLeaderComponent->SetUpdateReason(UICompLeader::STUB_SIDE_CHANGED);
}

void UICompLeaderData::ReverseStubDirection()
{
    // The side comes from the previewed leader because the field may say inferred, which has no
    // opposite. With inferred in the field and left on the screen, the field becomes right; any
    // other shown side becomes left.
    const LeaderSide shownSide = GetPreviewObject()->GetLeaderDefinition(FindShownLeader()).GetStubSide();
    TakeFromScreen(*m_stubSide, shownSide == leaderLeft ? leaderRight : leaderLeft, true);
    UpdateFromStubSide();
    changed(this, UIFW_EVENT_changed);
}

// Length

void UICompLeaderData::UpdateFromStubSize()
{
    // A length entered as a number ends the right angle, so the flag goes before the length is
    // passed on.
    if (GetLeaderData()->GetStubPerpendicular())
        Journalled<JA::LeaderData>().SetStubPerpendicular(GetLeaderData(), false);
    SyncGwifWithDialog();
    m_parentLeaderComponent->ApplyStubSizeToAll();
    m_parentLeaderComponent->SetUpdateReason(UICompLeader::STUB_SIZE_CHANGED);
    ShowAlertForStubSize(m_stubSize->ask_value(), false);
}

// The parameter is both input and answer: a negative size is refused and overwritten with the
// field's length, with no update and no change event. With 5 in the field, -2 comes back as 5.
// Zero is let through and may raise the alert of ShowAlertForStubSize.
void UICompLeaderData::StubSizeChanged(double& size)
{
    constexpr int negativeStubSize = Error::Code<1175124, "The stub length must not be negative.">;
    if (size < 0) {
        UIFW_ask_uifw()->error(this, negativeStubSize, ERROR_decode(negativeStubSize));
        size = m_stubSize->ask_value();
        return;
    }
    TakeFromScreen(*m_stubSize, size, true);
    UpdateFromStubSize();
    changed(this, UIFW_EVENT_changed);
}

// Near the right angle the stub takes exactly that length, which a marker shows. Dragged past its start, it stays as it
// was last.
void UICompLeaderData::DragStub(double size, bool isFinished)
{
    // The marker of the step before goes first, so that none is left once the size has moved out
    // of reach.
    DSS_TEMP_erase_temp_display(NULL_TAG);
    if (size <= 0)
        size = m_stubSize->ask_value();
    constexpr double snapReach = 0.35;
    // If PART_ask_MEC gives 2, the reach is 0.7, and a right angle at length 10 catches sizes from
    // about 9.3 to 10.7.
    const double reach = snapReach * PART_ask_MEC(CONTEXT_ask_work_part());
    const std::optional<double> perpendicularSize = FindPerpendicularStubSize();
    const bool snaps = perpendicularSize && std::abs(size - *perpendicularSize) <= reach;
    if (snaps) {
        constexpr int geometry = 3, rightAngle = 82;
        const Math::Point3 middle = m_stubHandle->ask_origin() + FindShownStubUnit() * (*perpendicularSize / 2);
        DSS_TEMP_display_markers(
            DSS_VIEW_ask_vseq_of_tag(DSS_VIEW_ask_work_view()), 0, geometry, { middle }, rightAngle);
    }
    // Written on each step with either value, so dragging out of reach clears a flag set on the
    // way in.
    JournalledIf<JA::LeaderData>(isFinished).SetStubPerpendicular(GetLeaderData(), snaps);
    TakeFromScreen(*m_stubSize, snaps ? *perpendicularSize : size, isFinished);
    m_parentLeaderComponent->ApplyStubSizeToAll();
    m_parentLeaderComponent->SetUpdateReason(UICompLeader::STUB_SIZE_CHANGED);
}

// Speaks up only for the two types that need a stub, and only at a length of zero within rounding.
// The flag set at the end lets AddLeaderFromClient leave out a second alert for the same row.
void UICompLeaderData::ShowAlertForStubSize(double length, bool toConsole)
{
    enum {
        allAroundWithoutStub = Error::Code<1175902, "An All Around leader needs a stub.">,
        allOverWithoutStub = Error::Code<1175903, "An All Over leader needs a stub.">
    };

    const LeaderType type = GetLeaderType();
    if (std::abs(length) > Math::roundingError || (type != allAround && type != allOver))
        return;
    const UString text = ERROR_decode(type == allAround ? allAroundWithoutStub : allOverWithoutStub);
    UIFW_ask_uifw()->alert(text);
    if (toConsole)
        Portico::Console::Write(2, {}, text);
    m_shownStubSizeAlert = true;
}

// For a leader that leaves the type without a stub: its fields start from inferred and the
// preferred length, and both are filled before either is spread to the other leaders.
void UICompLeaderData::StartStubAnew()
{
    m_stubSide->set_value(leaderInferred);
    m_stubSize->set_value(ANN_GBL_ask_stub_size());
    m_parentLeaderComponent->ApplyStubSideToAll();
    m_parentLeaderComponent->ApplyStubSizeToAll();
}

// Right angles

std::optional<double> UICompLeaderData::FindPerpendicularStubSize() const
{
    const UICompLeader& block = *m_parentLeaderComponent;
    const LeaderTypeOption& type = leaderTypes[GetLeaderType()];
    const int shown = FindShownLeader();
    // No right angle is on offer in these cases. The test of shown also keeps a negative number
    // from reaching GetLeaderDefinition below as an index.
    if (!block.GetIsAllowPerpendicular() || !block.IsStubResizeAllowed() || block.IsParallelToScreen() || shown < 0
        || !type.hasStubSize || type.arrowheads != lineArrowheads)
        return std::nullopt;
    const ANNOT_annotation& annotation = *GetPreviewObject();
    const double size = Leader::FindPerpendicularStubSize(annotation, annotation.GetLeaderDefinition(shown));
    return size < 0 ? std::nullopt : std::optional(size);
}

void UICompLeaderData::MakeStubPerpendicular()
{
    Journalled<JA::LeaderData>().SetStubPerpendicular(GetLeaderData(), true);
    m_parentLeaderComponent->SetUpdateReason(UICompLeader::STUB_SIZE_CHANGED);
    changed(this, UIFW_EVENT_changed);
}

// The lock is for a plain leader that stands alone, so the shown index must be 0, which also rules
// out a negative one. Asking for the state the lock already has gives false: with the lock on,
// true fails and false may pass.
bool UICompLeaderData::CanSetPerpendicularLock(bool on) const
{
    if (FindShownLeader() != 0 || m_parentLeaderComponent->IsParallelToScreen())
        return false;
    const ANNOT_annotation* annotation = GetPreviewObject();
    return annotation->GetNumLeaders() == 1 && GetLeaderData()->GetPerpendicularLock() != on
        && annotation->GetLeaderRoute(0).kind == Leader::plain
        && Annot::LeaderUtils::CanSetLeaderPerpendicularConstraintMask(annotation->GetLeaderDefinition(0));
}

void UICompLeaderData::SetPerpendicularLock(bool on)
{
    Journalled<JA::LeaderData>().SetPerpendicularLock(GetLeaderData(), on);
    m_parentLeaderComponent->SetUpdateReason(UICompLeader::LEADER_CHANGED);
    changed(this, UIFW_EVENT_changed);
}

// Sets no update reason and raises no event, unlike SetPerpendicularLock; both are left to the
// caller.
void UICompLeaderData::ReleasePerpendicularLock()
{
    if (GetLeaderData()->GetPerpendicularLock())
        Journalled<JA::LeaderData>().SetPerpendicularLock(GetLeaderData(), false);
}

// Attachment

void UICompLeaderData::UpdateFromVerticalAttachment()
{
    m_parentLeaderComponent->ApplyVerticalAttachmentToAll();
    m_parentLeaderComponent->SetUpdateReason(UICompLeader::LEADER_CHANGED);
}

}
