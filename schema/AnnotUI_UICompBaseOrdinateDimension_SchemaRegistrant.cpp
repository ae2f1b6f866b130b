/*
 * Describes the abstract component UICompBaseOrdinateDimension to the object model, with
 * thirty-nine attributes numbered 0 to 38.
 */
#include "annotation/dimension/AnnotUI_UICompBaseOrdinateDimension.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/blocks/dimension/appended_text_block.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// In place of a first associativity there is m_ordinateOrigin, and the second ones are plural.
// Horizontal and vertical margins have four matching attributes each, in the same order: 25 to 28
// and 29 to 32. A vertical one is thus its horizontal partner plus 4, as with
// m_horizontalMarginTags at 25 and m_verticalMarginTags at 29. The last active margins make
// another such pair, 35 and 36.
OM_SCHEMA(UICompBaseOrdinateDimension, OM::AbstractComponent,
    OM_ATTRIBUTE(0, m_referencesGroup),
    OM_ATTRIBUTE(1, m_ordinateOrigin),
    OM_ATTRIBUTE(2, m_secondAssociativities),
    OM_ATTRIBUTE(3, m_autoAssociativities),
    OM_ATTRIBUTE(4, m_rectangleSelectionGroup),
    OM_ATTRIBUTE(5, m_arcFilter),
    OM_ATTRIBUTE(6, m_multipleDimensionCreationGroup),
    OM_ATTRIBUTE(7, m_allowDuplicates),
    OM_ATTRIBUTE(8, m_respositionExisting),
    OM_ATTRIBUTE(9, m_baselineGroup),
    OM_ATTRIBUTE(10, m_baseline),
    OM_ATTRIBUTE(11, m_originGroup),
    OM_ATTRIBUTE(12, m_origin),
    OM_ATTRIBUTE(13, m_marginGroup),
    OM_ATTRIBUTE(14, m_defineMargins),
    OM_ATTRIBUTE(15, m_marginOffset),
    OM_ATTRIBUTE(16, m_marginSpacing),
    OM_ATTRIBUTE(17, m_marginNumber),
    OM_ATTRIBUTE(18, m_associatedObjectsGroup),
    OM_ATTRIBUTE(19, m_deleteMargin),
    OM_ATTRIBUTE(20, m_redefineMargin),
    OM_ATTRIBUTE(21, m_settingsGroup),
    OM_ATTRIBUTE(22, m_style),
    OM_ATTRIBUTE(23, m_inherit),
    OM_ATTRIBUTE(24, m_appendedText),
    OM_ATTRIBUTE(25, m_horizontalMarginTags),
    OM_ATTRIBUTE(26, m_horizontalMarginDisplay),
    OM_ATTRIBUTE(27, m_horizontalMarginDisplayData),
    OM_ATTRIBUTE(28, m_horizontalMarginHotspotIndex),
    OM_ATTRIBUTE(29, m_verticalMarginTags),
    OM_ATTRIBUTE(30, m_verticalMarginDisplay),
    OM_ATTRIBUTE(31, m_verticalMarginDisplayData),
    OM_ATTRIBUTE(32, m_verticalMarginHotspotIndex),
    OM_ATTRIBUTE(33, m_marginHotspot),
    OM_ATTRIBUTE(34, m_popupObject),
    OM_ATTRIBUTE(35, m_lastActiveHorizontalMargin),
    OM_ATTRIBUTE(36, m_lastActiveVerticalMargin),
    OM_ATTRIBUTE(37, m_cachedActivateBaselineValue),
    OM_ATTRIBUTE(38, m_creatingNewOrdinateOrigin));

}
