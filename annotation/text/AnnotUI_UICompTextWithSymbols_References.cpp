// References to expressions and attributes, whose values the text shows.

#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/annotation/text/text_check.h"
#include "host/blocks/text/text_reference_dialogs.h"
#include "host/interfaces/annotation_text.h"
#include "host/part/part_context.h"

namespace Quor::AnnotUI {

namespace {

// Puts one question to an associative text of the part, through the journal.
template <class Operation, class... Arguments>
std::optional<UString> AskAssociativeText(
    Tag part, Operation JA::AssociativeText::*operation, const Arguments&... arguments)
{
    // An associative text is created for this one question and released after it. The answer is
    // kept by value, so it outlives the release.
    const JA::AssociativeText& texts = Journalled<JA::AssociativeText>();
    Annot::AssociativeText* text = Annot::TextWithSymbolsBuilder::CreateAssociativeText(part);
    const std::optional<UString> answer = (texts.*operation)(text, arguments...);
    texts.Release(text);
    return answer;
}

UString WriteAttributeReference(Tag object, const UString& title)
{
    // The work part itself is asked for by title alone; any other object goes along with its
    // title.
    const Tag part = CONTEXT_ask_work_part();
    const std::optional<UString> reference = object == part
        ? AskAssociativeText(part, &JA::AssociativeText::GetPartAttributeText, title)
        : AskAssociativeText(part, &JA::AssociativeText::GetObjectAttributeText, object, title);
    // The argument of value_or is evaluated even when the journal gave an answer, so
    // GetReferenceText runs in both cases.
    return reference.value_or(Annot::TextWithSymbolsBuilder::GetReferenceText(object, title));
}

}

std::optional<TEXT_lines_s> UICompTextWithSymbols::FixupText(const TEXT_lines_s& lines, Tag part)
{
    // The lines are joined for the replacement and split again afterwards. The result is none when
    // ReplaceTokens returns none.
    const std::optional<UString> text =
        Annot::ReplaceTokens(TEXT_join_lines(lines), [=](const TC_PARSE_token_s& token) -> std::optional<UString> {
            // Tokens of another kind, and attributes without a reference value, get no
            // replacement.
            if (token.reference != ReferenceKind::typedAttribute || !Annot::AskReferenceValue(token, part))
                return std::nullopt;
            const std::optional<UString> value = AskAssociativeText(part, &JA::AssociativeText::Evaluate, token.text);
            // The value becomes part of marked-up text, so it is escaped first.
            return value ? std::optional(TC_PARSE_escape(*value)) : std::nullopt;
        });
    return text ? std::optional(TEXT_split_lines(*text)) : std::nullopt;
}

// Lets the builder make the insertion and then copies its text back into the block. The callback
// runs before this method returns, so callers may capture their locals by reference.
void UICompTextWithSymbols::InsertThroughBuilder(const std::function<void(int line, int column)>& insert)
{
    // The selection goes first, because the text and both cursor positions read below must
    // describe the text without it.
    ClearSelectedText();
    Annot::TextWithSymbolsBuilder* builder = GetTextBuilder();
    builder->SetText(GetText());
    // The length of the insertion isn't known beforehand, so the cursor is remembered by its
    // distance from the end. With 10 characters and the cursor at 4, 6 lie behind it; if the text
    // grows to 15, the cursor goes to 9, just after the insertion.
    const int lengthBehindCursor = TEXT_join_lines(builder->GetText()).length() - GetCursorLocation();
    int line = 0, character = 0;
    GetCursorPosition(line, character);

    insert(line + 1, character + 1);
    SetText(builder->GetText());
    SetCursorLocation(TEXT_join_lines(builder->GetText()).length() - lengthBehindCursor);
}

void UICompTextWithSymbols::InsertEmbeddedExpression()
{
    const std::optional<ExpressionAnswer> chosen = TextWithSymbolsUtils::LaunchExpressionDialog();
    // A cancelled dialog and an empty expression both leave the text and the selection alone.
    if (!chosen || chosen->expression.empty())
        return;
    if (InsertsThroughBuilder())
        InsertThroughBuilder([&](int line, int column) {
            GetTextInterface()->InsertExpression(GetTextBuilder(), chosen->expression, chosen->format, line, column);
        });
    else
        InsertCharactersAtCursorLocation(
            Annot::TextWithSymbolsBuilder::GetExpressionText(chosen->expression, chosen->format));
}

void UICompTextWithSymbols::InsertEmbeddedObjectAttribute()
{
    if (const std::optional<AttributeAnswer> chosen = TextWithSymbolsUtils::LaunchObjectAttributeDialog())
        InsertAttribute(chosen->AskObject(), chosen->title);
}

void UICompTextWithSymbols::InsertEmbeddedPartAttribute()
{
    // Passing the work part as the object makes WriteAttributeReference take its branch for part
    // attributes.
    if (const std::optional<AttributeAnswer> chosen = TextWithSymbolsUtils::LaunchPartAttributeDialog())
        InsertAttribute(CONTEXT_ask_work_part(), chosen->title);
}

void UICompTextWithSymbols::InsertAttribute(Tag object, const UString& title)
{
    // With the builder, the reference is inserted by object and title; otherwise it is written out
    // as characters first.
    if (InsertsThroughBuilder())
        InsertThroughBuilder([&](int line, int column) {
            GetTextInterface()->InsertAttribute(GetTextBuilder(), object, title, line, column);
        });
    else
        InsertCharactersAtCursorLocation(WriteAttributeReference(object, title));
}

void UICompTextWithSymbols::InsertEmbeddedSheetZoneReferenceAttribute()
{
    const std::optional<SheetZoneAnswer> chosen = TextWithSymbolsUtils::LaunchSheetZoneReferenceDialog();
    // The dialog returns the finished reference, so it goes in as characters whether or not the
    // block inserts through the builder.
    if (chosen && !chosen->reference.empty())
        InsertCharactersAtCursorLocation(chosen->reference);
}

}
