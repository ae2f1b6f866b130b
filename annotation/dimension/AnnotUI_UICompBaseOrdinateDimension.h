/*
 * Declares the dialog that makes and edits ordinate dimensions, and the state that it shares
 * between its parts. A leaf class supplies the creator and calls CreateOrdinateBuilderAndTree; the
 * framework then goes through the overrides for set-up, update, selection and closing. Whether one
 * or many dimensions are made is not stored here but asked of the builder, and it decides which
 * blocks are shown and required. The margins of the origin are kept in parallel lists, one set for
 * each direction, which refer by index to a common list of hotspots. Those lists, the display
 * objects and the buttons of the hotspots have to be changed together.
 */
#pragma once

#include "annotation/dimension/AnnotUI_DimensionDialog.h"
#include "host/blocks/dimension/ordinate_arc_filter_block.h"
#include "host/blocks/dimension/ordinate_baseline_block.h"
#include "host/blocks/dimension/ordinate_origin_block.h"
#include "host/display/line_displays.h"

namespace Quor::AnnotUI {

// The dialog "Ordinate Dimension": measures points from an origin, one by one with a preview or many at once, and
// shows the margins of that origin for the user to work on.
//
// "Activate Perpendicular" stands for the horizontal dimensions and margins, "Activate Baseline" for the vertical ones.
class UICompBaseOrdinateDimension : public DimensionDialog {
    OM_CLASS(UICompBaseOrdinateDimension, UICompDimensionGlue)
public:
    // Life of the dialog

    UICOMP* create_child_component(const OM::AttributeId& key) override;
    // Expects a builder and reports an error without one; titles, groups and filters are set here,
    // before the origin is known.
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    // Takes up an origin that is already known, so it relies on the configuration and the defaults
    // being in place.
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    bool okay() override;
    int on_apply() override;
    void on_undo() override;
    // Leaving the dialog also deletes what it made and did not use, except while an undo is being
    // left.
    void set_in_use(bool inUse) override;
    void cascade_destroy() override;

    void ask_properties(Property::List* list) override;
    // Takes in the names that ask_properties writes; a name handled here for margins or last
    // dimensions is not passed on to the base.
    void set_property(const Property::Value* value) override;
    bool SaveChildMemory(UICOMP* child) override;

    // Must equal the number of entries that ask_types appends to each of its lists.
    int ask_num_types() override { return 2; }
    int ask_types(
        int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons) override;
    // The index is ignored: the reconfiguration asks the builder, which must therefore already
    // hold the new type when this is called.
    void type_changed(int) override { ReconfigureDialogFromType(); }

    // What the user may do in it

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void snap_filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void focus_notify(OM::Object* object, bool gained) override;
    UIFW_observer_owner* ask_default_focus() override;
    void ask_popup_cand(std::vector<Tag>& candidates) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

    // The items of the menu on a margin.
    void ProcessActivateMarginPopup(bool checked);
    void ProcessAddMarginsPopup();
    void ProcessDeleteMarginPopup();
    void ProcessMoveMarginPopup();

    // Its blocks and controls

    UICompOrdinateOrigin* GetOrdinateOriginComp() const { return m_ordinateOrigin; }
    UICompOrdinateBaseline* GetOrdinateBaselineComp() const { return m_baseline; }
    UICompStyle* GetStyleComponent() const { return m_style; }
    // This selection and the one below are different things: m_inherit is the source for
    // inheriting, while moving the origin works on the ordinate origin block.
    UICOMP_selection* GetInheritSelectionComponent() const override { return m_inherit; }
    UICOMP_selection* GetMoveOriginSelectionContext() const override { return m_ordinateOrigin; }
    UICOMP_button* GetDefineMarginComp() const { return m_defineMargins; }
    UICOMP_double* GetMarginOffsetComp() const { return m_marginOffset; }
    UICOMP_integer* GetMarginNumberComp() const { return m_marginNumber; }

    // By hotspot; setting the one after the last appends it.
    UICOMP_button* GetDeleteMarginComp(int hotspot) const { return m_deleteMargin.GetNth(hotspot); }
    UICOMP_button* GetRedefineMarginComp(int hotspot) const { return m_redefineMargin.GetNth(hotspot); }
    void SetDeleteMarginComp(int hotspot, UICOMP_button* button) { m_deleteMargin.SetNth(hotspot, button); }
    void SetRedefineMarginComp(int hotspot, UICOMP_button* button) { m_redefineMargin.SetNth(hotspot, button); }
    std::vector<UICOMP_button*> GetDeleteMarginRange() const { return m_deleteMargin.GetRange(); }
    std::vector<UICOMP_button*> GetRedefineMarginRange() const { return m_redefineMargin.GetRange(); }

