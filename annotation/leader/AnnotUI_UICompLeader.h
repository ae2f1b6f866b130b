#pragma once

#include <cstdint>
#include <functional>

#include "annotation/leader/AnnotUI_UICompLeaderData.h"
#include "annotation/leader/AnnotUI_UICompLeaderList.h"
#include "host/annotation/leader/leader_definition.h"
#include "host/dialog/component.h"

namespace Quor::Annot {
class StyleBuilder;
}

namespace Quor::AnnotUI {

class UICompOrigin;

enum ProjectionStyle : std::int16_t { projected = 0, notProjected = 1 };

// The block with which the user gives an annotation its leaders: a list with a row for each.
class UICompLeader : public UICOMP {
    OM_CLASS(UICompLeader, UICOMP)
public:
    // What changed last, for the dialog around the block.
    enum UpdateReason : std::int16_t {
        LEADER_ADDED = 0,
        LEADER_REMOVED = 1,
        LEADER_CHANGED = 2,
        JOG_ADDED = 3,
        JOG_REMOVED = 4,
        JOG_CHANGED = 5,
        STUB_SIDE_CHANGED = 6,
        STUB_SIZE_CHANGED = 7,
        UNKNOWN_CHANGE = 8,
    };

    // Called when a leader was removed.
    using RemoveCallback = std::function<void()>;

    // The origin block of the same dialog.
    UICompOrigin* GetUICompOrigin() const { return m_originComponent; }
    void SetUICompOrigin(UICompOrigin* origin);

    // Once the dialog stands.
    void CommandPostConstructor(bool isEditing);

    UpdateReason GetUpdateReason() const { return m_updateReason; }
    void SetUpdateReason(UpdateReason reason) { m_updateReason = reason; }
    bool IsLeaderRequired() const { return m_isLeaderRequired; }

    // The leaders that are defined.
    void GetLeaderDefinition(Annot::LeaderList& leaders) const;

    // Rows

    UICompLeaderList* GetLeaders() const { return m_leaders; }
    UICompLeaderData* GetCurrentUICompLeaderData() const;

    // The row that waits for the end of the next leader; none when there may be no more.
    UICompLeaderData* GetNewLeaderComponent() const;

    bool IsNewLeaderInstance(const UICompLeaderData* row) const { return row && row == GetNewLeaderComponent(); }
    bool IsActiveLeaderInstance(const UICompLeaderData* row) const
    {
        return row && row == GetCurrentUICompLeaderData();
    }

    // From 1; 0 for a row that is not in the list.
    int GetLeaderIndexForInstance(const UICompLeaderData* row) const;

    int GetNumberOfDefinedLeaders() const;
    bool CanAddNewLeader() const;

    // The only leader ends on a line that extends its object.
    bool IsLeaderWithExtensionLine() const;

    // Appends a row for the next leader; false when there may be no more.
    bool InitiateCreation();

    void DeleteLeaderInstance(const UICompLeaderData* row);

    // Leaves one row for a new leader with the settings of the selected one.
    void RemoveAllLeaders();

    // The selected leader makes way for a new one with its settings; false when it stays.
    bool RemoveCurrentLeaderAndAppendNew();

    void UpdateDeleteLeaderIcon(const UICompLeaderData* row);

    // While the list's toggle is on, the other rows take the value of the selected one.

    void ApplyArrowheadTypeToAll();
    void ApplyLeaderTypeToAll();
    void ApplyStubSideToAll();
    void ApplyStubSizeToAll();
    void ApplyVerticalAttachmentToAll();

    // What the dialog allows

    bool IsClientControlledLeader() const { return m_isClientControlledLeader; }
    bool IsDeletionAllowed() const { return m_allowDeletion; }
    bool IsStubResizeAllowed() const { return m_allowStubResize; }
    bool GetIsAllowPerpendicular() const { return m_isAllowPerpendicular; }
    void SetIsAllowPerpendicular(bool allow) { m_isAllowPerpendicular = allow; }
    bool GetShowVerticalAttachment() const { return m_showVerticalAttachment; }
    bool IsDatumCombinedWithPlainAllowed() const { return m_allowCombiningDatumAndPlainLeaders; }
    bool IsParallelToScreen() const { return m_parallelToScreen; }

