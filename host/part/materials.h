#pragma once

#include <array>
#include <vector>

#include "host/object_model/tagged_object.h"

namespace Quor {

enum PHYS_MAT_type_t : int {
    PHYS_MAT_isotropic = 0,
    PHYS_MAT_orthotropic = 2,
    PHYS_MAT_anisotropic = 3,
    PHYS_MAT_fluid = 4,
};

// The value of a property that the library knows but leaves open.
constexpr const char* PHYS_MAT_unset_value = "-777777";

// What a material is.
struct PHYS_MAT_props_s {
    struct Entry {
        bool isDefined = false;
        Tag expression = NULL_TAG;
    };

    UString name {};
    UString category {};  // "METAL", "PLASTIC" or "OTHER"
    PHYS_MAT_type_t type = PHYS_MAT_isotropic;

    // Its type says which property each of them holds.
    std::array<Entry, 25> entries {};
};

// In the order of their creation.
std::vector<Tag> PHYS_MAT_list_materials(Tag part);

// 0 when the part has none of this name.
Tag PHYS_MAT_locate_material(const UString& name, Tag part);

// Empty for anything else.
const PHYS_MAT_props_s& PHYS_MAT_ask_material_props(Tag material);

}

namespace Quor::Part::PhysMat::Utils {

UString GetTypeText(PHYS_MAT_type_t type);

}

namespace Quor::Headless {

// With the values of some entries.
Tag CreateMaterial(Tag part, const UString& name, const UString& category, PHYS_MAT_type_t type = PHYS_MAT_isotropic,
    const std::vector<std::pair<int, double>>& values = {});

}