    // On which automatic placement puts the dimensions.
    Tag GetLastActiveHorizontalMargin() const { return m_lastActiveHorizontalMargin; }
    Tag GetLastActiveVerticalMargin() const { return m_lastActiveVerticalMargin; }
    void SetLastActiveHorizontalMargin(Tag margin) { m_lastActiveHorizontalMargin = margin; }
    void SetLastActiveVerticalMargin(Tag margin) { m_lastActiveVerticalMargin = margin; }

protected:
    // A leaf can override this to do without the list. ReconfigureDialogFromType asks for a single
    // dimension as well, so the list stays off for many whatever is returned here.
    virtual bool UseOriginList() const { return !IsInEditMode(); }
    // Runs at opening and again at each change of type, so an override has to bear repeated calls.
    // Outside edit mode it empties both measuring selections.
    virtual void ReconfigureDialogFromType();

    // For the init of a leaf.
    void CreateOrdinateBuilderAndTree(JAM::Creator JA::DimensionCollection::*create, OM::MethodicObject* edited);

    // May be null early and late in the life of the dialog; callbacks that can come at such times
    // have to test it.
    Annot::BaseOrdinateDimensionBuilder* GetOrdinateBuilder() const;
    Tag GetOriginInUse() const;
    // Needs a builder, as it dereferences it without a test.
    bool MakesMany() const;

    // The live dimensions

    bool CanCreatePreviewObject() override { return !MakesMany() && Base::CanCreatePreviewObject(); }
    // ReleaseOriginFromPreviews has to come before this when the previews go for good, because it
    // finds the origin through the annotation object.
    void DeleteAnnotationObject() override;
    void SetAnnotationObject(Tag annotation) override;
    void PostSetAnnotationObject(Tag annotation) override;
    bool CanUpdateAnnotation() override;
    void OriginChanged(const Math::Point3& cursor) override;
    bool CanDoAutoPlacement() override;
    void CascadeProcessFinalOriginPlacement() override;

    // Also decides at opening whether the hotspot of the origin is shown for an edited dimension.
    bool AskSensitivityForRetainedState(Tag annotation) override;
    std::vector<UICOMP*> GetSensitiveComponentsDuringRetainedState() const override;
    void CascadeConfigureForInheritedPMI() override;

    // References

    void GetDimAssociativityForSelection(const UICOMP_selection& selection, Associativity& record) const override;
    bool UseDimAssociativityForOOFHandle(const UICOMP_selection& selection) const override;
    void ShowAssociativityAlert(bool flag) const override;

    // These read the filter block at the time of the call and keep no copy. Its group is visible
    // only while many dimensions are made.
    bool SelectArcCentersOnly() const { return m_arcFilter->SelectArcCentersOnly(); }
    UICompOrdinateArcFilter::DiameterFilter GetDiameterFilter() const { return m_arcFilter->GetDiameterFilter(); }
    double GetEqualTo() const { return m_arcFilter->GetEqualTo(); }
    double GetGreaterThan() const { return m_arcFilter->GetGreaterThan(); }
    double GetLessThan() const { return m_arcFilter->GetLessThan(); }
    double GetInBetweenLower() const { return m_arcFilter->GetInBetweenLower(); }
    double GetInBetweenUpper() const { return m_arcFilter->GetInBetweenUpper(); }

    // Controls on the screen, and the menu

    void SetEpicEditMode(bool on) override;
    void GetTextSceneDialogCommonComponents(std::vector<UICOMP*>& components, std::vector<bool>& flags) const override;
    // Leaves both lists alone for an index that has no ordinate fields, so the caller has to pass
    // them in a usable state.
    void GetStyleSceneDialogComponents(UICompStyle::OnScreenControlType type, int index,
        std::vector<UICOMP*>& components, std::vector<bool>& flags) override;
    MenuItems ListMenuItems(GIT_popup_event_s& event) override;

