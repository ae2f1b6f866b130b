#include "host/interfaces/builder_collections.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<AnnotationManager> s_annotations("OrvoOpen.Annotations.AnnotationManager");
const JAM::InterfaceRegistrant<DimensionCollection> s_dimensions("OrvoOpen.Annotations.DimensionCollection");
const JAM::InterfaceRegistrant<CustomSymbolCollection> s_symbols("OrvoOpen.Annotations.CustomSymbolCollection");

}

}
