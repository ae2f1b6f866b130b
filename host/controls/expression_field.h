#pragma once

#include "host/controls/entry_field.h"
#include "host/part/expressions.h"

namespace Quor {

// The choice of one expression; bound to a property that holds an expression or its tag.
class UICOMP_expression : public UICOMP_widget {
    OM_CLASS(UICOMP_expression, UICOMP_widget)
public:
    // None when nothing is chosen.
    EXP_expression* ask_expression() const { return m_expression; }

    bool user_choose(EXP_expression* expression) { return TakeEntry(expression); }

    // An expression belongs to its part, so the next dialog doesn't get it.
    void ask_properties(Property::List* list) override { list->Set("Value", ask_bound_value()); }
    void set_property(const Property::Value* value) override;

protected:
    Property::Value ask_bound_value() const override { return ask_expression(); }
    void show_bound_value(const Property::Value& value) override { m_expression = value.Get<EXP_expression*>(); }
    bool holds_input() override { return ask_expression() != nullptr; }

private:
    OM_REFERENCE(EXP_expression, m_expression);
};

}
