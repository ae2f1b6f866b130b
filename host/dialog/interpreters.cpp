#include "host/dialog/interpreters.h"

#include "host/dialog/handles.h"
#include "host/object_model/schema.h"

namespace Quor {

double UIFW_interpreter::Round(double value) const { return m_step > 0 ? std::round(value / m_step) * m_step : value; }

COMP_path_evaluator* UIFW_interpreter::ask_path() const { return OM::Cast<COMP_path_evaluator>(m_path.Get()); }

void UIFW_interpreter::SetPath(COMP_path_evaluator* path) { m_path = path; }

UIFW_interpreter* UIFW_free_interpreterFactory::Create(
    UIFW_gwif_dialog*, UIFW_n_values_observer*, const Math::Point3& point)
{
    auto* interpreter = OM::NewObject<UIFW_interpreter>();
    interpreter->SetLocation(point);
    return interpreter;
}

UIFW_interpreter* UIFW_linear_interpreterFactory::Create(UIFW_gwif_dialog*, UIFW_n_values_observer*, double value,
    const Math::Point3& origin, const Math::Vector3& direction)
{
    auto* interpreter = OM::NewObject<UIFW_interpreter>();
    interpreter->SetLocation(origin + direction * value);
    interpreter->set_value(value);
    return interpreter;
}

OM_SCHEMA(UIFW_interpreter, OM::Component, OM_ATTRIBUTE(0, m_location), OM_ATTRIBUTE(1, m_value),
    OM_ATTRIBUTE(2, m_step), OM_ATTRIBUTE(3, m_path));

}
