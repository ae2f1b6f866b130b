#pragma once

#include "host/annotation/dimension/appended_text_builder.h"
#include "host/annotation/text/associative_text.h"
#include "host/annotation/text/note_builder.h"
#include "host/annotation/text/text_with_symbols_builder.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

struct TextWithSymbolsBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.TextWithSymbolsBuilder";

    OPERATION(Annot::TextWithSymbolsBuilder, SetText);
    OPERATION(Annot::TextWithSymbolsBuilder, InsertExpression);
    OPERATION(Annot::TextWithSymbolsBuilder, InsertAttribute);

    OPERATION(Annot::TextWithSymbolsBuilder, AddSymbol);
    OPERATION(Annot::TextWithSymbolsBuilder, RemoveSymbol);
    OPERATION(Annot::TextWithSymbolsBuilder, SetSymbolAlignment);

    // Of user-defined symbols
    OPERATION(Annot::TextWithSymbolsBuilder, GetSymbolScale);
    OPERATION(Annot::TextWithSymbolsBuilder, GetSymbolAspectRatio);
    OPERATION(Annot::TextWithSymbolsBuilder, SetSymbolScale);
    OPERATION(Annot::TextWithSymbolsBuilder, SetSymbolAspectRatio);
    OPERATION(Annot::TextWithSymbolsBuilder, SetSymbolLength);
    OPERATION(Annot::TextWithSymbolsBuilder, SetSymbolHeight);
};

struct AssociativeText : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.AssociativeText";

    OPERATION(Annot::AssociativeText, GetObjectAttributeText);
    OPERATION(Annot::AssociativeText, GetPartAttributeText);
    OPERATION(Annot::AssociativeText, Evaluate);
    OPERATION(Annot::AssociativeText, Release);
};

struct AppendedTextBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.AppendedTextBuilder";

    OPERATION(Annot::AppendedTextBuilder, SetBefore);
    OPERATION(Annot::AppendedTextBuilder, SetAfter);
    OPERATION(Annot::AppendedTextBuilder, SetAbove);
    OPERATION(Annot::AppendedTextBuilder, SetBelow);

    // Of user-defined symbols
    OPERATION(Annot::AppendedTextBuilder, SetSymbolScale);
    OPERATION(Annot::AppendedTextBuilder, SetSymbolAspectRatio);
    OPERATION(Annot::AppendedTextBuilder, SetSymbolLength);
    OPERATION(Annot::AppendedTextBuilder, SetSymbolHeight);
};

struct DraftingNoteBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.DraftingNoteBuilder";

    OPERATION(Annot::DraftingNoteBuilder, EditRecord);
    OPERATION(Annot::DraftingNoteBuilder, InheritSettings);
};

}