    // A row that gets the focus passes it on, once.
    bool IsForcedFocusChangeOnShiftDrag() const { return m_forceFocusChangeOnShiftDrag; }
    void SetForceFocusChangeOnShiftDrag(bool force) { m_forceFocusChangeOnShiftDrag = force; }

    // Of the selected row

    bool IsDraggingHandle() const;
    UICompLeaderData::LeaderType GetLeaderTypeFromSelectedItem() const;
    UICompLeaderData::LeaderSide GetLeaderSideFromSelectedItem() const;

    // The annotation has changed

    void UpdateAnnotation(Tag annotation);
    void PostUpdateAnnotation(Annot::StyleBuilder* style, Tag annotation);
    void ApplyNewAnnotationPlane(Tag plane);
    void ApplyDataInferredFromOrigin();

    // It goes to another view, where its leaders end at the same places.
    void UpdateLeadersFromNewAnnotationView(Tag view, Tag formerView);

    // A leader that the user has made by pressing on an object; answers the annotation that has it.
    Tag AddLeaderPressDrag(const Annot::LeaderDefinition& leader, Tag annotation);

    void ManageRetainedSensitivities(Tag annotation, bool insensitive);
    void ManageNewItemAvailability();

    // Leaders of an annotation that faces the screen

    void SetBlockAvailability(bool available);
    void SetParallelToScreen(bool parallel);

    // Tells the block, while it lives, whether the style was opened from the dialog's context menu.
    class StyleLaunch {
    public:
        StyleLaunch(UICompLeader& leader, bool fromDialogPopup) : m_leader(leader)
        {
            m_leader.m_styleLaunchedFromDialogPopup = fromDialogPopup;
        }
        StyleLaunch(const StyleLaunch&) = delete;
        StyleLaunch& operator=(const StyleLaunch&) = delete;
        ~StyleLaunch() { m_leader.m_styleLaunchedFromDialogPopup = false; }

    private:
        UICompLeader& m_leader;
    };

private:
    OM_MEMBER(RemoveCallback, m_leaderRemoveCallback);
    OM_CHILD(UICompLeaderList, m_leaders);
    OM_REFERENCE(UICompOrigin, m_originComponent);
    OM_MEMBER(UICompLeaderData::LeaderType, m_defaultLeaderType);
    OM_MEMBER(int, m_maxLeadersAllowedSetting);
    OM_MEMBER(ProjectionStyle, m_projectionStyle);
    OM_MEMBER(UpdateReason, m_updateReason);
    OM_MEMBER(std::int16_t, m_leaderIndex);
    OM_MEMBER(std::int16_t, m_availableTypes);
    OM_MEMBER(bool, m_isLeaderRequired);
    OM_MEMBER(bool, m_terminateToScreenPosition);
    OM_MEMBER(bool, m_pressedAddToSet);
    OM_MEMBER(bool, m_forceFocusChangeOnAdd);
    OM_MEMBER(bool, m_isClientControlledLeader);
    OM_MEMBER(bool, m_allowStubManipulation);
    OM_MEMBER(bool, m_allowDeletion) = true;
    OM_MEMBER(bool, m_allowStubResize) = true;
    OM_MEMBER(bool, m_isAllowPerpendicular);
    OM_MEMBER(bool, m_showVerticalAttachment);
    OM_MEMBER(bool, m_allowCombiningDatumAndPlainLeaders);
    OM_MEMBER(bool, m_forceFocusChangeOnShiftDrag);
    OM_MEMBER(bool, m_parallelToScreen);
    OM_MEMBER(bool, m_prevApplyToAllVisibility);
    OM_MEMBER(bool, m_styleLaunchedFromDialogPopup);
};

}
