/*
 * Sets up selections for the objects that an annotation is associated with, and answers whether
 * one of them may be added or taken away. The setup has two parts: SelectAssociableObjects sets
 * masks, scope and icon, EnableAssociableKinds the filter. The questions work on tags alone,
 * without a selection.
 */
#include "common/associable_objects.h"

#include <algorithm>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_services.h"
#include "host/controls/selection.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/stacks.h"

namespace Quor {

namespace {

// Used only where the caller names no kinds; wires, edges and faces are then enabled besides.
const std::vector<SEL_filter_triple_s> usualKinds = {
    { RM_point, RM_any, 0 },
    { RM_solid, RM_body, RM_any_body },
    { RM_component, RM_any, 0 },
    { RM_datum_plane, RM_any, 0 },
    { RM_datum_axis, RM_any, 0 },
    { RM_region, RM_any, 0 },
    { RM_annotation, RM_center_mark, RM_any },
    { RM_annotation, RM_axis_centerline, RM_any },
    { RM_annotation, RM_full_bolt_circle, RM_any },
    { RM_annotation, RM_partial_bolt_circle, RM_any },
};

}

void SelectMany(UICOMP_selection& selection)
{
    constexpr int selectionMask = 148;
    selection.set_selection_mask(selectionMask);
    selection.set_option_mask(SEL_picks_geometry);
    selection.set_many(true);
}

void SelectAssociableObjects(UICOMP_selection& selection)
{
    SelectMany(selection);
    selection.set_icon("associated_objects");
    selection.set_scope(PMI::IPMIDesignInContextManager::IsDesignInContext() ? SEL_scope_work_part_in_context
                                                                             : SEL_scope_work_part_only);
    SEL_set_application_option(selection.ask_git()->ask_context(), 0, true);
}

void EnableAssociableKinds(UICOMP_selection& selection, const std::vector<SEL_filter_triple_s>& kinds)
{
    // Clears the filter first, so that kinds enabled earlier don't remain beside the new ones.
    SEL_disable_all_types(selection.ask_filter());
    if (!kinds.empty()) {
        // Given kinds stand alone: with the three of routingKinds, no faces or edges are enabled
        // besides.
        SEL_enable_filter_triples(selection.ask_filter(), kinds, true);
        return;
    }
    SEL_enable_filter_triples(selection.ask_filter(), usualKinds, true);
    SEL_enable_all_wires_and_edges(selection.ask_filter(), false);
    SEL_enable_all_faces(selection.ask_filter(), false);
}

bool IsComponentInContext(Tag object)
{
    return PMI::IPMIDesignInContextManager::IsDesignInContext() && OCC_is_part_occurrence(object);
}

bool CanAssociateInStack(Tag annotation, Tag object)
{
    if (!PMI::PmiStackManager::IsPartOfAStack(annotation))
        return true;
    // Within a stack, the object must already be associated with it.
    std::vector<Tag> ofStack;
    PMI::PmiStackManager::GetStackAssociatedObjects(annotation, ofStack);
    return std::ranges::find(ofStack, object) != ofStack.end();
}

bool CanTakeAssociatedObjectAway(Tag annotation, Tag object)
{
    const auto* owner = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    // Without an owner there is no context, without a context no service, and without a service
    // nothing objects, so the answer is true.
    Annot::Context* context = owner ? owner->context.Get() : nullptr;
    auto* service = dynamic_cast<Annot::IAssociatedObjectService*>(context);
    return !service || service->CanRemove(annotation, object);
}

}
