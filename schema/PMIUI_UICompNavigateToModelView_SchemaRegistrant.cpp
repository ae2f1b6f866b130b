/*
 * Declares the schema of the model view navigation dialog, with two attributes.
 */
#include "host/object_model/schema.h"
#include "pmi/tools/PMIUI_UICompNavigateToModelView.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompNavigateToModelView, OM::Dialog,
    OM_ATTRIBUTE(0, m_modelViews),
    OM_ATTRIBUTE(1, m_modelViewsList));

}
