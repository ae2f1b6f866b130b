#include "host/annotation/core/text_box.h"

#include <cmath>

namespace Quor::Annot {

TextBox FindTextBox(const GlueBuilderData& data, double angle)
{
    const double left = -data.size.x * ColumnOfAnchor(data.anchor) / 2,
                 top = data.size.y * RowOfAnchor(data.anchor) / 2;
    const double cosine = std::cos(angle), sine = std::sin(angle);
    TextBox box;
    for (const double x : { left, left + data.size.x })
        for (const double y : { top, top - data.size.y })
            box.Add({ x * cosine - y * sine, x * sine + y * cosine });
    return box;
}

}
