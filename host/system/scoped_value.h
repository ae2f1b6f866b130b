#pragma once

#include <utility>

namespace Quor {

// Gives a variable another value while the scope lives, which an exception may end.
template <class T> class ScopedValue {
public:
    ScopedValue(T& variable, T value) : m_variable(variable), m_former(std::exchange(variable, value)) {}
    ScopedValue(const ScopedValue&) = delete;
    ~ScopedValue() { m_variable = m_former; }

private:
    T& m_variable;
    const T m_former;
};

}
