#pragma once

#include "host/annotation/core/annotation_services.h"

namespace Quor::Annot {

// Stands behind a note that describes a part of a flat pattern, such as a bend.
class FlatPatternContext : public Context {
    OM_CLASS(FlatPatternContext, Context)
public:
    // What the note describes, and where alone a leader of it may end.
    OM::TagField reference { this };

    // The note stands on its reference and needs no leader.
    OM::Field<bool> standsOnReference { this };
};

// None for other annotations.
const FlatPatternContext* FindFlatPattern(Tag annotation);

}
