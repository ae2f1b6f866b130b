/*
 * Describes the dialog UICompDraftingDatumFeatureSymbol to the object model, with eleven
 * attributes.
 */
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/tolerance/AnnotUI_UICompDraftingDatumFeatureSymbol.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// Five groups at the even numbers 0 to 8 each stand right before their field; the foreshortening
// symbol, 10, has no group.
OM_SCHEMA(UICompDraftingDatumFeatureSymbol, OM::Dialog,
    OM_ATTRIBUTE(0, m_originGroup),
    OM_ATTRIBUTE(1, m_origin),
    OM_ATTRIBUTE(2, m_leaderGroup),
    OM_ATTRIBUTE(3, m_leader),
    OM_ATTRIBUTE(4, m_letterGroup),
    OM_ATTRIBUTE(5, m_letter),
    OM_ATTRIBUTE(6, m_inheritGroup),
    OM_ATTRIBUTE(7, m_inherit),
    OM_ATTRIBUTE(8, m_styleGroup),
    OM_ATTRIBUTE(9, m_style),
    OM_ATTRIBUTE(10, m_foreshorteningSymbol));

}
