#include "host/geometry/target_areas.h"

#include "host/geometry/shape_tests.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"

namespace Quor {

namespace Headless {

OM_SCHEMA(TargetArea, OM::ModelClass);

Tag CreateTargetArea(const std::vector<Tag>& curves)
{
    auto* area = OM::NewObject<TargetArea>();
    area->SetEntityType(RM_target_area, 0);
    area->SetIsPlanar(true);
    for (const Tag curve : curves)
        area->edges.Append(OM::TagToTypedPointer<GeometricEntity>(curve));
    area->SetOwningPart(area->edges.GetNth(0)->GetOwningPart());
    area->SetShape(ShapeOf(curves.front()));
    return area->GetTag();
}

}

static const Headless::TargetArea* FindArea(Tag area)
{
    return OM::TagToTypedPointer<Headless::TargetArea>(OCC_ask_prototype_of_occ(area));
}

std::vector<Tag> TOL_FEAT_ask_area_curves(Tag area)
{
    std::vector<Tag> curves = Headless::EdgesOf(OM_ask_object_tag(FindArea(area)));
    if (OCC_is_occurrence(area))
        for (Tag& curve : curves)
            curve = OCC_ask_occ_of_proto_in_part_occ(curve, OCC_ask_parent_part_occ(area));
    return curves;
}

bool TOL_FEAT_is_annular_target(Tag area)
{
    const std::vector<Tag> curves = TOL_FEAT_ask_area_curves(OCC_ask_prototype_of_occ(area));
    Math::Point3 outer, inner;
    double radius;
    return curves.size() == 2 && CONSTRAINT_ask_circle_data(curves[0], outer, radius)
        && CONSTRAINT_ask_circle_data(curves[1], inner, radius) && Coincide(outer, inner);
}

bool TOL_FEAT_is_planar_target(Tag area)
{
    const auto* asked = FindArea(area);
    return asked && asked->GetIsPlanar();
}

bool TOL_FEAT_is_target_an_x(Tag area)
{
    const auto* asked = FindArea(area);
    return asked && asked->GetIsShownAsX();
}

}
