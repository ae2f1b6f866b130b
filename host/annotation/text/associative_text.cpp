/*
 * Writes references to attributes for use in texts and evaluates them again; an attribute of the
 * part goes the same way as one of an object, with the owning part as the object.
 */
#include "host/annotation/text/associative_text.h"

#include "host/annotation/text/text_check.h"
#include "host/annotation/text/text_markup.h"
#include "host/annotation/text/text_with_symbols_builder.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(AssociativeText, OM::ModelClass);

std::optional<UString> AssociativeText::GetObjectAttributeText(Tag object, const UString& title) const
{
    if (title.empty() || !TAG_ask_pointer_of_tag(object))
        return std::nullopt;
    return TextWithSymbolsBuilder::GetReferenceText(object, title);
}

std::optional<UString> AssociativeText::GetPartAttributeText(const UString& title) const
{
    return GetObjectAttributeText(ask_owning_part(), title);
}

std::optional<UString> AssociativeText::Evaluate(const UString& reference) const
{
    TC_PARSE_search tokens(reference);
    // Only the first token counts: text before the reference gives none, and what follows it is
    // not looked at.
    const TC_PARSE_token_s* token = tokens.Next();
    return token && token->type == TC_PARSE_reference ? AskReferenceValue(*token, ask_owning_part()) : std::nullopt;
}

}
