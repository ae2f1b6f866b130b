/*
 * Sets up the controls for the sizes and the angle of a centerline, and collects the popup items
 * of its two toggles when the user asks for them on a handle. In both blocks init hands the
 * builder to the base before it creates the tree of children, and set_default_configuration then
 * gives these their titles, limits and filter. Which controls show later is up to the callers of
 * the setters in the header.
 */
#include "host/blocks/centerline/centerline_settings_block.h"

#include "host/dialog/context_menu.h"
#include "host/dialog/named_properties.h"
#include "host/object_model/schema.h"
#include "host/part/entity_records.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompAssociativeAngle, OM::Component, OM_ATTRIBUTE(0, m_associative), OM_ATTRIBUTE(1, m_line));
OM_SCHEMA(UICompCenterlineSettings, OM::Component, OM_ATTRIBUTE(0, m_gap), OM_ATTRIBUTE(1, m_size),
    OM_ATTRIBUTE(2, m_extension), OM_ATTRIBUTE(3, m_individualDistance), OM_ATTRIBUTE(4, m_showCenterPoint),
    OM_ATTRIBUTE(5, m_angleGroup), OM_ATTRIBUTE(6, m_inheritAngle), OM_ATTRIBUTE(7, m_angle),
    OM_ATTRIBUTE(8, m_associativeAngle));

namespace {

// The event is tested before its handle, so a null event simply gives false.
bool IsOffered(const UICOMP_toggle& toggle, const GIT_popup_event_s* event)
{
    return event && event->handle && toggle.CanTakeInput();
}

}

void UICompAssociativeAngle::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICompAssociativeAngle::set_default_configuration()
{
    m_associative->set_title("Associative");
    m_line->set_label_string("Select Line");
    m_line->set_scope(SEL_scope_work_part_only);
    // Every type goes off first, so that just the two enabled next can be picked: lines, and
    // linear edges of solids.
    SEL_disable_all_types(m_line->ask_filter());
    SEL_enable_filter_triples(
        m_line->ask_filter(), { { RM_line, RM_any, 0 }, { RM_solid, RM_edge, RM_linear_edge } }, true);
}

void UICompCenterlineSettings::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICompCenterlineSettings::set_default_configuration()
{
    set_title("Settings");
    m_gap->set_title("Gap");
    // Gap and center cross can't go below 0; the extension gets no such limit here.
    m_gap->set_lower_limit(0);
    m_size->set_title("Center Cross");
    m_size->set_lower_limit(0);
    m_extension->set_title("Extension");
    m_individualDistance->set_title("Set Extension Individually");
    m_showCenterPoint->set_title("Show as Center Point");
    m_showCenterPoint->set_visibility(false);

    m_angleGroup->set_title("Angle");
    m_angleGroup->set_members({ m_inheritAngle, m_angle, m_associativeAngle });
    m_angleGroup->set_visibility(false);
    m_inheritAngle->set_title("Inherit Angle from View");
    UI::FW::SetLogicalProperty(m_inheritAngle, "RetainValue", false);
    m_angle->set_title("Value");
}

int UICompCenterlineSettings::AskNumPopupItemsForIndividualDistance(GIT_popup_event_s* event)
{
    // The bool becomes the count: 1 when the item is offered, else 0.
    return IsOffered(*m_individualDistance, event);
}

int UICompCenterlineSettings::AskNumPopupItemsForShowCenter(GIT_popup_event_s* event)
{
    return IsOffered(*m_showCenterPoint, event);
}

int UICompCenterlineSettings::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    int count = 0;
    // Each toggle writes behind the items of the one before: if the first adds one, the second
    // starts at items + 1. A toggle that isn't offered leaves no hole, and count is also where the
    // next item goes.
    for (UICOMP_toggle* toggle : { m_individualDistance.Get(), m_showCenterPoint.Get() })
        if (IsOffered(*toggle, event))
            count += toggle->ask_popup_items(event, items + count);
    return count;
}

}
