/*
 * Describes the dialog UICompDraftingFeatureControlFrame to the object model, with the
 * foreshortening symbol as its one attribute.
 */
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/tolerance/AnnotUI_UICompDraftingFeatureControlFrame.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompDraftingFeatureControlFrame, OM::Dialog,
    OM_ATTRIBUTE(0, m_foreshorteningSymbol));

}
