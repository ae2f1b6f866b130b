/*
 * Declares the schema of the ID symbol dialog, from placement through text to settings.
 */
#include "annotation/balloon/AnnotUI_UICompIdSymbol.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// Upper and lower text each have an editor attribute directly after them, at indices 5 and 6, then
// 7 and 8.
OM_SCHEMA(UICompIdSymbol, OM::Dialog,
    OM_ATTRIBUTE(0, m_originGroup),
    OM_ATTRIBUTE(1, m_origin),
    OM_ATTRIBUTE(2, m_leaderGroup),
    OM_ATTRIBUTE(3, m_leader),
    OM_ATTRIBUTE(4, m_textGroup),
    OM_ATTRIBUTE(5, m_upperText),
    OM_ATTRIBUTE(6, m_upperTextEditor),
    OM_ATTRIBUTE(7, m_lowerText),
    OM_ATTRIBUTE(8, m_lowerTextEditor),
    OM_ATTRIBUTE(9, m_inheritGroup),
    OM_ATTRIBUTE(10, m_inherit),
    OM_ATTRIBUTE(11, m_settingsGroup),
    OM_ATTRIBUTE(12, m_size),
    OM_ATTRIBUTE(13, m_style),
    OM_ATTRIBUTE(14, m_foreshorteningSymbol));

}
