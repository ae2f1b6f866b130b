// What is chosen outside a list of entries: an expression, the sense of a direction.

#include "host/controls/direction_fields.h"
#include "host/controls/expression_field.h"
#include "host/part/part_context.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

const ObjectWord s_expression({ "expression", "NAME VALUE", "makes an expression" }, [](Player&, Line& line) {
    const std::string name = line.GetLastWord();
    return EXP_expression::Create(CONTEXT_ask_work_part(), name.c_str(), line.TakeNumber("a value"))->GetTag();
});

const ControlWord<UICOMP_expression> s_chooseExpression(
    { "set", "EXPRESSION-FIELD NAME | none", "chooses an expression" },
    [](Player&, UICOMP_expression& field, Line& line) {
        if (line.TakeIf("none"))
            return field.user_choose(nullptr);
        EXP_expression* expression = EXP_expression::Find(CONTEXT_ask_work_part(), line.TakeWord("a name").c_str());
        Expect(expression != nullptr, "the name of an expression of the work part");
        return field.user_choose(expression);
    });

const ControlWord<UICOMP_direction> s_reverse({ "reverse", "DIRECTION", "turns a direction round" },
    [](Player&, UICOMP_direction& direction, Line&) { return direction.user_reverse(); });

}

}
