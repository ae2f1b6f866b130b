/*
 * Keeps a region's origin and stored curves in step with its definition. FindBoundary works the
 * curves out afresh and displaces them; Recompute takes the origin from them, and LayOut stores
 * them as owned curves. GetOutline reads only what is stored, so LayOut must store before it fills
 * the box.
 */
#include "host/pmi/region/region.h"

#include <algorithm>

#include "host/automation/description.h"
#include "host/geometry/face_areas.h"
#include "host/geometry/owned_curves.h"
#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(Region, OM::ModelClass);
OM_SCHEMA(TargetRegionData, OM::ModelClass);

namespace {

const Headless::Describer<Region> s_describer([](const Region& region, Headless::Description& text) {
    for (const Headless::Shape& curve : region.GetOutline())
        text.Show("boundary curve from", Headless::SampleCurve(curve).front());
});

}

std::vector<Headless::Shape> Region::GetOutline() const
{
    std::vector<Headless::Shape> shapes;
    for (const Headless::GeometricEntity* curve : boundary.GetRange())
        if (curve)
            shapes.push_back(curve->GetShape());
    return shapes;
}

std::vector<Headless::Shape> Region::FindBoundary() const
{
    // The definition works in the undisplaced space, so the displacement is applied once,
    // afterwards.
    std::vector<Headless::Shape> curves = GetDefinition().FindBoundary(GetUndisplacedOrientation());
    for (Headless::Shape& curve : curves)
        curve = Moved(curve, GetDisplacement());
    return curves;
}

void Region::Recompute()
{
    // The first sample of the first curve becomes the origin. Without curves the old origin stays.
    if (const std::vector<Headless::Shape> curves = FindBoundary(); !curves.empty())
        SetOrigin(Headless::SampleCurve(curves.front()).front());
    Base::Recompute();
}

void Region::LayOut(Math::GrowingBox& box)
{
    if (!GetDetails())
        return;
    SetRegionType(GetDefinition().type);
    // An empty result leaves the stored curves alone, so the box below is filled from the former
    // boundary.
    if (const std::vector<Headless::Shape> curves = FindBoundary(); !curves.empty())
        SetOwnedCurves(boundary, curves, GetOwningPart());
    for (const Headless::Shape& curve : GetOutline())
        for (const Math::Point3& place : Headless::SampleCurve(curve))
            box.Add(place);
}

TargetRegionData* TargetRegionDataFactory::object(Tag part)
{
    auto* request = OM::NewObject<TargetRegionData>();
    request->SetOwningPart(part);
    return request;
}

}
