#include "host/pmi/pmi_object.h"

#include "host/annotation/core/annotation_services.h"
#include "host/automation/description.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_root.h"
#include "host/pmi/pmi_views.h"
#include "host/pmi/stacks.h"
#include "host/pmi/tools/copies.h"
#include "host/pmi/tools/part_link.h"
#include "host/pmi/tools/suppression.h"
#include "host/system/errors.h"

namespace Quor::PMI {

OM_SCHEMA(PmiObject, OM::ModelClass);

static const Headless::Describer<PmiObject> s_describer([](const PmiObject& pmi, Headless::Description& text) {
    text.Add("display instances", pmi.displayInstances);
    if (pmi.suppressed)
        text.Show("suppressed", true);
    text.Add("inherited", pmi.inherited);
});

namespace {

// What annotations ask this library.
class Services : public Annot::PMIServices {
public:
    Services() { Register(this); }
    ~Services() override { Register(nullptr); }

    // A suppressed PMI is out of the model. Only the part where an inherited one comes from may change it.
    bool IsOperationAllowed(Tag object, Operation operation) override
    {
        if (operation != listingAsMatch)
            return !IsInherited(object);
        return PMI_is_pmi(object) && !SuppressPmiUtils::IsPmiSuppressed(object);
    }

    // What hangs on the annotation follows it while the user types.
    void NotifyKeystroke(Tag annotation) override { UPDATE_log_entity_to_update(annotation); }

    void AddPmi(Tag annotation) override
    {
        if (auto* instance = OM::TagToTypedPointer<ANNOT_annotation>(annotation))
            PmiObject::Create(*instance);
    }

    void NotifyEdit(ANNOT_annotation& annotation) override
    {
        ShowInOtherInstances(annotation);
        if (const PmiObject* pmi = PmiObject::Find(annotation.GetTag()); pmi && !pmi->GetFollowers().empty())
            UPDATE_log_entity_to_update(pmi->GetTag());
    }

    bool IsInherited(Tag annotation) const override { return PMI_is_inherited(annotation); }
    bool IsSuppressed(Tag annotation) const override { return SuppressPmiUtils::IsPmiSuppressed(annotation); }

    bool IsLinkedCopy(Tag annotation) const override
    {
        const PmiObject* pmi = PmiObject::Find(annotation);
        return pmi && &KOVA::AskSource(*pmi) != pmi;
    }

    std::vector<Tag> AskStack(Tag annotation) const override { return PmiStackManager::GetStack(annotation); }

    Tag AskShownWorkPart() const override { return IPMIDesignInContextManager::AskShownWorkPart(); }
};
Services s_services;

}

PmiObject* PmiObject::Create(ANNOT_annotation& annotation)
{
    auto* pmi = OM::NewObject<PmiObject>();
    pmi->AddToPart(annotation.GetOwningPart());
    pmi->AddDisplayInstance(annotation);
    return pmi;
}

PmiObject* PmiObject::Create(Tag part, PMI_type_t type)
{
    auto* pmi = OM::NewObject<PmiObject>();
    pmi->AddToPart(part);
    pmi->m_type = type;
    pmi->standsAlone = true;
    return pmi;
}

void PmiObject::AddToPart(Tag part)
{
    SetOwningPart(part);
    SetEntityType(RM_pmi, 0);
    if (Root* root = GetRootOfPart(part))
        requirementNumber = root->defaultRequirementNumber.Edit()++;
}

void PmiObject::AddDisplayInstance(ANNOT_annotation& annotation)
{
    displayInstances.Append(&annotation);
    ShowInView(DSS_VIEW_ask_work_view(), annotation, CONTEXT_ask_work_occ());
}

PMI_type_t PmiObject::GetType() const
{
    return displayInstances.IsEmpty() ? m_type.Get() : displayInstances.GetNth(0)->GetPmiType();
}

PmiObject* PmiObject::Find(Tag object)
{
    const Tag shown = OCC_ask_prototype_of_occ(object);
    if (auto* pmi = OM::TagToTypedPointer<PmiObject>(shown))
        return pmi;
    const auto* instance = OM::TagToTypedPointer<ANNOT_annotation>(shown);
    return instance ? OM::Cast<PmiObject>(instance->GetOwner()) : nullptr;
}

void PmiObject::SetSuppressingExpression(EXP_expression* expression)
{
    m_suppressingExpression = expression;
    if (expression) {
        Follow(*expression);
        suppressed = expression->value == 0;
    }
    UpdateInstances();
}

void PmiObject::UpdateInstances() const
{
    for (const ANNOT_annotation* instance : displayInstances.GetRange())
        UPDATE_log_entity_to_update(OM_ask_object_tag(instance));
}

void PmiObject::Recompute()
{
    if (m_suppressingExpression && suppressed != (m_suppressingExpression->value == 0)) {
        suppressed = !suppressed;
        UpdateInstances();
    }
    if (displayInstances.IsEmpty() && !standsAlone)
        OM_delete_object(this);
}

void PmiObject::cascade_destroy()
{
    if (!OM::UndoLog::IsGoingBack())
        KOVA::ReleaseCopiesOf(*this);
    Base::cascade_destroy();
}

}

namespace Quor {

bool PMI_is_pmi(Tag object) { return PMI::PmiObject::Find(object) != nullptr; }

bool PMI_is_pmi_display(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object);
    return entity && entity->IsPmiDisplay();
}

Tag PMI_ask_owner(Tag object) { return OM_ask_object_tag(PMI::PmiObject::Find(object)); }

bool PMI_can_be_changed(Tag object)
{
    return PART_ask_part_of_object(OCC_ask_original_of_occ(object)) == CONTEXT_ask_work_part()
        && !PMI_is_inherited(object);
}

PMI_type_t PMI_ask_type(Tag pmi)
{
    const PMI::PmiObject* asked = PMI::PmiObject::Find(pmi);
    if (!asked)
        ERROR_raise(Error::internal, "The object is no PMI");
    return asked->GetType();
}

int PMI_ask_display_instances(Tag pmi, std::vector<Tag>& instances)
{
    instances.clear();
    if (const PMI::PmiObject* asked = PMI::PmiObject::Find(pmi))
        for (const ANNOT_annotation* instance : asked->displayInstances.GetRange())
            if (instance)
                instances.push_back(instance->GetTag());
    return static_cast<int>(instances.size());
}

bool PMI_is_inherited(Tag pmi)
{
    const PMI::PmiObject* asked = PMI::PmiObject::Find(pmi);
    return asked && asked->inherited;
}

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
