/*
 * Tells ordinate dimensions from others by their subtype, and finds the object at their first
 * terminator.
 */
#include "host/annotation/dimension/ordinate_queries.h"

#include "host/annotation/dimension/dimension_object.h"

namespace Quor {

bool DIM_ORD_is_ordinate_dim(Tag object)
{
    constexpr int horizontal = 13, vertical = 14;
    const auto* dimension = OM::TagToTypedPointer<Annot::BaseDimension>(object);
    return dimension && (dimension->GetEntitySubtype() == horizontal || dimension->GetEntitySubtype() == vertical);
}

Tag DIM_ORD_ask_origin_of_ordinate(Tag dimension)
{
    if (!DIM_ORD_is_ordinate_dim(dimension))
        return NULL_TAG;
    const Tag origin = OM::TagToTypedPointer<Annot::BaseDimension>(dimension)->GetTerminator(1).assoc_object_1;
    // A tag can outlast its object, so it is given just while it still leads to one.
    return TAG_ask_pointer_of_tag(origin) ? origin : NULL_TAG;
}

}
