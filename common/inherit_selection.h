#pragma once

#include <vector>

#include "host/object_model/object_tags.h"
#include "host/part/occurrences.h"
#include "host/selection/type_filters.h"

namespace Quor {

class UICOMP_group;
class UICOMP_selection;

// What the step in which the user picks an annotation to inherit from says, and which kinds it takes.
struct InheritStep {
    const char *title, *cue, *label, *tooltip;
    std::vector<SEL_filter_triple_s> kinds;
};

// One optional pick in a collapsed group of its own.
void ConfigureInheritSelection(UICOMP_group& group, UICOMP_selection& selection, const InheritStep& step);

// Whether the object is an annotation of that class, in this part or as a component shows it.
template <class Annotation> bool CanInheritFrom(Tag object)
{
    return OM::TagToTypedPointer<Annotation>(OCC_ask_original_of_occ(object));
}

// What the user has just picked there, in its own part; 0 when he did something else, or emptied it.
Tag AskObjectToInherit(const UICOMP_selection& selection);

}
