/*
 * Declares the schema of UICompGlue, which is registered under OM::AbstractComponent.
 */
#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// List order differs from index order here: 3 comes first and 7 last. Each index from 0 to 14
// still occurs exactly once, so the next free one is 15.
OM_SCHEMA(UICompGlue, OM::AbstractComponent,
    OM_ATTRIBUTE(3, m_insensitiveItemsFromRetain),
    OM_ATTRIBUTE(4, m_insensitiveItemsFromStacking),
    OM_ATTRIBUTE(5, m_epicEditModeButton),
    OM_ATTRIBUTE(10, m_editWrenchButtons),
    OM_ATTRIBUTE(13, m_preClassConversionCbId),
    OM_ATTRIBUTE(14, m_postClassConversionCbId),
    OM_ATTRIBUTE(0, m_annotationObject),
    OM_ATTRIBUTE(1, m_autoApplyOnEdit),
    OM_ATTRIBUTE(2, m_assocObjectsInitiallyRequired),
    OM_ATTRIBUTE(6, m_editMode),
    OM_ATTRIBUTE(8, m_isReallyAutoCommit),
    OM_ATTRIBUTE(9, m_allowAgileSceneDialog),
    OM_ATTRIBUTE(11, m_processingAnnotationPlacement),
    OM_ATTRIBUTE(12, m_performApplyFlag),
    OM_ATTRIBUTE(7, m_pmiContextSelectionScopePushed));

}
