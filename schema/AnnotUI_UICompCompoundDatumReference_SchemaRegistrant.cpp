/*
 * Lists four attributes of the component UICompCompoundDatumReference: two groups, each followed
 * by the field named after it.
 */
#include "annotation/tolerance/AnnotUI_UICompCompoundDatumReference.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompCompoundDatumReference, OM::Component,
    OM_ATTRIBUTE(0, m_datumReferenceGroup),
    OM_ATTRIBUTE(1, m_compoundDatumReferenceSetList),
    OM_ATTRIBUTE(2, m_extendedTextGroup),
    OM_ATTRIBUTE(3, m_extendedText));

}
