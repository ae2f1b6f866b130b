#pragma once

#include <vector>

#include "host/part/entity_records.h"
#include "host/selection/type_filters.h"

namespace Quor {

class UICOMP_selection;

// The points of routes, and what belongs to them.
inline const std::vector<SEL_filter_triple_s> routingKinds { { 220, RM_any, RM_any }, { 221, RM_any, RM_any },
    { 225, RM_any, RM_any } };

// Lets the user pick any number of objects of the model.
void SelectMany(UICOMP_selection& selection);

// Sets a selection up for the objects that an annotation is associated with: many, from the work part or from the
// assembly around it.
void SelectAssociableObjects(UICOMP_selection& selection);

// Lets it take objects of these kinds and no others; where none are given, of the usual ones.
void EnableAssociableKinds(UICOMP_selection& selection, const std::vector<SEL_filter_triple_s>& kinds);

// While the user works inside an assembly, he can associate what a component shows, but not the component.
bool IsComponentInContext(Tag object);

// An annotation in a stack has only objects of that stack; true for one that stands alone.
bool CanAssociateInStack(Tag annotation, Tag object);

// Whether the annotation can do without an associated object.
bool CanTakeAssociatedObjectAway(Tag annotation, Tag object);

}
