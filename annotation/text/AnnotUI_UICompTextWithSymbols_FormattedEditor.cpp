/*
 * Connects the block to the formatted editor, which shows the text as HTML. IsValidForWYSIWYG
 * decides whether a text can be edited that way, and two converters hand the lines to the
 * translator. For a reference inside the text, such as an expression or an attribute, the menu and
 * the tooltip are both drawn from one table, looked up by the class of the HTML element.
 */
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/text/note_builder.h"
#include "host/annotation/text/text_translator.h"
#include "host/blocks/text/embedded_reference_menu.h"
#include "host/part/expressions.h"
#include "host/part/part_context.h"
#include "host/system/feature_toggles.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompTextWithSymbols" };

// How the editor speaks of a reference.
struct ShownReference {
    ReferenceKind kind;
    const char* titleKey;
    const char* title;
    const char* comment;
    const char* icon;
    // Builds the menu entry with which the user replaces a reference of this kind.
    WYSIWYGMenuAction (*replace)(UICompWYSIWYGTextEditor* editor, const WYSIWYGHtmlElementData& element);
};
// A kind of reference without a row here gets neither a menu nor a tooltip.
constexpr ShownReference shownReferences[] = {
    { ReferenceKind::expression, "expressionToolTipTitle", "Expression", "Drafting: Expression tooltip title",
        "expressions", &ReplaceExpressionAction },
    { ReferenceKind::objectAttribute, "ObjectAttributeToolTipTitle", "Object Attribute",
        "Drafting: Object Attribute tooltip title", "attribute_object", &ReplaceObjectAttributeAction },
    { ReferenceKind::partAttribute, "PartAttributeToolTipTitle", "Part Attribute",
        "Drafting: Part Attribute tooltip title", "attribute", &ReplacePartAttributeAction },
    { ReferenceKind::keyword, "SheetZonesAttributeToolTipTitle", "Sheet Zones Attribute",
        "Drafting: Sheet Zones Attribute tooltip title", "insert_sheet_zone", &ReplaceSheetZonesAction },
};

// None for any other element.
const ShownReference* FindReference(const WYSIWYGHtmlElementData& element)
{
    // The translator names the class for each kind, so the match holds as long as the element was
    // written with that same class.
    const auto* found = std::ranges::find_if(shownReferences, [&](const ShownReference& row) {
        return element.className == Annot::TextTranslator::GetElementClass(row.kind);
    });
    return found == std::end(shownReferences) ? nullptr : found;
}

// The font in which a text starts: that of its annotation, else of new ones.
int AskFont(const OM::Object* object)
{
    if (const auto* annotation = OM::Cast<ANNOT_annotation>(object))
        return annotation->GetLetteringFont();
    // Reached for an object that is no annotation; the current lettering preferences then supply
    // the font.
    ANN_GBL_lettering_s lettering;
    ANN_GBL_ask_lettering_preferences(&lettering);
    return lettering.font;
}

}

bool UICompTextWithSymbols::IsValidForWYSIWYG() const
{
    const Annot::TextWithSymbolsBuilder* builder = GetTextBuilder();
    if (!Toggles::MBD_EnableWYSIWYGTextEntry::IsEnabled() || !builder)
        return false;
    // Climbs from the symbols builder through its owner to the note builder. Text that belongs to
    // anything but a drafting note ends with a null note and is refused.
    const auto* text = OM::Cast<Annot::TextWithEditControlsBuilder>(builder->GetOwner());
    const auto* note = text ? OM::Cast<Annot::DraftingNoteBuilder>(text->GetOwner()) : nullptr;
    // The null test must stay in front, as the font is asked of the note's object. Both the font
    // and the content have to suit the editor.
    return note && Annot::Font::IsStandardFont(AskFont(note->AskObject()))
        && Annot::TextTranslator::CanTranslate(builder->GetText());
}

UString UICompTextWithSymbols::GetBodyInnerHtml(const TEXT_lines_s& lines)
{
    return Annot::TextTranslator::ConvertToHtml(lines, AskFont(TAG_ask_pointer_of_tag(m_currentAnnotation)));
}

UString UICompTextWithSymbols::GetJsonFromApplicationText(const TEXT_lines_s& lines)
{
    // Empty input gives an empty string and never reaches the translator.
    return lines.empty() ? UString() : Annot::TextTranslator::ConvertToJson(lines);
}

void UICompTextWithSymbols::GetContextMenu(const WYSIWYGHtmlElementData& element, WYSIWYGContextMenu& menu)
{
    const ShownReference* reference = FindReference(element);
    if (!reference)
        return;
    menu.actions.push_back(reference->replace(m_wysiwygText, element));
    // The replace action is enough for the other kinds; only an expression has a precision to
    // choose.
    if (reference->kind != ReferenceKind::expression)
        return;
    constexpr int mostDecimals = 6;
    WYSIWYGContextMenu precisions { Localize(
        "ExpressionPrecision", "Precision", "Text With Symbols Expression Precision") };
    // Both ends count, so the submenu offers seven entries, from 0 to 6 decimals.
    for (int precision = 0; precision <= mostDecimals; precision++)
        precisions.actions.push_back(ExpressionPrecisionAction(m_wysiwygText, element, precision));
    menu.subMenus.push_back(precisions);
}

void UICompTextWithSymbols::GetTooltip(const WYSIWYGHtmlElementData& element, WYSIWYGBalloonToolTip& tooltip)
{
    const ShownReference* reference = FindReference(element);
    if (!reference)
        return;
    tooltip.title = Localize(reference->titleKey, reference->title, reference->comment);
    // An expression is shown by its formatted description, any other reference by its bare name.
    tooltip.text = reference->kind == ReferenceKind::expression ? DLOG_format_exp_description_list(element.dataName)
                                                                : element.dataName;
    tooltip.icon = reference->icon;
}

}
