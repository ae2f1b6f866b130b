/*
 * Moves item i into records[i], which must already point to a record.
 */
#include "common/menu_items.h"

namespace Quor {

int WriteMenuItems(std::vector<DYN_POP_item_s> items, DYN_POP_item_s** records)
{
    for (std::size_t i = 0; i < items.size(); i++)
        *records[i] = std::move(items[i]);
    return static_cast<int>(items.size());
}

}
