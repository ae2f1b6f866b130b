#pragma once

#include "host/annotation/leader/leader_definition.h"
#include "host/dialog/component.h"

namespace Quor::Annot {
class LeaderData;
}

namespace Quor {
class ANNOT_annotation;
class UICOMP_double;
class UICOMP_enum;
class UICOMP_group;
class UICOMP_selection;
class UICOMP_toggle;
class UIFW_gwif_dialog;
class UIFW_handle;
class UIFW_linear_handle;
class UIFW_n_values_observer;
class UIFW_point_handle;
}

namespace Quor::AnnotUI {

class UICompLeader;
class UICompLeaderSelection;
struct UICompLeaderDataFactory;

// A row of the leader list: one leader with its end, type, arrowhead, stub and jogs.
class UICompLeaderData : public UICOMP {
    OM_CLASS(UICompLeaderData, UICOMP)
public:
    enum LeaderType : int {
        plain = 0,
        allAround = 1,
        withoutStub = 2,
        flag = 3,
        datum = 4,
        dotTerminatedDatum = 5,
        extension = 6,
        allOver = 7,
    };

    using LeaderSide = ANN_GBL_leader_orientation_t;

    // Arrowhead with which new leaders start, until a dialog is cancelled; without one that of the preferences.
    static void SetDefaultArrowheadType(ANN_GBL_arrowhead_and_fill_type_t type);
    static void ResetDefaultArrowheadType();

    // Hears of the row whose handles the user works with; while one is dragged, the row counts as left.
    using FocusChangeCallback = void (*)(UICompLeaderData* row, int leaderIndex, bool gained);
    static void SetFocusChangeCallback(FocusChangeCallback callback);

    // Controls

    UICompLeaderSelection* GetLeaderSelection() const { return m_leader; }
    UICOMP_toggle* GetJogToggle() const { return m_jogToggle; }
    UICOMP_selection* GetJogSelection() const { return m_jogs; }
    UICOMP_enum* GetTerminatorTypeComp() const { return m_terminatorType; }
    UICOMP_enum* GetArrowheadTypeComp() const { return m_arrowhead; }
    UICOMP_enum* GetStubSideComp() const { return m_stubSide; }
    UICOMP_double* GetStubSize() const { return m_stubSize; }
    UICOMP_enum* GetVerticalAttachmentComp() const { return m_verticalAttachment; }

    // Its place in the block

    UICompLeader* GetUICompLeader() const { return m_parentLeaderComponent; }

    // From 1; 0 for the seed.
    int GetLeaderIndex() const;

    // The row for the next leader, and the selected one.
    bool IsNewLeader() const;
    bool IsActiveLeader() const;

    // Not for an annotation that faces the screen.
    bool IsHandlesAndGwifsAllowed() const;
    bool IsJogsAllowed() const { return IsHandlesAndGwifsAllowed(); }

    // The leader

    // None for the seed.
    Annot::LeaderData* GetLeaderData() const;

    Annot::LeaderDefinition GetLeaderDefinition() const;

    // Type, arrowhead, length of the stub and, but for an extension, the end; all else stays as the user has it.
    void SetLeaderDefinition(const Annot::LeaderDefinition& definition);

    bool IsLeaderDefined() const;

    // As if the user had picked it, but without a reaction; an empty one takes the leader away.
    void SetEnd(const SELECT_OBJECT_pick_s& end, bool journalled = true);

    // The user's deletion, which the block reports.
    void DeleteLeader();

    // The annotation that the dialog makes or edits, none before there is one.
    ANNOT_annotation* GetPreviewObject() const;

    // Its number in the annotation that the dialog makes or edits, -1 while that one does not have it.
    int FindShownLeader() const;

    LeaderType GetLeaderType() const;
    ANN_GBL_arrowhead_and_fill_type_t GetCurrentArrowheadType() const;
    bool IsStubSideInferred() const;

    // What the controls offer

    // Shows the controls that fit the type, with the choices that fit it.
    void ReconfigureUIFromType(LeaderType type);

    // Of LeaderTypeBit.
    void SetAvailableTypesMask(int mask);

    // Offers fewer types where datum and plain leaders are combined.
    void UpdateLeaderTypeVisibility();

    // An arrowhead that does not fit the type gives way to the type's default.
    void AdjustArrowheadFromLeaderType();

    // For an annotation that has lost what it hung on.
    void ForceInsensitiveForRetain(bool insensitive);

