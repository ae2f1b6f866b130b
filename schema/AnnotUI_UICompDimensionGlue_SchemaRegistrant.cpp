/*
 * Describes the abstract component UICompDimensionGlue to the object model, with twenty-five
 * attributes numbered 0 to 24.
 */
#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// The names ending in BeforeInfer belong together but not their numbers:
// m_associativityPointBeforeInfer is 0, the other five are 11 to 15. The text scene dialog's seven
// groups are 2 to 8. The last two names are easily confused: m_applyEdits is 23 and
// m_applyingEdits is 24.
OM_SCHEMA(UICompDimensionGlue, OM::AbstractComponent,
    OM_ATTRIBUTE(0, m_associativityPointBeforeInfer),
    OM_ATTRIBUTE(1, m_lastAssociativityValues),
    OM_ATTRIBUTE(2, m_textSceneDialogCommonGroup),
    OM_ATTRIBUTE(3, m_textSceneDialogCommonExtraGroup),
    OM_ATTRIBUTE(4, m_textSceneDialogAppendedTextGroup),
    OM_ATTRIBUTE(5, m_textSceneDialogMiddleAppendedTextGroup),
    OM_ATTRIBUTE(6, m_textSceneDialogToleranceGroup),
    OM_ATTRIBUTE(7, m_textSceneDialogToleranceValuesGroup),
    OM_ATTRIBUTE(8, m_textSceneDialogCommandSpecificGroup),
    OM_ATTRIBUTE(9, m_cachedAssociativities),
    OM_ATTRIBUTE(10, m_rubberbandContext),
    OM_ATTRIBUTE(11, m_associativityObject1BeforeInfer),
    OM_ATTRIBUTE(12, m_associativityObject2BeforeInfer),
    OM_ATTRIBUTE(13, m_associativityPointTypeBeforeInfer),
    OM_ATTRIBUTE(14, m_associativityLineTypeBeforeInfer),
    OM_ATTRIBUTE(15, m_associativityViewBeforeInfer),
    OM_ATTRIBUTE(16, m_lastCreatedDimension),
    OM_ATTRIBUTE(17, m_initialTextType),
    OM_ATTRIBUTE(18, m_rubbberbandObject),
    OM_ATTRIBUTE(19, m_canInferAssociativities),
    OM_ATTRIBUTE(20, m_dimensionSetClassConversion),
    OM_ATTRIBUTE(21, m_nonWorkViewDimension),
    OM_ATTRIBUTE(22, m_doApplyForRubber),
    OM_ATTRIBUTE(23, m_applyEdits),
    OM_ATTRIBUTE(24, m_applyingEdits));

}
