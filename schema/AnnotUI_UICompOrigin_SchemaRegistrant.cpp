/*
 * Declares the schema of the origin component, which brings together alignment choices, anchor,
 * plane, annotation view and the flags that say which of these features are present or allowed.
 */
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// The 33 entries take indices 0 to 32 in list order. Enabled and visible helplines have separate
// masks, at 21 and 22. The m_leaderComponent entry at 16 mirrors m_originComponent in the
// UICompLeader schema.
OM_SCHEMA(UICompOrigin, OM::Component,
    OM_ATTRIBUTE(0, m_origin),
    OM_ATTRIBUTE(1, m_autoPlacement),
    OM_ATTRIBUTE(2, m_alignment),
    OM_ATTRIBUTE(3, m_autoAlignment),
    OM_ATTRIBUTE(4, m_dimensionLineAlignment),
    OM_ATTRIBUTE(5, m_stackingAlignment),
    OM_ATTRIBUTE(6, m_linearAlignment),
    OM_ATTRIBUTE(7, m_relativeToViewAlignment),
    OM_ATTRIBUTE(8, m_relativeToGeometryAlignment),
    OM_ATTRIBUTE(9, m_snapPointAlignment),
    OM_ATTRIBUTE(10, m_virtualMarginAlignment),
    OM_ATTRIBUTE(11, m_anchor),
    OM_ATTRIBUTE(12, m_planeGroup),
    OM_ATTRIBUTE(13, m_plane),
    OM_ATTRIBUTE(14, m_annotationViewGroup),
    OM_ATTRIBUTE(15, m_annotationView),
    OM_ATTRIBUTE(16, m_leaderComponent),
    OM_ATTRIBUTE(17, m_previewObject),
    OM_ATTRIBUTE(18, m_defaultAlignmentType),
    OM_ATTRIBUTE(19, m_lastUsedOriginType),
    OM_ATTRIBUTE(20, m_updateReason),
    OM_ATTRIBUTE(21, m_enabledHelplineMask),
    OM_ATTRIBUTE(22, m_visibleHelplineMask),
    OM_ATTRIBUTE(23, m_enabledAnchorTypesMask),
    OM_ATTRIBUTE(24, m_hasAutoPlacement),
    OM_ATTRIBUTE(25, m_hasAnchor),
    OM_ATTRIBUTE(26, m_hasOrientation),
    OM_ATTRIBUTE(27, m_isInEditMode),
    OM_ATTRIBUTE(28, m_showSelectionOnly),
    OM_ATTRIBUTE(29, m_allowAlignment),
    OM_ATTRIBUTE(30, m_autoDragInEdit),
    OM_ATTRIBUTE(31, m_completelyResetRubberOnNextRedraw),
    OM_ATTRIBUTE(32, m_annotationViewSensitivity));

}
