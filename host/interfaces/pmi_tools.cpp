/*
 * Registers the interfaces for Kova links, PMI suppression and geometry queries when static
 * objects are built.
 */
#include "host/interfaces/pmi_tools.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<PmiKovaCollection> s_links;
const JAM::InterfaceRegistrant<PmiKovaLinkBuilder> s_link;
const JAM::InterfaceRegistrant<SuppressPMIBuilder> s_suppression;
const JAM::InterfaceRegistrant<QueryPmiBuilder> s_query;

}

}
