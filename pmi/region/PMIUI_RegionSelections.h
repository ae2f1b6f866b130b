#pragma once

#include "host/controls/point_field.h"

// How the steps of the region dialog and of its areas pick.

namespace Quor::PMIUI {

// Many objects, also of facet bodies where the kinds say so; enabling the kinds is left to the caller.
void ConfigureRegionSelection(UICOMP_selection& selection, const char* label, const char* cue);
void AllowFacets(UICOMP_selection& selection);

void ConfigureRegionPoint(UICOMP_point& point);

}
