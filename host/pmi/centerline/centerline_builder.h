/*
 * Gives the centerlines and builders of the annotation side classes of their own for the model,
 * leaving their behaviour in the bases except for the kind of annotation two of the builders make.
 */
#pragma once

#include "host/annotation/centerline/centerline_builder.h"

namespace Quor::PMI {

// A center mark in the model.
class LineCenterline : public Annot::BaseLineCenterline {
    OM_CLASS(LineCenterline, Annot::BaseLineCenterline)
};

// The axis of a cylinder in the model.
class CylinderCenterline : public Annot::AxisCenterline {
    OM_CLASS(CylinderCenterline, Annot::AxisCenterline)
};

// Overrides no AskKind, unlike the two builders below, so the kind is the one its base answers.
class BoltCircleCenterlineBuilder : public Annot::BaseBoltCircleCenterlineBuilder {
    OM_CLASS(BoltCircleCenterlineBuilder, Annot::BaseBoltCircleCenterlineBuilder)
};

class CenterMarkBuilder : public Annot::BaseCenterMarkBuilder {
    OM_CLASS(CenterMarkBuilder, Annot::BaseCenterMarkBuilder)
protected:
    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData& data) const override;
};

class Centerline3dBuilder : public Annot::BaseCenterline3dBuilder {
    OM_CLASS(Centerline3dBuilder, Annot::BaseCenterline3dBuilder)
protected:
    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData& data) const override;
};

}
