#include "host/pmi/note/note_builder.h"

#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(Label, OM::ModelClass);
OM_SCHEMA(PmiNoteBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    "OrvoOpen.Annotations.AnnotationManager", "CreatePmiNoteBuilder", &Annot::CreateBuilder<PmiNoteBuilder, true>);

}

Annot::AnnotationKind PmiNoteBuilder::AskKind(const Annot::GlueBuilderData& data) const
{
    if (data.leaders.GetLeaderList().empty())
        return { Annot::BaseNote::ThisClassId, RM_annotation, RM_note };
    return { Label::ThisClassId, RM_annotation, RM_label };
}

}
