#include "common/text_fields.h"

#include "host/annotation/core/glue_builder.h"
#include "host/annotation/text/text_with_symbols_builder.h"
#include "host/blocks/style/drafting_block_services.h"
#include "host/controls/text_field.h"
#include "host/dialog/named_properties.h"

namespace Quor {

void ConfigureEditorButton(UICOMP& button, const char* bitmap)
{
    button.set_title("");
    UI::FW::SetLogicalProperty(&button, "TitleVisibility", false);
    button.set_icon(bitmap);
}

NoteEditorContext AskEditorContext(const UICOMP& field, Tag annotation)
{
    const UString dialogName = DraftingUI::UICompUtils::GetOwningCommandDialogName(&field);
    const auto* builder = OM::Cast<Annot::GlueBuilder>(field.ask_builder());
    if (!builder)
        return { dialogName };
    return { dialogName, builder->GetGlueBuilderData().style->lettering, annotation };
}

void RemoveSymbolTokens(UICOMP_string& field)
{
    if (UString text = field.ask_value(); Annot::TextWithSymbolsBuilder::RemoveSymbolToken(text))
        field.set_value(text);
}

}
