/*
 * Registers the custom symbol and symbol replacement interfaces at static initialisation.
 */
#include "host/interfaces/symbols.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<BaseCustomSymbolBuilder> s_customSymbol;
const JAM::InterfaceRegistrant<ReplaceSymbolBuilder> s_replaceSymbol;

}

}
