/*
 * Describes the abstract component UICompBaseCurveLengthDimension to the object model. It has a
 * single associativity, where the chamfer and rapid dimension bases have a second one too.
 */
#include "annotation/dimension/AnnotUI_UICompBaseCurveLengthDimension.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/blocks/dimension/appended_text_block.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompBaseCurveLengthDimension, OM::AbstractComponent,
    OM_ATTRIBUTE(0, m_referencesGroup),
    OM_ATTRIBUTE(1, m_firstAssociativity),
    OM_ATTRIBUTE(2, m_originGroup),
    OM_ATTRIBUTE(3, m_origin),
    OM_ATTRIBUTE(4, m_settingsGroup),
    OM_ATTRIBUTE(5, m_style),
    OM_ATTRIBUTE(6, m_inherit),
    OM_ATTRIBUTE(7, m_appendedText));

}
