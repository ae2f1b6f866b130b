#include "host/annotation/core/style_builder.h"

#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(DisplayStyleBuilder, OM::ModelClass);
OM_SCHEMA(StyleBuilder, OM::ModelClass);

StyleBuilder::StyleBuilder() { m_DisplayStyle = OM::NewObject<DisplayStyleBuilder>(); }

}
