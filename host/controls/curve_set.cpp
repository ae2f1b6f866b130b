/*
 * Keeps a selection and the section bound to it in agreement. What the user picks or deselects
 * goes from the selection into the section, journalled; show_section goes the other way and
 * rebuilds the selection from the section.
 */
#include "host/controls/curve_set.h"

#include "host/interfaces/hatches_and_sheets.h"
#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_section::init(OM::MethodicObject* section)
{
    Base::init(section);
    set_many(true);
    SEL_enable_all_wires_and_edges(ask_filter(), false);
    SEL_enable_all_faces(ask_filter(), false);
    m_handle = UIFW_point_handleFactory::Create({});
    m_handle->set_visibility(false);
    show_section();
}

void UICOMP_section::show_section()
{
    // Clearing first lets this be called repeatedly, and leaves nothing selected for an empty or
    // absent section. A filled region shows its output curves, other sections their input curves.
    remove_all();
    if (!is_empty())
        insert_multi(is_point_in_region() ? ask_section()->AskOutputCurves() : ask_section()->AskInputCurves());
}

void UICOMP_section::discard_last_selection()
{
    std::vector<Tag> selected, deselected;
    ask_last_selected(selected, deselected);
    remove_multi(selected);
    Journalled<JA::Section>().RemoveCurves(ask_section(), selected);
}

Math::Point3 UICOMP_section::ask_anchor_point() const
{
    return is_empty() ? Math::Point3() : EndsOf(Headless::ShapeOf(ask_section()->AskOutputCurves().front())).first;
}

// Can only withdraw acceptance; a refusal made before stays.
void UICOMP_section::delete_filter(UIFW_git_client*, Tag&, bool& accept) { accept = accept && !is_point_in_region(); }

void UICOMP_section::gesture(Tag object, KZUI_SELECTION_GESTURE gesture)
{
    // One gesture may both select and deselect, so both lists are handled, and the section is up
    // to date before the base class goes on.
    if (gesture == KZUI_pick || gesture == KZUI_deselect) {
        std::vector<Tag> selected, deselected;
        ask_last_selected(selected, deselected);
        if (!selected.empty())
            Journalled<JA::Section>().AddCurves(ask_section(), selected, m_isApparent ? ask_last()->view : NULL_TAG);
        if (!deselected.empty())
            Journalled<JA::Section>().RemoveCurves(ask_section(), deselected);
    }
    Base::gesture(object, gesture);
}

OM_SCHEMA(UICOMP_section, OM::Component, OM_ATTRIBUTE(0, m_handle), OM_ATTRIBUTE(1, m_isApparent));

}
