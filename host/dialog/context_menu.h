#pragma once

#include <functional>
#include <string>
#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {

// Where a context menu opens.
struct GIT_popup_event_s {
    Tag object = NULL_TAG;  // Object under the cursor
    Tag handle = NULL_TAG;  // Drag handle under the cursor
    Math::Point3 point = {};
    Tag view = NULL_TAG;
};

// An item of a context menu.
struct DYN_POP_item_s {
    enum Type { toggle = 0, plain = 1, separator = 2, cascade = 3 };
    enum State { none = 0, on = 1, off = 2 };

    Type type = plain;
    State state = none;  // Of a toggle
    std::string label {};
    std::string icon {};
    int index = 0;  // Number by which its component knows it; may repeat within a menu
    std::function<void()> action {};
    std::vector<DYN_POP_item_s> subitems {};  // Of a cascade
};

// From an item's action: the object of the menu is gone. Nothing is called on it after the action in any case.
inline void UIFW_git_set_pulldown_deleted(bool) {}

}
