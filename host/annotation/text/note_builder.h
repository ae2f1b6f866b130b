#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/glue_builder.h"
#include "host/annotation/text/text_check.h"
#include "host/annotation/text/text_with_symbols_builder.h"

namespace Quor::Annot {

// A text of one or more records.
class BaseNote : public ANNOT_annotation {
    OM_CLASS(BaseNote, ANNOT_annotation)
};

// A note with leaders.
class LabelObject : public ANNOT_annotation {
    OM_CLASS(LabelObject, ANNOT_annotation)
};

// A special kind of label whose text and settings suit any note.
class GeneralLabel : public LabelObject {
    OM_CLASS(GeneralLabel, LabelObject)
};

// A note that holds a feature control frame, or whose leader belongs to one.
class GdtSymbol : public ANNOT_annotation {
    OM_CLASS(GdtSymbol, ANNOT_annotation)
};

// Makes notes, labels and GD&T symbols; which of them, its text and leaders say.
class DraftingNoteBuilder : public GlueBuilder {
    OM_CLASS(DraftingNoteBuilder, GlueBuilder)
public:
    PART(TextWithEditControlsBuilder, Text);  // Of the edited record
    VALUE(bool, VerticalText);                // Not of labels and GD&T symbols
    VALUE(double, SlantAngle);                // Of italic text, degrees
    VALUE(int, BoldThickness);                // 0 medium, 1 thick

    // Leaders join at 0 top, 1 middle, 2 bottom; they run below the text (3 to 6) or below its first line (7 to 10).
    VALUE(int, TextAlignment);

    DraftingNoteBuilder();

    // Raises the code of an illegal text.
    void validate() override;

    // Custom symbols that no record shows any more leave the part.
    int Commit() override;

    // Turns to another record of the note, from 1. The others stay as they are; the one after the last is new.
    void EditRecord(int number);

    // Takes over the lettering of an annotation and the text of one of its records; of a note all its settings.
    void InheritSettings(Tag annotation, int record);

    // Of the annotation that its text and leaders make.
    int AskAnnotationClassId() const;

protected:
    void StartEdit() override { EditRecord(1); }
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
    std::vector<TEXT_lines_s> AskTexts() const override;
    Math::Point2 AskSize() const override;
    void JoinLeaders(LeaderList& leaders) const override;
    bool IsComplete() const override;

private:
    bool IsVertical() const { return m_VerticalText && AskAnnotationClassId() == BaseNote::ThisClassId; }

    // Of all records.
    TEXT_lines_s AskAllLines() const;

    OM::Field<std::vector<TEXT_lines_s>> m_records { this };  // As they were when the builder turned to another one
    OM::Field<int> m_record { this, 1 };
};

}

namespace Quor {

bool ANN_NOTE_is_note(Tag annotation);
bool ANN_LABEL_is_label(Tag annotation);
bool ANN_GDT_is_gdt(Tag annotation);

}
