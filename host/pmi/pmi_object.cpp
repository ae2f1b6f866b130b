#include "host/pmi/pmi_object.h"

#include "host/annotation/core/annotation_services.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/stacks.h"

namespace Quor::PMI {

OM_SCHEMA(PmiObject, OM::ModelClass);

namespace {

// What annotations ask this library.
class Services : public Annot::PMIServices {
public:
    Services() { Register(this); }
    ~Services() override { Register(nullptr); }

    // Only the part where an inherited PMI comes from may change it.
    bool IsOperationAllowed(Tag object, int) override { return !IsInherited(object); }

    // What hangs on the annotation follows it while the user types.
    void NotifyKeystroke(Tag annotation) override { UPDATE_log_entity_to_update(annotation); }

    void AddPmi(Tag annotation) override
    {
        if (auto* instance = OM::TagToTypedPointer<ANNOT_annotation>(annotation))
            PmiObject::Create(*instance);
    }

    bool IsInherited(Tag annotation) const override
    {
        const PmiObject* pmi = PmiObject::Find(annotation);
        return pmi && pmi->inherited;
    }

    std::vector<Tag> AskStack(Tag annotation) const override { return PmiStackManager::GetStack(annotation); }

    Tag AskShownWorkPart() const override { return IPMIDesignInContextManager::AskShownWorkPart(); }
};
Services s_services;

}

PmiObject* PmiObject::Create(ANNOT_annotation& annotation)
{
    auto* pmi = OM::NewObject<PmiObject>();
    pmi->SetOwningPart(annotation.GetOwningPart());
    pmi->displayInstances.Append(&annotation);
    return pmi;
}

PmiObject* PmiObject::Find(Tag object)
{
    const Tag shown = OCC_ask_prototype_of_occ(object);
    if (auto* pmi = OM::TagToTypedPointer<PmiObject>(shown))
        return pmi;
    const auto* instance = OM::TagToTypedPointer<ANNOT_annotation>(shown);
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

void PMI_ask_associated_objects(Tag object, PMI_associated_objects_s& record)
{
    record.objects.clear();
    const PMI::PmiObject* pmi = PMI::PmiObject::Find(object);
    if (!pmi || pmi->displayInstances.IsEmpty())
        return;
    const ANNOT_annotation* annotation = pmi->displayInstances.GetNth(0);
    for (int n = 1; n <= annotation->GetNumAssociatedObjects(); n++)
        record.objects.push_back(annotation->GetNthAssociatedObject(n));
}

void PMI_free_associated_objects(PMI_associated_objects_s& record) { record.objects.clear(); }

}
