#pragma once

#include <cstdint>
#include <functional>

#include "annotation/leader/AnnotUI_UICompLeaderData.h"
#include "annotation/leader/AnnotUI_UICompLeaderList.h"
#include "host/annotation/leader/leader_definition.h"
#include "host/dialog/component.h"

namespace Quor {
template <class Block> struct BlockProperty;
}

namespace Quor::Annot {
class ILeaderHelperService;
class StyleBuilder;
}

namespace Quor::AnnotUI {

class UICompOrigin;

enum ProjectionStyle : std::int16_t { projected = 0, notProjected = 1 };

// The block with which the user gives an annotation its leaders: a list with a row for each. The last row waits for the
// end of the next leader.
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

    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void on_undo() override;
    const char* AskBlockName() override { return "AnnotationLeader"; }

    OM::UpdateResult update() override;
    bool can_focus() override { return false; }
    UIFW_observer_owner* ask_default_focus() override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

    // Once the dialog stands.
    void CommandPostConstructor();

    // The origin block of the same dialog.
    UICompOrigin* GetUICompOrigin() const { return m_originComponent; }
    void SetUICompOrigin(UICompOrigin* origin);

    // The annotation that the dialog makes or edits, none before there is one.
    ANNOT_annotation* GetPreviewAnnotation() const;

    // Own rules of that annotation for the ends of its leaders, none for most.
    Annot::ILeaderHelperService* GetLeaderRules() const;

    UpdateReason GetUpdateReason() const { return m_updateReason; }
    void SetUpdateReason(UpdateReason reason) { m_updateReason = reason; }
    void SetLeaderRemoveCallback(RemoveCallback callback) { m_leaderRemoveCallback = std::move(callback); }

    // The leaders that are defined.
    void GetLeaderDefinition(Annot::LeaderList& leaders) const;

    // Rows

    UICompLeaderList* GetLeaders() const { return m_leaders; }
    std::vector<UICompLeaderData*> GetRows() const;
    int GetNumberOfLeadersInList() const { return static_cast<int>(GetRows().size()); }
    UICompLeaderData* GetFirstNonNullLeader() const;

    // The selected one.
    UICompLeaderData* GetCurrentUICompLeaderData() const;

    // The last row, while it has no leader yet or there may be another one after it.
    UICompLeaderData* GetNewLeaderComponent() const;

    bool IsNewLeaderInstance(const UICompLeaderData* row) const { return row && row == GetNewLeaderComponent(); }
    bool IsActiveLeaderInstance(const UICompLeaderData* row) const
    {
        return row && row == GetCurrentUICompLeaderData();
    }

    // The focus goes along from another row, so that the next pick is for the row that the list shows.
    void Select(UICompLeaderData* row);

    // From 1; 0 for a row that is not in the list.
    int GetLeaderIndexForInstance(const UICompLeaderData* row) const;

    int GetNumberOfDefinedLeaders() const { return static_cast<int>(GetDefinedRows().size()); }
    int GetMaximumAllowableLeaders() const;
    bool CanAddNewLeader() const;

    // The only leader is a datum that stands beside its object.
    bool IsLeaderWithExtensionLine() const;

    bool IsDatumLeaderPresent() const;

    // Brings the controls of a row, without one of the selected row, in line with its type and place in the list.
    void ApplyUIRulesToInstance(UICompLeaderData* row);

    // The same for all rows, after somebody else has changed the builder's leaders.
    void SyncComponentWithBuilder();

    // For an annotation that can no longer have leaders of a type.
    void ReplaceLeaderType(ANN_LEADER_type_t former, ANN_LEADER_type_t type);

    // The type of the selected row becomes that of further leaders, unless the dialog keeps its own.
    void UpdateFromInstance();

    // Numbers the rows and shows in the list what each of them is.
    void UpdateAllColumns();

    // Appends a row for a new leader and selects it, however many there are.
    UICompLeaderData* CreateNewInstance();
    void CreateNewInstanceIfListIsEmpty();

    // The same with the settings of the selected row; false when there may be no more.
    bool InitiateCreation();

