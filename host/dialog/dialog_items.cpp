#include "host/dialog/dialog_items.h"

#include "host/system/text_map.h"

namespace Quor {

int MT_ask_component_type(const char* classId)
{
    // Above the types of the items that are no components.
    constexpr int firstType = 1000;
    static System::TextMap<int> types;
    return types.try_emplace(classId, firstType + static_cast<int>(types.size())).first->second;
}

}
