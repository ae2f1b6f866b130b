/*
 * Gives the drafting surface finish dialog a schema with one attribute, its foreshortening symbol.
 */
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/object_model/schema.h"
#include "pmi/symbol/AnnotUI_UICompDraftingSurfaceFinish.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompDraftingSurfaceFinish, OM::Dialog,
    OM_ATTRIBUTE(0, m_foreshorteningSymbol));

}
