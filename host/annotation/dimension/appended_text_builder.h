#pragma once

#include "host/annotation/dimension/dimension_object.h"
#include "host/automation/picks.h"

namespace Quor::Annot {

// The texts around the value of a dimension.
class AppendedTextBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(AppendedTextBuilder, JAX_BASE_BUILDER)
public:
    // Size of the user-defined symbols, 0 while unset.
    VALUE(double, SymbolScale);
    VALUE(double, SymbolAspectRatio);
    VALUE(double, SymbolLength);
    VALUE(double, SymbolHeight);

    AppendedTextBuilder();

    // With which an editor works on a text. It holds the custom symbols, and what is being typed, legal or not.
    TextWithSymbolsBuilder* GetTextBuilder(int location) const { return m_textBuilders.GetNth(location); }

    const TEXT_lines_s& GetText(int location) const { return m_texts->at(location); }
    void SetText(int location, const TEXT_lines_s& lines);

    const TEXT_lines_s& GetBefore() const { return GetText(AppendedText::before); }
    const TEXT_lines_s& GetAfter() const { return GetText(AppendedText::after); }
    const TEXT_lines_s& GetAbove() const { return GetText(AppendedText::above); }
    const TEXT_lines_s& GetBelow() const { return GetText(AppendedText::below); }
    void SetBefore(const TEXT_lines_s& lines) { SetText(AppendedText::before, lines); }
    void SetAfter(const TEXT_lines_s& lines) { SetText(AppendedText::after, lines); }
    void SetAbove(const TEXT_lines_s& lines) { SetText(AppendedText::above, lines); }
    void SetBelow(const TEXT_lines_s& lines) { SetText(AppendedText::below, lines); }

    // The dimension whose texts these are, none while they are no one's.
    BaseDimension* GetDimension() const { return m_dimension; }

    // Starts with its texts, with empty ones for none.
    void SetDimension(BaseDimension* dimension);

    // For a dimension's own builder, which keeps its texts from one preview to the next.
    void SetAnnotation(BaseDimension* dimension);

    // All of it, as a dimension keeps it.
    AppendedText GetAppendedText() const;
    void SetAppendedText(const AppendedText& appended);

    // Its own dimension shows the very symbols that it holds, any other one copies of them.
    void WriteTo(BaseDimension& dimension) const;

    // The texts stay, and become those of another dimension or of none; the former one keeps its symbols.
    void MoveTo(BaseDimension* dimension);

    // Deletes the custom symbols whose tokens are gone.
    void RemoveUnusedSymbols();

private:
    OM::Field<std::array<TEXT_lines_s, 4>> m_texts { this };
    OM::OwnedArrayField<TextWithSymbolsBuilder> m_textBuilders { this };
    OM::ReferenceField<BaseDimension> m_dimension { this };
};

// Gives several dimensions the same texts.
class AppendedTextEditorBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(AppendedTextEditorBuilder, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT_LIST, Dimensions);
    PART(AppendedTextBuilder, AppendedText);

    VALUE(bool, Written);  // The user has changed the texts

    AppendedTextEditorBuilder();

    // After the dimensions have changed. Until the user has written anything, the texts are those that one of them has.
    void FollowDimensions();

    int Commit() override;
};

}