    void ManageStubSideVisibilty(bool hide);
    bool GetHideStubSide() const { return m_hideStubSide; }

    // Warns of a leader around its annotation that has no stub.
    void ShowAlertForStubSize(double length, bool toConsole);
    bool GetShownStubSizeAlert() const { return m_shownStubSizeAlert; }

    // Only a single leader can stay locked at a right angle to its object.
    bool CanLockLeaderPerpendicular() const { return CanSetPerpendicularLock(true); }
    bool CanUnlockLeaderPerpendicular() const { return CanSetPerpendicularLock(false); }
    void LockLeaderPerpendicular() { SetPerpendicularLock(true); }
    void UnlockLeaderPerpendicular() { SetPerpendicularLock(false); }
    void ReleasePerpendicularLock();

    // Jogs

    std::vector<Math::Point3> GetJogs() const { return GetLeaderDefinition().GetJogs(); }
    int GetNumSelectedJogs() const { return static_cast<int>(GetJogs().size()); }
    void WriteJogsToBuilder(const std::vector<Math::Point3>& jogs, bool journal);

    // By their place in the leader, from its end.
    bool CanAddJog() const;
    void AddJog(int index);
    void RemoveJog(int index);
    void RemoveAllJogs();

    // The row of a new leader goes on with its jogs once it has its end.
    bool IsAddingJogs() const;

    // Offers what the user can do about jogs now.
    void PostUpdateJogs();
    void UpdateJogToggleVisibility();
    void UpdateJogSelectionSensitivity();

    // Handles and input boxes in the graphics window: one at the leader's end; at stub and jogs while the row has the
    // focus.

    UIFW_point_handle* GetTerminatorHandle() const { return m_terminatorHandle; }
    UIFW_gwif_dialog* GetTerminatorGwif() const { return m_terminatorGwif; }
    UIFW_linear_handle* GetStubHandle() const { return m_stubHandle; }
    UIFW_gwif_dialog* GetStubGwif() const { return m_stubGwif; }
    std::vector<UIFW_point_handle*> GetJogHandles() const { return m_jogHandles.GetRange(); }

    // Makes those that are missing and brings all to their places, as the annotation shows the leader.
    void UpdateHandles();

    // Jogs are put and dragged in the annotation's plane.
    void UpdateFromNewAnnotationPlane(Tag plane);

    // Shows in the boxes what the controls show.
    void SyncGwifWithDialog();

    // The leader's number, from 1, as handles and boxes show it.
    void SetLeaderIndex(int index);

    bool IsTerminatorHandle(Tag handle) const
    {
        return handle && handle == OM_ask_object_tag(m_terminatorHandle.GetChild());
    }
    bool IsJogHandle(Tag handle) const { return FindJogOfHandle(handle) >= 0; }
    bool IsDraggingHandle() const { return m_draggingHandle; }

    // Component

    void init(OM::MethodicObject* leaderData) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    OM::UpdateResult update() override;
    void on_undo() override;
    bool can_focus() override { return false; }
    UIFW_observer_owner* ask_default_focus() override;
    void focus_notify(OM::Object* object, bool gained) override;
    void set_handle_visibility(bool flag, bool show) override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

private:
    friend struct UICompLeaderDataFactory;

    // A handle that the user drags, with the number of its jog.
    struct Drag {
        const UIFW_handle* handle;
        UIFW_EVENT_t event;
        int jog = -1;
    };

    // The row's own leader where the annotation stands, which lags behind while the dialog's input is incomplete.
    Annot::LeaderDefinition FindPlacedLeader() const;

    // A value that the user gave on the screen in place of the control.
    void TakeFromScreen(UICOMP& control, const Property::Value& value, bool journalled);

    void NotifyFocusChange(bool gained);

    // Type and arrowhead

    // Some standards draw a datum without stub and jogs.
    static bool IsShownStraight(LeaderType type);

    void UpdateFromTerminatorType();
    void UpdateFromArrowheadType();
    void ArrowheadChanged(int option);
    void SetDefaultArrowType();
    ANN_GBL_arrowhead_and_fill_type_t GetDefaultArrowheadAndFillType() const;

    // End

    void UpdateFromLeaderSelection();
    SELECT_OBJECT_pick_s SettleEnd(SELECT_OBJECT_pick_s end) const;
    Tag CreatePointAtSnap(int snapType) const;

    // Stub and attachment

