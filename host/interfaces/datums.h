#pragma once

#include "host/annotation/tolerance/datum_feature_builder.h"
#include "host/annotation/tolerance/datum_target_builder.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

struct GdtDatumCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.GdtDatumCollection";

    CREATOR(CreateDraftingDatumFeatureSymbolBuilder);
    CREATOR(CreatePmiDatumFeatureSymbolBuilder);
};

struct DatumFeatureSymbolBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.DatumFeatureSymbolBuilder";

    OPERATION(Annot::DatumFeatureSymbolBuilder, Inherit);
};

struct DatumTargetBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.DatumTargetBuilder";

    OPERATION(Annot::DatumTargetBuilder, SetStandard);
    OPERATION(Annot::DatumTargetBuilder, SetType);
    OPERATION(Annot::DatumTargetBuilder, Inherit);
    OPERATION(Annot::DatumTargetBuilder, ReverseMovableModifier);
};

}
