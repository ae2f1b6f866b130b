#include "host/interfaces/datums.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<GdtDatumCollection> s_datums;
const JAM::InterfaceRegistrant<DatumFeatureSymbolBuilder> s_featureSymbol;
const JAM::InterfaceRegistrant<DatumTargetBuilder> s_target;

}

}
