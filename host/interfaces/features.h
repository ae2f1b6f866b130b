#pragma once

#include "host/automation/interface_registry.h"
#include "host/pmi/section/master_cut.h"

namespace Quor::JA {

struct FeatureCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Features.FeatureCollection";

    CREATOR(CreateMasterCutBuilder);
};

struct FeatureBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Features.FeatureBuilder";

    // 0 and the feature, or an error code and none.
    int CommitFeature(JAX_BASE_BUILDER* builder, Tag* feature) const;
};

struct MasterCutBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Features.MasterCutBuilder";

    OPERATION(MASTER_CUT_BUILDER, RecalculateLimits);
    OPERATION(MASTER_CUT_BUILDER, ComputeLimits);
};

struct ExtrudeBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Features.ExtrudeBuilder";

    OPERATION(EXTRUDE_BUILDER, GetCutterObject);
    OPERATION(EXTRUDE_BUILDER, SetDirection);
    OPERATION(EXTRUDE_BUILDER, GetLimits);
    OPERATION(EXTRUDE_BUILDER, SetAllowsSheet);
};

struct Limits : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.GeometricUtilities.Limits";

    OPERATION(LIMITS_BUILDER, GetStartExtend);
    OPERATION(LIMITS_BUILDER, GetEndExtend);
};

struct Extend : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.GeometricUtilities.Extend";

    OPERATION(EXTEND_BUILDER, SetValue);
};

}
