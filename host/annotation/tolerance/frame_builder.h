#pragma once

#include "host/annotation/text/note_builder.h"
#include "host/annotation/tolerance/frame_row_builder.h"

namespace Quor::Annot {

// A feature control frame with the text around it, on a drawing or as PMI.
class BaseFcf : public GdtSymbol {
    OM_CLASS(BaseFcf, GdtSymbol)
public:
    const FcfData& GetFcfData() const { return static_cast<const FcfData&>(*GetDetails()); }
};

// A new one holds one row. Rows that a single frame doesn't draw are kept.
class FeatureControlFrameBuilder : public GlueBuilder {
    OM_CLASS(FeatureControlFrameBuilder, GlueBuilder)
public:
    static constexpr int fewestCompositeRows = 2;

    VALUE(int, Characteristic);
    PART(OBJECT_LIST, FeatureControlFrameDataList);  // Of FeatureControlFrameDataBuilder, top row first
    PART(TextWithSymbolsBuilder, Text);              // Around the frame, for which the placeholder stands

    FeatureControlFrameBuilder();

    // A frame that becomes composite gets its second row.
    int GetFrameStyle() const { return m_frameStyle; }
    void SetFrameStyle(int style);

    // None outside.
    FeatureControlFrameDataBuilder* GetRow(int index) const;

    void CreateFcfDataObject(FcfData& data) const;

    // The rows that an existing frame draws; 0 for anything else.
    static int GetNumberOfFrames(Tag frame);

    // Makes the text the placeholder alone.
    void InitTextWithSymbols();

    // Whether all texts in the frame and around it are legal.
    bool ValidateTextInput() const;

    // Raises illegalText.
    void validate() override;

    int Commit() override;

    // Takes over the values, the text and the settings of a frame. Its rows go into the builder's own, in order.
    void Inherit(Tag frame);

    // Whether its dialog was, for the libraries of a CAD host: nobody asks here.
    OM::Field<bool> isCancelled { this };

protected:
    void CompleteData(GlueBuilderData& data) const override;
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
    std::vector<TEXT_lines_s> AskTexts() const override { return { AskShownLines() }; }
    Math::Point2 AskSize() const override;

private:
    void ProvideRows(int count);
    void DropRowsBeyond(int count);
    void InheritText(const TextWithSymbolsBuilder& source);
    TEXT_lines_s AskShownLines() const;

    OM::Field<int> m_frameStyle { this };
};

// Whether the placeholder stands in the text.
bool HasFramePlaceholder(const TEXT_lines_s& lines);

// A text that lacks it gets it in front, on a line of its own.
TEXT_lines_s WithFramePlaceholder(TEXT_lines_s lines);

}
