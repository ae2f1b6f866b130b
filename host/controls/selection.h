#pragma once

#include <array>
#include <memory>
#include <optional>
#include <unordered_set>

#include "host/automation/picks.h"
#include "host/controls/buttons_and_labels.h"
#include "host/dialog/graphics_interpreter.h"
#include "host/selection/snapping.h"

namespace Quor {
class UICOMP_selection;
}

namespace Quor::UI::Comp {

// Selection that can pass a pick on.
class IShiftFocusOrigin {
public:
    virtual ~IShiftFocusOrigin() = default;

    // Asked before the selection uses the pick of an object; true: the target has taken it.
    virtual bool SelectionShiftFocus(Tag object) = 0;

    // Selection that would take it.
    virtual UICOMP* GetShiftFocusTarget() = 0;
};

}

namespace Quor {

// Whose objects a selection takes.
enum SEL_scope_t : int {
    SEL_scope_any = 0,
    SEL_scope_work_part = 1,
    SEL_scope_work_part_only = 3,
    SEL_scope_work_part_in_context = 5,  // Also those of the assembly around it
    SEL_scope_drafting = 8,
};

// For the property "Scope": the scopes among which a user can choose, whatever the selection takes.
constexpr int SEL_offered_scopes = 4;

// A step in which the user picks objects or points. Its picks are those of its selection context, each object once;
// they are kept in the builder: in a pick, a list of picks or, without place and view, in a plain property.
class UICOMP_selection : public UICOMP, private SelectionOptions {
    OM_CLASS(UICOMP_selection, UICOMP)
public:
    UICOMP_selection() { m_git.ask_context()->options = this; }

    void init(OM::MethodicObject* object) override;
    void refresh_dialog() override;
    void on_undo() override { PassSnapMaskOn(); }

    // Picks

    // Without objects that died.
    const std::vector<SEL_selected_object_s>& ask_picks() const;

    // Objects in order, without free points.
    std::vector<Tag> flatten() const;

    // Last pick still selected, none when empty.
    std::optional<SEL_selected_object_s> ask_last() const;

    // Appends the objects that the last step selected, and those that it took out.
    void ask_last_selected(std::vector<Tag>& selected, std::vector<Tag>& deselected) const;

    // Changes by code: bound object written, no event. Adding a selected object or removing another changes nothing.
    void insert(Tag object);
    void insert_multi(const std::vector<Tag>& objects);
    void insert_full_data(Tag object, Tag view, const Math::Point3& point);
    void remove(Tag object) { Remove({ object }, false); }
    void remove_multi(const std::vector<Tag>& objects) { Remove(objects, false); }
    void remove_all();

    // The picks whose object died leave the builder too.
    void RemoveMissingParents();

    // One journalled call.
    void InsertMultiWithJA(const std::vector<Tag>& objects);

    // A point made in the point dialog arrives; adds it, may throw.
    virtual void InsertPoint(Tag point);

    // What may be picked

    // Type filter, changed in place.
    SEL_filter_s* ask_filter() const { return &ask_git()->ask_context()->filter; }
    UIFW_git* ask_git() const override { return &m_git; }

    // Where picks may come from: 1 and 3 the work part, 5 also the assembly around it, all others the whole session.
    void set_scope(int scope) override { m_scope = scope; }
    int ask_scope() const { return m_scope; }

    // Also "Many" 1; without it a pick replaces the earlier one.
    void set_many(bool many) { m_takesMany = many; }
    bool ask_many() const { return m_takesMany; }

    // Also "SnapPointOverlay". Whether points may be picked, free or by snapping, and how smart points made from them
    // follow their objects. A kind of snap point is offered when its bit is in the snap mask and, once set, in the
    // toggle mask.
    void allow_point_snaping(bool allow, int smartObjectUpdateOption = 2);
    int ask_smart_object_update_option() const { return m_smartObjectUpdateOption; }
    void set_snap_mask(int mask);
    int ask_snap_mask() const { return m_snapMask; }
    void set_toggle_mask(int mask) { ask_git()->ask_context()->snapToggles = mask; }
    int ask_toggle_mask() const { return ask_git()->ask_context()->snapToggles.value_or(m_snapMask); }

