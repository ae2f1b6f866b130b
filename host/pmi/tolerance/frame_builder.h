#pragma once

#include "host/annotation/tolerance/frame_builder.h"
#include "host/pmi/tolerance/advisor.h"

namespace Quor::PMI {

// Makes feature control frames of the model, which the advisor validates.
class PmiFeatureControlFrameBuilder : public Annot::FeatureControlFrameBuilder {
    OM_CLASS(PmiFeatureControlFrameBuilder, Annot::FeatureControlFrameBuilder)
public:
    Advisor::ValidationPart advisor;
};

}
