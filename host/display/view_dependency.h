#pragma once

#include "host/object_model/objects.h"

// An object can depend on views in which alone it is shown; most annotations of a drawing depend on one.

namespace Quor {

// First view that an object depends on, 0 none.
Tag ES_VDG_ask_first_view(Tag object);

bool ES_VDG_is_dependent_in_view(Tag object, Tag view);

// Whether a view shows the edits that hold in it alone.
bool ES_VDE_is_showvw(Tag view);

// Such an edit: the view shows an object that was hidden.
void ES_VDE_show_in_view(Tag object, Tag view);

// A component that was added for a view of a drawing, and is shown there only.
bool ES_VDE_is_drafting_component(Tag object);

// Adds the view at the end.
void ES_VDG_make_dependent_in_view(Tag object, Tag view);

}
