/*
 * Describes UICompPmiDatumFeatureSymbol to the object model as a dialog with twelve attributes.
 * Groups have the even numbers, and the member named after a group has the next odd one, such as 6
 * for m_letterGroup and 7 for m_letter.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/object_model/schema.h"
#include "pmi/tolerance/PMIUI_UICompPmiDatumFeatureSymbol.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompPmiDatumFeatureSymbol, OM::Dialog,
    OM_ATTRIBUTE(0, m_originGroup),
    OM_ATTRIBUTE(1, m_origin),
    OM_ATTRIBUTE(2, m_leaderGroup),
    OM_ATTRIBUTE(3, m_leader),
    OM_ATTRIBUTE(4, m_associatedObjectsGroup),
    OM_ATTRIBUTE(5, m_associatedObjects),
    OM_ATTRIBUTE(6, m_letterGroup),
    OM_ATTRIBUTE(7, m_letter),
    OM_ATTRIBUTE(8, m_inheritGroup),
    OM_ATTRIBUTE(9, m_inherit),
    OM_ATTRIBUTE(10, m_styleGroup),
    OM_ATTRIBUTE(11, m_style));

}
