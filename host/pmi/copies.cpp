#include "host/pmi/copies.h"

#include "host/annotation/core/class_conversion.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/dimension/ordinates.h"
#include "host/display/views.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/system/errors.h"
#include "host/system/reset.h"

namespace Quor::PMI {

namespace {

constexpr int instanceOfOtherPart =
    Error::Code<3655110, "A display instance can only be pasted into the part that holds its PMI.">;

System::SessionState<std::vector<Tag>> s_clipboard;

// The data of another dimension takes this one neither into a set nor out of its own.
Annot::GlueBuilderData WithOwnSet(const ANNOT_annotation& annotation, Annot::GlueBuilderData data)
{
    if (const auto* given = dynamic_cast<const Annot::DimensionDefinition*>(data.details.get())) {
        auto own = std::make_shared<Annot::DimensionDefinition>(*given);
        own->dimensionOrSet = Annot::AskDimensionSetFromMember(annotation.GetTag());
        const auto* set = OM::TagToTypedPointer<Annot::DimensionSet>(own->dimensionOrSet);
        own->setMethod = set ? set->GetMethod() : Annot::noSet;
        data.details = own;
    }
    return data;
}

ANNOT_annotation& AddInstance(PmiObject& pmi, const ANNOT_annotation& source, Tag view)
{
    auto* instance = static_cast<ANNOT_annotation*>(OM::ObjectFactory::CreateObject(source.GetClassId(), 1, nullptr));
    instance->SetOwningPart(pmi.GetOwningPart());
    pmi.AddDisplayInstance(*instance);
    Annot::GlueBuilderData data = source.GetData();
    data.view = view;
    data.originDefinition = {};
    instance->SetData(WithOwnSet(*instance, data));
    if (auto* ordinate = OM::Cast<Annot::OrdinateDimension>(instance);
        ordinate && source.GetOwningPart() == pmi.GetOwningPart())
        ordinate->InferMargin(data.origin);
    return *instance;
}

void PasteInstance(Tag object, std::vector<Tag>& pasted)
{
    if (const auto* set = OM::TagToTypedPointer<Annot::DimensionSet>(object)) {
        for (const Tag member : set->GetMembers())
            PasteInstance(member, pasted);
        return;
    }
    PmiObject* pmi = PmiObject::Find(object);
    const auto* source = OM::TagToTypedPointer<ANNOT_annotation>(OCC_ask_prototype_of_occ(object));
    if (!pmi || !source || pmi->GetOwningPart() != CONTEXT_ask_work_part())
        ERROR_raise(instanceOfOtherPart);
    pasted.push_back(AddInstance(*pmi, *source, DSS_VIEW_ask_work_view()).GetTag());
}

}

ANNOT_annotation& TakeOver(ANNOT_annotation& annotation, const Annot::GlueBuilderData& data)
{
    ANNOT_annotation* shown = data.kind.classId == annotation.GetClassId()
        ? &annotation
        : Annot::ConvertClass(&annotation, data.kind.classId);
    shown->SetData(WithOwnSet(*shown, data));
    return *shown;
}

PmiObject* CopyPmi(const PmiObject& source, Tag part, const std::vector<ANNOT_annotation*>& instances)
{
    auto* copy = static_cast<PmiObject*>(OM::ObjectFactory::CreateObject(source.GetClassId(), 1, nullptr));
    copy->AddToPart(part);
    copy->TakeContentOf(source);
    for (const ANNOT_annotation* instance : instances) {
        const Tag view = instance->GetData().view;
        const bool isAtHome = instance->GetOwningPart() == part;
        AddInstance(*copy, *instance, isAtHome || !view ? view : DSS_VIEW_ask_work_view());
    }
    return copy;
}

void ShowInOtherInstances(const ANNOT_annotation& edited)
{
    const auto* pmi = OM::Cast<PmiObject>(edited.GetOwner());
    if (!pmi || pmi->displayInstances.GetCount() < 2)
        return;
    for (ANNOT_annotation* other : pmi->displayInstances.GetRange()) {
        if (!other || other == &edited)
            continue;
        const Annot::GlueBuilderData own = other->GetData();
        Annot::GlueBuilderData data = edited.GetData();
        data.origin = own.origin;
        data.originDefinition = own.originDefinition;
        data.view = own.view;
        data.plane = own.plane;
        data.planeMethod = own.planeMethod;
        TakeOver(*other, data);
    }
}

void CutCopyPaste::CopyToClipboard(const std::vector<Tag>& objects) { *s_clipboard = objects; }

std::vector<Tag> CutCopyPaste::ReadFromClipboard(const char* format)
{
    std::vector<Tag> objects;
    if (std::string_view(format) == clipboardFormat)
        std::ranges::copy_if(*s_clipboard, std::back_inserter(objects), OCC_ask_prototype_of_occ);
    return objects;
}

std::vector<Tag> CutCopyPaste::ProcessPasteUtil(const std::vector<Tag>& objects)
{
    std::vector<Tag> pasted;
    for (const Tag object : objects) {
        if (const auto* pmi = OM::TagToTypedPointer<PmiObject>(object))
            pasted.push_back(CopyPmi(*pmi, CONTEXT_ask_work_part(), pmi->displayInstances.GetRange())->GetTag());
        else
            PasteInstance(object, pasted);
    }
    return pasted;
}

}
