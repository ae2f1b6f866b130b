#include "host/annotation/core/associated_objects_builder.h"

#include <algorithm>

#include "host/annotation/core/associativity.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(AssociatedObjectsBuilder, OM::ModelClass);
OM_SCHEMA(AssociatedObjectsSetsBuilder, OM::ModelClass);

AssociatedObjectsBuilder::AssociatedObjectsBuilder()
{
    m_Orvoobjects = OM::NewObject<SELECT_OBJECT_LIST>();
    m_InUse = true;
}

bool AssociatedObjectsBuilder::Contains(Tag object) const
{
    const std::vector<Tag> objects = AskObjects();
    return std::ranges::find(objects, object) != objects.end();
}

bool AssociatedObjectsBuilder::CanInfer(Tag object) const
{
    return TAG_ask_pointer_of_tag(object) && !AssociativityUtils::InferScreenPositionAssociativity(object);
}

std::vector<Tag> AssociatedObjectsSetsBuilder::AskObjects() const
{
    std::vector<Tag> objects = m_ObjectsSet1->AskObjects();
    std::ranges::copy_if(m_ObjectsSet2->AskObjects(), std::back_inserter(objects),
        [this](Tag object) { return !m_ObjectsSet1->Contains(object); });
    return objects;
}

AssociatedObjectsSetsBuilder::AssociatedObjectsSetsBuilder()
{
    m_ObjectsSet1 = OM::NewObject<AssociatedObjectsBuilder>();
    m_ObjectsSet2 = OM::NewObject<AssociatedObjectsBuilder>();
}

}
