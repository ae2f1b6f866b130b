#pragma once

#include "host/automation/interface_registry.h"

namespace Quor::JA {

struct AnnotationManager : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.AnnotationManager";

    CREATOR(CreateEditLeaderBuilder);
    CREATOR(CreateLeaderData);
    CREATOR(CreateDraftingFeatureControlFrameBuilder);
    CREATOR(CreatePmiFeatureControlFrameBuilder);
    CREATOR(CreateFeatureControlFrameDataBuilder);
    CREATOR(CreateDatumReferenceBuilder);
    CREATOR(CreateFcfIndicatorBuilder);
    CREATOR(CreateDraftingDatumTargetBuilder);
    CREATOR(CreatePmiDatumTargetBuilder);
    CREATOR(CreateDraftingNoteBuilder);
    CREATOR(CreatePmiNoteBuilder);
    CREATOR(CreateQueryPmiBuilder);
    CREATOR(CreatePmiTrackingPropertiesBuilder);

    // From the current symbol file; 0 is success.
    int LoadUserDefinedSymbol(Tag part, const UString& name) const;
};

struct PmiManager : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.PmiManager";

    CREATOR(CreateArbitraryAreaSeedBuilder);
    CREATOR(CreateSuppressPMIBuilder);
    CREATOR(CreateExplicitOrderBuilder);
};

struct DimensionCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.DimensionCollection";

    CREATOR(CreateAppendedTextEditorBuilder);
    CREATOR(CreateLinearDimensionBuilder);
    CREATOR(CreatePmiLinearDimensionBuilder);
    CREATOR(CreateRadialDimensionBuilder);
    CREATOR(CreatePmiRadialDimensionBuilder);
    CREATOR(CreateAngularDimensionBuilder);
    CREATOR(CreatePmiAngularDimensionBuilder);
    CREATOR(CreateMinorAngularDimensionBuilder);
    CREATOR(CreatePmiMinorAngularDimensionBuilder);
    CREATOR(CreateRapidDimensionBuilder);
    CREATOR(CreatePmiRapidDimensionBuilder);
    CREATOR(CreateChamferDimensionBuilder);
    CREATOR(CreatePmiChamferDimensionBuilder);
    CREATOR(CreateArcLengthDimensionBuilder);
    CREATOR(CreatePmiArcLengthDimensionBuilder);
    CREATOR(CreateThicknessDimensionBuilder);
    CREATOR(CreatePmiThicknessDimensionBuilder);
    CREATOR(CreateOrdinateDimensionBuilder);
    CREATOR(CreatePmiOrdinateDimensionBuilder);
};

struct PmiRegionCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.PmiRegionCollection";

    CREATOR(CreateRegionBuilder);
};

struct CustomSymbolCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.CustomSymbolCollection";

    CREATOR(CreateDraftingCustomSymbolBuilder);
    CREATOR(CreatePmiCustomSymbolBuilder);
    CREATOR(CreateReplaceSymbolBuilder);
    CREATOR(CreateSmashCustomSymbolBuilder);
    CREATOR(CreateCustomSymbolLeaderBuilder);
};

}
