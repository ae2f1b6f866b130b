#pragma once

#include "host/part/entity_records.h"

namespace Quor {

// Value of a part with a user name.
class EXP_expression : public RM_entity {
    OM_CLASS(EXP_expression, RM_entity)
public:
    static EXP_expression* Create(Tag part, const UString& name, double value);

    // None when the part has no expression of this name.
    static EXP_expression* Find(Tag part, const UString& name);

    // What follows the expression takes it at the next model update.
    void SetValue(double number);

    OM::Field<double> value { this };
};

// As the text of an expression, always with a decimal point.
UString EXP_format_value(double value);

// "name = value" of an expression of the work part, for a tooltip; empty when there is none of this name.
UString DLOG_format_exp_description_list(const UString& expression);

}
