/*
 * Keeps the last picked plane and the marks apart: a pick stores its index and raises the changed
 * event, but marks nothing by itself.
 */
#include "host/blocks/placement/principal_plane_selector.h"

#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"

namespace Quor::UI::Comp {

OM_SCHEMA(Planora, OM::Component, OM_ATTRIBUTE(0, m_plane), OM_ATTRIBUTE(1, m_marked), OM_ATTRIBUTE(2, m_planePicking));

void Planora::MarkPlane(int plane, bool on) { m_marked.Edit()[plane] = on; }

void Planora::Reset()
{
    m_plane = -1;
    m_marked = Marks {};
}

bool Planora::UserPickPlane(int plane)
{
    return PerformAction([&] {
        if (!m_planePicking || !CanTakeInput())
            return false;
        // Stored before the event, so that a handler already reads the new plane.
        m_plane = plane;
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

Planora* PlanoraFactory::CreateFixed() { return OM::NewObject<Planora>(); }

}
