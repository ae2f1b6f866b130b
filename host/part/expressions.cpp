#include "host/part/expressions.h"

#include <charconv>
#include <limits>

#include "host/automation/description.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/system/numbers.h"

namespace Quor {

OM_SCHEMA(EXP_expression, OM::ModelClass);

static const Headless::Describer<EXP_expression> s_describer(
    [](const EXP_expression& expression, Headless::Description& text) { text.Add("value", expression.value); });

EXP_expression* EXP_expression::Create(Tag part, const UString& name, double value)
{
    auto* expression = OM::NewObject<EXP_expression>();
    expression->SetUserName(name);
    expression->SetOwningPart(part);
    expression->value = value;
    return expression;
}

void EXP_expression::SetValue(double number)
{
    value = number;
    UPDATE_log_entity_to_update(GetTag());
}

EXP_expression* EXP_expression::Find(Tag part, const UString& name)
{
    for (EXP_expression* expression : OM::AskObjectsOfPart<EXP_expression>(part))
        if (expression->GetUserName() == name)
            return expression;
    return nullptr;
}

UString EXP_format_value(double value)
{
    char digits[std::numeric_limits<double>::max_exponent10 + 32];
    const std::string text(digits, std::to_chars(digits, std::end(digits), value, std::chars_format::fixed).ptr);
    return text.find('.') == std::string::npos ? text + ".0" : text;
}

UString DLOG_format_exp_description_list(const UString& expression)
{
    const EXP_expression* found = EXP_expression::Find(CONTEXT_ask_work_part(), expression);
    return found ? std::string(expression.utf8_str()) + " = " + STR_write_number(found->value) : "";
}

}