    bool IsStubSideHidden() const;
    void UpdateFromStubSide();
    void ReverseStubDirection();
    void UpdateFromStubSize();
    void StubSizeChanged(double& size);
    void DragStub(double size, bool isFinished);
    void StartStubAnew();
    void UpdateFromVerticalAttachment();

    // Right angles

    // None where the dialog or the type has no such stubs, and for a leader that comes from behind.
    std::optional<double> FindPerpendicularStubSize() const;
    void MakeStubPerpendicular();
    bool CanSetPerpendicularLock(bool on) const;
    void SetPerpendicularLock(bool on);

    // Jogs

    void UpdateFromJogToggle();
    void UpdateFromJogSelection();
    void ChangeJogs(const std::vector<Math::Point3>& jogs);

    // Handles

    void CreateTerminatorHandles();
    void CreateStubHandles();
    void CreateJogHandles(int count);
    void PlaceStubHandle(const ANNOT_annotation& annotation, int leader);
    void PlaceJogHandles(const ANNOT_annotation& annotation, const std::vector<Math::Point3>& jogs);

    // From the annotation along a stub of length 1, as the work view shows it.
    Math::Vector3 FindShownStubUnit() const;

    void ShowHandles(bool show);
    int FindJogOfHandle(Tag handle) const;
    std::optional<Drag> FindDrag() const;
    void ProcessDrag(const Drag& drag);
    void SetDragging(bool isDragging, bool isJog);

    // Context menu

    struct MenuItem {
        UString label;
        const char* icon;
        std::function<void(UICompLeaderData& row)> action;
    };
    std::vector<DYN_POP_item_s> ListMenuItems(const GIT_popup_event_s& event);
    std::vector<MenuItem> ListEndItems() const;
    std::vector<MenuItem> ListStubItems() const;
    std::vector<MenuItem> ListJogItems(Tag handle) const;

    OM_CHILD(UICompLeaderSelection, m_leader);
    OM_CHILD(UICOMP_toggle, m_jogToggle);
    OM_CHILD(UICOMP_selection, m_jogs);
    OM_CHILD(UICOMP_enum, m_terminatorType);
    OM_CHILD(UICOMP_group, m_style);
    OM_CHILD(UICOMP_enum, m_arrowhead);
    OM_CHILD(UICOMP_enum, m_stubSide);
    OM_CHILD(UICOMP_double, m_stubSize);
    OM_CHILD(UICOMP_enum, m_verticalAttachment);
    OM_CHILD(UIFW_point_handle, m_terminatorHandle);
    OM_CHILD(UIFW_n_values_observer, m_terminatorObserver);
    OM_CHILD(UIFW_gwif_dialog, m_terminatorGwif);
    OM_CHILDREN(UIFW_point_handle, m_jogHandles);
    OM_CHILDREN(UIFW_n_values_observer, m_jogObservers);
    OM_CHILD(UIFW_linear_handle, m_stubHandle);
    OM_CHILD(UIFW_n_values_observer, m_stubObserver);
    OM_CHILD(UIFW_gwif_dialog, m_stubGwif);
    OM_REFERENCE(UICompLeader, m_parentLeaderComponent);
    OM_MEMBER(int, m_availableTypes);
    OM_MEMBER(bool, m_isSeed);
    OM_MEMBER(bool, m_isNewLeader);  // It had no end before the pick at hand
    OM_MEMBER(bool, m_handlesAndGwifsManaged);
    OM_MEMBER(bool, m_draggingHandle);
    OM_MEMBER(bool, m_draggingJogHandle);
    OM_UNLOGGED_MEMBER(bool, m_forcedInsensitive);
    OM_MEMBER(bool, m_hideStubSide);
    OM_MEMBER(bool, m_shownStubSizeAlert);

    // In the class table only.
    OM_MEMBER(double, m_stubPerpendicularLength);
    OM_MEMBER(double, m_gwifStubLength);
};

struct UICompLeaderDataFactory {
    // A row for a leader of the builder.
    static UICompLeaderData* Create(OM::MethodicObject* leaderData, UICompLeader* block);

    // A row for a new leader, which it makes. The list takes both over.
    static UICompLeaderData* CreateNew(UICompLeader* block);

    // Template of the list's rows, which stands for no leader.
    static UICompLeaderData* CreateSeed(UICompLeader* block);

private:
    static UICompLeaderData* Create(OM::MethodicObject* leaderData, UICompLeader* block, bool isSeed);
};

}
