#pragma once

#include "host/dialog/component_base.h"
#include "host/math/points_and_matrices.h"

namespace Quor {

class COMP_path_evaluator;
class UIFW_gwif_dialog;
class UIFW_n_values_observer;

// What a drag has come to: the dragged point, and its length or percentage on the way.
class UIFW_interpreter : public UIFW_base {
    OM_CLASS(UIFW_interpreter, UIFW_base)
public:
    const Math::Point3& ask_location() const { return m_location; }
    void SetLocation(const Math::Point3& location) { m_location = location; }

    // Rounded to the step, once there is one.
    double ask_value() const { return m_value; }
    void set_value(double value) { m_value = Round(value); }
    void set_step(double step) { m_step = step; }
    double Round(double value) const;

    // Path of an on-path handle, with which it dies; else none.
    COMP_path_evaluator* ask_path() const;
    void SetPath(COMP_path_evaluator* path);

private:
    OM_MEMBER(Math::Point3, m_location) = Math::Point3 {};
    OM_MEMBER(double, m_value) = 0.0;
    OM_MEMBER(double, m_step) = 0.0;
    OM_CHILD(OM::MethodicObject, m_path);
};

// The box may be none.
struct UIFW_free_interpreterFactory {
    static UIFW_interpreter* Create(UIFW_gwif_dialog* box, UIFW_n_values_observer* observer, const Math::Point3& point);
};

struct UIFW_linear_interpreterFactory {
    static UIFW_interpreter* Create(UIFW_gwif_dialog* box, UIFW_n_values_observer* observer, double value,
        const Math::Point3& origin, const Math::Vector3& direction);
};

}
