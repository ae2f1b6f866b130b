#pragma once

#include <vector>

#include "host/part/entity_records.h"

namespace Quor {

// Kinds of PMI, 0 to 48; 13 to 30 are the attribute classes.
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
};

}

namespace Quor::PMI {

class Stack;

// A PMI. What the user sees are its display instances, which are annotations; it dies with the last of them.
class PmiObject : public RM_entity {
    OM_CLASS(PmiObject, RM_entity)
public:
    // Makes the PMI of a new annotation.
    static PmiObject* Create(PMI_type_t type, Tag annotation);

    // Of the PMI itself, a display instance or an occurrence.
    static PmiObject* Find(Tag object);

    void Recompute() override;

    OM::Field<PMI_type_t> type { this };
    OM::OwnedArrayField<RM_displayable_entity> displayInstances { this };
    OM::Field<bool> suppressed { this };

    // None for most.
    OM::ReferenceField<Stack> stack { this };
};

}

namespace Quor {

struct PMI_associated_objects_s {
    std::vector<Tag> objects;
};

// Whether the object is a PMI or one of its display instances.
bool PMI_is_pmi(Tag object);

// Objects that a PMI, or the PMI of an annotation, is associated with, in their order.
void PMI_ask_associated_objects(Tag pmi, PMI_associated_objects_s& record);

// Empties the record.
void PMI_free_associated_objects(PMI_associated_objects_s& record);

}
