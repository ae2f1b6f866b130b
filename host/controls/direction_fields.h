#pragma once

#include "host/controls/selection.h"

namespace Quor {

// A direction that the user gives: a selection that holds one direction object. The user picks an object that has a
// direction, or two points one after the other.
class UICOMP_vector : public UICOMP_selection {
    OM_CLASS(UICOMP_vector, UICOMP_selection)
public:
    void init(OM::MethodicObject* object) override;

    // A DIRR_direction, 0 for none.
    Tag ask_vector() const { return AskOnly(); }
    void set_vector(Tag direction);
    void clear() { set_vector(NULL_TAG); }

    // On: picked directions are laid into the xy plane of the coordinate system or, without one, into that of the view.
    // One that has no length there is refused with a warning.
    void Set2DMode(bool on) { m_isFlat = on; }
    void set_csys(Tag csys) { m_csys = csys; }

protected:
    bool take_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture) override;

private:
    // The zero vector unless in 2D mode.
    Math::Vector3 AskPlaneNormal(Tag view) const;

    OM_TAG(m_firstPoint);  // While the second is awaited
    OM_TAG(m_csys);
    OM_MEMBER(bool, m_isFlat) = false;
};

// A vector at a point, which the user can only reverse.
class UICOMP_direction : public UICOMP {
    OM_CLASS(UICOMP_direction, UICOMP)
public:
    void set_direction(const Math::Vector3& direction) { m_direction = direction; }
    const Math::Vector3& ask_direction() const { return m_direction; }
    void set_origin(const Math::Point3& origin) { m_origin = origin; }
    const Math::Point3& ask_origin() const { return m_origin; }

    // Of its arrow in the graphics window.
    void set_handle_visibility(bool, bool show) override { keep_property("HandleVisibility", show); }

    bool user_reverse();

private:
    OM_MEMBER(Math::Vector3, m_direction) = Math::Vector3 { 0, 0, 1 };
    OM_MEMBER(Math::Point3, m_origin) = Math::Point3 {};
};

// A coordinate system given by the user.
class UICOMP_coord_system : public UICOMP {
    OM_CLASS(UICOMP_coord_system, UICOMP)
public:
    // 0 for none; a given one satisfies the step.
    void set_csys_tag(Tag csys);
    Tag ask_csys_tag() const { return m_csys; }

    void set_label(const UString& text) { set_label_string(text); }

    // Kept as properties: which ways of specifying the screen offers.
    void SetBaseMethod(int method) { keep_property("BaseMethod", method); }
    void SetInterpartSelection(int mode) { keep_property("InterpartSelection", mode); }
    void DisableDynamicType() { keep_property("DynamicType", false); }

    // Filters are asked with this block as client.
    bool user_pick(Tag csys);

protected:
    void show_bound_value(const Property::Value& value) override;
    bool holds_input() override { return m_csys != NULL_TAG; }

private:
    OM_TAG(m_csys);
};

}
