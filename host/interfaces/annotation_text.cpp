#include "host/interfaces/annotation_text.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<TextWithSymbolsBuilder> s_text;
const JAM::InterfaceRegistrant<AssociativeText> s_associativeText;
const JAM::InterfaceRegistrant<AppendedTextBuilder> s_appendedText;
const JAM::InterfaceRegistrant<DraftingNoteBuilder> s_note;

}

}
