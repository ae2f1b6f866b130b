#pragma once

#include <string>
#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {

// Where a context menu opens.
struct GIT_popup_event_s {
    Tag object = NULL_TAG;  // Object under the cursor
    Tag handle = NULL_TAG;  // Drag handle under the cursor
    Math::Point3 point;
    Tag view = NULL_TAG;
};

// An item of a context menu.
struct DYN_POP_item_s {
    int type = 1;   // 0 toggle, 1 plain, 3 cascade
    int state = 0;  // Toggle: 1 on, 2 off
    std::string label;
    std::string icon;
    int callbackStyle = 2;  // Stored only
    int index = 0;          // May repeat within a menu: items run by record
    void* data = nullptr;
    void (*callback)(int index, void* data, GIT_popup_event_s* event) = nullptr;
    std::vector<DYN_POP_item_s*> cascade;
};

// From an item's callback: the object of the menu is gone, nothing more is called on it.
void UIFW_git_set_pulldown_deleted(bool deleted);

}
