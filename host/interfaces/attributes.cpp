#include "host/interfaces/attributes.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<PmiAttributeCollection> s_attributes;
const JAM::InterfaceRegistrant<BusinessModifierCollection> s_modifiers;
const JAM::InterfaceRegistrant<BusinessModifierBuilder> s_modifier;
const JAM::InterfaceRegistrant<PmiAttributeBuilder> s_attribute;
const JAM::InterfaceRegistrant<PmiAttributeValueBuilder> s_value;
const JAM::InterfaceRegistrant<CoordinateNoteBuilder> s_coordinateNote;
const JAM::InterfaceRegistrant<PmiTrackingPropertiesBuilder> s_tracking;

}

}
