#pragma once

#include "host/controls/selection.h"
#include "host/dialog/handles.h"
#include "host/geometry/curve_sections.h"

namespace Quor {

// A selection of curves, edges and faces with a section behind it, to which it is bound.
class UICOMP_section : public UICOMP_selection {
    OM_CLASS(UICOMP_section, UICOMP_selection)
public:
    void init(OM::MethodicObject* section) override;

    SC_section* ask_section() const { return OM::Cast<SC_section>(ask_component()); }
    Tag ask_section_tag() const { return OM_ask_object_tag(ask_section()); }
    bool is_empty() const { return !ask_section() || ask_section()->IsEmpty(); }

    // A pick inside a region has filled it; the user can't take single curves out of it.
    void set_point_in_region(bool mark) { ask_section()->isPointInRegion = mark; }
    bool is_point_in_region() const { return !is_empty() && ask_section()->isPointInRegion; }

    // Selects what its section holds, after code has filled that.
    void show_section();

    // Takes back what the last step selected.
    void discard_last_selection();

    // Picked curves count as their view shows them.
    void SetApparentMode(bool on) { m_isApparent = on; }

    // Kept as properties: whether its own controls stand below its list, and whether it may hold curves of other parts.
    void set_dialog_switch(bool on) { keep_property("DialogSwitch", on); }
    void set_interpart_scope(bool on) { keep_property("InterpartScope", on); }

    // The start of its first curve, and the handle that marks the set.
    Math::Point3 ask_anchor_point() const;
    UIFW_point_handle* ask_handle() const { return m_handle; }

    void delete_filter(UIFW_git_client* client, Tag& object, bool& accept) override;
    void gesture(Tag object, KZUI_SELECTION_GESTURE gesture) override;

private:
    OM_CHILD(UIFW_point_handle, m_handle);
    OM_MEMBER(bool, m_isApparent) = false;
};

}
