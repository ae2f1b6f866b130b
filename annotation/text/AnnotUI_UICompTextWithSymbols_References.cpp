#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/blocks/text/text_reference_dialogs.h"
#include "host/interfaces/annotation_text.h"
#include "host/part/part_context.h"

namespace Quor::AnnotUI {

void UICompTextWithSymbols::InsertReference(
    const UString& text, const std::function<void(int line, int column)>& insertInBuilder)
{
    if (m_wysiwygText || !HasBuilderOfDialog()) {
        InsertCharactersAtCursorLocation(text);
        return;
    }

    Cut();
    Annot::TextWithSymbolsBuilder* builder = GetTextBuilder();
    builder->SetText(GetText());
    const int lengthBehindCursor = TEXT_join_lines(builder->GetText()).length() - GetCursorLocation();
    int line = 0, character = 0;
    GetCursorPosition(line, character);

    insertInBuilder(line + 1, character + 1);
    SetText(builder->GetText());
    SetCursorLocation(TEXT_join_lines(builder->GetText()).length() - lengthBehindCursor);
}

void UICompTextWithSymbols::InsertEmbeddedExpression()
{
    const std::optional<ExpressionAnswer> chosen = TextWithSymbolsUtils::LaunchExpressionDialog();
    if (!chosen || chosen->expression.empty())
        return;
    const UString text = Annot::TextWithSymbolsBuilder::GetExpressionText(chosen->expression, chosen->format);
    InsertReference(text, [&](int line, int column) {
        GetTextInterface()->InsertExpression(GetTextBuilder(), chosen->expression, chosen->format, line, column);
    });
}

void UICompTextWithSymbols::InsertEmbeddedObjectAttribute()
{
    if (const std::optional<AttributeAnswer> chosen = TextWithSymbolsUtils::LaunchObjectAttributeDialog())
        InsertAttribute(chosen->AskObject(), chosen->title);
}

void UICompTextWithSymbols::InsertEmbeddedPartAttribute()
{
    if (const std::optional<AttributeAnswer> chosen = TextWithSymbolsUtils::LaunchPartAttributeDialog())
        InsertAttribute(CONTEXT_ask_work_part(), chosen->title);
}

void UICompTextWithSymbols::InsertAttribute(Tag object, const UString& title)
{
    InsertReference(Annot::TextWithSymbolsBuilder::GetReferenceText(object, title), [&](int line, int column) {
        GetTextInterface()->InsertAttribute(GetTextBuilder(), object, title, line, column);
    });
}

void UICompTextWithSymbols::InsertEmbeddedSheetZoneReferenceAttribute()
{
    const std::optional<SheetZoneAnswer> chosen = TextWithSymbolsUtils::LaunchSheetZoneReferenceDialog();
    if (chosen && !chosen->reference.empty())
        InsertCharactersAtCursorLocation(chosen->reference);
}

}
