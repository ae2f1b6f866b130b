/*
 * Adds a suppression test to the base class's decision whether a node's geometry can be displayed,
 * and empties the geometry's cache tag by tag.
 */
#include "pmi/navigator/PMIUI_NodeGeometry.h"

#include "host/pmi/tools/suppression.h"

namespace Quor::PMIUI {

NodeGeometry* NodeGeometryFactory::Create(OM::Object* object)
{
    auto* geometry = OM::NewObject<NodeGeometry>();
    geometry->InitCreate(object);
    return geometry;
}

bool NodeGeometry::IsDisplayable()
{
    if (!Base::IsDisplayable())
        return false;
    // When no object is found, the base class's yes stands.
    const Tag shown = GetTerminationObjectInContext(NULL_TAG);
    return !shown || !PMI::SuppressPmiUtils::IsPmiSuppressed(shown);
}

void NodeGeometry::ClearCache()
{
    if (m_cache)
        for (const Tag tag : m_cache->AskTags())
            m_cache->Clear(tag);
}

}
