/*
 * Lists the six attributes of the component UICompDatumReference for the object model, from the
 * letter to m_datumInCompoundDatumReference.
 */
#include "annotation/tolerance/AnnotUI_UICompDatumReference.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompDatumReference, OM::Component,
    OM_ATTRIBUTE(0, m_letter),
    OM_ATTRIBUTE(1, m_materialCondition),
    OM_ATTRIBUTE(2, m_freeState),
    OM_ATTRIBUTE(3, m_projected),
    OM_ATTRIBUTE(4, m_isSeed),
    OM_ATTRIBUTE(5, m_datumInCompoundDatumReference));

}
