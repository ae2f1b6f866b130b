#include "host/blocks/centerline/centerline_handles.h"

#include "host/object_model/schema.h"
#include "host/pmi/design_in_context.h"

namespace Quor::AnnotUI {

// Handles stand where the user sees the objects, also in the assembly around the work part.
using InContext = PMI::IPMIDesignInContextManager;

OM_SCHEMA(AssociativityHandle, OM::Component, OM_ATTRIBUTE(0, m_dragHandle), OM_ATTRIBUTE(1, m_isRetained),
    OM_ATTRIBUTE(2, m_isActivated));
OM_SCHEMA(ExtensionHandle, OM::Component, OM_ATTRIBUTE(0, m_start), OM_ATTRIBUTE(1, m_direction));

void AssociativityHandle::Show(const ANN_ASSOC_object_s& record)
{
    Math::Point3 place;
    InContext::TransformPointToAssembly(record.point, place);
    m_dragHandle->set_origin(place);
    m_isRetained = record.IsLost();
}

void ExtensionHandle::Place(const Math::Point3& start, const Math::Vector3& direction, double extension)
{
    // As long there as a unit of the part.
    Math::Point3 unitAway;
    InContext::TransformPointToAssembly(start, m_start.Edit());
    InContext::TransformPointToAssembly(start + direction, unitAway);
    m_direction = unitAway - m_start;
    set_origin(AskPlaceOf(extension));
}

std::vector<double> ExtensionHandle::ToNumbers(const Math::Point3& place) const
{
    const Math::Vector3& direction = m_direction;
    return { std::max(0.0, Dot(place - m_start.Get(), direction) / Dot(direction, direction)) };
}

}
