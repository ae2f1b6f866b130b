#include "host/interfaces/builder_collections.h"

#include "host/annotation/text/symbol_files.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<AnnotationManager> s_annotations;
const JAM::InterfaceRegistrant<PmiManager> s_pmi;
const JAM::InterfaceRegistrant<DimensionCollection> s_dimensions;
const JAM::InterfaceRegistrant<PmiRegionCollection> s_regions;
const JAM::InterfaceRegistrant<CustomSymbolCollection> s_symbols;

}

int AnnotationManager::LoadUserDefinedSymbol(Tag part, const UString& name) const
{
    const auto load = [&] { return SBF_load(part, name); };
    return CallForCode(__func__, load, part, name);
}

}