    OM_CHILD(UICOMP_group, m_referencesGroup);
    // Null as long as there is no builder, since create_child_component refuses to make it. It
    // stands for the zero point that is measured from, unlike m_origin.
    OM_CHILD(UICompOrdinateOrigin, m_ordinateOrigin);
    // For the single type. This selection and the next one change places in visibility and in
    // being required, so that only the one on view holds up the dialog.
    OM_CHILD(UICOMP_selection, m_secondAssociativities);
    OM_CHILD(UICOMP_selection, m_autoAssociativities);
    OM_CHILD(UICOMP_group, m_rectangleSelectionGroup);
    OM_CHILD(UICompOrdinateArcFilter, m_arcFilter);
    OM_CHILD(UICOMP_group, m_multipleDimensionCreationGroup);
    OM_CHILD(UICOMP_toggle, m_allowDuplicates);
    OM_CHILD(UICOMP_toggle, m_respositionExisting);
    OM_CHILD(UICOMP_group, m_baselineGroup);
    OM_CHILD(UICompOrdinateBaseline, m_baseline);
    OM_CHILD(UICOMP_group, m_originGroup);
    // The place of the annotation, with its location, plane and automatic placement; it is not the
    // ordinate origin.
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_marginGroup);
    OM_CHILD(UICOMP_button, m_defineMargins);
    // Shown in a dialog of its own on the screen, while spacing and number share another.
    OM_CHILD(UICOMP_double, m_marginOffset);
    // Must be greater than 0, while the number below starts at 1.
    OM_CHILD(UICOMP_double, m_marginSpacing);
    OM_CHILD(UICOMP_integer, m_marginNumber);
    // Hidden from the start by set_default_configuration.
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    // One button for each hotspot, under the same index as in m_marginHotspot. Their state is not
    // remembered from one dialog to the next.
    OM_CHILDREN(UICOMP_button, m_deleteMargin);
    OM_CHILDREN(UICOMP_button, m_redefineMargin);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICompAppendedText, m_appendedText);

