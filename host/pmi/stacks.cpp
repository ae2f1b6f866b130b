#include "host/pmi/stacks.h"

#include <algorithm>

#include "host/annotation/core/annotation_preferences.h"
#include "host/object_model/schema.h"
#include "host/pmi/pmi_object.h"

namespace Quor::PMI {

// The PMI that stand on each other, the lowest first.
class Stack : public OM::TaggedObject {
    OM_CLASS(Stack, OM::TaggedObject)
public:
    void Add(PmiObject& pmi)
    {
        if (Stack* former = pmi.stack)
            former->members.Remove(former->members.Find(&pmi), 1);
        members.Append(&pmi);
        pmi.stack = this;
    }

    OM::ReferenceArrayField<PmiObject> members { this };
};

OM_SCHEMA(Stack, OM::ModelClass);

namespace {

void TakeAngle(ANNOT_annotation& annotation, const ANNOT_annotation& from)
{
    Annot::GlueBuilderData data = annotation.GetData();
    ANN_GBL_all_annotation_prefs_t style = *data.style;
    style.lettering.angle = from.GetData().style->lettering.angle;
    data.style = ANN_GBL_share(std::move(style));
    annotation.SetData(data);
}

}

std::vector<Tag> PmiStackManager::GetStack(Tag annotation)
{
    const PmiObject* asked = PmiObject::Find(annotation);
    if (!asked || !asked->stack)
        return {};
    std::vector<Tag> annotations;
    for (const PmiObject* pmi : asked->stack->members.GetRange())
        if (pmi && !pmi->displayInstances.IsEmpty())
            annotations.push_back(pmi->displayInstances.GetNth(0)->GetTag());
    return annotations.size() > 1 ? annotations : std::vector<Tag>();
}

bool PmiStackManager::IsStackWithLeader(Tag annotation)
{
    return std::ranges::any_of(GetStack(annotation),
        [](Tag member) { return OM::TagToTypedPointer<ANNOT_annotation>(member)->GetNumLeaders() > 0; });
}

bool PmiStackManager::IsPmiSymbolTopOfStack(Tag annotation)
{
    const std::vector<Tag> stack = GetStack(annotation);
    return !stack.empty() && PmiObject::Find(stack.back()) == PmiObject::Find(annotation);
}

int PmiStackManager::GetStackAssociatedObjects(Tag annotation, std::vector<Tag>& objects, int)
{
    objects.clear();
    for (Tag member : GetStack(annotation)) {
        PMI_associated_objects_s record;
        PMI_ask_associated_objects(member, record);
        for (Tag object : record.objects)
            if (std::ranges::find(objects, object) == objects.end())
                objects.push_back(object);
    }
    return static_cast<int>(objects.size());
}

void PmiStackManager::Stack(Tag annotation, Tag onto)
{
    PmiObject *upper = PmiObject::Find(annotation), *lower = PmiObject::Find(onto);
    if (!upper || !lower || upper == lower)
        return;
    if (!lower->stack) {
        auto* stack = OM::NewObject<PMI::Stack>();
        stack->SetOwningPart(lower->GetOwningPart());
        stack->Add(*lower);
    }
    lower->stack->Add(*upper);
    for (ANNOT_annotation* instance : upper->displayInstances.GetRange())
        TakeAngle(*instance, *lower->displayInstances.GetNth(0));
}

}
