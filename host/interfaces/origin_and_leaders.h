#pragma once

#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/leader/foreshortening_symbols.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

// "OrvoOpen.Annotations.OriginBuilder"
struct OriginBuilder : JAM::Interface {
    OPERATION(Annot::OriginBuilder, SetRelativeToGeometry);
    OPERATION(Annot::OriginBuilder, SetInferredFromLeader);
    OPERATION(Annot::OriginBuilder, GetDefinition);
    OPERATION(Annot::OriginBuilder, SetDefinition);
    OPERATION(Annot::OriginBuilder, GetOriginPoint);
    OPERATION(Annot::OriginBuilder, SetOriginPoint);
};

// "OrvoOpen.Annotations.PlaneBuilder"
struct PlaneBuilder : JAM::Interface {
    OPERATION(Annot::PlaneBuilder, SetMethodType);
    OPERATION(Annot::PlaneBuilder, SetUserDefinedPlane);
};

// "OrvoOpen.Annotations.LeaderData"
struct LeaderData : JAM::Interface {
    OPERATION(Annot::LeaderData, SetStubSide);
    OPERATION(Annot::LeaderData, GetStubPerpendicular);
    OPERATION(Annot::LeaderData, SetStubPerpendicular);
    OPERATION(Annot::LeaderData, GetPerpendicularLock);
    OPERATION(Annot::LeaderData, SetPerpendicularLock);
};

// "OrvoOpen.Annotations.ForeshorteningSymbolBuilder"
struct ForeshorteningSymbolBuilder : JAM::Interface {
    OPERATION(Annot::ForeshorteningSymbolBuilder, AddSymbol);
    OPERATION(Annot::ForeshorteningSymbolBuilder, SetSymbolLocation);
    OPERATION(Annot::ForeshorteningSymbolBuilder, RemoveSymbol);
};

}
