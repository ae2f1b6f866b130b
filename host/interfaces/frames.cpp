#include "host/interfaces/frames.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<FeatureControlFrameBuilder> s_frame;
const JAM::InterfaceRegistrant<FeatureControlFrameDataBuilder> s_frameRow;
const JAM::InterfaceRegistrant<DatumReferenceBuilder> s_datumReference;

}

}
