#include "host/interfaces/centerlines.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<CenterlineCollection> s_collection;
const JAM::InterfaceRegistrant<CenterlineBuilder> s_centerline;
const JAM::InterfaceRegistrant<CircleCenterlineBuilder> s_circle;
const JAM::InterfaceRegistrant<BaseCenterMarkBuilder> s_centerMark;
const JAM::InterfaceRegistrant<BaseCenterline3dBuilder> s_axis;
const JAM::InterfaceRegistrant<AssociativeAngleBuilder> s_angle;

}

}
