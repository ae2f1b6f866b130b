#include "host/object_model/tagged_object.h"

#include "host/object_model/schema.h"

namespace Quor::OM {

void TaggedObject::SetEntityType(int type, int subtype)
{
    m_type = type;
    m_subtype = subtype;
}

OM_SCHEMA(TaggedObject, AbstractModelClass);

}