    // What the point dialog offers; none before the first SetPointOption.
    void SetPointOption(const UI_POINT_options_s& options) { m_pointOptions = options; }
    const UI_POINT_options_s* ask_point_option() const;

    // Free points lie on it.
    void SetOnScreenPointPlane(Tag plane) { m_pointPlane = plane; }

    // Tool button beside the selection, replaces an earlier one; its press is its own event.
    void set_button(UICOMP_button* button) { m_button = button; }
    UICOMP_button* ask_button() const { return m_button; }

    // They answer the step status.
    SelectionOptions* GetOptions() { return this; }

    // Kept as properties: what the screen offers, whether it lists the picks, whether facet objects are found, and
    // whether a scope that the user chose is remembered.
    void set_selection_mask(int mask) { keep_property("SelectionMask", mask); }
    void set_option_mask(unsigned int mask) { keep_property("OptionMask", static_cast<int>(mask)); }
    void set_secondary_visibility(bool visible) { keep_property("SecondaryVisibility", visible); }
    void SetAllowMeshedEntities(bool allow) { keep_property("AllowMeshedEntities", allow); }
    void SuppressStoringScopeInDialogMemory(bool suppress) { keep_property("RetainScope", !suppress); }

    // Picks handed over from another selection

    // Where the pick came from, while the dialog reacts to it.
    void SetShiftFocusOrigin(UICOMP_selection* origin) { m_shiftFocusOrigin = origin; }
    UICOMP_selection* GetShiftFocusOrigin() const { return m_shiftFocusOrigin; }

    // Ready to receive a replayed pick.
    void SetGestureTypesForFocus();

    // As a reference of an annotation

    // A click on nothing is no pick, unless the snap mask offers the place of the cursor.
    void SetNeedsObject(bool needsObject) { m_reference.Edit().Edit().needsObject = needsObject; }

    // After a pick the focus goes on to the first step that is still open; also "AutoProgress".
    void SetAutomaticProgression(bool on) { m_reference.Edit().Edit().progresses = on; }
    void Progress();

    // A replay of the journal needs view and place of a pick, and its kind of snap point. Here it always has them.
    void allow_full_journal(bool) {}
    void JournalSnapType(bool) {}

    // The objects to whose points the cursor snaps.
    SEL_filter_s* AskSnapFilter() const { return &ask_git()->ask_context()->snapFilter; }
    void AddInferPointOptions(int bits) { ask_git()->ask_context()->inferPointOptions |= bits; }

    // While the two curves of an intersection are being picked, and while the pick is one.
    bool In2CurvesInt() const;

    // Each with the view and the place at which it was picked.
    const std::array<SEL_selected_object_s, 2>& ask_intersected_curves() const;

    // The marker that shows where the reference is attached while the selection doesn't have the focus.
    using HandleLocation = void (*)(const UICOMP_selection& selection, Math::Point3& location);
    void set_inactive_visibility(bool visible) { m_reference.Edit().Edit().showsMarker = visible; }
    bool ask_inactive_visibility() const { return m_reference->Get().showsMarker; }
    void set_inactive_label(const UString& label) { m_reference.Edit().Edit().markerLabel = label; }
    const UString& ask_inactive_label() const { return m_reference->Get().markerLabel; }
    void RegisterGetOutOfFocusHandleLocationCallBack(HandleLocation callback);

    // The callback starts with the place of the last pick.
    void update_handle_location();
    const Math::Point3& ask_handle_location() const { return m_reference->Get().markerLocation; }

    // Reactions

    void set_property(const Property::Value* value) override;
    void journal_ja() override;
    void focus(bool gained) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void snap_filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void drag_filter(SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint,
        bool* accept) override;

