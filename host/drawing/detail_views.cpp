#include "host/drawing/detail_views.h"

#include "host/automation/builder_values.h"
#include "host/display/view_dependency.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/part/parts.h"

namespace Quor {

namespace {

class DetailBoundary : public Headless::GeometricEntity {
    OM_CLASS(DetailBoundary, Headless::GeometricEntity)
public:
    VALUE(Tag, DetailView);
    VALUE(Tag, ParentView);
};
OM_SCHEMA(DetailBoundary, OM::ModelClass);

const DetailBoundary* FindBoundary(Tag detailView)
{
    for (const DetailBoundary* boundary : OM::AskObjectsOfPart<DetailBoundary>(PART_ask_part_of_object(detailView)))
        if (boundary->GetDetailView() == detailView)
            return boundary;
    return nullptr;
}

}

Tag Drawing::ViewDetail::Add(
    Tag parentView, const Math::Point3& centre, double radius, double scale, const Math::Point3& place)
{
    const auto* parent = OM::TagToTypedPointer<VIEW_base>(parentView);
    if (!parent || !parent->sheet)
        return NULL_TAG;
    auto* boundary = OM::NewObject<DetailBoundary>();
    boundary->SetEntityType(RM_arc, 0);
    boundary->SetOwningPart(parent->GetOwningPart());
    boundary->SetParentView(parentView);
    boundary->SetDetailView(AddMemberView(parent->sheet, parentView, scale, place));
    ES_VDG_make_dependent_in_view(boundary->GetTag(), parent->sheet);

    const double onSheet = radius * parent->scale * DWG_ask_part_to_drawing_factor(parent->sheet);
    boundary->SetShape(Headless::MakeCircle(MAP_model_point_to_drawing_view(parentView, centre), {}, onSheet));
    return boundary->GetDetailView();
}

Tag Drawing::ViewDetail::GetBoundaryOnParent(Tag detailView) { return OM_ask_object_tag(FindBoundary(detailView)); }

Tag Drawing::ViewDetail::GetFromBoundaryOnParent(Tag boundary)
{
    const auto* asked = OM::TagToTypedPointer<DetailBoundary>(boundary);
    return asked ? asked->GetDetailView() : NULL_TAG;
}

Tag VIEW_ask_parent(Tag view)
{
    const DetailBoundary* boundary = FindBoundary(view);
    return boundary ? boundary->GetParentView() : NULL_TAG;
}

}