private:
    // For loops over both directions. The arrays of property names are indexed by !horizontal,
    // which turns this order into places 0 and 1.
    static constexpr bool horizontalThenVertical[] { true, false };

    // Opening

    void ConfigureSelections();
    void ConfigureMultipleCreation();
    void ConfigureMargins();
    // Accepts a zero tag, in which case no margins are initialised.
    void StartOnOrigin(Tag origin);
    void SetStyleTypes();
    // Deletes relationships only when the previews account for all of them; one further dimension
    // on the origin is enough to leave them untouched.
    void ReleaseOriginFromPreviews();
    // Asks for the created dimensions, so it must not run before the builder has recorded them.
    void DeleteWhatIsUnused();

    // Update

    OM::UpdateResult UpdateEditedDimension();
    OM::UpdateResult UpdatePreviews();
    void JournalPlacement();
    void JournalInferredMarginLocation(Tag dimension);
    void UpdateFromOrdinateOrigin();
    void TakeExistingOrigin(Tag origin);
    void TakeNewOrigin(Tag origin);
    void DropPicksOfOtherViews();
    // The flags come vertical first, baseline and then perpendicular, which is the reverse of
    // horizontalThenVertical. Two bools in a row are easily swapped, and the compiler does not
    // notice.
    void UseOrigin(Tag origin, bool activateBaseline, bool activatePerpendicular, bool isNew);
    void UpdateFromOriginBlock();
    void PutOriginIntoPlane(Tag origin);
    void UpdateFromStyle();
    void UpdateFromActivateBaseline();
    void KeepOneOfThePair();
    void UpdateFromReverseDirectionBaseline();
    void CountLikeOrigin();
    void JournalPositiveDirection(int direction);
    void CreateMultipleDimensions();

    bool IsDirectionActive(bool horizontal) const;
    // Zero while the dialog has made no origin of its own; an existing one that was picked is
    // found through GetOriginInUse.
    Tag GetNewOrigin() const;

    // Selection and placement

    bool PassesArcFilter(Tag object, Tag view) const;
    bool PassesDiameterFilter(double diameter, double tolerance) const;
    bool IsAutoPlacementInEffect() const;
    bool HasMarginsForAutoPlacement() const;
    bool SetAutoPlacementSensitivity();
    void PutOnLastActiveMargins();
    void InferMargins(Tag preview);
    void SetValidPlaneFromDimensionGlueData(const Annot::DimensionGlueBuilderData& data) override;
    void RecordInferredMargins();
    bool RecordInferredMarginCreation(Tag dimension);
    bool AreProperMarginsDefinedForMultiple();

    // Margins

    static constexpr std::int16_t noHotspot = -1;

    // One place of the lists below.
    struct ShownMargin {
        Tag margin, display;
        // Index into m_marginHotspot, or noHotspot. Margins that coincide carry the same number,
        // so it does not identify a margin.
        std::int16_t hotspot;
        // Tells from which of the two sets of lists the entry comes.
        bool isHorizontal;
    };

    // The horizontal ones first.
    std::vector<ShownMargin> GetShownMargins() const;
    void SetShownMargins(const std::vector<ShownMargin>& margins);
    // Empty when the margin is not among those shown, so the result has to be tested before use.
    std::optional<ShownMargin> FindMargin(Tag margin) const;

    // 0 for an object that shows none.
    Tag GetMargin(Tag display) const;
    // Can hold several margins, since coincident ones share a hotspot; deleting or redefining by
    // hotspot therefore concerns them all.
    std::vector<Tag> GetMarginsOfHotspot(int hotspot) const;

    void InitializeMargins(Tag origin);
    bool CreateMarginDisplay(Tag origin, bool recreate);
    void MoveMarginDisplay(Tag margin);
    void MoveAllMarginDisplays();
    void DeleteMarginDisplay();
    void ColourMargins();
    // Called with the state of the dialog whenever it comes into use or goes out of it.
    void SetMarginVisibility(bool isInUse = true);
    void SetMarginGroupSensitivity();

    Tag GetLastActiveMargin(bool horizontal) const;
    void SetLastActiveMargin(bool horizontal, Tag margin);
    // The journalled way to change the active margin, also used for a margin taken over from the
    // previous dimension.
    void JournalActiveMargin(bool horizontal, Tag margin);
    void InitializeActiveMargin(Tag origin, bool horizontal);
    void InitializeActiveHorizontalMargin(Tag origin) { InitializeActiveMargin(origin, true); }
    void InitializeActiveVerticalMargin(Tag origin) { InitializeActiveMargin(origin, false); }
    void SetMarginActive(Tag margin, bool active);
    void SetLastActiveMarginsActive(bool active);

    void CreateMarginHotspot(Tag margin, bool forceNew);
    void SetHotspotOfMargin(Tag margin, int hotspot);
    // Later hotspots must not move up, because the index lists and the buttons refer to them by
    // number.
    void DeleteMarginHotspot(int hotspot);
    void DeleteAllMarginHotspots();
    // Called after the base has undone a step, when hotspots and margins may no longer agree.
    void RestoreMarginHotspots();

    bool LaunchMarginDialog();
    void UpdateFromDefineMargin();
    bool AddMargins();
    void MoveMargin();
    void UpdateFromMarginButtons();
    void DeleteMargin(Tag margin);
    void DeleteMargins(int hotspot);
    void RedefineMargins(int hotspot);
    void OpenOnMargin(UICOMP* field, Tag margin);

    // This list and the three below run in parallel: place 2 in each is the same margin, with its
    // tag, its display object, the line drawn and its hotspot. Adding or removing one means
    // changing all four.
    OM_TAGS(m_horizontalMarginTags);
    OM_TAGS(m_horizontalMarginDisplay);
    OM_REFERENCES(DISP_OBJ_fixed_line, m_horizontalMarginDisplayData);
    // Signed, because noHotspot is stored as -1.
    OM_MEMBER(std::vector<std::int16_t>, m_horizontalMarginHotspotIndex);
    // The same four lists for the vertical margins; the numbers of the hotspots come from the one
    // list that both directions share.
    OM_TAGS(m_verticalMarginTags);
    OM_TAGS(m_verticalMarginDisplay);
    OM_REFERENCES(DISP_OBJ_fixed_line, m_verticalMarginDisplayData);
    OM_MEMBER(std::vector<std::int16_t>, m_verticalMarginHotspotIndex);

    // Coincident margins share one. A deleted one leaves its slot empty, so that the others keep their numbers.
    OM_CHILDREN(UI::FW::Hotspot, m_marginHotspot);

    OM_TAG(m_popupObject);  // Under the cursor when the menu was last opened
    // Kept apart from the active margin of the builder, which is the one that ask_properties hands
    // on to the next dimension.
    OM_TAG(m_lastActiveHorizontalMargin);
    OM_TAG(m_lastActiveVerticalMargin);
    OM_MEMBER(bool, m_cachedActivateBaselineValue) = false;
    OM_MEMBER(bool, m_creatingNewOrdinateOrigin) = false;

    OM::TagField m_marginOfFields { this };  // On which the user opened the last field on the screen

    // Many ask whether the dialog is complete; the user hears of missing margins once for each thing that he does.
    int m_actionOfLastComplaint = -1;
};

}
