#pragma once

#include <any>
#include <functional>
#include <string>
#include <unordered_map>

#include "host/dialog/component_tree.h"

namespace Quor {

// What the user left in a dialog, for the next one of its kind: edits for edits, and new objects for new ones.
class DialogMemory {
public:
    // After an apply.
    static void Remember(UICOMP& dialog);

    // To a dialog that opens; isFreshTree after an apply, when also what only its own dialog keeps comes back.
    static void GiveBack(UICOMP& dialog, bool isFreshTree);

    // To the choice of its type alone, by which some dialogs decide what they are made of.
    static void GiveBackType(UICOMP& dialog);

    // What would be remembered of one component, to another one of its kind.
    static void Copy(UICOMP& from, UICOMP& to);

    // Host side: every dialog starts as at its first use.
    static void ForgetAll();
};

// Keeps what components hand over while their tree is replaced by a fresh one, by their place in it.
class UIFW_dialog_store {
public:
    void Put(const UICOMP& owner, std::any data) { m_data[AskPlace(owner)] = std::move(data); }

    // Empty when nothing was handed over.
    std::any Take(const UICOMP& owner) { return std::exchange(m_data[AskPlace(owner)], {}); }

private:
    std::unordered_map<std::string, std::any> m_data;
};

}
