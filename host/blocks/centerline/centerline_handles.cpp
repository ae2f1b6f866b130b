/*
 * Places the handles of a centerline in assembly space and turns the position of a dragged
 * extension handle back into a distance in units of the part.
 */
#include "host/blocks/centerline/centerline_handles.h"

#include "host/annotation/core/plane_builder.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(AssociativityHandle, OM::Component, OM_ATTRIBUTE(0, m_dragHandle), OM_ATTRIBUTE(1, m_isRetained),
    OM_ATTRIBUTE(2, m_isActivated));
OM_SCHEMA(ExtensionHandle, OM::Component, OM_ATTRIBUTE(0, m_start), OM_ATTRIBUTE(1, m_direction));

void AssociativityHandle::Show(const ANN_ASSOC_object_s& record)
{
    m_dragHandle->set_origin(Annot::ToAssembly()(record.point));
    m_isRetained = record.IsLost();
}

void ExtensionHandle::Place(const Math::Point3& start, const Math::Vector3& direction, double extension)
{
    const Math::Displacement toAssembly = Annot::ToAssembly();
    m_start = toAssembly(start);
    m_direction = toAssembly(direction);  // As long there as a unit of the part
    set_origin(AskPlaceOf(extension));
}

std::vector<double> ExtensionHandle::ToNumbers(const Math::Point3& place) const
{
    const Math::Vector3& direction = m_direction;
    // Projects the place onto the line and stops at zero. With direction (2, 0, 0) and a place 6
    // along x from the start, 12 / 4 gives an extension of 3.
    return { std::max(0.0, Dot(place - m_start.Get(), direction) / Dot(direction, direction)) };
}

}
