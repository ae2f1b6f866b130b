#pragma once

#include "host/annotation/core/style_builder.h"
#include "host/annotation/dimension/angular_dimension_builder.h"
#include "host/annotation/dimension/curve_dimension_builders.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/annotation/dimension/linear_dimension_builder.h"
#include "host/annotation/dimension/radial_dimension_builder.h"
#include "host/annotation/dimension/rapid_dimension_builder.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

struct Dimension : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.Dimension";

    // Counts from 0.
    void SetReferenceEdited(Tag dimension, int index) const;

    int GetNarrowDisplay(Tag dimension) const;
    int GetNarrowLeader(Tag dimension) const;
    double GetNarrowOffset(Tag dimension) const;
    double GetNarrowAngle(Tag dimension) const;

    void SetFirstAssociativity(Tag dimension, const ANNOT_associativity_s& associativity) const;
    void SetSecondAssociativity(Tag dimension, const ANNOT_associativity_s& associativity) const;
};

struct Annotation : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.Annotation";

    // A set of dimensions takes its members along.
    void SetAnnotationPlane(Tag annotation, Tag plane) const;
};

struct StyleBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.StyleBuilder";

    OPERATION(Annot::StyleBuilder, InheritSettingsFromObject);
};

struct DimensionStyleBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.DimensionStyleBuilder";

    OPERATION(Annot::DimensionStyleBuilder, SetAutomaticPlacement);
    OPERATION(Annot::DimensionStyleBuilder, SetNarrowDisplay);
    OPERATION(Annot::DimensionStyleBuilder, SetNarrowOffset);
    OPERATION(Annot::DimensionStyleBuilder, SetNarrowAngle);
    OPERATION(Annot::DimensionStyleBuilder, SetNarrowLeader);
    OPERATION(Annot::DimensionStyleBuilder, SetNominalPrecision);
    OPERATION(Annot::DimensionStyleBuilder, SetTolerancePrecision);
    OPERATION(Annot::DimensionStyleBuilder, SetChainOffset);
    OPERATION(Annot::DimensionStyleBuilder, SetBaselineOffset);
    OPERATION(Annot::DimensionStyleBuilder, GetTextPlacement);
    OPERATION(Annot::DimensionStyleBuilder, SetTextPlacement);
    OPERATION(Annot::DimensionStyleBuilder, SetAngle);
};

struct LineArrowStyleBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.LineArrowStyleBuilder";

    OPERATION(Annot::LineArrowStyleBuilder, SetArrowsOut);
};

struct HoleCalloutSettingsBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.HoleCalloutSettingsBuilder";

    OPERATION(Annot::HoleCalloutSettingsBuilder, SetFeature);
    OPERATION(Annot::HoleCalloutSettingsBuilder, SetPartOccurrence);
    OPERATION(Annot::HoleCalloutSettingsBuilder, SetView);
};

// What the next two have in common.
struct CalloutDimensionBuilder : JAM::Interface {
    OPERATION(Annot::CalloutDimensionBuilder, SetSecondaryCalloutOrigin);
    OPERATION(Annot::CalloutDimensionBuilder, SetSecondaryCalloutTextPlacement);
    OPERATION(Annot::CalloutDimensionBuilder, SetAutomaticPlacement);
};

struct BaseLinearDimensionBuilder : CalloutDimensionBuilder {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BaseLinearDimensionBuilder";
};

struct RadialDimensionBuilder : CalloutDimensionBuilder {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.RadialDimensionBuilder";
};

struct BaseRadialDimensionBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BaseRadialDimensionBuilder";

    OPERATION(Annot::BaseRadialDimensionBuilder, SetIsFoldedRadius);
    OPERATION(Annot::BaseRadialDimensionBuilder, SetIsRadiusToCenter);
    OPERATION(Annot::BaseRadialDimensionBuilder, SetIsHoleStyle);
    OPERATION(Annot::BaseRadialDimensionBuilder, SetPlacementValue);
};

struct BaseAngularDimensionBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BaseAngularDimensionBuilder";

    OPERATION(Annot::BaseAngularDimensionBuilder, AlternateAngle);
    OPERATION(Annot::BaseAngularDimensionBuilder, SetVectorFlipped);
    OPERATION(Annot::BaseAngularDimensionBuilder, ResetVectorView);
    OPERATION(Annot::BaseAngularDimensionBuilder, UpdateVectorFromPlane);
};

struct BaseRapidDimensionBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BaseRapidDimensionBuilder";

    OPERATION(Annot::BaseRapidDimensionBuilder, SetFirstVectorFlipped);
    OPERATION(Annot::BaseRapidDimensionBuilder, SetSecondVectorFlipped);
};

struct BaseChamferDimensionBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BaseChamferDimensionBuilder";

    OPERATION(Annot::BaseChamferDimensionBuilder, SetOrientation);
};

}
