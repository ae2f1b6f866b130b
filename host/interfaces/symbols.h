/*
 * Makes the settings for custom symbols and for symbol replacement reachable by interface name.
 * Both structs bind setters only, and the behaviour lives in the Annot classes. Creating or
 * committing a builder is not part of either interface.
 */
#pragma once

#include "host/annotation/symbol/custom_symbol_builder.h"
#include "host/annotation/symbol/custom_symbol_commands.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

struct BaseCustomSymbolBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BaseCustomSymbolBuilder";

    /* Without Annot:: the name would mean this struct itself, not the class whose methods are
       bound. */
    OPERATION(Annot::BaseCustomSymbolBuilder, SetMasterSymbol);
    OPERATION(Annot::BaseCustomSymbolBuilder, SetAnnotationPreference);
    OPERATION(Annot::BaseCustomSymbolBuilder, SetGeometryPreference);
    OPERATION(Annot::BaseCustomSymbolBuilder, SetHorizontalFlip);
    OPERATION(Annot::BaseCustomSymbolBuilder, SetVerticalFlip);
    OPERATION(Annot::BaseCustomSymbolBuilder, SetSelectedNoteIndex);
    OPERATION(Annot::BaseCustomSymbolBuilder, SetArbitraryText);
    OPERATION(Annot::BaseCustomSymbolBuilder, SetPartiallyControlledText);
};

/* Source kind, path id and descriptive name are set one by one, with no operation to read them
   back. */
struct ReplaceSymbolBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.ReplaceSymbolBuilder";

    OPERATION(Annot::ReplaceSymbolBuilder, SetSourceKind);
    OPERATION(Annot::ReplaceSymbolBuilder, SetPathId);
    OPERATION(Annot::ReplaceSymbolBuilder, SetDescriptiveName);
};

}
