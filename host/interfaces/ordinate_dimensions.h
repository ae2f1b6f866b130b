#pragma once

#include "host/annotation/dimension/ordinate_dimension_builder.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

struct BaseOrdinateDimensionBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BaseOrdinateDimensionBuilder";

    OPERATION(Annot::BaseOrdinateDimensionBuilder, SetActiveHorizontalMargin);
    OPERATION(Annot::BaseOrdinateDimensionBuilder, SetActiveVerticalMargin);
    OPERATION(Annot::BaseOrdinateDimensionBuilder, InferMargin);
    OPERATION(Annot::BaseOrdinateDimensionBuilder, SetInferredMarginLocation);
    OPERATION(Annot::BaseOrdinateDimensionBuilder, PlaceOrigin);
};

struct OrdinateBaselineBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.OrdinateBaselineBuilder";

    OPERATION(Annot::OrdinateBaselineBuilder, SetOriginInUse);
    OPERATION(Annot::OrdinateBaselineBuilder, ApplyDirection);
};

struct OrdinateStyleBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.OrdinateStyleBuilder";

    OPERATION(Annot::OrdinateStyleBuilder, SetDoglegCreation);
    OPERATION(Annot::OrdinateStyleBuilder, SetPositiveDirection);
};

struct OrdinateMargin : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.OrdinateMargin";

    // Its dimensions stay where they are.
    void Delete(Tag margin, Tag origin) const;

    void SetOffset(Tag margin, double offset) const;
    void SetPlace(Tag margin, double along, double across) const;
};

struct OrdinateMarginCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.OrdinateMarginCollection";

    // The place is given along the baseline of the origin and across it.
    void CreateMargin(Tag origin, bool horizontal, double along, double across) const;

    void CreateOffsetMargin(Tag part, Tag origin, Tag margin, double offset) const;
};

}
