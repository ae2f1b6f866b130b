#pragma once

#include "host/automation/builder_base.h"
#include "host/automation/builder_values.h"

namespace Quor::Annot {

class AssociativeText;

// A custom symbol that stands in a text.
struct TextSymbol {
    enum Alignment : int { unaligned, top, middle, bottom, anchorPoint };

    UString name {};  // Of its token
    Tag instance = NULL_TAG;
    int alignment = unaligned;
};

// The text of an annotation with its custom symbols. Lines and columns count from 1.
class TextWithSymbolsBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(TextWithSymbolsBuilder, JAX_BASE_BUILDER)
public:
    VALUE(TEXT_lines_s, Text);
    VALUE(bool, TextValid);       // Whether what the user has typed so far is legal
    VALUE(bool, SurroundsFrame);  // It is the text of a feature control frame, for which the placeholder stands

    // Size of the user-defined symbols, 0 while unset.
    VALUE(double, SymbolScale);
    VALUE(double, SymbolAspectRatio);
    VALUE(double, SymbolLength);
    VALUE(double, SymbolHeight);

    TextWithSymbolsBuilder();

    // Custom symbols

    const std::vector<TextSymbol>& GetSymbols() const { return m_symbols; }
    void SetSymbols(const std::vector<TextSymbol>& symbols) { m_symbols = symbols; }
    const TextSymbol* FindSymbol(const UString& name) const;

    // A name for the token of a further symbol, unique in this text.
    UString CreateSymbolTokenString(const UString& symbolName) const;

    void AddSymbol(Tag instance, const UString& name, int line, int column);

    // With its instance; its token stays.
    void RemoveSymbol(const UString& name);

    // Those whose tokens the user has deleted from the text.
    void RemoveSymbolsMissingIn(const UString& text);

    void SetSymbolAlignment(const UString& name, int alignment);

    // Takes the token of one symbol out, or of all; true when the text changed.
    static bool RemoveSymbolToken(UString& text, const UString* name = nullptr);

    // References

    void InsertExpression(const UString& expression, const UString& format, int line, int column);
    void InsertAttribute(Tag object, const UString& title, int line, int column);

    // The caller releases it.
    static AssociativeText* CreateAssociativeText(Tag part);

    // Tokens as they stand in the text; the object may be the work part.
    static UString GetSymbolText(const UString& name);
    static UString GetExpressionText(const UString& expression, const UString& format);
    static UString GetReferenceText(Tag object, const UString& title);

private:
    void Insert(const UString& text, int line, int column);

    OM::Field<std::vector<TextSymbol>> m_symbols { this };
};

// The text of an annotation with the state of its editor.
class TextWithEditControlsBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(TextWithEditControlsBuilder, JAX_BASE_BUILDER)
public:
    PART(TextWithSymbolsBuilder, Textblock);

    TextWithEditControlsBuilder();

    // An existing annotation is edited.
    bool GetEditMode() const;
};

}
