/*
 * Describes UICompBaseAngularDimension to the object model, with nineteen attributes numbered 0 to
 * 18.
 */
#include "annotation/dimension/AnnotUI_UICompBaseAngularDimension.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/blocks/dimension/appended_text_block.h"
#include "host/controls/choice_field.h"
#include "host/controls/direction_fields.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// The base is OM::Component, while the chamfer, curve length, ordinate and rapid dimension bases
// have OM::AbstractComponent. The two sides of the angle are numbered alike, associativity before
// vector: 3 and 4 for the first, 5 and 6 for the second.
OM_SCHEMA(UICompBaseAngularDimension, OM::Component,
    OM_ATTRIBUTE(0, m_referencesGroup),
    OM_ATTRIBUTE(1, m_measurementType),
    OM_ATTRIBUTE(2, m_specifyVectors),
    OM_ATTRIBUTE(3, m_firstAssociativity),
    OM_ATTRIBUTE(4, m_firstVector),
    OM_ATTRIBUTE(5, m_secondAssociativity),
    OM_ATTRIBUTE(6, m_secondVector),
    OM_ATTRIBUTE(7, m_originGroup),
    OM_ATTRIBUTE(8, m_origin),
    OM_ATTRIBUTE(9, m_associatedObjectsGroup),
    OM_ATTRIBUTE(10, m_associatedObjectsSetsGroup),
    OM_ATTRIBUTE(11, m_measurementGroup),
    OM_ATTRIBUTE(12, m_alternateAngle),
    OM_ATTRIBUTE(13, m_drivingValueGroup),
    OM_ATTRIBUTE(14, m_settingsGroup),
    OM_ATTRIBUTE(15, m_style),
    OM_ATTRIBUTE(16, m_inherit),
    OM_ATTRIBUTE(17, m_appendedText),
    OM_ATTRIBUTE(18, m_isAngleLocked));

}
