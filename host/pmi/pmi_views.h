#pragma once

#include <bitset>
#include <vector>

#include "host/annotation/core/pmi_type.h"
#include "host/object_model/objects.h"

// Where PMI are shown, which suppressed ones are nowhere. A model view shows all PMI of its part that don't belong to
// other views, or a chosen set.

namespace Quor {

class ANNOT_annotation;

// The views of a part that show an instance of the PMI, hidden or not; answers their number.
int PMI_ask_views_of_pmi(Tag pmi, Tag part, std::vector<Tag>& views);

// The instances of the PMI, or their occurrences, that the view shows.
std::vector<Tag> PMI_ask_instances_in_view(Tag pmi, Tag view);

// The PMI of these types that have an instance in the view; answers their number.
int PMI_ask_pmi_in_view(Tag view, const std::bitset<PMI_TYPE_count>& types, std::vector<Tag>& pmi);

// The PMI and display instances that the components of a part show, at every depth or of the topmost ones only; answers
// their number.
int PMI_ask_occurrences(Tag part, bool topLevelOnly, std::vector<Tag>& occurrences);

}

namespace Quor::PMI {

// From now on the view shows these PMI, or display instances, and no others. Other views keep them.
void ShowOnlyInView(Tag view, const std::vector<Tag>& chosen);

// A view that shows chosen PMI shows this instance too, a component's by its occurrence. It is left alone when it
// doesn't belong to the instance's part or to an assembly that shows the component.
void ShowInView(Tag view, const ANNOT_annotation& instance, Tag component);

// Whether the user has hidden a display instance or its occurrence.
bool IsPmiHidden(Tag instance);

}
