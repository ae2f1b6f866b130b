#include "host/interfaces/origin_and_leaders.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<OriginBuilder> s_origin("OrvoOpen.Annotations.OriginBuilder");
const JAM::InterfaceRegistrant<PlaneBuilder> s_plane("OrvoOpen.Annotations.PlaneBuilder");
const JAM::InterfaceRegistrant<LeaderData> s_leader("OrvoOpen.Annotations.LeaderData");
const JAM::InterfaceRegistrant<ForeshorteningSymbolBuilder> s_breakSymbols(
    "OrvoOpen.Annotations.ForeshorteningSymbolBuilder");

}

}
