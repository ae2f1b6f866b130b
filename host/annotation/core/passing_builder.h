#pragma once

#include "host/annotation/core/glue_builder.h"

namespace Quor::Annot {

// A builder that serves for one step.
struct PassingBuilderEnd {
    void operator()(OM::Object* builder) const { OM_delete_object(builder); }
};
using PassingBuilder = std::unique_ptr<GlueBuilder, PassingBuilderEnd>;

// On an annotation as it is; none for one that no builder has made. Raises the code of a failure.
PassingBuilder StartPassingBuilder(const ANNOT_annotation& annotation);

}
