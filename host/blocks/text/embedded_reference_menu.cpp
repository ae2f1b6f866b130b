#include "host/blocks/text/embedded_reference_menu.h"

#include "host/annotation/text/text_markup.h"
#include "host/annotation/text/text_with_symbols_builder.h"
#include "host/blocks/text/text_reference_dialogs.h"
#include "host/part/part_context.h"

namespace Quor::AnnotUI {

using Annot::TextWithSymbolsBuilder;

namespace {

// Opens a dialog and writes what the user chose there.
template <class Answer>
WYSIWYGMenuAction MakeAction(UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element,
    std::optional<Answer> (*launch)(), UString (*write)(const Answer& chosen))
{
    return { "Replace", [=] {
                if (const std::optional<Answer> chosen = launch())
                    editor->ReplaceElement(element, write(*chosen));
            } };
}

// "%.2f mm" with another number of decimals.
std::string ChangePrecision(const std::string& format, int precision)
{
    const std::string number = STR_format("%%.%df", precision);
    const std::size_t start = format.find('%'), end = format.find('f', start);
    if (start == format.npos || end == format.npos)
        return number;
    return format.substr(0, start) + number + format.substr(end + 1);
}

}

WYSIWYGMenuAction ReplaceExpressionAction(UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element)
{
    return MakeAction<ExpressionAnswer>(
        editor, element, &TextWithSymbolsUtils::LaunchExpressionDialog, [](const ExpressionAnswer& chosen) {
            return TextWithSymbolsBuilder::GetExpressionText(chosen.expression, chosen.format);
        });
}

WYSIWYGMenuAction ReplaceObjectAttributeAction(UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element)
{
    return MakeAction<AttributeAnswer>(
        editor, element, &TextWithSymbolsUtils::LaunchObjectAttributeDialog, [](const AttributeAnswer& chosen) {
            return TextWithSymbolsBuilder::GetReferenceText(chosen.AskObject(), chosen.title);
        });
}

WYSIWYGMenuAction ReplacePartAttributeAction(UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element)
{
    return MakeAction<AttributeAnswer>(
        editor, element, &TextWithSymbolsUtils::LaunchPartAttributeDialog, [](const AttributeAnswer& chosen) {
            return TextWithSymbolsBuilder::GetReferenceText(CONTEXT_ask_work_part(), chosen.title);
        });
}

WYSIWYGMenuAction ReplaceSheetZonesAction(UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element)
{
    return MakeAction<SheetZoneAnswer>(editor, element, &TextWithSymbolsUtils::LaunchSheetZoneReferenceDialog,
        [](const SheetZoneAnswer& chosen) { return chosen.reference; });
}

WYSIWYGMenuAction ExpressionPrecisionAction(
    UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element, int precision)
{
    return { std::to_string(precision), [=] {
                TC_PARSE_search token(element.dataText);
                const std::string format = ChangePrecision(token.Next()->value.utf8_str(), precision);
                editor->ReplaceElement(element, TextWithSymbolsBuilder::GetExpressionText(element.dataName, format));
            } };
}

}
