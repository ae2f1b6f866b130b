#pragma once

#include <vector>

#include "host/selection/type_filters.h"

namespace Quor {

// The kinds of objects that may carry an attribute, as bits of its owner mask.
enum SMSP_ATT_owner_t : unsigned int {
    SMSP_ATT_owner_edge = 0x1,
    SMSP_ATT_owner_face = 0x2,
    SMSP_ATT_owner_body = 0x4,
    SMSP_ATT_owner_line = 0x8,
    SMSP_ATT_owner_point = 0x10,
    SMSP_ATT_owner_arc = 0x20,
    SMSP_ATT_owner_conic = 0x40,
    SMSP_ATT_owner_spline = 0x80,
    SMSP_ATT_owner_component = 0x100,
    SMSP_ATT_owner_csys = 0x200,
    SMSP_ATT_owner_datum_plane = 0x400,
    SMSP_ATT_owner_datum_axis = 0x800,
    SMSP_ATT_owner_any = 0x1000,
    SMSP_ATT_owner_region = 0x2000,
    SMSP_ATT_owner_centerline = 0x4000,
};

// The same kinds as a selection filter knows them.
std::vector<SEL_filter_triple_s> SMSP_ATT_ask_owner_kinds(unsigned int mask);

bool SMSP_ATT_is_owner_kind(unsigned int mask, Tag object);

}
