/*
 * Derives a PMI weld and its builder from those of Annot; the builder differs only in the kind it
 * answers.
 */
#pragma once

#include "host/annotation/symbol/weld_builder.h"

namespace Quor::PMI {

// A weld symbol in PMI.
class Weld : public Annot::Weld {
    OM_CLASS(Weld, Annot::Weld)
};

class PmiLineWeldBuilder : public Annot::LineWeldBuilder {
    OM_CLASS(PmiLineWeldBuilder, Annot::LineWeldBuilder)
protected:
    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData& data) const override;
};

}
