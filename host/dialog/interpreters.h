#pragma once

#include "host/dialog/component_base.h"
#include "host/math/points_and_matrices.h"

namespace Quor {

class COMP_path_evaluator;
class UIFW_gwif_dialog;
class UIFW_n_values_observer;

// Turns a drag into a value.
class UIFW_interpreter : public UIFW_base {
    OM_CLASS(UIFW_interpreter, UIFW_base)
public:
    // Dragged point.
    Math::Point3 ask_location() const;

    // Dragged length or percentage.
    double ask_value() const;
    void set_value(double value);

    // Rounds the value.
    void set_step(double step);

    // Path of an on-path handle, else none.
    COMP_path_evaluator* ask_path() const;
};

struct UIFW_free_interpreterFactory {
    // The box may be none.
    static UIFW_interpreter* Create(UIFW_gwif_dialog* box, UIFW_n_values_observer* observer, const Math::Point3& point);
};

struct UIFW_linear_interpreterFactory {
    static UIFW_interpreter* Create(UIFW_gwif_dialog* box, UIFW_n_values_observer* observer, double value,
        const Math::Point3& origin, const Math::Vector3& direction);
};

}
