#include "host/annotation/core/associated_objects_builder.h"

#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(AssociatedObjectsBuilder, OM::ModelClass);
OM_SCHEMA(AssociatedObjectsSetsBuilder, OM::ModelClass);

AssociatedObjectsBuilder::AssociatedObjectsBuilder() { m_Orvoobjects = OM::NewObject<SELECT_OBJECT_LIST>(); }

AssociatedObjectsSetsBuilder::AssociatedObjectsSetsBuilder()
{
    m_ObjectsSet1 = OM::NewObject<AssociatedObjectsBuilder>();
    m_ObjectsSet2 = OM::NewObject<AssociatedObjectsBuilder>();
}

}
