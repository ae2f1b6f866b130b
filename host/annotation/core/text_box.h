#pragma once

#include <algorithm>

#include "host/annotation/core/annotation_data.h"

namespace Quor::Annot {

// The text box from the origin, along the annotation's axes, at scale 1.
struct TextBox {
    Math::Point2 low { 1e10, 1e10 }, high { -1e10, -1e10 };

    void Add(const Math::Point2& corner)
    {
        low = { std::min(low.x, corner.x), std::min(low.y, corner.y) };
        high = { std::max(high.x, corner.x), std::max(high.y, corner.y) };
    }
};

// Text at an angle turns about the origin, and the box stays straight around it.
TextBox FindTextBox(const GlueBuilderData& data, double angle);

}
