#pragma once

#include "host/controls/selection.h"

namespace Quor {

// The point object that was picked, else a new hidden one that follows what the pick lies on.
Tag FindOrCreatePoint(const SEL_selected_object_s& pick);

// A location that the user gives: a selection that holds one point object. A required step unless told otherwise.
class UICOMP_point : public UICOMP_selection {
    OM_CLASS(UICOMP_point, UICOMP_selection)
public:
    void init(OM::MethodicObject* object) override;

    // 0 for none.
    void set_point_tag(Tag point) { SetOnly(point); }
    Tag ask_point_tag() const { return AskOnly(); }

    // Where the point is; without one, where the cursor is.
    Math::Point3 ask_point() const;

    // The state of its context is KZUI_snap_pick after a snap pick.
    UIFW_git* GetActiveGit() const { return ask_git(); }

    void set_update_option(int option) { allow_point_snaping(true, option); }

    // Kept as properties. Either way a point follows the very object that was picked, and ask_last has the view.
    void SetReferencePrototype(bool on) { keep_property("ReferencePrototype", on); }
    void SetPointAndViewSetting(bool on) { keep_property("PointAndView", on); }
    void DisableSelectionIntent(bool disable) { keep_property("SelectionIntent", !disable); }
    void set_inferred_only_menu(bool on) { keep_property("InferredOnly", on); }

    // What the point snaps to is judged by filter, like what it is picked on.
    void snap_filter(UIFW_git_client* client, Tag object, bool* accept) override;

protected:
    bool take_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture) override;
};

}
