#pragma once

#include <vector>

#include "host/dialog/component_base.h"

namespace Quor {

class UString;

// Hears the numbers of a field or handle, and has the event when they changed. Its owner is the component that holds
// it.
class UIFW_observer : public UIFW_base {
    OM_CLASS(UIFW_observer, UIFW_base)
public:
    // May change the values in place; 0 refuses them and raises no event.
    virtual int set_value(double* values, int count, UIFW_EVENT_t event);
};

// One number.
class UIFW_double_observer : public UIFW_observer {
    OM_CLASS(UIFW_double_observer, UIFW_observer)
public:
    void InitCreate(const UString& label, double value);

    // Base: stores the first value, answers 1.
    int set_value(double* values, int count, UIFW_EVENT_t event) override;
    double ask_value() const { return m_value; }

private:
    OM_MEMBER(double, m_value) = 0.0;
};

struct UIFW_double_observerFactory {
    static UIFW_double_observer* Create(const char* name, double value);
};

// Several numbers at once, each with an observer that it owns.
class UIFW_n_values_observer : public UIFW_observer {
    OM_CLASS(UIFW_n_values_observer, UIFW_observer)
public:
    int set_value(double* values, int count, UIFW_EVENT_t event) override;
    std::vector<double> ask_values() const;

private:
    friend struct UIFW_n_values_observerFactory;

    OM_CHILDREN(UIFW_double_observer, m_observers);
};

struct UIFW_n_values_observerFactory {
    // "PointX", "PointY", "PointZ" or "VectorX" and so on.
    static UIFW_n_values_observer* Create(const std::vector<UIFW_double_observer*>& observers);
};

}
