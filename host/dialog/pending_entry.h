#pragma once

#include <functional>

namespace Quor {

class UICOMP;

// What the user has typed into a field but not entered yet. Leaving the field enters it.
class PendingEntry {
public:
    static void Set(const UICOMP& field, std::function<bool()> enter);
    static void Forget();

    // The field with such a text, none without one.
    static const UICOMP* AskField();

    // False when the field refuses it.
    static bool Enter();
};

}
