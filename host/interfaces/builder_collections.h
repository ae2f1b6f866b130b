#pragma once

#include "host/automation/interface_registry.h"

namespace Quor::JA {

// "OrvoOpen.Annotations.AnnotationManager"
struct AnnotationManager : JAM::Interface {
    CREATOR(CreateEditLeaderBuilder);
    CREATOR(CreateLeaderData);
    CREATOR(CreateDraftingNoteBuilder);
    CREATOR(CreatePmiNoteBuilder);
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
