#include "host/geometry/shape_tests.h"

#include "host/geometry/shapes.h"
#include "host/system/settings.h"

namespace Quor {

using Headless::Shape;
using Headless::ShapeKind;

bool CONSTRAINT_ask_circle_data(Tag object, Math::Point3& centre, double& radius)
{
    const Shape& shape = Headless::ShapeOf(object);
    if (shape.kind != ShapeKind::Ellipse || shape.radius != shape.secondRadius)
        return false;
    centre = shape.centre;
    radius = shape.radius;
    return true;
}

namespace ModlUtils {

namespace {

const System::SettingDefault s_hybridModeling(System::SettingKind::Preference, "HybridModeling", true);

}

bool IsHybridModelingEnabled()
{
    return System::Settings::GetLogical(System::SettingKind::Preference, "HybridModeling");
}

bool DoesInputTagBelongToHybridBody(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<Headless::GeometricEntity>(object);
    const auto* body = entity && entity->GetBody() ? entity->GetBody() : entity;
    return body && body->hybrid;
}

}

}
