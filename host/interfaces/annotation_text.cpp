#include "host/interfaces/annotation_text.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<TextWithSymbolsBuilder> s_text("OrvoOpen.Annotations.TextWithSymbolsBuilder");
const JAM::InterfaceRegistrant<AppendedTextBuilder> s_appendedText("OrvoOpen.Annotations.AppendedTextBuilder");
const JAM::InterfaceRegistrant<DraftingNoteBuilder> s_note("OrvoOpen.Annotations.DraftingNoteBuilder");

}

}
