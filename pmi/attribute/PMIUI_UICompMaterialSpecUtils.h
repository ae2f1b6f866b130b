#pragma once

#include <vector>

#include "host/controls/multiline_text_field.h"

namespace Quor::PMIUI {

// What the filters of category and type offer; the first one lets every material pass.
std::vector<UString> ListMaterialCategories();
std::vector<UString> ListMaterialTypes();

// The names of those materials of the object's part that pass the filters, in the part's order.
std::vector<UString> ListFilteredMaterials(
    Tag objectInPart, const UString& category, const UString& type, const UString& namePattern);

// Shows what the part knows about a material, a line for each property that has a value.
void UpdateMaterialProperties(Tag objectInPart, UICOMP_multiline_string& block, const UString& materialName);

}
