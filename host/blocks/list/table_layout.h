#pragma once

#include "host/controls/group.h"

namespace Quor::UI::Comp {

// A group whose members fill a grid row by row. Properties: "NumberOfColumns"; "HasColumnLabels", with which the first
// members head the columns.
class TableLayout : public UICOMP_group {
    OM_CLASS(TableLayout, UICOMP_group)
public:
    // Distances to the edges of the dialog, kept as "Offsets".
    void SetAttachmentsWithOffset(int left, int right, int top);

    void set_property(const Property::Value* value) override;
};

}
