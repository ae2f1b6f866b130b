#include "host/pmi/pmi_views.h"

#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/tools/suppression.h"

namespace Quor {

namespace {

// The display instances that an object stands for: its own, or those that the same component shows.
std::vector<Tag> InstancesOf(Tag object)
{
    if (PMI_is_pmi_display(object))
        return { object };
    std::vector<Tag> instances;
    PMI_ask_display_instances(object, instances);
    if (const Tag component = OCC_ask_parent_part_occ(object))
        for (Tag& instance : instances)
            instance = OCC_ask_occ_of_proto_in_part_occ(instance, component);
    return instances;
}

bool HasOneOf(Tag view, const std::vector<Tag>& instances)
{
    return std::ranges::any_of(instances, [view](Tag instance) { return VIEW_has_object(view, instance); });
}

// The instances as a part has them: themselves, or their occurrences in it.
std::vector<Tag> SeenFrom(Tag part, const std::vector<Tag>& instances)
{
    std::vector<Tag> seen;
    for (const Tag instance : instances) {
        if (PART_ask_part_of_object(instance) == part)
            seen.push_back(instance);
        else
            std::ranges::copy(OCC_ask_occs_of_entity_in_part(instance, part), std::back_inserter(seen));
    }
    return seen;
}

}

int PMI_ask_views_of_pmi(Tag pmi, Tag part, std::vector<Tag>& views)
{
    const bool isSuppressed = PMI::SuppressPmiUtils::IsPmiSuppressed(pmi);
    const std::vector<Tag> instances = isSuppressed ? std::vector<Tag>() : SeenFrom(part, InstancesOf(pmi));
    views = VIEW_ask_modeling_views_in_part(part);
    std::erase_if(views, [&](Tag view) { return !HasOneOf(view, instances); });
    return static_cast<int>(views.size());
}

std::vector<Tag> PMI_ask_instances_in_view(Tag pmi, Tag view)
{
    std::vector<Tag> instances = SeenFrom(PART_ask_part_of_object(view), InstancesOf(PMI_ask_owner(pmi)));
    std::erase_if(instances, [view](Tag instance) { return !VIEW_has_object(view, instance); });
    return instances;
}

int PMI_ask_pmi_in_view(Tag view, const std::bitset<PMI_TYPE_count>& types, std::vector<Tag>& pmi)
{
    pmi.clear();
    for (const PMI::PmiObject* held : OM::AskObjectsOfPart<PMI::PmiObject>(PART_ask_part_of_object(view)))
        if (types[held->GetType()] && !PMI::SuppressPmiUtils::IsPmiSuppressed(held->GetTag())
            && HasOneOf(view, InstancesOf(held->GetTag())))
            pmi.push_back(held->GetTag());
    return static_cast<int>(pmi.size());
}

int PMI_ask_occurrences(Tag part, bool topLevelOnly, std::vector<Tag>& occurrences)
{
    occurrences.clear();
    for (const Tag component : topLevelOnly ? Headless::ComponentsOf(part) : Headless::AllComponentsOf(part)) {
        for (const auto* pmi : OM::AskObjectsOfPart<PMI::PmiObject>(OCC_ask_part_of_part_occ(component))) {
            occurrences.push_back(OCC_ask_occ_of_proto_in_part_occ(pmi->GetTag(), component));
            for (const Tag instance : InstancesOf(pmi->GetTag()))
                occurrences.push_back(OCC_ask_occ_of_proto_in_part_occ(instance, component));
        }
    }
    return static_cast<int>(occurrences.size());
}

void PMI::ShowOnlyInView(Tag view, const std::vector<Tag>& chosen)
{
    auto* showing = OM::TagToTypedPointer<VIEW_base>(view);
    if (!showing)
        return;
    std::set<Tag> instances;
    for (const Tag object : chosen) {
        for (const Tag instance : SeenFrom(showing->GetOwningPart(), InstancesOf(object))) {
            instances.insert(instance);
            if (ES_VDG_ask_first_view(instance))
                ES_VDG_make_dependent_in_view(instance, view);
        }
    }
    showing->chosenPmi = std::move(instances);
}

void PMI::ShowInView(Tag view, const ANNOT_annotation& instance, Tag component)
{
    auto* showing = OM::TagToTypedPointer<VIEW_base>(view);
    if (!showing || !showing->chosenPmi.Get())
        return;
    const Tag shown = instance.GetOwningPart() == showing->GetOwningPart()
        ? instance.GetTag()
        : OCC_ask_occ_of_proto_in_part_occ(instance.GetTag(), component);
    if (shown && PART_ask_part_of_object(shown) == showing->GetOwningPart())
        showing->chosenPmi.Edit()->insert(shown);
}

bool PMI::IsPmiHidden(Tag instance)
{
    return RM_is_hidden(instance) || RM_is_hidden(OCC_ask_prototype_of_occ(instance));
}

}
