/*
 * Describes the abstract component UICompBaseRapidDimension to the object model, with eleven
 * attributes.
 */
#include "annotation/dimension/AnnotUI_UICompBaseRapidDimension.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/blocks/dimension/appended_text_block.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// Holds two associativities like the chamfer base, but also a measurement with its group, 5 and 6,
// which moves the settings group on to 7.
OM_SCHEMA(UICompBaseRapidDimension, OM::AbstractComponent,
    OM_ATTRIBUTE(0, m_referencesGroup),
    OM_ATTRIBUTE(1, m_firstAssociativity),
    OM_ATTRIBUTE(2, m_secondAssociativity),
    OM_ATTRIBUTE(3, m_originGroup),
    OM_ATTRIBUTE(4, m_origin),
    OM_ATTRIBUTE(5, m_measurementGroup),
    OM_ATTRIBUTE(6, m_measurement),
    OM_ATTRIBUTE(7, m_settingsGroup),
    OM_ATTRIBUTE(8, m_style),
    OM_ATTRIBUTE(9, m_inherit),
    OM_ATTRIBUTE(10, m_appendedText));

}
