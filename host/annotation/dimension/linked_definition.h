#pragma once

#include <memory>

#include "host/annotation/dimension/dimension_definition.h"

namespace Quor::Annot {

struct Subject;

// What a link gives the copy of a dimension: also what its source saw last, which stands in for lost references.
struct LinkedDefinition : DimensionDefinition {
    LinkedDefinition(const DimensionDefinition& definition, std::shared_ptr<const Subject> subject)
        : DimensionDefinition(definition), lastSubject(std::move(subject))
    {}

    std::shared_ptr<const Subject> lastSubject;
};

}
