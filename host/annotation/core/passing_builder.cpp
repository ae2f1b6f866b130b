#include "host/annotation/core/passing_builder.h"

#include "host/annotation/core/annotation_object.h"

namespace Quor::Annot {

PassingBuilder StartPassingBuilder(const ANNOT_annotation& annotation)
{
    if (!annotation.GetBuilderClassId())
        return nullptr;
    JAX_BASE_BUILDER* builder = nullptr;
    if (const int code = GlueBuilder::Create(annotation.GetBuilderClassId(), annotation.IsMadeForPmi(),
            annotation.GetOwningPart(), annotation.GetTag(), &builder))
        ERROR_raise(code);
    return PassingBuilder(static_cast<GlueBuilder*>(builder));
}

}
