#pragma once

#include <functional>

namespace Quor {

class UICOMP;

// What a field has put into the part for input that takes several actions. Cancel takes it back with everything else;
// a dialog that keeps its changes has its fields drop it.
class UnfinishedInput {
public:
    static void Set(const UICOMP& field, std::function<void(UICOMP&)> drop);
    static void Drop(UICOMP& dialog);
};

}
