#pragma once

#include <functional>

namespace Quor {

class UICOMP;

// What the user has typed into a field but not entered yet. OK and Apply enter it first.
class PendingEntry {
public:
    static void Set(const UICOMP& field, std::function<bool()> enter);
    static void Forget();

    // False when the field refuses it.
    static bool Enter();
};

}
