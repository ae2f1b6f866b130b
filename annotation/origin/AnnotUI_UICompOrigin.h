#pragma once

#include <array>
#include <list>

#include "common/mixed_in_interfaces.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/blocks/style/drafting_block_services.h"
#include "host/dialog/component.h"

namespace Quor::Annot {
struct GlueBuilderData;
}

namespace Quor::DrawingUI {
class UICompSelectDraftingView;
}

namespace Quor::JA {
struct OriginBuilder;
}

namespace Quor {
template <class Block> struct BlockProperty;
struct RUBBERBAND_rubberband_data_s;
class UICOMP_enum;
class UICOMP_group;
class UICOMP_toggle;
}

namespace Quor::AnnotUI {

class UICompLeader;
class UICompOriginSelection;
class UICompPlane;

// The block with which the user places an annotation: where it goes, how it aligns while it follows the cursor, at
// which point it is held, on which plane it lies and to which view it belongs.
class UICompOrigin : public Mixing<UICOMP, DraftingUI::IBlockServices> {
    OM_CLASS(UICompOrigin, UICOMP)
public:
    // What changed last, for the dialog around the block.
    enum UpdateReason : std::int16_t {
        BEGIN_DRAG = 0,
        OBJECT_PLACED = 1,
        ORIGIN_CHANGED = 2,
        ANCHOR_CHANGED = 3,
        PLANE_CHANGED = 4,
        ANNOTATION_VIEW_CHANGED = 5,
        AUTO_PLACEMENT_CHANGED = 6,
        OTHER_CHANGE = 7,
    };

    enum AlignmentType : int {
        Associative = 0,     // Follows what it was aligned to
        nonAssociative = 1,  // Aligned once
        Off = 2,
    };

