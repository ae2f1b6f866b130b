#pragma once

#include "host/automation/interface_registry.h"

namespace Quor::JA {

struct SearchModelViewCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.SearchModelViewCollection";

    CREATOR(CreateDimensionCriteriaBuilder);
    CREATOR(CreateFeatureControlFrameCriteriaBuilder);
    CREATOR(CreateDatumFeatureSymbolCriteriaBuilder);
    CREATOR(CreateDatumTargetCriteriaBuilder);
    CREATOR(CreateSurfaceFinishCriteriaBuilder);
    CREATOR(CreateNoteCriteriaBuilder);
};

}
