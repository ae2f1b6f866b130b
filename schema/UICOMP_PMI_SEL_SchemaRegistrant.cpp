/*
 * Describes two component classes to the object model under one shared schema name.
 */
#include "annotation/associated_objects/UICOMP_PMI_assoc_objects.h"
#include "host/object_model/schema.h"

namespace Quor {

namespace {

constexpr const char* schemaName = "Quor::UICOMP_PMI_SEL";

}

// Both classes give the same names, and the last number, 6 here and 7 below, differs.
OM_NAMED_SCHEMA(UICOMP_PMI_selection, OM::Component,
    (OM::ClassNames { { "UICOMP_PMI_selection" }, schemaName, { schemaName, "UICOMP_PMI_SEL" }, 6 }),
    OM_ATTRIBUTE(0, client_data));

// Attribute numbers go on from 1, since 0 is taken by client_data under the same name.
OM_NAMED_SCHEMA(UICOMP_PMI_assoc_objects, OM::Component,
    (OM::ClassNames { { "UICOMP_PMI_assoc_objects" }, schemaName, { schemaName, "UICOMP_PMI_SEL" }, 7 }),
    OM_ATTRIBUTE(1, input_data), OM_ATTRIBUTE(2, m_associatedObjectsEnabled), OM_ATTRIBUTE(3, undo_mark_id),
    OM_ATTRIBUTE(4, launched_from_component), OM_ATTRIBUTE(5, required_step));

}
