#pragma once

#include "host/automation/interface_registry.h"
#include "host/pmi/attribute/attribute_builder.h"
#include "host/pmi/attribute/attribute_value.h"
#include "host/pmi/attribute/business_modifier.h"
#include "host/pmi/attribute/coordinate_note.h"
#include "host/pmi/attribute/tracking_properties.h"

namespace Quor::JA {

struct PmiAttributeCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.PmiAttributeCollection";

    CREATOR(CreateGeneralNoteBuilder);
    CREATOR(CreateSpecificNoteBuilder);
    CREATOR(CreateBalloonNoteBuilder);
    CREATOR(CreateSurfaceFinishBuilder);
    CREATOR(CreateCoordinateNoteBuilder);
    CREATOR(CreatePartIdentificationBuilder);
    CREATOR(CreateEnterpriseIdentificationBuilder);
    CREATOR(CreateProcessSpecificationBuilder);
    CREATOR(CreateMaterialSpecificationBuilder);
    CREATOR(CreateLocatorDesignatorBuilder);
    CREATOR(CreateProprietaryInformationBuilder);
    CREATOR(CreateExportControlBuilder);
    CREATOR(CreateGovernmentSecurityBuilder);
    CREATOR(CreateStringAttributeBuilder);
    CREATOR(CreateIntegerAttributeBuilder);
    CREATOR(CreateNumberAttributeBuilder);
    CREATOR(CreateUrlAttributeBuilder);
    CREATOR(CreateUserDefinedAttributeBuilder);

    // For the typed values of an attribute
    CREATOR(CreateStringValueBuilder);
    CREATOR(CreateMultipleStringValueBuilder);
    CREATOR(CreateIntegerValueBuilder);
    CREATOR(CreateListValueBuilder);
    CREATOR(CreateUrlValueBuilder);
    CREATOR(CreateNumberValueBuilder);
};

struct BusinessModifierCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BusinessModifierCollection";

    CREATOR(CreateRevisionBuilder);
    CREATOR(CreateSafetyClassBuilder);
    CREATOR(CreateFeatureIdBuilder);
    CREATOR(CreateCustomerValueBuilder);
    CREATOR(CreateUrlBuilder);
};

struct BusinessModifierBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BusinessModifierBuilder";

    OPERATION(PMI::BusinessModifierBuilder, SetAttributeBuilder);
};

struct PmiAttributeBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.PmiAttributeBuilder";

    OPERATION(PMI::PmiAttributeBuilder, SetDfaFileName);
    OPERATION(PMI::PmiAttributeBuilder, GetValue);
};

struct PmiAttributeValueBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.PmiAttributeValueBuilder";

    OPERATION(PMI::PmiAttributeValueBuilder, SetValueObject);
    OPERATION(PMI::PmiAttributeValueBuilder, SetParentBuilder);
};

struct CoordinateNoteBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.CoordinateNoteBuilder";

    OPERATION(PMI::CoordinateNoteBuilder, SetTrackingPoint);
};

struct PmiTrackingPropertiesBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.PmiTrackingPropertiesBuilder";

    OPERATION(PMI::PmiTrackingPropertiesBuilder, LoadDefaultSettings);
    OPERATION(PMI::PmiTrackingPropertiesBuilder, UpdateTrackingProperties);
    OPERATION(PMI::PmiTrackingPropertiesBuilder, SetPropertyTracking);
};

}
