#pragma once

#include "host/annotation/tolerance/frame_builder.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

struct FeatureControlFrameBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.FeatureControlFrameBuilder";

    OPERATION(Annot::FeatureControlFrameBuilder, Inherit);
};

struct FeatureControlFrameDataBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.FeatureControlFrameDataBuilder";

    OPERATION(Annot::FeatureControlFrameDataBuilder, GetPrimaryDatumReference);
    OPERATION(Annot::FeatureControlFrameDataBuilder, GetSecondaryDatumReference);
    OPERATION(Annot::FeatureControlFrameDataBuilder, GetTertiaryDatumReference);
    OPERATION(Annot::FeatureControlFrameDataBuilder, GetPrimaryCompoundDatumReference);
    OPERATION(Annot::FeatureControlFrameDataBuilder, GetSecondaryCompoundDatumReference);
    OPERATION(Annot::FeatureControlFrameDataBuilder, GetTertiaryCompoundDatumReference);
};

struct DatumReferenceBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.DatumReferenceBuilder";

    OPERATION(Annot::DatumReferenceBuilder, SetLetter);
    OPERATION(Annot::DatumReferenceBuilder, SetMaterialCondition);
    OPERATION(Annot::DatumReferenceBuilder, SetFreeState);
    OPERATION(Annot::DatumReferenceBuilder, SetProjected);
};

}
