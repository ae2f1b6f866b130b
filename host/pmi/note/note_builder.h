#pragma once

#include "host/annotation/text/note_builder.h"

namespace Quor::PMI {

// A note with leaders in PMI.
class Label : public Annot::LabelObject {
    OM_CLASS(Label, Annot::LabelObject)
};

// Makes notes and labels in PMI. Frames in their text make no GD&T symbols of them.
class PmiNoteBuilder : public Annot::DraftingNoteBuilder {
    OM_CLASS(PmiNoteBuilder, Annot::DraftingNoteBuilder)
protected:
    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData& data) const override;
};

}
