#pragma once

#include <vector>

#include "host/geometry/shapes.h"

namespace Quor::Headless {

// Mixed into objects that don't fill their extent: the cursor meets only these curves and faces.
class IOutlined {
public:
    virtual ~IOutlined() = default;
    virtual std::vector<Shape> GetOutline() const = 0;
};

}
