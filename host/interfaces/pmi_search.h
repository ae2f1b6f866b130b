/*
 * Offers the PMI search by interface name: the collection creates the search builder and the
 * criteria builders for the kinds of annotation, and the search builder manages criteria, runs the
 * search and saves it as a model view.
 */
#pragma once

#include "host/automation/interface_registry.h"
#include "host/pmi/search/search_builder.h"

namespace Quor::JA {

struct SearchModelViewBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.SearchModelViewBuilder";

    OPERATION(PMI::SearchPmiBuilder, ExecuteSearch);
    /* Bound from SearchModelViewBuilder, while the other three operations come from
       SearchPmiBuilder. */
    OPERATION(PMI::SearchModelViewBuilder, SaveAsModelView);
    OPERATION(PMI::SearchPmiBuilder, CreateCriterion);
    OPERATION(PMI::SearchPmiBuilder, DeleteCriterion);
};

struct SearchModelViewCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.SearchModelViewCollection";

    CREATOR(CreateSearchModelViewBuilder);

    CREATOR(CreateDimensionCriteriaBuilder);
    CREATOR(CreateFeatureControlFrameCriteriaBuilder);
    CREATOR(CreateDatumFeatureSymbolCriteriaBuilder);
    CREATOR(CreateDatumTargetCriteriaBuilder);
    CREATOR(CreateSurfaceFinishCriteriaBuilder);
    CREATOR(CreateNoteCriteriaBuilder);
};

}
