/*
 * Edits an annotation's text together with the list of custom symbols that stand in it. Text and
 * list are stored apart and joined only by token names: adding a symbol changes both, while
 * removing one leaves its token, which RemoveSymbolToken takes out of a text. Symbols, expressions
 * and attributes are each written as a token and go through Insert. Callers should take a new name
 * from CreateSymbolTokenString first, since lookups stop at the first match.
 */
#include "host/annotation/text/text_with_symbols_builder.h"

#include <algorithm>

#include "host/annotation/core/glue_builder.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/annotation/text/associative_text.h"
#include "host/annotation/text/text_markup.h"
#include "host/annotation/text/text_symbols.h"
#include "host/object_model/schema.h"
#include "host/part/entity_records.h"
#include "host/part/lengths.h"
#include "host/part/part_context.h"

namespace Quor::Annot {

OM_SCHEMA(TextWithSymbolsBuilder, OM::ModelClass);
OM_SCHEMA(TextWithEditControlsBuilder, OM::ModelClass);

namespace {

const Headless::LengthProperties s_lengths(&TextWithSymbolsBuilder::ThisClassId, { "SymbolLength", "SymbolHeight" });

}

TextWithSymbolsBuilder::TextWithSymbolsBuilder() { m_TextValid = true; }

// The pointer leads into the symbol list and is good only until that list changes. It is null for
// an unknown name.
const TextSymbol* TextWithSymbolsBuilder::FindSymbol(const UString& name) const
{
    const auto found = std::ranges::find(m_symbols.Get(), name, &TextSymbol::name);
    return found == m_symbols->end() ? nullptr : &*found;
}

UString TextWithSymbolsBuilder::CreateSymbolTokenString(const UString& symbolName) const
{
    return FindFreeTokenName(GetSymbols(), symbolName);
}

void TextWithSymbolsBuilder::SetSymbolAlignment(const UString& name, int alignment)
{
    // FindSymbol gives a const pointer, so its distance from the start of the list serves as the
    // index for the writable one.
    if (const TextSymbol* symbol = FindSymbol(name))
        m_symbols.Edit()[symbol - m_symbols->data()].alignment = alignment;
}

void TextWithSymbolsBuilder::AddSymbol(Tag instance, const UString& name, int line, int column)
{
    // It is drawn with the text and has no place of its own.
    if (auto* symbol = OM::TagToTypedPointer<BaseUserSymbol>(instance))
        symbol->Hide();
    m_symbols.Edit().push_back({ name, instance });
    Insert(GetSymbolText(name), line, column);
}

void TextWithSymbolsBuilder::RemoveSymbol(const UString& name)
{
    if (const TextSymbol* symbol = FindSymbol(name)) {
        // The instance goes first, because its tag is read from the entry that is erased next.
        OM_delete_object(TAG_ask_pointer_of_tag(symbol->instance));
        m_symbols.Edit().erase(m_symbols->begin() + (symbol - m_symbols->data()));
    }
}

void TextWithSymbolsBuilder::RemoveSymbolsMissingIn(const UString& text)
{
    const std::optional<std::set<UString>> names = FindCustomSymbols(text);
    // Loops over a copy, because RemoveSymbol erases from the list and still needs the name while
    // it does. If FindCustomSymbols gives no set, nothing is removed.
    for (const TextSymbol& symbol : std::vector(GetSymbols()))
        if (names && !names->contains(symbol.name))
            RemoveSymbol(symbol.name);
}

bool TextWithSymbolsBuilder::RemoveSymbolToken(UString& text, const UString* name)
{
    std::string rest;
    // Rebuilds the text from the tokens that stay, as they were written. Neither the symbol list
    // nor the instances are touched.
    TC_PARSE_search tokens(text, true);
    while (const TC_PARSE_token_s* token = tokens.Next())
        if (token->type != TC_PARSE_custom_symbol || (name && token->name != *name))
            rest += token->text.utf8_str();
    const bool isChanged = text != rest;
    text = rest;
    return isChanged;
}

void TextWithSymbolsBuilder::InsertExpression(const UString& expression, const UString& format, int line, int column)
{
    Insert(GetExpressionText(expression, format), line, column);
}

void TextWithSymbolsBuilder::InsertAttribute(Tag object, const UString& title, int line, int column)
{
    Insert(GetReferenceText(object, title), line, column);
}

AssociativeText* TextWithSymbolsBuilder::CreateAssociativeText(Tag part)
{
    auto* text = OM::NewObject<AssociativeText>();
    text->SetOwningPart(part);
    return text;
}

// Escaping keeps characters of the name from being read as the end of the token.
UString TextWithSymbolsBuilder::GetSymbolText(const UString& name) { return "<Y@" + TC_PARSE_escape(name) + ">"; }

UString TextWithSymbolsBuilder::GetExpressionText(const UString& expression, const UString& format)
{
    return "<X@" + TC_PARSE_escape(expression) + "@" + TC_PARSE_escape(format) + ">";
}

UString TextWithSymbolsBuilder::GetReferenceText(Tag object, const UString& title)
{
    // The work part is written without a tag; other objects have their tag as a number ahead of
    // the title.
    const bool isWorkPart = object == CONTEXT_ask_work_part();
    return (isWorkPart ? "<W$=@" : STR_format("<W@%u@", object)) + TC_PARSE_escape(title) + ">";
}

void TextWithSymbolsBuilder::Insert(const UString& text, int line, int column)
{
    TEXT_lines_s& lines = m_Text.Edit();
    const std::size_t index = std::max(line - 1, 0);
    lines.resize(std::max(lines.size(), index + 1));
    std::u32string characters = lines[index].characters();
    // Works on whole characters, so a column cannot fall inside a multibyte one. In "abc" column 2
    // inserts after "a"; columns past the end append, those below 1 insert at the start.
    characters.insert(std::clamp(column - 1, 0, static_cast<int>(characters.size())), text.characters());
    lines[index] = UString(characters);
}

TextWithEditControlsBuilder::TextWithEditControlsBuilder() { m_Textblock = OM::NewObject<TextWithSymbolsBuilder>(); }

bool TextWithEditControlsBuilder::GetEditMode() const
{
    // False both without a GlueBuilder above and when that one has no object yet, as for a new
    // annotation.
    const GlueBuilder* annotation = GlueBuilder::FindAbove(*this);
    return annotation && annotation->AskObject();
}

}
