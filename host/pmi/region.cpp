/*
 * Turns the definition of a PMI region into stored boundary curves and reads them back as plain
 * shapes. LayOut asks the definition for the boundary, moves it by the displacement and hands it
 * to SetBoundary, which keeps it in curve objects. GetOutline then reads those objects, both for
 * the box in LayOut and for the describer, so it shows the last boundary that was stored.
 */
#include "host/pmi/region.h"

#include "host/automation/description.h"
#include "host/geometry/face_areas.h"
#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(Region, OM::ModelClass);
OM_SCHEMA(TargetRegionData, OM::ModelClass);

namespace {

const Headless::Describer<Region> s_describer([](const Region& region, Headless::Description& text) {
    for (const Headless::Shape& curve : region.GetOutline())
        text.Show("boundary curve from", Headless::SampleCurve(curve).front());
});

RM_entity_type_t AskTypeOfCurve(const Headless::Shape& curve)
{
    switch (curve.kind) {
    case Headless::ShapeKind::Line: return RM_line;
    // Equal radii make an arc, so 5 and 5 give RM_arc while 5 and 3 give RM_conic.
    case Headless::ShapeKind::Ellipse: return curve.radius == curve.secondRadius ? RM_arc : RM_conic;
    default: return RM_spline;
    }
}

}

std::vector<Headless::Shape> Region::GetOutline() const
{
    std::vector<Headless::Shape> shapes;
    for (const Headless::GeometricEntity* curve : boundary.GetRange())
        if (curve)
            shapes.push_back(curve->GetShape());
    return shapes;
}

void Region::LayOut(Math::GrowingBox& box)
{
    if (!GetDetails())
        return;
    SetRegionType(GetDefinition().type);
    std::vector<Headless::Shape> shapes = GetDefinition().FindBoundary(GetUndisplacedOrientation());
    std::ranges::transform(shapes, shapes.begin(), displacement.Get());
    // With no new boundary the former curves stay, and the box still grows by them.
    if (!shapes.empty())
        SetBoundary(shapes);
    for (const Headless::Shape& curve : GetOutline())
        for (const Math::Point3& place : Headless::SampleCurve(curve))
            box.Add(place);
}

// The curves stay the same objects, for what points at them.
void Region::SetBoundary(const std::vector<Headless::Shape>& shapes)
{
    boundary.SetCount(static_cast<int>(shapes.size()));
    for (int i = 0; i < boundary.GetCount(); i++) {
        if (!boundary.GetNth(i)) {
            auto* added = OM::NewObject<Headless::GeometricEntity>();
            added->SetOwningPart(GetOwningPart());
            boundary.SetNth(i, added);
        }
        Headless::GeometricEntity& curve = *boundary.GetNth(i);
        // The samples are compared as well as the kind, since a line that has only moved is still
        // a line. An unchanged curve isn't written again.
        if (curve.GetShape().kind == shapes[i].kind && SampleCurve(curve.GetShape()) == SampleCurve(shapes[i]))
            continue;
        curve.SetEntityType(AskTypeOfCurve(shapes[i]), 0);
        curve.SetShape(shapes[i]);
    }
}

TargetRegionData* TargetRegionDataFactory::object(Tag part)
{
    auto* request = OM::NewObject<TargetRegionData>();
    request->SetOwningPart(part);
    return request;
}

}
