#pragma once

#include "host/dialog/component_base.h"

namespace Quor {

// Keeps one pointer for each place in a component tree while the tree is replaced.
class UIFW_dialog_store {
public:
    void Put(const UIFW_base& owner, void* data);

    // None when nothing was handed over.
    void* Take(const UIFW_base& owner);
};

}
