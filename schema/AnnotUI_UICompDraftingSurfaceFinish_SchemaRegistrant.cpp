#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/symbol/AnnotUI_UICompDraftingSurfaceFinish.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompDraftingSurfaceFinish, OM::Dialog,
    OM_ATTRIBUTE(0, m_foreshorteningSymbol));

}
