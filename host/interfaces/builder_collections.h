#pragma once

#include "host/automation/interface_registry.h"

namespace Quor::JA {

// "OrvoOpen.Annotations.AnnotationManager"
struct AnnotationManager : JAM::Interface {
    CREATOR(CreateEditLeaderBuilder);
    CREATOR(CreateLeaderData);
    CREATOR(CreateDraftingNoteBuilder);
    CREATOR(CreatePmiNoteBuilder);

    // From the current symbol file; 0 is success.
    int LoadUserDefinedSymbol(Tag part, const UString& name) const;
};

// "OrvoOpen.Annotations.DimensionCollection"
struct DimensionCollection : JAM::Interface {
    CREATOR(CreateAppendedTextEditorBuilder);
};

// "OrvoOpen.Annotations.CustomSymbolCollection"
struct CustomSymbolCollection : JAM::Interface {
    CREATOR(CreateDraftingCustomSymbolBuilder);
    CREATOR(CreateReplaceSymbolBuilder);
};

}
