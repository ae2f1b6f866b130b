#include "host/pmi/pmi_object.h"

#include "host/object_model/schema.h"
#include "host/part/occurrences.h"

namespace Quor::PMI {

OM_SCHEMA(PmiObject, OM::ModelClass);

PmiObject* PmiObject::Create(PMI_type_t type, Tag annotation)
{
    auto* instance = OM::TagToTypedPointer<RM_displayable_entity>(annotation);
    if (!instance)
        return nullptr;
    auto* pmi = OM::NewObject<PmiObject>();
    pmi->SetOwningPart(instance->GetOwningPart());
    pmi->type = type;
    pmi->displayInstances.Append(instance);
    return pmi;
}

PmiObject* PmiObject::Find(Tag object)
{
    const Tag shown = OCC_ask_prototype_of_occ(object);
    if (auto* pmi = OM::TagToTypedPointer<PmiObject>(shown))
        return pmi;
    const auto* instance = OM::TagToTypedPointer<RM_displayable_entity>(shown);
    return instance ? OM::Cast<PmiObject>(instance->GetOwner()) : nullptr;
}

void PmiObject::Recompute()
{
    if (displayInstances.IsEmpty())
        OM_delete_object(this);
}

}

namespace Quor {

bool PMI_is_pmi(Tag object) { return PMI::PmiObject::Find(object) != nullptr; }

}
