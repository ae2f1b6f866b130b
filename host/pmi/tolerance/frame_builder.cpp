/*
 * Registers the creator of the PMI feature control frame builder with the annotation manager; the
 * building itself is left to the base class.
 */
#include "host/pmi/tolerance/frame_builder.h"

#include "host/interfaces/builder_collections.h"
#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(PmiFeatureControlFrameBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_frameCreator(JA::AnnotationManager::interfaceName, "CreatePmiFeatureControlFrameBuilder",
    &Annot::CreateBuilder<PmiFeatureControlFrameBuilder, true>);

}

}
