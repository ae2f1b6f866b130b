#pragma once

#include "host/annotation/symbol/custom_symbol_builder.h"
#include "host/annotation/symbol/custom_symbol_commands.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

// "OrvoOpen.Annotations.BaseCustomSymbolBuilder"
struct BaseCustomSymbolBuilder : JAM::Interface {
    OPERATION(Annot::BaseCustomSymbolBuilder, SetMasterSymbol);
    OPERATION(Annot::BaseCustomSymbolBuilder, SetAnnotationPreference);
    OPERATION(Annot::BaseCustomSymbolBuilder, SetGeometryPreference);
};

// "OrvoOpen.Annotations.ReplaceSymbolBuilder"
struct ReplaceSymbolBuilder : JAM::Interface {
    OPERATION(Annot::ReplaceSymbolBuilder, SetSourceKind);
    OPERATION(Annot::ReplaceSymbolBuilder, SetPathId);
    OPERATION(Annot::ReplaceSymbolBuilder, SetDescriptiveName);
};

}
