#pragma once

#include <vector>

namespace Quor {

class UICOMP;
struct DLG_cb_data_s;
struct MT_item_s;

// Type number of a class id text, the same for the same text: "{5194F025-6225-4b13-B20B-6BA5046E3438}" blocks,
// "{44B1BB93-2CD6-4308-A3D6-73FB4DCE3373}" on-screen toggle.
int MT_ask_component_type(const char* classId);

// For ask_dialog_items: one item for each block.
void WriteDialogItems(const std::vector<UICOMP*>& blocks, MT_item_s* items);

// Shows the values of the dialog's items again.
void mtUpdateItemValues(DLG_cb_data_s* dialog);

}