    // A complete leader for the selected row. The next one waits for the user.
    void AddLeaderFromClient(const Annot::LeaderDefinition& definition);

    // A further leader, which the user has made by pressing on an object; answers the annotation that has it.
    Tag AddLeaderPressDrag(const Annot::LeaderDefinition& leader, Tag annotation);

    // The next step that waits for input; without one a new annotation is placed, and an edited one gets more leaders.
    void FocusOnNextStep();

    void DeleteLeaderInstance(const UICompLeaderData* row);

    // Leaves one row for a new leader with the settings of the selected one.
    void RemoveAllLeaders();

    // The selected leader makes way for a new one with its settings; false without a selected one.
    bool RemoveCurrentLeaderAndAppendNew();

    // The delete button is there for leaders, not for the row that waits for one.
    void UpdateDeleteLeaderIcon(const UICompLeaderData* row);

    // While the list's toggle is on, the other rows take the value of the selected one.

    virtual void ApplyArrowheadTypeToAll();
    void ApplyLeaderTypeToAll();
    void ApplyStubSideToAll();
    void ApplyStubSizeToAll();
    void ApplyVerticalAttachmentToAll();

    // What the dialog allows

    bool IsLeaderRequired() const { return m_isLeaderRequired; }
    void SetLeaderRequired(bool required);
    void UpdateRequiredLeaderStatus();

    // Of LeaderTypeBit.
    void SetAvailableTypesMask(int mask);

    // Of the selected row, and with the list's toggle of all.
    void SetDefaultLeaderType(UICompLeaderData::LeaderType type);
    virtual Leader::LEADER_vertical_attachment_t GetVerticalAttachment() const;
    virtual void SetVerticalAttachment(Leader::LEADER_vertical_attachment_t attachment);

    // Largest number of leaders; 0 for no limit.
    void SetMaxLeadersAllowedSetting(int count) { m_maxLeadersAllowedSetting = count; }

    // The dialog makes the leaders, the user does not.
    bool IsClientControlledLeader() const { return m_isClientControlledLeader; }
    void SetClientControlledLeader(bool isControlled) { m_isClientControlledLeader = isControlled; }

    bool CanTerminateToScreenPosition() const { return m_terminateToScreenPosition; }
    bool CanUserDeleteLeaders() const { return m_allowDeletion && !m_isClientControlledLeader; }
    bool IsStubResizeAllowed() const { return m_allowStubResize; }
    void SetStubResizeAllowed(bool allowed) { m_allowStubResize = allowed; }

    // Whether stubs can meet the rest of their leader at a right angle.
    bool GetIsAllowPerpendicular() const { return m_isAllowPerpendicular; }
    void SetIsAllowPerpendicular(bool allowed) { m_isAllowPerpendicular = allowed; }

    bool GetShowVerticalAttachment() const { return m_showVerticalAttachment; }
    bool IsDatumCombinedWithPlainAllowed() const { return m_allowCombiningDatumAndPlainLeaders; }
    void SetDatumCombinedWithPlainAllowed(bool allowed) { m_allowCombiningDatumAndPlainLeaders = allowed; }

    // Of the selected row

    bool IsDraggingHandle() const;
    UICompLeaderData::LeaderType GetLeaderTypeFromSelectedItem() const;
    UICompLeaderData::LeaderSide GetLeaderSideFromSelectedItem() const;
    double GetLeaderStubSizeFromSelectedItem() const;
    ANN_GBL_arrowhead_and_fill_type_t GetLeaderArrowheadTypeFromSelectedItem() const;

    // Whether its end can be picked.
    void SetLeaderAllowed(bool allowed);

    void SetDataOnCurrentLeaderFromClient(const Annot::LeaderDefinition& definition);

    // The annotation has changed

    void PostUpdateAnnotation(Annot::StyleBuilder* style, Tag annotation);
    void ApplyNewAnnotationPlane(Tag plane);
    void UpdateHandles();

    // The rows take over the sides and ends that their leaders have where the annotation was placed.
    void ApplyDataInferredFromOrigin();

