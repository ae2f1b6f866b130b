#pragma once

namespace Quor::Display {

// While the display is suppressed, nothing is drawn again.
class StateApi {
public:
    static bool IsDisplayUnsuppressed();

    // Answers the former state.
    static bool SetUnsuppressedState(bool isUnsuppressed);
};

}
