#pragma once

#include <vector>

#include "host/selection/type_filters.h"

namespace Quor {

class UICOMP_selection;

// Sets a selection up for the objects that an annotation is associated with: many, from the work part or from the
// assembly around it, of the given kinds, or where none are given of the usual ones.
void SelectAssociableObjects(UICOMP_selection& selection, const std::vector<SEL_filter_triple_s>& kinds);

// Whether an annotation can be associated with an object: on top of another annotation only with those that it shares
// with it, never with what bounds a region, and with no component while the user works inside an assembly.
bool CanAssociate(Tag annotation, Tag object);

// Whether the annotation can do without an associated object.
bool CanTakeAssociatedObjectAway(Tag annotation, Tag object);

}
