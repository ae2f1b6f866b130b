#include "host/interfaces/symbols.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<BaseCustomSymbolBuilder> s_customSymbol("OrvoOpen.Annotations.BaseCustomSymbolBuilder");
const JAM::InterfaceRegistrant<ReplaceSymbolBuilder> s_replaceSymbol("OrvoOpen.Annotations.ReplaceSymbolBuilder");

}

}
