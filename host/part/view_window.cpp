#include "host/part/view_window.h"

namespace Quor::Headless {

ViewWindow WindowAround(const Math::Matrix3& view, const Math::Point3& point, double halfWidth)
{
    const Math::Vector3 seen = view * ToVector(point);
    return { view, { seen.x - halfWidth, seen.y - halfWidth }, { seen.x + halfWidth, seen.y + halfWidth } };
}

}
