/*
 * Registers the search collection and the search builder at static initialisation.
 */
#include "host/interfaces/pmi_search.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<SearchModelViewCollection> s_searches;
const JAM::InterfaceRegistrant<SearchModelViewBuilder> s_search;

}

}
