/*
 * Registers the creator of the PMI line weld builder with the weld collection; AskKind makes what
 * it builds a Weld that is shown as a label.
 */
#include "host/pmi/symbol/weld.h"

#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(Weld, OM::ModelClass);
OM_SCHEMA(PmiLineWeldBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    "OrvoOpen.Annotations.WeldCollection", "CreatePmiLineWeldBuilder", &Annot::CreateBuilder<PmiLineWeldBuilder, true>);

}

Annot::AnnotationKind PmiLineWeldBuilder::AskKind(const Annot::GlueBuilderData&) const
{
    return { Weld::ThisClassId, RM_annotation, RM_label };
}

}
