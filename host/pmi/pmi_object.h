#pragma once

#include <vector>

#include "host/annotation/core/annotation_object.h"

namespace Quor::PMI {

// A PMI. What the user sees are its display instances, which are annotations; it dies with the last of them.
class PmiObject : public RM_entity {
    OM_CLASS(PmiObject, RM_entity)
public:
    // Makes the PMI of a new annotation.
    static PmiObject* Create(ANNOT_annotation& annotation);

    // Of the PMI itself, a display instance or an occurrence.
    static PmiObject* Find(Tag object);

    void Recompute() override;

    OM::OwnedArrayField<ANNOT_annotation> displayInstances { this };
    OM::Field<bool> suppressed { this };

    // From another part.
    OM::Field<bool> inherited { this };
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
