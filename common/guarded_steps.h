#pragma once

#include <utility>

#include "host/system/errors.h"

namespace Quor {

// Runs a step; whatever it throws is raised again as the host's error with its place.
template <class Step> decltype(auto) RaiseWithPlace(Step&& step, Error::Place place = Error::Place::current())
{
    try {
        return std::forward<Step>(step)();
    } catch (...) {
        throw Error::Severe::Convert(place);
    }
}

// Keeps a managed flag set while a step runs.
template <class Flag> class FlagSetWhile {
public:
    explicit FlagSetWhile(Flag& flag) : m_flag(flag) { m_flag = true; }
    FlagSetWhile(const FlagSetWhile&) = delete;
    FlagSetWhile& operator=(const FlagSetWhile&) = delete;
    ~FlagSetWhile() { m_flag = false; }

private:
    Flag& m_flag;
};

}
