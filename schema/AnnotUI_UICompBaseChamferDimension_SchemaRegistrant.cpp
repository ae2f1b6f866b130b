/*
 * Describes the abstract component UICompBaseChamferDimension to the object model, with thirteen
 * attributes.
 */
#include "annotation/dimension/AnnotUI_UICompBaseChamferDimension.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/blocks/dimension/appended_text_block.h"
#include "host/blocks/style/symbol_settings_blocks.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// Three associativities stand together as 1 to 3. The attribute
// m_secondAssociativityExplicitlySelected is numbered 12, at the end, well away from the
// m_secondAssociativity that it names.
OM_SCHEMA(UICompBaseChamferDimension, OM::AbstractComponent,
    OM_ATTRIBUTE(0, m_referencesGroup),
    OM_ATTRIBUTE(1, m_firstAssociativity),
    OM_ATTRIBUTE(2, m_secondAssociativity),
    OM_ATTRIBUTE(3, m_asymmetricAssociativity),
    OM_ATTRIBUTE(4, m_originGroup),
    OM_ATTRIBUTE(5, m_origin),
    OM_ATTRIBUTE(6, m_settingsGroup),
    OM_ATTRIBUTE(7, m_style),
    OM_ATTRIBUTE(8, m_inherit),
    OM_ATTRIBUTE(9, m_appendedText),
    OM_ATTRIBUTE(10, m_chamferSettings),
    OM_ATTRIBUTE(11, m_prefixSuffix),
    OM_ATTRIBUTE(12, m_secondAssociativityExplicitlySelected));

}