    // It goes to another view, where its leaders end at the same places.
    void UpdateLeadersFromNewAnnotationView(Tag view, Tag formerView);

    void ManageRetainedSensitivities(bool insensitive);

    // After a completed leader there is a row for the next one, but none where only one leader can be.
    void ManageNewItemAvailability();

    // Leaders of an annotation that faces the screen

    bool GetBlockAvailability() const;
    void SetBlockAvailability(bool available);
    bool IsParallelToScreen() const { return m_parallelToScreen; }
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
    static const BlockProperty<UICompLeader> s_properties[];

    std::vector<DYN_POP_item_s> ListMenuItems();
    void SetFocusToNewLeader();
    bool IsBlockApplicable() const;

    // Their handles have menus of their own.
    static UICompLeaderData* FindRowOfHandle(Tag handle);

    template <class Control> void ApplyToAll(Control* (UICompLeaderData::*control)() const);

    // Rows

    // The selected one, or the first when that one is gone.
    UICompLeaderData* EnsureSelectedRow();

    // None when the list is empty.
    UICompLeaderData* GetLastRow() const;

    // The last row while it has no leader. Another row is without one when the user has deselected its end.
    bool IsWaitingForLeader(const UICompLeaderData* row) const;

    // Those with a leader, in the order in which the annotation has them.
    std::vector<UICompLeaderData*> GetDefinedRows() const;

    // New rows start with the settings of the list's seed, which takes those of a former leader. A datum does not pass
    // its settings on to the next leader.
    UICompLeaderData& GetSeed() const;
    void TakeSettings(UICompLeaderData& former);
    void TakeSettingsForNext(UICompLeaderData* former);
    void TakeTypeForNext(const UICompLeaderData& former);

    // For a leader of the builder, or for a new one.
    UICompLeaderData* CreateRow(OM::MethodicObject* leader);

    void DestroyRow(UICompLeaderData& row);
    void RemoveFromList(const UICompLeaderData* row);

    // Properties

    void SetCanTerminateToScreenPosition(bool can);

    // The row whose settings the properties are.
    UICompLeaderData* GetLeaderComponentForProperty() const;
    UICompLeaderData::LeaderType GetDefaultLeaderType() const;

    // The annotation

    void SetInferredStubSideCb(ANN_GBL_leader_orientation_t orientation);

    OM_MEMBER(RemoveCallback, m_leaderRemoveCallback);
    OM_CHILD(UICompLeaderList, m_leaders);
    OM_REFERENCE(UICompOrigin, m_originComponent);
    OM_MEMBER(UICompLeaderData::LeaderType, m_defaultLeaderType);
    OM_MEMBER(int, m_maxLeadersAllowedSetting);
    OM_MEMBER(ProjectionStyle, m_projectionStyle);
    OM_MEMBER(UpdateReason, m_updateReason);
    OM_MEMBER(std::int16_t, m_availableTypes);
    OM_MEMBER(bool, m_isLeaderRequired);
    OM_MEMBER(bool, m_terminateToScreenPosition);
    OM_MEMBER(bool, m_pressedAddToSet);
    OM_MEMBER(bool, m_forceFocusChangeOnAdd);
    OM_MEMBER(bool, m_isClientControlledLeader);
    OM_MEMBER(bool, m_allowDeletion) = true;
    OM_MEMBER(bool, m_allowStubResize) = true;
    OM_MEMBER(bool, m_isAllowPerpendicular) = true;
    OM_MEMBER(bool, m_showVerticalAttachment);
    OM_MEMBER(bool, m_allowCombiningDatumAndPlainLeaders);
    OM_MEMBER(bool, m_parallelToScreen);
    OM_MEMBER(bool, m_styleLaunchedFromDialogPopup);

    // In the class table only.
    OM_MEMBER(std::int16_t, m_leaderIndex);
    OM_MEMBER(bool, m_allowStubManipulation);
    OM_MEMBER(bool, m_forceFocusChangeOnShiftDrag);
    OM_MEMBER(bool, m_prevApplyToAllVisibility);
};

}
