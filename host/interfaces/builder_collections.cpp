#include "host/interfaces/builder_collections.h"

#include "host/annotation/text/symbol_files.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<AnnotationManager> s_annotations("OrvoOpen.Annotations.AnnotationManager");
const JAM::InterfaceRegistrant<DimensionCollection> s_dimensions("OrvoOpen.Annotations.DimensionCollection");
const JAM::InterfaceRegistrant<CustomSymbolCollection> s_symbols("OrvoOpen.Annotations.CustomSymbolCollection");

}

int AnnotationManager::LoadUserDefinedSymbol(Tag part, const UString& name) const
{
    const auto load = [&] { return SBF_load(part, name); };
    return Call(__func__, load, part, name);
}

}
