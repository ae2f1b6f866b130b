#pragma once

#include <memory>

namespace Quor::OM {

// Rarely used part of an object's state: takes no memory until it is first written, and the undo log shares it until
// then instead of copying it.
template <class T> class OnDemand {
public:
    const T& Get() const
    {
        static const T untouched {};
        return m_value ? *m_value : untouched;
    }

    T& Edit()
    {
        if (!m_value)
            m_value = std::make_shared<T>();
        else if (m_value.use_count() > 1)
            m_value = std::make_shared<T>(*m_value);
        return *m_value;
    }

private:
    std::shared_ptr<T> m_value;
};

}
