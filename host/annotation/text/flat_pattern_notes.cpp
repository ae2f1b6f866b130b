/*
 * Finds the flat pattern context behind a note, or null if the tag is no annotation or its context
 * is another.
 */
#include "host/annotation/text/flat_pattern_notes.h"

#include "host/annotation/core/annotation_object.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(FlatPatternContext, OM::ModelClass);

const FlatPatternContext* FindFlatPattern(Tag annotation)
{
    const auto* note = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    return note ? OM::Cast<FlatPatternContext>(note->context.Get()) : nullptr;
}

}
