#pragma once

#include <functional>
#include <utility>

namespace Quor::System {

// What goes first: dialogs work on objects, and both use the state of their libraries.
enum class ResetPhase { Dialogs, Objects, State };

// Static that brings process-wide state back to its start; for host and components alike.
class ResetHook {
public:
    explicit ResetHook(std::function<void()> reset, ResetPhase phase = ResetPhase::State);
    ~ResetHook();
    ResetHook(const ResetHook&) = delete;
    ResetHook& operator=(const ResetHook&) = delete;

private:
    std::function<void()> m_reset;
    ResetPhase m_phase;

    friend void ResetAll();
};

// Runs all hooks, phase by phase, the youngest first; every test starts with it.
void ResetAll();

// Process-wide state that starts anew with ResetAll: static SessionState<Trace> trace.
template <class T> class SessionState {
public:
    T& operator*() { return m_value; }
    T* operator->() { return &m_value; }

private:
    T m_value {};

    // The old value dies last: what it still calls finds the new one.
    ResetHook m_hook { [this] { std::exchange(m_value, T {}); } };
};

}
