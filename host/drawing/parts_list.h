#pragma once

#include "host/object_model/tagged_object.h"
#include "host/system/text.h"

namespace Quor {

// The cell of a table that is being edited.
class PLIST_cell : public OM::TaggedObject {
    OM_CLASS(PLIST_cell, OM::TaggedObject)
public:
    // Empty for an unknown name.
    UString GetReference(const UString& name) const;
    void SetReference(const UString& name, const UString& text);
};

// Replaces the cell's references in the lines.
void PLIST_preprocess_text(TEXT_lines_s& lines, PLIST_cell* cell);

}
