#pragma once

#include <memory>
#include <optional>

#include "host/dialog/component.h"
#include "host/dialog/graphics_interpreter.h"
#include "host/selection/selection_records.h"

namespace Quor {
class UICOMP_button;
class UICOMP_selection;
}

namespace Quor::GIT {
class ActionProcessor;
}

namespace Quor::UI::Comp {

// Selection that can pass a pick on.
class IShiftFocusOrigin {
public:
    virtual ~IShiftFocusOrigin() = default;

    // Offered a pick that it did not use; true: the target took it.
    virtual bool SelectionShiftFocus(Tag object) = 0;

    // Selection that would take it.
    virtual UICOMP* GetShiftFocusTarget() = 0;
};

class IShiftFocusTarget {
public:
    virtual ~IShiftFocusTarget() = default;

    // Told where the pick came from.
    virtual void SetShiftFocusOrigin(UICOMP_selection* origin) = 0;
};

}

namespace Quor {

// A step in which the user picks objects or points. Its picks are those of its selection context, each object once;
// they are kept in the bound pick or list of picks of the builder.
class UICOMP_selection : public UICOMP, public UI::Comp::IShiftFocusTarget {
    OM_CLASS(UICOMP_selection, UICOMP)
public:
    // Picks

    // Objects in order.
    std::vector<Tag> flatten() const;

    // Last pick still selected, none when empty.
    std::optional<SEL_selected_object_s> ask_last() const;

    // Changes by code: bound object written, no event. Adding a selected object or removing another changes nothing.
    void insert(Tag object);
    void insert_full_data(Tag object, Tag view, const Math::Point3& point);
    void remove(Tag object);
    void remove_all();

    // One journalled call.
    void InsertMultiWithJA(const std::vector<Tag>& objects);

    // A point made in the point dialog arrives; adds it, may throw.
    virtual void InsertPoint(Tag point);

    void refresh_dialog() override;

    // What may be picked

    // Type filter, changed in place.
    SEL_filter_s* ask_filter() const { return &ask_git()->ask_context()->filter; }
    UIFW_git* ask_git() const override;

    // Where picks may come from: 3 the work part, 5 also its context, 8 the whole session.
    void set_scope(int scope) override;
    int ask_scope() const;
    void SuppressStoringScopeInDialogMemory(bool suppress);

    // Also "Many" 1; without it a pick replaces the earlier one.
    void set_many(bool many);
    bool ask_many() const;

    // Stored.
    void set_selection_mask(int mask);
    void set_option_mask(unsigned int mask);

    // Facet objects may be picked.
    void SetAllowMeshedEntities(bool allow);

    // Snapping. A snap kind is offered when its bit is in the snap mask and, once set, in the toggle mask.
    void allow_point_snaping(bool allow, int smartObjectUpdateOption = 2);
    int ask_smart_object_update_option() const;
    void set_snap_mask(int mask);
    void set_toggle_mask(int mask);

    // What the point dialog offers; none before the first SetPointOption.
    void SetPointOption(const UI_POINT_options_s& options);
    const UI_POINT_options_s* ask_point_option() const;

    // Free screen points lie on it.
    void SetOnScreenPointPlane(Tag plane);

    void JournalSnapType(bool journal);

    // Tool button beside the selection, replaces an earlier one; its press is its own event.
    void set_button(UICOMP_button* button);
    UICOMP_button* ask_button() const;

    // They answer the step status.
    SelectionOptions* GetOptions() const;

    // Picks handed over from another selection

    void SetShiftFocusOrigin(UICOMP_selection* origin) override;

    // Ready to receive a replayed pick.
    void SetGestureTypesForFocus();

    // The replayed pick; owned.
    void set_action_processor(GIT::ActionProcessor* processor);

    // List of the picked objects under the selection, stored.
    void set_secondary_visibility(bool visible);

    // The way of a user's pick: type filter, then filter of the selection and every owner up to the dialog; the pick is
    // stored and bound, gesture hears of it, and the event starts. A snap pick asks snap_filter, a deselection
    // delete_filter.
    bool user_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture);

    // One step, one event.
    bool user_pick_many(const std::vector<SEL_selected_object_s>& picks);
    bool user_deselect(Tag object);

private:
    mutable UIFW_git m_git;
};

}
