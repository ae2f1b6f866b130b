#include "common/associable_objects.h"

#include <algorithm>

#include "host/annotation/centerline/region_queries.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_services.h"
#include "host/controls/selection.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/stacks.h"

namespace Quor {

namespace {

constexpr int workPart = 3;
constexpr int workPartInContext = 5;

const std::vector<SEL_filter_triple_s> usualKinds = {
    { 2, -1, 0 },
    { 70, 0, 36 },
    { 63, -1, 0 },
    { 197, -1, 0 },
    { 196, -1, 0 },
    { 151, -1, 0 },
    { 25, 13, -1 },
    { 25, 19, -1 },
    { 25, 16, -1 },
    { 25, 17, -1 },
};

}

void SelectAssociableObjects(UICOMP_selection& selection, const std::vector<SEL_filter_triple_s>& kinds)
{
    selection.set_icon("associated_objects");
    selection.set_many(true);
    selection.set_scope(PMI::IPMIDesignInContextManager::IsDesignInContext() ? workPartInContext : workPart);
    if (!kinds.empty()) {
        SEL_enable_filter_triples(selection.ask_filter(), kinds, true);
        return;
    }
    SEL_enable_filter_triples(selection.ask_filter(), usualKinds, true);
    SEL_enable_all_wires_and_edges(selection.ask_filter(), false);
    SEL_enable_all_faces(selection.ask_filter(), false);
}

bool CanAssociate(Tag annotation, Tag object)
{
    if (PMI::IPMIDesignInContextManager::IsDesignInContext() && OCC_is_occurrence(object))
        return false;
    constexpr int draftingGeometry = 7;
    if (Draft::Util::IsValidObject(object, draftingGeometry) && Annot::BaseRegion::IsBoundaryGeometry(object))
        return false;
    if (!PMI::PmiStackManager::IsPartOfAStack(annotation))
        return true;
    std::vector<Tag> ofStack;
    PMI::PmiStackManager::GetStackAssociatedObjects(annotation, ofStack);
    return std::ranges::find(ofStack, object) != ofStack.end();
}

bool CanTakeAssociatedObjectAway(Tag annotation, Tag object)
{
    const auto* owner = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    Annot::Context* context = owner ? owner->context.Get() : nullptr;
    auto* service = dynamic_cast<Annot::IAssociatedObjectService*>(context);
    return !service || service->CanRemove(annotation, object);
}

}
