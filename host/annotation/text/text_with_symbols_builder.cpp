#include "host/annotation/text/text_with_symbols_builder.h"

#include <algorithm>

#include "host/object_model/schema.h"
#include "host/part/parts.h"

namespace Quor::Annot {

OM_SCHEMA(TextWithSymbolsBuilder, OM::ModelClass);
OM_SCHEMA(TextWithEditControlsBuilder, OM::ModelClass);

TextWithSymbolsBuilder::TextWithSymbolsBuilder() { m_TextValid = true; }

const TextSymbol* TextWithSymbolsBuilder::FindSymbol(const UString& name) const
{
    const auto found = std::ranges::find(m_symbols.Get(), name, &TextSymbol::name);
    return found == m_symbols->end() ? nullptr : &*found;
}

UString TextWithSymbolsBuilder::CreateSymbolTokenString(const UString& symbolName) const
{
    UString name = symbolName;
    for (int number = 2; FindSymbol(name); number++)
        name = STR_format("%s_%d", symbolName.utf8_str(), number);
    return name;
}

void TextWithSymbolsBuilder::SetSymbolAlignment(const UString& name, int alignment)
{
    if (const TextSymbol* symbol = FindSymbol(name))
        m_symbols.Edit()[symbol - m_symbols->data()].alignment = alignment;
}

void TextWithSymbolsBuilder::AddSymbol(Tag instance, const UString& name, int line, int column)
{
    m_symbols.Edit().push_back({ name, instance });
    Insert(STR_format("<Y@%s>", name.utf8_str()), line, column);
}

void TextWithSymbolsBuilder::RemoveSymbol(const UString& name)
{
    if (const TextSymbol* symbol = FindSymbol(name)) {
        OM_delete_object(TAG_ask_pointer_of_tag(symbol->instance));
        m_symbols.Edit().erase(m_symbols->begin() + (symbol - m_symbols->data()));
    }
}

void TextWithSymbolsBuilder::InsertExpression(const UString& expression, const UString& format, int line, int column)
{
    Insert(GetExpressionText(expression, format), line, column);
}

void TextWithSymbolsBuilder::InsertAttribute(Tag object, const UString& title, int line, int column)
{
    Insert(GetReferenceText(object, title), line, column);
}

UString TextWithSymbolsBuilder::GetExpressionText(const UString& expression, const UString& format)
{
    return STR_format("<X@%s@%s>", expression.utf8_str(), format.utf8_str());
}

UString TextWithSymbolsBuilder::GetReferenceText(Tag object, const UString& title)
{
    if (OM::TagToTypedPointer<PART_part>(object))
        return STR_format("<W$=@%s>", title.utf8_str());
    return STR_format("<W@%u@%s>", object, title.utf8_str());
}

void TextWithSymbolsBuilder::Insert(const UString& text, int line, int column)
{
    TEXT_lines_s& lines = m_Text.Edit();
    if (line > std::ssize(lines))
        lines.resize(line);
    std::u32string characters = lines[line - 1].characters();
    characters.insert(std::clamp<std::size_t>(column - 1, 0, characters.size()), text.characters());
    lines[line - 1] = UString(characters);
}

TextWithEditControlsBuilder::TextWithEditControlsBuilder() { m_Textblock = OM::NewObject<TextWithSymbolsBuilder>(); }

}
