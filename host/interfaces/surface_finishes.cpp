/*
 * Registers the drafting surface finish collection and the drafting and PMI builders, but not
 * their shared base.
 */
#include "host/interfaces/surface_finishes.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<DraftingSurfaceFinishCollection> s_collection;
const JAM::InterfaceRegistrant<DraftingSurfaceFinishBuilder> s_draftingSymbol;
const JAM::InterfaceRegistrant<SurfaceFinishBuilder> s_pmiSymbol;

}

}
