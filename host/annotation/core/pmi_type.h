#pragma once

namespace Quor {

// Kinds of PMI.
enum PMI_type_t : int {
    PMI_TYPE_dimension = 0,
    PMI_TYPE_feature_control_frame = 1,
    PMI_TYPE_datum_feature_symbol = 2,
    PMI_TYPE_datum_target = 3,
    PMI_TYPE_surface_finish = 4,
    PMI_TYPE_note = 5,
    PMI_TYPE_label = 6,
    PMI_TYPE_weld = 7,
    PMI_TYPE_custom_symbol = 8,
    PMI_TYPE_id_symbol = 9,
    PMI_TYPE_centerline = 10,
    PMI_TYPE_region = 11,
    PMI_TYPE_cutting_plane_symbol = 12,

    // Each attribute class has one of these.
    PMI_TYPE_first_attribute = 13,
    PMI_TYPE_last_attribute = 30,

    PMI_TYPE_count = 49,
};

}
