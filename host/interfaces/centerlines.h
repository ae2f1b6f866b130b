#pragma once

#include "host/annotation/centerline/centerline_builder.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

struct CenterlineCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.CenterlineCollection";

    CREATOR(CreatePmiBoltCircleCenterlineBuilder);
    CREATOR(CreatePmiCenterMarkBuilder);
    CREATOR(CreatePmiCenterline3dBuilder);
};

struct CenterlineBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.CenterlineBuilder";

    OPERATION(Annot::CenterlineBuilder, AddIndividualExtension);
    OPERATION(Annot::CenterlineBuilder, RemoveIndividualExtension);
    OPERATION(Annot::CenterlineBuilder, InheritSettings);
};

struct CircleCenterlineBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.CircleCenterlineBuilder";

    OPERATION(Annot::CenterlineBuilder, RemoveRetainedAssociation);
};

struct BaseCenterMarkBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BaseCenterMarkBuilder";

    OPERATION(Annot::CenterlineBuilder, RemoveRetainedAssociation);
};

struct BaseCenterline3dBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BaseCenterline3dBuilder";

    OPERATION(Annot::BaseCenterline3dBuilder, SetIndex);
};

struct AssociativeAngleBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Drawings.AssociativeAngleBuilder";

    OPERATION(Drawing::AssociativeAngleBuilder, Reset);
    OPERATION(Drawing::AssociativeAngleBuilder, SetAssociative);
    OPERATION(Drawing::AssociativeAngleBuilder, Evaluate);
};

}
