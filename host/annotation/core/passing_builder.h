#pragma once

#include "host/annotation/core/glue_builder.h"

namespace Quor::Annot {

// A builder that serves for one step.
struct PassingBuilderEnd {
    void operator()(OM::Object* builder) const { OM_delete_object(builder); }
};
template <class Builder> using PassingBuilder = std::unique_ptr<Builder, PassingBuilderEnd>;

// On an annotation that it shall edit or read, or for a new one. Raises the code of a failure.
template <class Builder>
PassingBuilder<Builder> StartPassingBuilder(
    Tag part, Tag annotation, bool isPmi = false, int classId = Builder::ThisClassId)
{
    JAX_BASE_BUILDER* builder = nullptr;
    if (const int code = GlueBuilder::Create(classId, isPmi, part, annotation, &builder))
        ERROR_raise(code);
    return PassingBuilder<Builder>(static_cast<Builder*>(builder));
}

// The one that has made an annotation; none for one that no builder has made.
PassingBuilder<GlueBuilder> StartPassingBuilder(const ANNOT_annotation& annotation);

}
