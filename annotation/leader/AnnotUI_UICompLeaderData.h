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

    enum LeaderSide : int {
        left = 0,
        right = 1,
        inferred = 2,
    };

    // Arrowhead with which new leaders start, until a dialog is cancelled; without one that of the preferences.
    static void SetDefaultArrowheadType(ANN_GBL_arrowhead_and_fill_type_t type);
    static void ResetDefaultArrowheadType();

    // Called when a row gains or loses the focus, and while its handles are dragged.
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

    // The leader

    // None for the seed.
    Annot::LeaderData* GetLeaderData() const;

    // As the builder holds it; the seed leaves the definition alone.
    void GetLeaderDefinition(Annot::LeaderDefinition& definition) const;

    // Takes type, arrowhead, stub length and end.
    void SetLeaderDefinition(const Annot::LeaderDefinition& definition);

    bool IsLeaderDefined() const;
    LeaderType GetLeaderType() const;
    ANN_GBL_arrowhead_and_fill_type_t GetCurrentArrowheadType() const;
    bool IsStubSideInferred() const;

    // What the controls offer

    // Shows the controls that fit the type, with the choices that fit it.
    void ReconfigureUIFromType(LeaderType type);

    // Bits 1, 2, 32, 4, 8, 16, 64 and 128 for the types 0 to 7.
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

    // Jogs

    std::vector<Math::Point3> GetJogs() const;
    int GetNumSelectedJogs() const { return static_cast<int>(GetJogs().size()); }
    void WriteJogsToBuilder(const std::vector<Math::Point3>& jogs, bool journal);
    void RemoveAllJogs();

    void PostUpdateJogs();
    void UpdateJogToggleVisibility();
    void UpdateJogSelectionSensitivity();

    // Handles and input boxes in the graphics window

    // Makes them anew.
    void CreateHandles();

    // Brings them to their places. From the preview, the row also takes over how the annotation shows the leader.
    void UpdateHandles(bool fromPreview);

    void UpdateHandleVisibilityForParallelToScreen(bool show);

    // Jogs are dragged in the annotation's plane.
    void UpdateFromNewAnnotationPlane(Tag plane);

    // Shows in the boxes what the controls show.
    void SyncGwifWithDialog();

    // The leader's number, from 1, as its handles and boxes show it.
    void SetLeaderIndex(int index);

    bool IsTerminatorHandle(Tag handle) const;
    bool IsJogHandle(Tag handle) const;
    bool IsDraggingHandle() const { return m_draggingHandle; }

    // Component

    void init(OM::MethodicObject* leaderData) override;
    void cascade_destroy() override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    OM::UpdateResult update() override;
    void preview() override {}
    void on_undo() override;
    bool can_focus() override;
    void focus(bool gained) override;
    void focus_notify(OM::Object* object, bool gained) override;
    void set_handle_visibility(bool flag, bool show) override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

private:
    friend struct UICompLeaderDataFactory;

    OM_MEMBER(double, m_stubPerpendicularLength);
    OM_MEMBER(double, m_gwifStubLength);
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
    OM_MEMBER(bool, m_isNewLeader);
    OM_MEMBER(bool, m_handlesAndGwifsManaged);
    OM_MEMBER(bool, m_draggingHandle);
    OM_MEMBER(bool, m_draggingJogHandle);
    OM_UNLOGGED_MEMBER(bool, m_forcedInsensitive);
    OM_MEMBER(bool, m_hideStubSide);
    OM_MEMBER(bool, m_shownStubSizeAlert);
};

// Rows with their handles; the index is the leader's number. The list takes them over.
struct UICompLeaderDataFactory {
    // For a leader of the builder.
    static UICompLeaderData* Create(OM::MethodicObject* leaderData, UICompLeader* block, int index);

    // For the next leader; without an object it makes one.
    static UICompLeaderData* CreateNew(OM::MethodicObject* leaderData, UICompLeader* block, int index);

    // Template of the list's rows, which stands for no leader.
    static UICompLeaderData* CreateSeed(UICompLeader* block);
};

}
