#pragma once

#include <functional>

namespace Quor {

class UICOMP;

// What became of a value that the user entered into a field. One that the field had already leaves nothing to undo.
enum class Entry { refused, unchanged, taken };

// What the user has typed into a field but not entered yet. Leaving the field enters it.
class PendingEntry {
public:
    static void Set(const UICOMP& field, std::function<Entry()> enter);
    static void Forget();

    // The field with such a text, none without one.
    static const UICOMP* AskField();

    // The action of the user in which it was typed, or the last part of it; 0 without one.
    static int AskStep();

    static Entry Enter();
};

}
