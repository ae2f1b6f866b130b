#pragma once

#include <map>

#include "host/object_model/tagged_object.h"
#include "host/system/text.h"

namespace Quor {

// The cell of a parts list that is being edited.
class PLIST_cell : public OM::TaggedObject {
    OM_CLASS(PLIST_cell, OM::TaggedObject)
public:
    // What stands for the references "$=" (member name), "$~C" (callout) and "$~Q" (quantity) in the cell's row.
    OM::Field<std::map<std::string, std::string>> references { this };
};

// What the tabular-note library publishes under its name: the query for the cell that the user edits.
constexpr const char* tabularNoteLibrary = "TabularNote";
using EditedCellQuery = PLIST_cell*();

// None while no cell is edited, or the library isn't loaded.
PLIST_cell* PLIST_ask_edited_cell();

// Replaces the cell's references in the lines. Those inside of control tokens belong to the annotation text.
void PLIST_preprocess_text(TEXT_lines_s& lines, PLIST_cell* cell);

}
