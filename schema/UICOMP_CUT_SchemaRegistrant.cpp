/*
 * Describes UICOMP_cut to the object model as a dialog with 16 attributes, numbered from 0 to 15.
 */
#include "host/object_model/schema.h"
#include "pmi/section/UICOMP_cut.h"

namespace Quor {

// The names are spelled out because the class ends in small letters and its registered names in
// capitals, once with the namespace and once without.
OM_NAMED_SCHEMA(UICOMP_cut, OM::Dialog,
    (OM::ClassNames { { "UICOMP_cut" }, "Quor::UICOMP_CUT", { "Quor::UICOMP_CUT", "UICOMP_CUT" } }),
    OM_ATTRIBUTE(0, m_targetComponents), OM_ATTRIBUTE(1, m_cutterGroup), OM_ATTRIBUTE(2, m_extrude),
    OM_ATTRIBUTE(3, m_materialOutsideLoop), OM_ATTRIBUTE(4, m_recalculateLimits), OM_ATTRIBUTE(5, m_settings),
    OM_ATTRIBUTE(6, m_colorGroup), OM_ATTRIBUTE(7, use_cut_color), OM_ATTRIBUTE(8, m_cutColor),
    OM_ATTRIBUTE(9, m_hatchGroup), OM_ATTRIBUTE(10, m_useCutHatch), OM_ATTRIBUTE(11, m_hatchDistance),
    OM_ATTRIBUTE(12, m_hatchAngle), OM_ATTRIBUTE(13, m_nameGroup), OM_ATTRIBUTE(14, m_useSaveAs),
    OM_ATTRIBUTE(15, m_saveAsName));

}
