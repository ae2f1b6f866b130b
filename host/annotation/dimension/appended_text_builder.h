#pragma once

#include "host/annotation/dimension/dimension_object.h"
#include "host/automation/picks.h"

namespace Quor::Annot {

// The texts around the value of a dimension, each with a builder of its own.
class AppendedTextBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(AppendedTextBuilder, JAX_BASE_BUILDER)
public:
    // Size of the user-defined symbols, 0 while unset.
    VALUE(double, SymbolScale);
    VALUE(double, SymbolAspectRatio);
    VALUE(double, SymbolLength);
    VALUE(double, SymbolHeight);

    AppendedTextBuilder();

    TextWithSymbolsBuilder* GetTextBuilder(int location) const { return m_texts.GetNth(location); }

    const TEXT_lines_s& GetBefore() const { return GetTextBuilder(AppendedText::before)->GetText(); }
    const TEXT_lines_s& GetAfter() const { return GetTextBuilder(AppendedText::after)->GetText(); }
    const TEXT_lines_s& GetAbove() const { return GetTextBuilder(AppendedText::above)->GetText(); }
    const TEXT_lines_s& GetBelow() const { return GetTextBuilder(AppendedText::below)->GetText(); }
    void SetBefore(const TEXT_lines_s& lines) { GetTextBuilder(AppendedText::before)->SetText(lines); }
    void SetAfter(const TEXT_lines_s& lines) { GetTextBuilder(AppendedText::after)->SetText(lines); }
    void SetAbove(const TEXT_lines_s& lines) { GetTextBuilder(AppendedText::above)->SetText(lines); }
    void SetBelow(const TEXT_lines_s& lines) { GetTextBuilder(AppendedText::below)->SetText(lines); }

    // The dimension whose texts these are, none while they are no one's.
    BaseDimension* GetDimension() const { return m_dimension; }

    // Starts with its texts, with empty ones for none.
    void SetDimension(BaseDimension* dimension);

    // All of it, as a dimension keeps it.
    AppendedText GetAppendedText() const;
    void SetAppendedText(const AppendedText& appended);

private:
    OM::OwnedArrayField<TextWithSymbolsBuilder> m_texts { this };
    OM::ReferenceField<BaseDimension> m_dimension { this };
};

// Gives several dimensions the same texts.
class AppendedTextEditorBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(AppendedTextEditorBuilder, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT_LIST, Dimensions);
    PART(AppendedTextBuilder, AppendedText);

    AppendedTextEditorBuilder();
    int Commit() override;
};

}
