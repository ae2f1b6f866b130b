/*
 * Carries an annotation's text between a dialog field and the note editor. EditInNoteEditor loads
 * the field's text, lets the user edit it with the context that AskEditorContext gathers, and
 * stores it only when the editor answers true. For a field of one line, TakeText checks the text
 * first.
 */
#include "common/text_fields.h"

#include "host/annotation/core/glue_builder.h"
#include "host/annotation/text/text_with_symbols_builder.h"
#include "host/blocks/style/drafting_block_services.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/text_field.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"

namespace Quor {

namespace {

bool TakeText(UICOMP_string& field, const UString& text)
{
    constexpr int usualLength = 133;
    const int length = field.ask_max_text_length() ? field.ask_max_text_length() : usualLength;
    // Three bytes for each character and one more: the usual 133 characters allow 400 bytes.
    if (const int bytes = 3 * length + 1; STR_exceeds_limits(text.utf8_str(), bytes, length)) {
        UIFW_ask_uifw()->error(&field, 0, "This text field is not capable to handle the input string length.");
        return false;
    }
    if (text == field.ask_value())
        return false;
    if (UI::FW::IValidator* validator = field.ask_validator()) {
        // The validator is handed only the field, so the new text must be in it beforehand.
        field.SetUncommittedValue(text);
        validator->Validate(&field);
    }
    field.set_value(text);
    return true;
}

}

void ConfigureEditorButton(UICOMP& button, const char* bitmap)
{
    button.set_title("");
    UI::FW::SetLogicalProperty(&button, "TitleVisibility", false);
    button.set_icon(bitmap);
}

NoteEditorContext AskEditorContext(const UICOMP& field, Tag annotation)
{
    const UString dialogName = DraftingUI::UICompUtils::GetOwningCommandDialogName(&field);
    // Without such a builder there is no lettering to read, and the annotation is left out too.
    const auto* builder = OM::Cast<Annot::GlueBuilder>(field.ask_builder());
    if (!builder)
        return { dialogName };
    return { dialogName, builder->GetGlueBuilderData().style->lettering, annotation };
}

bool EditInNoteEditor(UICOMP& field, const char* title, const NoteEditorContext& context)
{
    if (auto* lines = OM::Cast<UICOMP_multiline_string>(&field)) {
        TEXT_lines_s text = lines->GetUncommittedValue();
        if (!UI_NLE_note_label_editor_as_da2(title, text, context))
            return false;
        lines->SetValue(text);
        return true;
    }
    auto* line = OM::Cast<UICOMP_string>(&field);
    if (!line)
        return false;
    TEXT_lines_s text { line->ask_value() };
    // The order matters: front needs a text that isn't empty, and TakeText answers false for a
    // line that is too long or unchanged.
    return UI_NLE_note_label_editor_as_da2(title, text, context) && !text.empty() && TakeText(*line, text.front());
}

void RemoveSymbolTokens(UICOMP_string& field)
{
    // The field is written only when a token was removed.
    if (UString text = field.ask_value(); Annot::TextWithSymbolsBuilder::RemoveSymbolToken(text))
        field.set_value(text);
}

}
