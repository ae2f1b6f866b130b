/*
 * Offers three PMI tools by interface name: part links, suppression and the geometry query. Only
 * the link builder has a creator here, in its own collection; the other two interfaces hold just
 * one setter. The setters themselves are methods of the PMI builder classes.
 */
#pragma once

#include "host/automation/interface_registry.h"
#include "host/pmi/tools/geometry_query.h"
#include "host/pmi/tools/part_link.h"
#include "host/pmi/tools/suppression.h"

namespace Quor::JA {

struct PmiKovaCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.PmiKovaCollection";

    CREATOR(CreateKovaLinkBuilder);
};

/* The interface carries a Pmi prefix that the bound class, KovaLinkBuilder, lacks. */
struct PmiKovaLinkBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.PmiKovaLinkBuilder";

    OPERATION(PMI::KovaLinkBuilder, SetTargetPart);
    OPERATION(PMI::KovaLinkBuilder, SetSourcePart);
    OPERATION(PMI::KovaLinkBuilder, SetGeometryType);
};

struct SuppressPMIBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.SuppressPMIBuilder";

    OPERATION(PMI::SuppressPMIBuilder, SetExpression);
};

struct QueryPmiBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.QueryPmiBuilder";

    OPERATION(PMI::QueryPmiBuilder, SetCreatesResultsView);
};

}
