#include "host/annotation/core/passing_builder.h"

#include "host/annotation/core/annotation_object.h"

namespace Quor::Annot {

PassingBuilder<GlueBuilder> StartPassingBuilder(const ANNOT_annotation& annotation)
{
    const int madeBy = annotation.GetBuilderClassId();
    if (!madeBy)
        return nullptr;
    return StartPassingBuilder<GlueBuilder>(
        annotation.GetOwningPart(), annotation.GetTag(), annotation.IsMadeForPmi(), madeBy);
}

}
