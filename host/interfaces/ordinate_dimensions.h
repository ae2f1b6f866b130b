/*
 * Describes the ordinate dimension interfaces that are offered by name. The builder interfaces
 * bind methods of the Annot builder classes with OPERATION, while dimension, margin and collection
 * declare methods of their own, which take tags or a parent builder. Those methods are implemented
 * in the matching source file, which also registers the interfaces.
 */
#pragma once

#include "host/annotation/dimension/ordinate_margin_builder.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

// Shares its name with the Annot class it binds, so the operations must name that class with
// Annot::.
struct BaseOrdinateDimensionBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BaseOrdinateDimensionBuilder";

    OPERATION(Annot::BaseOrdinateDimensionBuilder, SetActiveHorizontalMargin);
    OPERATION(Annot::BaseOrdinateDimensionBuilder, SetActiveVerticalMargin);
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

// Takes tags, not pointers, and resolves them when the operation runs.
struct OrdinateDimension : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.OrdinateDimension";

    // Only its margin, associativity 3, can be set.
    void SetAssociativity(Tag dimension, int n, Tag object) const;
};

struct OrdinateMargin : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.OrdinateMargin";

    // Its dimensions stay where they are.
    void Delete(Tag margin, Tag origin) const;

    // The tag must be a margin's, or an error is raised and no offset is set.
    void SetOffset(Tag margin, double offset) const;
};

struct OrdinateMarginCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.OrdinateMarginCollection";

    // The parent goes straight on to OrdinateMarginBuilder::Create.
    Annot::OrdinateMarginBuilder* CreateMarginBuilder(Annot::BaseOrdinateDimensionBuilder* parent) const;
    Tag CreateInferredMargin(Tag origin, int subtype, const Math::Point3& place) const;
    // Gives no tag back, so a caller that needs the new margin must find it another way.
    void CreateOffsetMargin(Tag part, Tag origin, Tag margin, double offset) const;
};

}

namespace Quor::Annot {

// Makes the inferred margin of a dimension once more, through the journal; none when other dimensions share it.
Tag JAUTL_ANN_record_inferred_margin_creation(Tag dimension);

}
