/*
 * Registers the schemas of the model's centerline classes and builders and offers three builder
 * creators to automation under one collection name. Two of the builders then say through AskKind
 * which class, with which RM codes, their annotation gets.
 */
#include "host/pmi/centerline/centerline_builder.h"

#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(LineCenterline, OM::ModelClass);
OM_SCHEMA(CylinderCenterline, OM::ModelClass);
OM_SCHEMA(BoltCircleCenterlineBuilder, OM::ModelClass);
OM_SCHEMA(CenterMarkBuilder, OM::ModelClass);
OM_SCHEMA(Centerline3dBuilder, OM::ModelClass);

namespace {

constexpr const char* collection = "OrvoOpen.Annotations.CenterlineCollection";

// A creator is found by the pair of collection and method name, so the strings are part of the
// interface.
const JAM::CreatorRegistrant s_creators[] {
    { collection, "CreatePmiBoltCircleCenterlineBuilder", &Annot::CreateBuilder<BoltCircleCenterlineBuilder, true> },
    { collection, "CreatePmiCenterMarkBuilder", &Annot::CreateBuilder<CenterMarkBuilder, true> },
    { collection, "CreatePmiCenterline3dBuilder", &Annot::CreateBuilder<Centerline3dBuilder, true> },
};

}

// The record isn't looked at: whatever it holds, the kind is a LineCenterline.
Annot::AnnotationKind CenterMarkBuilder::AskKind(const Annot::GlueBuilderData&) const
{
    return { LineCenterline::ThisClassId, RM_annotation, RM_center_mark };
}

Annot::AnnotationKind Centerline3dBuilder::AskKind(const Annot::GlueBuilderData&) const
{
    return { CylinderCenterline::ThisClassId, RM_annotation, RM_axis_centerline };
}

}
