/*
 * Offers the drafting and PMI surface finish builders by interface name, with a collection that
 * creates the drafting one.
 */
#pragma once

#include "host/automation/interface_registry.h"
#include "host/pmi/symbol/surface_finish_builder.h"

namespace Quor::JA {

struct DraftingSurfaceFinishCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.DraftingSurfaceFinishCollection";

    CREATOR(CreateDraftingSurfaceFinishBuilder);
};

// What the interfaces of both builders have.
struct BaseSurfaceFinishBuilder : JAM::Interface {
    // Bound once from the PMI base class and inherited by both interfaces below, so a change here
    // reaches both.
    OPERATION(PMI::BaseSurfaceFinishBuilder, SetAngle);
    OPERATION(PMI::BaseSurfaceFinishBuilder, SetInvertSymbol);
    OPERATION(PMI::BaseSurfaceFinishBuilder, Inherit);
};

// Adds only the interface name, which the shared base does not have.
struct DraftingSurfaceFinishBuilder : BaseSurfaceFinishBuilder {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.DraftingSurfaceFinishBuilder";
};

struct SurfaceFinishBuilder : BaseSurfaceFinishBuilder {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.SurfaceFinishBuilder";
};

}