    // After the pick was stored. Base: a pick or deselection is an event; who overrides this reports the change.
    void gesture(Tag object, KZUI_SELECTION_GESTURE gesture) override;

    // What the user does in the graphics window while the selection has the focus. The view of a pick is the work view
    // unless it names another one; a pick without an object is a free point; a snap pick takes the point to which the
    // cursor snaps there.
    bool user_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture = KZUI_pick);

    // With a rectangle: one step, one event. What a filter refuses is left out.
    bool user_pick_many(const std::vector<Tag>& objects, Tag view = NULL_TAG);
    bool user_deselect(Tag object);

    // The point in which two curves meet, also beyond their ends; the owners' filters are asked for each curve, with
    // another client than the selection.
    bool user_pick_intersection(const SEL_selected_object_s& first, const SEL_selected_object_s& second);

protected:
    void show_bound_value(const Property::Value& value) override;
    bool holds_input() override { return !ask_picks().empty(); }

    // Whether a place without an object is a pick.
    virtual bool TakesFreePoints();

    // For a selection of one object; 0 is none.
    Tag AskOnly() const { return ask_picks().empty() ? NULL_TAG : ask_picks().back().object; }
    void SetOnly(Tag object) { object ? insert(object) : remove_all(); }

    // Selects what the user picked and the filters have accepted, and tells the dialog; false when nothing is new.
    virtual bool take_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture);

private:
    static constexpr int allSnapPoints = -1;

    void SetNextStep() override;

    using Picks = std::vector<SEL_selected_object_s>;

    struct Reference {
        bool needsObject = false;
        bool progresses = false;
        bool isPickingCurves = false;
        std::array<SEL_selected_object_s, 2> curves;
        bool showsMarker = false;
        UString markerLabel;
        Math::Point3 markerLocation {};
        HandleLocation locateMarker = nullptr;
    };

    bool AcceptsIntersectedCurve(SEL_selected_object_s& curve);

    void KeepScriptedPicks(bool byUser);

    // To the selection context, which undo doesn't reach.
    void PassSnapMaskOn();

    bool IsInScope(Tag object) const;
    Math::Point3 PutOnPointPlane(const SEL_selected_object_s& pick) const;

    // The user acts in the graphics window, after the focus has come here.
    bool ActInWindow(const std::function<bool()>& action);
    bool SelectByUser(Picks picks, SEL_gesture_t gesture);

    // The selection hears of a gesture first, then its owners and the observer.
    void Tell(Tag object, KZUI_SELECTION_GESTURE gesture);

    // Whether another selection has taken the pick.
    bool HandOver(Tag object);

    // Selects what is not selected yet; false when nothing is new.
    bool Add(const Picks& picks, bool byUser);
    bool Remove(const std::vector<Tag>& objects, bool byUser);

    // Undo brings the former picks back.
    void SetPicks(Picks picks);
    void AppendPicks(const Picks& picks);
    void KeepPicks(Picks picks);

    mutable UIFW_git m_git { *this };
    mutable std::unordered_set<Tag> m_pickedObjects;  // Those of the context's picks, to be looked up
    OM_CHILD(UICOMP_button, m_button);
    OM_REFERENCE(UICOMP_selection, m_shiftFocusOrigin);
    OM_TAG(m_pointPlane);
    OM_MEMBER(std::optional<UI_POINT_options_s>, m_pointOptions);
    OM_MEMBER(int, m_scope) = SEL_scope_any;
    OM_MEMBER(int, m_snapMask) = allSnapPoints;
    OM_MEMBER(int, m_smartObjectUpdateOption) = 2;
    OM_MEMBER(bool, m_takesMany) = false;
    OM_MEMBER(bool, m_snaps) = false;
    OM_MEMBER(OM::OnDemand<Reference>, m_reference);

    // With what a script goes on where code has picked: the journal has only the picks of the user.
    OM_MEMBER(std::optional<std::vector<SELECT_OBJECT_pick_s>>, m_scriptedPicks);
};

}