    void init(OM::MethodicObject* object) override;
    UICOMP* create_child_component(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    const char* AskBlockName() override { return "AnnotationOrigin"; }

    OM::UpdateResult update() override;
    UIFW_STEP_t step_status(UICOMP* child) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

    // Blocks and what they hold

    UICompOriginSelection* GetOriginSelection() const { return m_origin; }
    UICompPlane* GetPlaneComponent() const { return m_plane; }
    UICOMP_toggle* GetAutoPlacement() const { return m_autoPlacement; }
    UICOMP_enum* GetAnchor() const { return m_anchor; }
    UICOMP_toggle* GetRelativeToGeomAlignment() const { return m_relativeToGeometryAlignment; }
    DrawingUI::UICompSelectDraftingView* GetAnnotationViewSelection() const { return m_annotationView; }

    // The leader block of the same dialog.
    UICompLeader* GetUICompLeader() const { return m_leaderComponent; }
    void SetUICompLeader(UICompLeader* leader);

    UpdateReason GetUpdateReason() const { return m_updateReason; }
    void SetUpdateReason(UpdateReason reason) { m_updateReason = reason; }

    // Coordinate system of the annotation's plane, none without a builder.
    Tag GetAnnotationPlane() const;

    // None without a builder, or while no view is chosen.
    Tag GetAnnotationView() const;

    Math::Point3 GetLastCursorPosition() const;
    AlignmentType GetDefaultAlignmentType() const { return m_defaultAlignmentType; }
    bool IsInEditMode() const { return m_isInEditMode; }

    // An edited annotation follows the cursor like a new one.
    bool IsAutoDragInEdit() const { return m_autoDragInEdit; }
    void SetAutoDragInEdit(bool on) { m_autoDragInEdit = on; }

    bool HasAnchor() const { return m_hasAnchor; }
    bool HasAutoPlacement() const { return m_hasAutoPlacement; }
    bool IsShowSelectionOnly() const { return m_showSelectionOnly; }
    bool HasOrientation() const { return m_hasOrientation; }

    // What a dialog offers

    // Leaves nothing but the location selection, or brings back what the work view has use for.
    void ConfigureToShowSelectionOnly(bool only);

    void SetAllowAlignment(bool allow);
    bool GetAlignmentSensitivity() const;
    void SetAlignmentSensitivity(bool sensitive);
    void SetAnchorSensitivity(bool sensitive);
    void HideAutoAlignment(bool hide);
    void SetEnabledHelplineMask(int mask);
    void SetVisibleHelplineMask(int mask);
    void HideOrientation(bool hide);
    void AllowAnnotationView(bool allow);

    // Pressing on an object and dragging makes a leader.
    void AllowPressDrag(bool allow);
    void AllowScreenPositionLeaders(bool allow);

    void SetFollowCursorView();

    // Kinds of snap points that the user is offered, and those that are switched on.
    void SetEnabledSnapPointMask(int mask);
    void SetToggledSnapPointMask(int mask);

    // What the items of the context menu do.
    void LaunchOriginTool();
    void LockToView();

    // Called on each motion of the annotation while notify is on.
    void SetNotifyOnOriginChange(void (*callback)(const Math::Point3& origin, void* data), void* data, bool notify);

    // Once the dialog stands.
    void CommandPostConstructor();

    // The annotation that is being placed

    Tag GetPreviewObject() const { return m_previewObject; }
    virtual void SetPreviewObject(Tag annotation);

    // The same for one that stays where it is.
    void SetPreviewObjectNoRubberband(Tag annotation);

    // They move along with it.
    void SetSecondaryPreviewObjects(const std::list<Tag>& annotations);

    void StopPreview();
    void RestartPreview();
    void RedrawPreview();
    void RelocatePreviewToVisibleLocation();

    // It goes on following the cursor while it is hidden.
    void HidePreview();
    void ShowPreview();

    // The plane is read again on every motion.
    void ForceUpdateOfPlaneOnDrag(bool force);

    // A placement leaves the update of the model to the dialog.
    void SuppressUpdateOnDrag();

    // Whether the annotation is placed without a click.
    bool GetAutoPlacementOption() const;
    void SetAutoPlacementOption(bool on);

    // Places the annotation at the nearest margin; false when the user places it.
    bool DoAutoPlacement();

    // The annotation goes to this view, or with 0 to the work view, and keeps its place on the sheet.
    void ApplyAnnotationViewToPreviewObject(Tag view);

    void UpdateAnnotationViewSensitivity();
    void UpdateFromDisplayStyle(AnnRender::UPDATE_reason_type_e reason);

    // An origin that hung on the view is recorded again, now that a leader ties the annotation to an object.
    void UpdateFromLeaderAdded(const Annot::GlueBuilderData& data);

    // Controls of an annotation that lost what held it are locked.
    void ManageRetainedSensitivities(Tag annotation, bool retained);

    // Forgets what the annotation may align to.
    void ResetShortList();

    // Leaders

    void SetInferredLeaderSide(ANN_GBL_leader_orientation_t side);

    // The kind of leader that press-drag makes; the anchor is locked where the leader decides about it.
    void ReconfigurePressDragFromLeaderType(int leaderOption);

private:
    friend class UICompOriginSelection;

    // A toggle for some helplines.
    struct AlignmentToggle {
        UICOMP_toggle* toggle;
        int helplines;
        const char* title;
        const char* bitmap;
    };

    static const BlockProperty<UICompOrigin> s_properties[];

    // None while the block isn't bound to one.
    Annot::OriginBuilder* AskOriginBuilder() const { return OM::Cast<Annot::OriginBuilder>(ask_component()); }
    static const JA::OriginBuilder& JournalledBuilder();
    void StartOnBuilder(const Annot::OriginBuilder& builder);
    RUBBERBAND_rubberband_data_s* AskRubberband() const;
    std::vector<DYN_POP_item_s> ListMenuItems();

    // Alignment

    // Of DraftingUI::Helpline::Kind.
    static const int s_allHelplines, s_usualHelplines;

    // In the order in which they are shown.
    std::array<AlignmentToggle, 7> AskAlignmentToggles() const;

    void SetDefaultAlignmentType(AlignmentType type);
    void UpdateAlignmentTogglesFromType();
    void UpdateHelplineMask(int helplines, bool on);
    void UpdateSnapping();
    void UpdateAllSensitivities();
    void JournalRelativeToGeometry();
    void SetEnabledAnchorTypeMask(int mask);
    void SetHasAnchor(bool hasAnchor);
    void SetLastUsedOriginType(ANN_ORIGIN_type_t type) { m_lastUsedOriginType = type; }
    void SetHasOrientation(bool hasOrientation);
    void ShowOrientation(bool shown);

    // Placement

    // Whether the dialog must hear of the change.
    bool ReactToChange();
    void UpdateFromPlane();
    void SetHasAutoPlacement(bool hasAutoPlacement);
    bool CanPlaceAutomatically() const;
    void TakePreviewObject(Tag annotation);
    void StartOrStopPreview();
    void ReportOtherChange();

    // Annotation view

    void UpdateFromAnnotationView();

    // The origin of the builder stays where it is, whatever happens to the object that held it.
    static void FreeOrigin(Annot::OriginBuilder& builder, Annot::OriginDefinition definition);

    void SetAnnotationViewSensitivity(bool sensitive);

    OM_CHILD(UICompOriginSelection, m_origin);
    OM_CHILD(UICOMP_toggle, m_autoPlacement);
    OM_CHILD(UICOMP_group, m_alignment);
    OM_CHILD(UICOMP_enum, m_autoAlignment);
    OM_CHILD(UICOMP_toggle, m_dimensionLineAlignment);
    OM_CHILD(UICOMP_toggle, m_stackingAlignment);
    OM_CHILD(UICOMP_toggle, m_linearAlignment);
    OM_CHILD(UICOMP_toggle, m_relativeToViewAlignment);
    OM_CHILD(UICOMP_toggle, m_relativeToGeometryAlignment);
    OM_CHILD(UICOMP_toggle, m_snapPointAlignment);
    OM_CHILD(UICOMP_toggle, m_virtualMarginAlignment);
    OM_CHILD(UICOMP_enum, m_anchor);
    OM_CHILD(UICOMP_group, m_planeGroup);
    OM_CHILD(UICompPlane, m_plane);
    OM_CHILD(UICOMP_group, m_annotationViewGroup);
    OM_CHILD(DrawingUI::UICompSelectDraftingView, m_annotationView);
    OM_REFERENCE(UICompLeader, m_leaderComponent);
    OM_TAG(m_previewObject);
    OM_MEMBER(AlignmentType, m_defaultAlignmentType) = Associative;
    OM_MEMBER(ANN_ORIGIN_type_t, m_lastUsedOriginType) = originDragged;
    OM_MEMBER(UpdateReason, m_updateReason) = BEGIN_DRAG;
    OM_MEMBER(std::int16_t, m_enabledHelplineMask) = 0;
    OM_MEMBER(std::int16_t, m_visibleHelplineMask) = 0;
    OM_MEMBER(std::int16_t, m_enabledAnchorTypesMask) = 0;
    OM_MEMBER(bool, m_hasAutoPlacement) = false;
    OM_MEMBER(bool, m_hasAnchor) = true;
    OM_MEMBER(bool, m_hasOrientation) = false;
    OM_MEMBER(bool, m_isInEditMode) = false;
    OM_MEMBER(bool, m_showSelectionOnly) = false;
    OM_MEMBER(bool, m_allowAlignment) = true;
    OM_MEMBER(bool, m_autoDragInEdit) = false;
    OM_MEMBER(bool, m_completelyResetRubberOnNextRedraw) = false;
    OM_MEMBER(bool, m_annotationViewSensitivity) = true;
};

}
