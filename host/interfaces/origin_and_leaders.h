/*
 * Offers the operations of the origin, plane and foreshortening symbol builders and of leader data
 * by interface name. Each struct only lists methods of its Annot class through OPERATION, so the
 * work stays in that class. A method renamed there has to be renamed here too, as the macro takes
 * it by name.
 */
#pragma once

#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/leader/foreshortening_symbols.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

/* Definition and origin point can be read and written; the other two operations only set. */
struct OriginBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.OriginBuilder";

    OPERATION(Annot::OriginBuilder, SetRelativeToGeometry);
    OPERATION(Annot::OriginBuilder, SetInferredFromLeader);
    OPERATION(Annot::OriginBuilder, GetDefinition);
    OPERATION(Annot::OriginBuilder, SetDefinition);
    OPERATION(Annot::OriginBuilder, GetOriginPoint);
    OPERATION(Annot::OriginBuilder, SetOriginPoint);
};

struct PlaneBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.PlaneBuilder";

    OPERATION(Annot::PlaneBuilder, SetMethodType);
    OPERATION(Annot::PlaneBuilder, SetUserDefinedPlane);
};

/* The side of the stub can be set but not read here, unlike its perpendicular and the lock. */
struct LeaderData : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.LeaderData";

    OPERATION(Annot::LeaderData, SetStubSide);
    OPERATION(Annot::LeaderData, GetStubPerpendicular);
    OPERATION(Annot::LeaderData, SetStubPerpendicular);
    OPERATION(Annot::LeaderData, GetPerpendicularLock);
    OPERATION(Annot::LeaderData, SetPerpendicularLock);
};

struct ForeshorteningSymbolBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.ForeshorteningSymbolBuilder";

    OPERATION(Annot::ForeshorteningSymbolBuilder, AddSymbol);
    OPERATION(Annot::ForeshorteningSymbolBuilder, AddSymbolOnLine);
    OPERATION(Annot::ForeshorteningSymbolBuilder, SetSymbolLocation);
    OPERATION(Annot::ForeshorteningSymbolBuilder, RemoveSymbol);
};

}
