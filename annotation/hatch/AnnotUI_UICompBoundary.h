#pragma once

#include "annotation/hatch/AnnotUI_BoundaryGaps.h"
#include "common/mixed_in_interfaces.h"
#include "host/annotation/hatch/hatch_builder.h"
#include "host/blocks/hatch/boundary_set_list.h"
#include "host/controls/choice_field.h"
#include "host/controls/point_field.h"
#include "host/controls/text_list_box.h"
#include "host/controls/toggles.h"
#include "host/dialog/input_box.h"
#include "host/dialog/observers.h"
#include "host/system/host_callbacks.h"

namespace Quor::AnnotUI {

// What the boundary block knows of the gaps around the last click into a region.
struct XhGapData {
    Tag view = NULL_TAG;
    std::vector<GapInfo> gaps {};
    Tag section = NULL_TAG;  // Of the set that the click has made, none when it found no boundary
};

// The boundaries of a hatch or fill: sets of picked curves, or the regions around picked points with the text in them.
// It also shows where a region is open.
class UICompBoundary : public Mixing<UICOMP, UI::FW::IGestureObserver>, public UI::FW::IValidator {
    OM_CLASS(UICompBoundary, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void on_undo() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;
    void set_in_use(bool inUse) override;
    void cascade_destroy() override;

    const char* AskBlockName() override;

    // For its dialog

    // An Annot::BoundaryBuilder::SelectionMode.
    virtual int GetSelectionType() const { return m_selectionType->ask_value(); }

    // In which the boundary lies; 0 before there is one.
    virtual Tag GetView();

    // The text that was found inside the regions.
    virtual std::vector<Tag> GetAnnotationTags() { return m_annotations.Get(); }
    virtual void FreeAnnotationTags() { m_annotations = std::vector<Tag>(); }

    // Looks for it anew in all regions, also those that an edited hatch brought along.
    void RecordTextInside();

    // Before the commit.
    void JournalCurveDirectionMaps();

    // Layout

    virtual void ConfigureDialog(bool focus);
    void ConfigureAdditionalItemsOnDialog();
    void UpdateOnViewExpand() { ConfigureAdditionalItemsOnDialog(); }

    // Sets

    // False when there is an empty one already.
    virtual bool AddNewSet();

    // False when a set is selected already, or there is none.
    virtual bool SetFocusOnLastBoundary();

    virtual void SetCues();
    virtual void RenameItems();
    void UpdateHandleLocation(Tag view);

    // Reactions

    OM::UpdateResult update() override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void focus_notify(OM::Object* object, bool gained) override;
    UIFW_STEP_t step_status(UICOMP* child) override;

    // The distance tolerance can't be less than that of the sets.
    bool Validate(UICOMP* component) override;

    // The region to search

    // On the sheet; false unless both are given.
    bool GetCornerPoints(Math::Point3& corner1, Math::Point3& corner2) const;

    // Both answer whether there was a rectangle to draw. The first one follows the cursor to the second corner.
    bool DrawDisplayObject();
    bool DrawDisplayRectangle();

    void OnGesture(UIFW_git* git, UIFW_git_client* client, KZUI_SELECTION_GESTURE gesture) override;

    UICOMP_point* GetBoundaryPoint1() const { return m_boundaryPoint1; }
    UICOMP_point* GetBoundaryPoint2() const { return m_boundaryPoint2; }
    Tag GetBoundaryPreview() const { return m_boundaryPreview; }

    // Gaps

    virtual void PopulateGapListFromGapData();
    virtual void ProcessGapsForGivenCurves();

    // The box of one gap; none for a gap that there isn't.
    virtual UIFW_gwif_dialog* CreateDynamicGwif(int slot, int gapIndex, bool show);

    void ConfigureGapsGroupOnDialog();

    // Where the screen shows a point of the gaps' view.
    Math::Point3 AskMappedPoints(const Math::Point3& point) const;

    const XhGapData& GetXhGap() const { return m_xhGap->Get(); }
    int GetNumTerminatorGwif() const { return m_terminatorGwif.GetCount(); }
    UIFW_gwif_dialog* GetNthTerminatorGwif(int slot) const { return m_terminatorGwif.GetNth(slot); }

private:
    Annot::BoundaryBuilder* GetBoundaryBuilder() const { return OM::Cast<Annot::BoundaryBuilder>(ask_component()); }
    Annot::HatchBuilder* GetHatchBuilder() const { return OM::Cast<Annot::HatchBuilder>(ask_builder()); }
    const ANN_HATCH* GetEditedHatch() const;
    bool PicksRegions() const { return GetSelectionType() == Annot::BoundaryBuilder::pointInRegion; }
    XhGapData& EditXhGap() { return m_xhGap.Edit().Edit(); }

    // Layout
    void ConfigureRegionToSearch();
    void ConfigureList();
    void ConfigureTolerance();
    void ConfigureGaps();
    void ConfigureDialogForSelectionTypes();
    void ConfigureSelectionMode();
    void FocusSet(UICOMP_section* set);
    void FollowSelectedSet(UICOMP_section& set);

    // Picks and sets
    void ProcessCursorPickEvent();
    bool CanPickIn(Tag view);
    void RefuseToEditRegion();
    bool RefusesView(Tag view);
    void SearchBoundary(const Math::Point3& pick, Tag view, const std::optional<HatchSearchRegion>& region);
    void FillSet(UICOMP_section& set, const HatchImprint& imprint, Tag view);
    static std::vector<Tag> FindTextInside(const SC_section& section, Tag view);
    void WarnOfInterPartCurves(const UICOMP_section& set);
    OM::UpdateResult ProcessBoundaryEvent();
    bool RefusesLastPick(UICOMP_section& set);
    void TakeChangedSet(UICOMP_section& set);
    void TakeTolerance();
    double AskTolerance(Tag view) const;
    ANN_HATCH_SectionData& FindOrAddSectionData(Tag section);

    // Without the sections that are gone. Answers the text that lay in them alone.
    std::set<Tag> UpdateSectionsInSectionVsCurveDirectionMap();

    void RecordExcludedText();
    void ReleaseText(const std::set<Tag>& text);

    // The region to search
    bool OffersRegionToSearch() const;
    std::optional<HatchSearchRegion> GetRegionToSearch() const;
    void ProcessCornerEvent(UICOMP_point& corner, UICOMP_point& other);
    void ClearCorners();
    void UpdateDisplayObject();
    void DestroyDisplayObject();

    // Gaps
    void CreateGwifs();
    void DeleteAllExistingTerminatorGwifs() { m_terminatorGwif.SetCount(0); }
    void ForgetGaps();
    void ZoomToGapCb(int gapIndex) const;

    OM_CHILD(UICOMP_enum, m_selectionType);
    OM_CHILD(UICOMP_group, m_selRegionGroup);
    OM_MEMBER(OM::OnDemand<XhGapData>, m_xhGap);
    OM_CHILD(UI::Comp::CursorLocation, m_cursorLocation);
    OM_CHILD(UICOMP_point, m_boundaryPoint1);
    OM_CHILD(UICOMP_point, m_boundaryPoint2);
    OM_CHILD(UICOMP_toggle, m_ignoreHolesIslands);
    OM_CHILD(UI::Comp::SectionList, m_curveBoundaries);
    OM_CHILD(UICOMP_group, m_toleranceGroup);
    OM_CHILD(UICOMP_modl_tolerance, m_distanceTolerance);
    OM_CHILD(UICOMP_group, m_gapsGroup);
    OM_CHILD(UICOMP_double, m_gapValue);
    OM_CHILD(UICOMP_label, m_identifyGapText);
    OM_CHILD(UICOMP_button, m_identifyGap);
    OM_CHILD(UICOMP_list_box, m_gapsListBox);
    OM_CHILDREN(UIFW_gwif_dialog, m_terminatorGwif);
    OM_TAGS(m_annotations);
    OM_REFERENCES(ANN_HATCH_SectionData, m_sectionData);
    OM_TAG(m_boundaryPreview);  // Draws the region to search

    CallbackRegistration m_viewExpandCallback;
};

}
