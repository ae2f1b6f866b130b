#include "host/controls/expression_field.h"

#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_expression::set_property(const Property::Value* value)
{
    if (!keep_if_named(*value, { "ExpressionTypeIndex", "ExpressionSortType" }))
        Base::set_property(value);
}

OM_SCHEMA(UICOMP_expression, OM::Component, OM_ATTRIBUTE(0, m_expression));

}
