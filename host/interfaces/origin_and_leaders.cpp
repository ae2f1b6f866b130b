/*
 * Registers the origin, plane, leader data and foreshortening symbol interfaces when the program's
 * static objects are built.
 */
#include "host/interfaces/origin_and_leaders.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<OriginBuilder> s_origin;
const JAM::InterfaceRegistrant<PlaneBuilder> s_plane;
const JAM::InterfaceRegistrant<LeaderData> s_leader;
const JAM::InterfaceRegistrant<ForeshorteningSymbolBuilder> s_breakSymbols;

}

}
