/*
 * Declares the schema of the base surface finish component, covering the standard, the finish and
 * its bitmap, roughness and tolerance.
 */
#include "host/object_model/schema.h"
#include "pmi/symbol/PMIUI_UICompBaseSurfaceFinish.h"

namespace Quor::PMIUI {

// Indices run from 0 to 19; the short-named fields occupy 6 to 13, between roughness and tolerance
// type.
OM_SCHEMA(UICompBaseSurfaceFinish, OM::Component,
    OM_ATTRIBUTE(0, m_title),
    OM_ATTRIBUTE(1, m_standard),
    OM_ATTRIBUTE(2, m_finish),
    OM_ATTRIBUTE(3, m_finishBitmapGroup),
    OM_ATTRIBUTE(4, m_finishBitmap),
    OM_ATTRIBUTE(5, m_singleRoughnessValue),
    OM_ATTRIBUTE(6, m_a1),
    OM_ATTRIBUTE(7, m_a2),
    OM_ATTRIBUTE(8, m_b),
    OM_ATTRIBUTE(9, m_c),
    OM_ATTRIBUTE(10, m_d),
    OM_ATTRIBUTE(11, m_e),
    OM_ATTRIBUTE(12, m_f1),
    OM_ATTRIBUTE(13, m_f2),
    OM_ATTRIBUTE(14, m_toleranceType),
    OM_ATTRIBUTE(15, m_tolerance),
    OM_ATTRIBUTE(16, m_lowerTolerance),
    OM_ATTRIBUTE(17, m_angle),
    OM_ATTRIBUTE(18, m_invertText),
    OM_ATTRIBUTE(19, m_parentheses));

}
